/*
 * Registers the challenge quest row type with its table file and looks rows up by id.
 */
#include "game/tables/battle/challenge_quest_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(ChallengeQuestData)
TABLE_FILE(GameTable::ChallengeQuest)

const Shared<const ChallengeQuestData>& GameTable::ChallengeQuestData(int id) { return ChallengeQuest->Get(id); }

}  // namespace game
