#include "game/player/records/belongings/player_purchase_data.h"
#include "game/player/records/contests/player_pvp.h"
#include "game/player/records/server_general_data.h"
#include "game/server/command.h"
#include "game/server/merge.h"
#include "game/server/responses/arena_responses.h"
#include "game/server/requests/quest_requests.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"

namespace game {

namespace {

void MainStory(const OrderedMap<int, PlayerMainStoryData>& changed) {
    if (auto* records = changed.empty() ? nullptr : merge::Into(merge::Player().records)) records->UpdateMainStoryData(changed);
}

}  // namespace

const Command<UDefenseData, DDefenseData> ServerAPI::RequestDefenseData{
    nullptr, {{EReturnCodeCommon::NOT_CORRECT, ending::Box("2277")}}};

const Command<UMatchList, DMatchList> ServerAPI::RequestMatchList{[](auto&, auto& answer) {
    merge::Items(answer.items);
    auto* pvp = merge::Into(merge::Player().pvp);
    if (pvp && answer.matchList) pvp->UpdateMatchList(*answer.matchList);
    if (pvp && answer.rankNumber) pvp->rankData.rankNumber = answer.rankNumber;
}};

const Command<UBuyCount, DBuyCount> ServerAPI::RequestBuyCount{[](auto& request, auto& answer) {
    merge::Items(answer.Items);
    auto* purchase = merge::Into(merge::Player().purchase);
    if (purchase && answer.QuestMap) purchase->UpdateQuestMap(*answer.QuestMap);
    if (request.QuestType() != EQuestType::PVP) return;
    if (auto* pvp = merge::Into(merge::Player().pvp)) pvp->UpdatePurchaseCount();
}};

// It runs by itself every few minutes: nobody waits for it.
const Command<UGetPvp, DGetPvp> ServerAPI::RequestGetPvp{
    [](auto&, auto& answer) {
        if (auto* pvp = merge::Into(merge::Player().pvp)) {
            if (answer.rankData) pvp->UpdateRankData(*answer.rankData);
            if (answer.defenseData) pvp->UpateDefenseData(*answer.defenseData);
            if (answer.defensesList) pvp->UpdateDefenseList(*answer.defensesList);
            for (auto& [item, amount] : answer.DiffItemDetail) pvp->UpdateLoseList(item, amount);
        }
        auto& best = Game::ServerGeneralData()->pvpLeaderboardData;
        if (answer.top1) best.top1 = *answer.top1;
        if (answer.top2) best.top2 = *answer.top2;
        MainStory(answer.mainstoryMap);
        merge::Items(answer.DiffItemData);
    },
    {},
    Indicator::None};

const Command<UDefenseReward, DDefenseReward> ServerAPI::RequestDefenseReward{[](auto&, auto& answer) {
    merge::Items(answer.DiffItemData);
    merge::Cards(answer.DiffCardData);
    MainStory(answer.DiffMainstoryData);
    merge::ItemCollection(answer);
    merge::CardCollection(answer);
    auto* pvp = merge::Into(merge::Player().pvp);
    if (!pvp) return;
    if (answer.rankScore) pvp->UpdateRankScore(answer.rankScore);
    if (answer.rankNumber) pvp->UpdateRankNumber(answer.rankNumber);
    if (answer.DiffMatchData) pvp->UpdateSingleDefenseData(answer.DiffMatchData);
}};

}  // namespace game
