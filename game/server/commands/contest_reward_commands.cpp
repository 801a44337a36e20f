// What the arena's ladder and the world war have left to be collected.
#include "game/player/records/contests/player_pvp.h"
#include "game/server/command.h"
#include "game/server/merge.h"
#include "game/server/responses/arena_responses.h"
#include "game/server/responses/world_war_responses.h"
#include "game/server/requests/quest_requests.h"
#include "game/server/requests/world_war_requests.h"
#include "game/server/server_api.h"

namespace game {

const Command<UGetTreasure, DGetTreasure> ServerAPI::RequestGetTreasure{[](auto&, auto& answer) { merge::Items(answer.Items); }};

const Command<UPvpLeaderboardReward, DPvpLeaderboardReward> ServerAPI::RequestPvpLeaderboardReward{[](auto&, auto& answer) {
    merge::Items(answer.DiffItemData);
    merge::ItemCollection(answer);
    if (auto* pvp = merge::Into(merge::Player().pvp)) pvp->UpdateDiffTime(answer.DiffTime);
}};

}  // namespace game
