/*
 * Registers the challenge reward row type with its table file and looks rows up by id.
 */
#include "game/tables/battle/challenge_reward_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(ChallengeRewardData)
TABLE_FILE(GameTable::ChallengeReward)

const Shared<const ChallengeRewardData>& GameTable::ChallengeRewardData(int id) { return ChallengeReward->Get(id); }

}  // namespace game
