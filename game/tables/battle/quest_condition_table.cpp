/*
 * Registers the quest condition rows, including their nested condition type, and looks them up by
 * id.
 */
#include "game/tables/battle/quest_condition_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(QuestCondition)
REGISTER(QuestConditionData)
TABLE_FILE(GameTable::QuestCondition)

const Shared<const QuestConditionData>& GameTable::QuestConditionData(int id) { return QuestCondition->Get(id); }

}  // namespace game
