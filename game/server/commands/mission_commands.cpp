// Commands that claim rewards of missions, passes, badges, the album and story stars.
#include "game/player/records/contests/player_world_war.h"
#include "game/player/records/people/player_clan.h"
#include "game/player/records/player_star_crumb.h"
#include "game/player/records/progress/player_records.h"
#include "game/server/command.h"
#include "game/server/commands/refusals.h"
#include "game/server/merge.h"
#include "game/server/records/return_code_custom.h"
#include "game/server/requests/lord_requests.h"
#include "game/server/requests/user_data_requests.h"
#include "game/server/responses/lord_responses.h"
#include "game/server/responses/player_responses.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"
#include "game/tables/game_table.h"
#include "game/tables/rewards/career_quest_table.h"
#include "game/tables/rewards/point_reward_table.h"

namespace game {
namespace {

using enum EReturnCodeCustom;
using enum ECareerQuestType;
using merge::Into, merge::Player;

// The claim lists of one mission type. A pointer is null if the player has no such record.
struct Taken {
    std::vector<int>*points = nullptr, *rewards = nullptr, *bought = nullptr;
    CareerProgress* progress = nullptr;
};

Taken Of(NoviceQuestData& line) { return {&line.ptList, &line.rewardList, nullptr, &line.recordMap}; }

EventPassData* Pass(int group) {
    auto* records = Into(Player().records);
    return records ? records->eventPassMap.Find(group) : nullptr;
}

Taken Of(ECareerQuestType kind, int group) {
    auto* records = Into(Player().records);
    auto& war = Player().worldwar;
    auto* clan = Player().clan ? Player().clan->info.get() : nullptr;
    if (!records) return {};
    switch (kind) {
        case LevelPass: return {nullptr, &records->levelQuestMap.rewardList, &records->levelQuestMap.passList};
        case NoviceQuest:
        case HardQuest:
        case PeakQuest: return Of(records->GetNoviceQuest(kind));
        case DailyMission: return Of(records->dailyGiftMap);
        case WeeklyMission: return Of(records->weeklyGiftMap);
        case DailyGuildMission: return war ? Of(war->dailyGiftMap) : Taken();
        case WeeklyGuildMission: return war ? Of(war->weeklyGiftMap) : Taken();
        case DailyClanMission: return clan ? Of(clan->dailyGiftMap) : Taken();
        case WeeklyClanMission: return clan ? Of(clan->weeklyGiftMap) : Taken();
        case EventPass:
            if (auto* pass = Pass(group)) return {&pass->ptList, &pass->rewardList, &pass->passList, &pass->recordMap};
            return {};
        default: return {};
    }
}

template <class T> void Store(const Maybe<T>& given, T* to) {
    if (given && to) *to = *given;
}

bool IsNovice(ECareerQuestType kind) { return kind == NoviceQuest || kind == HardQuest || kind == PeakQuest; }

void CheckDot(ECareerQuestType kind, int group) {
    auto node = [=]() -> PromptNode::Pointer {
        switch (kind) {
            case DailyMission:
            case WeeklyMission: return Game::GetCycleRewardNode(kind);
            case DailyGuildMission:
            case WeeklyGuildMission: return Game::GetWorldWarCycleRewardNode(kind);
            default: return Game::GetClanQuestNode(kind);
        }
    };
    if (kind == EventPass) Game::AddOrUpdateNoviceQuestNode(EventPass, group);
    else if (auto dot = node()) dot->Check();
}

}  // namespace

const Command<UGetLordQuest, DGetLordQuest> ServerAPI::RequestGetLordQuest;

const Command<UReceivePt, DReceivePt> ServerAPI::RequestReceivePt{[](auto& request, auto& response) {
    if (auto& mission = GameTable::CareerQuestData(request.CareerId())) {
        auto kind = mission->QuestType;
        auto taken = Of(kind, mission->GroupId);
        if (!IsNovice(kind)) Store(response.PtList, taken.points);
        if (kind == DailyMission || kind == WeeklyMission || kind == EventPass) Store(response.RecordMap, taken.progress);
        CheckDot(kind, mission->GroupId);
        Game::EventManager().SendEvent(EUIEvent::UpdateCareerQuest, kind);
    }
    merge::Items(response.Items);
}};

const Command<UBuyPt, DBuyPt> ServerAPI::RequestBuyPt{[](auto& request, auto& response) {
    if (auto* pass = Pass(request.groupId())) Store(response.BuyPt, &pass->buyPt);
    merge::Items(response.Items);
    CheckDot(EventPass, request.groupId());
}};

const Command<UReceiveLordReward, DReceiveLordReward> ServerAPI::RequestReceiveLordReward{
    [](auto& request, auto& response) {
        if (auto reward = request.Flag() ? nullptr : GameTable::PointRewardData(request.PointId())) {
            auto kind = reward->QuestType;
            auto taken = Of(kind, reward->GroupId);
            Store(response.RewardList, taken.rewards);
            if (IsNovice(kind) && response.RewardList) Store(response.RecordMap, taken.progress);
            Game::EventManager().SendEvent(EUIEvent::UpdateCareerQuest, kind);
            Store(response.PassList, taken.bought);
            if (kind != EventPass || taken.rewards) CheckDot(kind, reward->GroupId);
        }
        merge::Items(response.Items);
        merge::Cards(response.cards);
        if (request.Flag()) response.careerRecordMap = nullptr;  // the guide itself goes on to the next mission
    },
    {refusals::alreadyReceived,
     refusals::inventoryFull,
     {CAREER_QUEST_NOT_FINISH, action::MessageBox("mission_unfinished")},
     {CAREER_MALL_NOT_BUY, action::MessageBox("pass_required")}}};

const Command<UGetDailyReward, DGetDailyReward> ServerAPI::RequestGetDailyReward{
    [](auto&, auto& response) {
        merge::Items(response.Items);
        if (auto* records = response.DailyRewardMap ? Into(Player().records) : nullptr)
            records->UpdateLoginReward(*response.DailyRewardMap);
        merge::Mails(response.DiffMailData);
        if (auto dot = Game::GetCycleRewardNode(None)) dot->Check();
    },
    {refusals::alreadyReceived}};

const Command<UReceiveBadgeReward, DReceiveBadgeReward> ServerAPI::RequestReceiveBadgeReward{
    [](auto& request, auto& response) {
        merge::Items(response.Items);
        if (auto* records = Into(Player().records)) {
            auto type = EBadgeType(request.type());
            if (response.RewardList) records->UpdateBadgeRewardList(type, *response.RewardList);
            if (response.RecordMap) records->UpdateBadgeRecordMap(type, *response.RecordMap);
            records->UpdateAchievementScore(type, response.score);
        }
    },
    {refusals::alreadyReceived}};

const Command<UFastReceiveLordReward, DFastReceiveLordReward> ServerAPI::RequestFastReceiveLordReward{
    [](auto& request, auto& response) {
        auto* pass = request.type() == EventPass ? Pass(request.groupId()) : nullptr;
        if (pass) Store(response.RewardList, &pass->rewardList);
        if (pass) Store(response.PassList, &pass->passList);
        merge::Items(response.Items);
        merge::Cards(response.cards);
        if (pass) CheckDot(EventPass, request.groupId());
    },
    {refusals::inventoryFull}};

const Command<UReceiveCollectReward, DReceiveCollectReward> ServerAPI::RequestReceiveCollectReward{
    [](auto&, auto& response) {
        if (auto* records = Into(Player().records)) Store(response.RewardList, &records->collectMap.rewardList);
    },
    {refusals::alreadyReceived}};

const Command<UCalStarReward, DCalStarReward> ServerAPI::RequestCalStarReward{
    [](auto& request, auto& response) {
        merge::Items(response.Items);
        merge::Cards(response.Cards);
        if (auto* records = response.DiffRewardId ? Into(Player().records) : nullptr) {
            auto kind = EStarReward(request.Type());
            if (kind == EStarReward::Tower) records->UpdateTowerRewardList(*response.DiffRewardId);
            if (kind == EStarReward::Story) records->UpdateStarRewardList(*response.DiffRewardId);
        }
    },
    {refusals::inventoryFull}};

const Command<UGetCrumbReward, DGetCrumbReward> ServerAPI::RequestGetCrumbReward{
    [](auto&, auto& response) {
        merge::Items(response.Items);
        merge::Cards(response.Cards);
        if (auto* crumbs = Into(Player().starCrumb)) crumbs->UpdateCrumbData(response.CrumbData);
    },
    {{EXPIRED_ERROR, action::MessageBox("2582")}}};  // "This stardust is gone"

}  // namespace game
