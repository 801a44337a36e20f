// Commands that claim arena leaderboard and world war rewards.
#include "game/player/records/contests/player_pvp.h"
#include "game/server/command.h"
#include "game/server/merge.h"
#include "game/server/requests/quest_requests.h"
#include "game/server/requests/world_war_requests.h"
#include "game/server/responses/arena_responses.h"
#include "game/server/responses/world_war_responses.h"
#include "game/server/server_api.h"

namespace game {

const Command<UGetTreasure, DGetTreasure> ServerAPI::RequestGetTreasure{
    [](auto&, auto& response) { merge::Items(response.Items); }};

const Command<UPvpLeaderboardReward, DPvpLeaderboardReward> ServerAPI::RequestPvpLeaderboardReward{
    "RequestPvpLeaderboardReward SUCCESS", [](auto&, auto& response) {
        merge::Items(response.DiffItemData);
        if (auto* pvp = merge::Into(merge::Player().pvp)) pvp->UpdateDiffTime(response.DiffTime);
    }};

}  // namespace game
