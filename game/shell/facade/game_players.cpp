/*
 * Answers two questions about players: who someone is, and whether a hero still has an upgrade
 * reward to claim. Profiles come from the server once and are then served from a map shared by all
 * callers; a failed request leaves the map unchanged, so the next lookup asks again. Rewards are
 * worked out from the unit table and the player's badge records.
 */
#include "game/shell/facade/game_players.h"

#include "game/player/records/people/user_info.h"
#include "game/player/records/player_data.h"
#include "game/player/records/progress/player_records.h"
#include "game/server/command.h"
#include "game/server/requests/user_data_requests.h"
#include "game/server/responses/player_responses.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"
#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/game_table.h"

#include <map>

namespace game {

namespace {

std::map<std::string, UserInfo> userInfoDic;  // survives restarts

// Ends with any response, and stores nothing for an unknown player.
Routine StartGetUserInfo(std::string userId) {
    USearchUserData search;
    search.UserId(userId);
    auto response = co_await ServerAPI::RequestSearchUserData.SendAsync(search);
    if (response && response->Member && response->Succeeded()) userInfoDic[userId] = *response->Member;
}

}  // namespace

// The id is taken by value because the coroutine may outlive the caller's string while it waits
// for the server.
Routine GamePlayers::GetUserInfo(std::string userId, Action<const UserInfo&> callback) {
    if (!userInfoDic.contains(userId)) co_await StartGetUserInfo(userId);
    auto found = userInfoDic.find(userId);
    if (found == userInfoDic.end()) co_return;
    auto copy = found->second;
    callback(copy);
}

bool GamePlayers::HasHeroUpgradeReward(const BattleUnitData& unitData, EQualityColor quality) {
    // A lower quality counts as fully starred, the hero's own up to its current star, and a higher
    // one not at all. A purple hero with three stars has reached 3 in purple.
    int reached = quality < unitData.Quality ? BattleUnitData::MaxStarCount : quality == unitData.Quality ? unitData.Star : 0;
    auto* badge = Game::PlayerData()->records->badgeMap.Find(EBadgeType::upgradeStoryReward);
    return std::ranges::any_of(GameTable::BattleUnit->GetGroup(unitData.GroupIndex), [&](auto& row) {
        // Claimed rewards are listed by row index. Without a badge record nothing counts as
        // claimed.
        return row->Quality == quality && row->Star <= reached && !(badge && badge->rewardList.contains(row->Index));
    });
}

}  // namespace game
