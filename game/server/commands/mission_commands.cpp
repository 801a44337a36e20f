// Rewards of missions, passes, badges, the album and the story's stars.
#include "game/player/records/contests/player_world_war.h"
#include "game/player/records/people/player_clan.h"
#include "game/player/records/player_star_crumb.h"
#include "game/player/records/progress/player_records.h"
#include "game/server/command.h"
#include "game/server/merge.h"
#include "game/server/records/return_code_custom.h"
#include "game/server/responses/lord_responses.h"
#include "game/server/responses/player_responses.h"
#include "game/server/requests/lord_requests.h"
#include "game/server/requests/user_data_requests.h"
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

// Where a kind of mission keeps what was taken. None where the player has no such record.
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

void Collections(const DBase& answer) {
    merge::ItemCollection(answer);
    merge::CardCollection(answer);
}

}  // namespace

const Command<UGetLordQuest, DGetLordQuest> ServerAPI::RequestGetLordQuest;

const Command<UReceivePt, DReceivePt> ServerAPI::RequestReceivePt{[](auto& request, auto& answer) {
    if (auto& mission = GameTable::CareerQuestData(request.CareerId())) {
        auto kind = mission->QuestType;
        auto taken = Of(kind, mission->GroupId);
        if (!IsNovice(kind)) Store(answer.PtList, taken.points);
        if (kind == DailyMission || kind == WeeklyMission || kind == EventPass) Store(answer.RecordMap, taken.progress);
        CheckDot(kind, mission->GroupId);
        Game::EventManager().SendEvent(EUIEvent::UpdateCareerQuest, kind);
    }
    merge::Items(answer.Items);
}};

const Command<UBuyPt, DBuyPt> ServerAPI::RequestBuyPt{[](auto& request, auto& answer) {
    if (auto* pass = Pass(request.groupId())) Store(answer.BuyPt, &pass->buyPt);
    merge::Items(answer.Items);
    CheckDot(EventPass, request.groupId());
}};

const Command<UReceiveLordReward, DReceiveLordReward> ServerAPI::RequestReceiveLordReward{
    [](auto& request, auto& answer) {
        bool ofGuide = request.Flag();
        if (auto reward = ofGuide ? nullptr : GameTable::PointRewardData(request.PointId())) {
            auto kind = reward->QuestType;
            auto taken = Of(kind, reward->GroupId);
            Store(answer.RewardList, taken.rewards);
            if (IsNovice(kind) && answer.RewardList) Store(answer.RecordMap, taken.progress);
            Game::EventManager().SendEvent(EUIEvent::UpdateCareerQuest, kind);
            Store(answer.PassList, taken.bought);
            if (kind != EventPass || taken.rewards) CheckDot(kind, reward->GroupId);
        }
        merge::Items(answer.Items);
        merge::Cards(answer.cards);
        Collections(answer);
        if (!ofGuide) merge::Career(answer);
    },
    {{EReturnCodeCommon::REPEAT_OPERATION, ending::CallBack},
     {INVENTORY_SPACE_NOT_ENOUGH, ending::Box("1512")},
     {CAREER_QUEST_NOT_FINISH, ending::CallBack},
     {CAREER_MALL_NOT_BUY, ending::CallBack}}};

const Command<UGetDailyReward, DGetDailyReward> ServerAPI::RequestGetDailyReward{
    [](auto&, auto& answer) {
        merge::Items(answer.Items);
        if (auto* records = answer.DailyRewardMap ? Into(Player().records) : nullptr)
            records->UpdateLoginReward(*answer.DailyRewardMap);
        merge::ItemCollection(answer);
        merge::Mails(answer.DiffMailData);
        merge::Career(answer);
        if (auto dot = Game::GetCycleRewardNode(None)) dot->Check();
    },
    {{EReturnCodeCommon::REPEAT_OPERATION, ending::CallBack}}};

const Command<UReceiveBadgeReward, DReceiveBadgeReward> ServerAPI::RequestReceiveBadgeReward{
    [](auto& request, auto& answer) {
        merge::Items(answer.Items);
        if (auto* records = Into(Player().records)) {
            auto type = EBadgeType(request.type());
            if (answer.RewardList) records->UpdateBadgeRewardList(type, *answer.RewardList);
            if (answer.RecordMap) records->UpdateBadgeRecordMap(type, *answer.RecordMap);
            records->UpdateAchievementScore(type, answer.score);
        }
        merge::Career(answer);
    },
    {{EReturnCodeCommon::REPEAT_OPERATION, ending::CallBack}}};

const Command<UFastReceiveLordReward, DFastReceiveLordReward> ServerAPI::RequestFastReceiveLordReward{
    [](auto& request, auto& answer) {
        auto* pass = request.type() == EventPass ? Pass(request.groupId()) : nullptr;
        if (pass) Store(answer.RewardList, &pass->rewardList);
        if (pass) Store(answer.PassList, &pass->passList);
        merge::Items(answer.Items);
        merge::Cards(answer.cards);
        if (pass) CheckDot(EventPass, request.groupId());
        Collections(answer);
        merge::Career(answer);
    },
    {{INVENTORY_SPACE_NOT_ENOUGH, ending::Box("1512")}}};

const Command<UReceiveCollectReward, DReceiveCollectReward> ServerAPI::RequestReceiveCollectReward{
    [](auto&, auto& answer) {
        if (auto* records = Into(Player().records)) Store(answer.RewardList, &records->collectMap.rewardList);
        merge::Career(answer);
    },
    {{EReturnCodeCommon::REPEAT_OPERATION, ending::CallBack}}};

const Command<UCalStarReward, DCalStarReward> ServerAPI::RequestCalStarReward{
    [](auto& request, auto& answer) {
        merge::Items(answer.Items);
        merge::Cards(answer.Cards);
        if (auto* records = answer.DiffRewardId ? Into(Player().records) : nullptr) {
            auto kind = EStarReward(request.Type());
            if (kind == EStarReward::Tower) records->UpdateTowerRewardList(*answer.DiffRewardId);
            if (kind == EStarReward::Story) records->UpdateStarRewardList(*answer.DiffRewardId);
        }
        merge::Career(answer);
    },
    {{INVENTORY_SPACE_NOT_ENOUGH, ending::Box("1512")}}};

const Command<UGetCrumbReward, DGetCrumbReward> ServerAPI::RequestGetCrumbReward{
    [](auto&, auto& answer) {
        merge::Items(answer.Items);
        merge::Cards(answer.Cards);
        if (auto* crumbs = Into(Player().starCrumb)) crumbs->UpdateCrumbData(answer.CrumbData);
        merge::Career(answer);
    },
    {{EXPIRED_ERROR, ending::Box("2582")}}};

}  // namespace game
