/*
 * Merges arena responses into the player's records and the PVP leaderboard. A response may carry
 * only some of its fields, so optional fields are copied when set and otherwise leave the stored
 * value alone. merge::Into can yield null; the steps for that record are then skipped, while items
 * are still merged.
 */
#include "game/player/records/belongings/player_purchase_data.h"
#include "game/player/records/contests/player_pvp.h"
#include "game/player/records/server_general_data.h"
#include "game/server/command.h"
#include "game/server/merge.h"
#include "game/server/requests/quest_requests.h"
#include "game/server/responses/arena_responses.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"

namespace game {

namespace {

void MainStory(const OrderedMap<int, PlayerMainStoryData>& changed) {
    if (auto* records = changed.empty() ? nullptr : merge::Into(merge::Player().records)) records->UpdateMainStoryData(changed);
}

void MergeMatchList(const UMatchList&, DMatchList& response) {
    merge::Items(response.items);
    auto* pvp = merge::Into(merge::Player().pvp);
    if (pvp && response.matchList) pvp->UpdateMatchList(*response.matchList);
    // Zero counts as not sent: with rank 28 stored, a match list without a rank number leaves 28.
    if (pvp && response.rankNumber) pvp->rankData.rankNumber = response.rankNumber;
}

void MergeBoughtEntries(const UBuyCount& request, DBuyCount& response) {
    merge::Items(response.Items);
    auto* purchase = merge::Into(merge::Player().purchase);
    if (purchase && response.QuestMap) purchase->UpdateQuestMap(*response.QuestMap);
    // Items and the quest map are merged for every quest type; only a PVP purchase also updates
    // the arena's purchase count.
    if (request.QuestType() != EQuestType::PVP) return;
    if (auto* pvp = merge::Into(merge::Player().pvp)) pvp->UpdatePurchaseCount();
}

}  // namespace

// 2277: "This defense cannot be used"
const Command<UDefenseData, DDefenseData> ServerAPI::RequestDefenseData{
    "RequestDefenseData SUCCESS", nullptr, {{EReturnCodeCommon::NOT_CORRECT, action::MessageBox("2277")}}};

const Command<UMatchList, DMatchList> ServerAPI::RequestMatchList{"RequestMatchList SUCCESS", MergeMatchList};

const Command<UBuyCount, DBuyCount> ServerAPI::RequestBuyCount{"RequestBuyPvpCount SUCCESS", MergeBoughtEntries};

// Polled in the background every few minutes, so it shows no indicator.
const Command<UGetPvp, DGetPvp> ServerAPI::RequestGetPvp{
    "RequestGetPvp SUCCESS",
    [](auto&, auto& response) {
        auto* pvp = merge::Into(merge::Player().pvp);
        if (pvp && response.rankData) pvp->UpdateRankData(*response.rankData);
        if (pvp && response.defenseData) pvp->UpateDefenseData(*response.defenseData);
        if (pvp && response.defensesList) pvp->UpdateDefenseList(*response.defensesList);
        auto& general = *Game::ServerGeneralData();
        auto& best = general.pvpLeaderboardData;
        // The update takes both lists, so the stored one stands in for a list that was not sent.
        // With only top1 in the response, top2 is passed back as it was.
        general.UpdatePVPLeaderboard(response.top1 ? *response.top1 : best.top1, response.top2 ? *response.top2 : best.top2);
        MainStory(response.mainstoryMap);
        merge::Items(response.DiffItemData);
        if (!pvp) return;
        // These amounts are added to the stored ones, so merging the same response twice would
        // count its losses twice.
        for (auto& [item, amount] : response.DiffItemDetail) pvp->UpdateLoseList(item, amount);
    },
    {},
    Indicator::None};

const Command<UDefenseReward, DDefenseReward> ServerAPI::RequestDefenseReward{
    "RequestDefenseReward SUCCESS", [](auto&, auto& response) {
        merge::Items(response.DiffItemData);
        merge::Cards(response.DiffCardData);
        MainStory(response.DiffMainstoryData);
        auto* pvp = merge::Into(merge::Player().pvp);
        // The rewards above are merged first, so they reach the player even when there is no arena
        // record.
        if (!pvp) return;
        if (response.rankScore) pvp->UpdateRankScore(response.rankScore);
        if (response.rankNumber) pvp->UpdateRankNumber(response.rankNumber);
        if (response.DiffMatchData) pvp->UpdateSingleDefenseData(response.DiffMatchData);
    }};

}  // namespace game
