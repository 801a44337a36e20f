/*
 * Registers the responses for the profile, mail, rewards, skill tree and patrols. PatrolResponse,
 * the shared base, comes before the start and finish responses derived from it. The included
 * headers define the records these responses carry.
 */
#include "game/server/responses/player_responses.h"

#include "game/player/records/belongings/player_buildings.h"
#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/belongings/player_mailbox.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/people/user_info.h"
#include "game/player/records/progress/career_quest_records.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(DCreateUser)
REGISTER(DModifyUser)
REGISTER(DUpdateMail)
REGISTER(DCalStarReward)
REGISTER(DGetCrumbReward)
REGISTER(DIslandReward)
REGISTER(DSearchUserData)
REGISTER(DUpdateSkillTree)
REGISTER(PatrolResponse)
REGISTER(DStartPatrol)
REGISTER(DPatrolDone)

}  // namespace game
