#include "game/tables/rewards/career_quest_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(CareerQuestData)
TABLE_FILE("CareerQuest", GameTable::CareerQuest)

const std::shared_ptr<const CareerQuestData>& GameTable::CareerQuestData(int id) { return CareerQuest->Get(id); }

}  // namespace game
