// The start of every battle and bet, and how it ended.
#include "game/platform/analytics/event_log.h"
#include "game/player/records/contests/player_pvp.h"
#include "game/player/records/contests/player_temple.h"
#include "game/player/records/contests/player_world_boss.h"
#include "game/player/records/games/player_bow.h"
#include "game/player/records/games/player_chicken_burn.h"
#include "game/player/records/games/player_chicken_racing.h"
#include "game/player/records/games/player_monster_arena.h"
#include "game/player/records/people/player_clan.h"
#include "game/player/records/player_star_crumb.h"
#include "game/player/records/progress/player_record_cache.h"
#include "game/server/command.h"
#include "game/server/merge.h"
#include "game/server/records/return_code_custom.h"
#include "game/server/responses/quest_responses.h"
#include "game/server/requests/quest_requests.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"
#include "game/tables/game_table.h"
#include "game/tables/story/main_story_table.h"
#include "game/ui/common/ui_get_reward_bubble.h"

namespace game {
namespace {

using enum EReturnCodeCustom;
using enum EQuestType;
using merge::Into, merge::Player;

void QuestCount(const Maybe<QuestCountData>& changed) {
    if (auto* records = changed ? Into(Player().records) : nullptr) records->UpdateQuestCount(*changed);
}

void BowClass(int classId, const Shared<BowData>& changed) {
    if (auto* bow = changed ? Into(Player().bow) : nullptr) bow->UpdateBowList(classId, changed);
}

void BurnClass(int classId, const Shared<ChickenBurnData>& changed) {
    if (auto* burn = changed ? Into(Player().chickenBurn) : nullptr) burn->UpdateChickenBurnList(classId, changed);
}

void RaceClass(int classId, const Shared<ChickenRacingData>& changed) {
    if (auto* racing = changed ? Into(Player().chickenRacing) : nullptr) racing->UpdateChickenRacingList(classId, changed);
}

// Present or not: the red dot is checked all the same.
void Bets(EQuestType type, int betNumber, const Shared<MonsterArenaData>& changed) {
    if (auto* arena = type == EvEArena ? Into(Player().monsterArena) : nullptr) arena->UpdateArenaList(betNumber, changed);
    if (auto* war = type == SoldierWar ? Into(Player().soldierWar) : nullptr) war->UpdateArenaList(betNumber, changed);
}

// They ask what was won before, and so come first.
void Milestones(EQuestType type, const BattleResultData& result, const DQuestResult& answer) {
    auto& log = Game::EventLogProcessor();
    bool counts = type == AreaMapStage || type == Money || type == EXP || type == Material;
    if (counts && answer.QuestStar && Game::HasQuestClear(*answer.QuestStar) && !Game::HasQuestClear(result.QuestId)) {
        log.SendEvent(EventLogPoint::QuestComplete, type, std::to_string(result.QuestId));
        int chapter = 0;
        if (GameTable::MainStory->TryGetChapterComplete(result.QuestId, chapter))
            log.SendEvent(EventLogPoint::ChapterComplete, chapter);
    }
    if (type == ClanBoss) log.SendEvent(EventLogPoint::ClanQuestComplete);
    if (type == PVP && result.Status == 1 && result.PvpType != EPVPType::FightBack && result.PvpType != EPVPType::Friend)
        log.SendEvent(EventLogPoint::NumberOfPVPWin, answer.dailyAttackWin);
}

const char* StoryKey(EQuestType type) {
    switch (type) {
        case AreaMapStage:
        case Collab: return "area_clear";
        case VipBoss: return "vip_boss";
        case PVP: return "pvp_report";
        default: return nullptr;
    }
}

// The first area that an answer names is the one that was fought for.
void Stories(EQuestType type, const OrderedMap<int, PlayerMainStoryData>& changed) {
    auto* records = changed.empty() ? nullptr : Into(Player().records);
    if (!records) return;
    auto& cache = Game::PlayerRecordCache();
    if (auto* key = StoryKey(type); key && cache) {
        auto& [area, now] = *changed.begin();
        auto* before = records->mainstoryMap.Find(area);
        cache->AddMainStory(key, {before ? Maybe(*before) : Maybe<PlayerMainStoryData>(), now});
    }
    records->UpdateMainStoryData(changed);
}

void KeepForAreaClear(const DQuestResult& answer) {
    auto& cache = Game::PlayerRecordCache();
    if (!cache) return;
    if (auto* drops = answer.DiffItemDetail.Find("drop"))
        for (auto& [item, amount] : *drops) cache->areaClearRewardDic[item] = amount;
    if (answer.DiffRewardUIData) cache->areaClearCard = answer.DiffRewardUIData;
    if (answer.DiffRewardUIArm) cache->areaClearArm = answer.DiffRewardUIArm;
}

void TempleFight(const DQuestResult& answer) {
    auto* temple = Into(Player().temple);
    if (!temple) return;
    if (answer.templeMana) temple->UpdateMana(answer.templeMana);
    if (answer.templeBuffColor != ETempleBuffColor()) temple->UpdateBuffColor(answer.templeBuffColor);
    if (answer.templeBufferList) temple->UpdateBufferList(*answer.templeBufferList);
    if (answer.templeStarMap) temple->UpdateStarMap(*answer.templeStarMap);
    if (answer.templeTimeMap) temple->UpdateTimeMap(*answer.templeTimeMap);
    if (answer.templeManaMap) temple->UpdateManaMap(*answer.templeManaMap);
    if (answer.DiffMatchData) temple->UpdateMatchData(answer.DiffMatchData);
    if (answer.templeMatchHistory) temple->UpdateMatchHistory(*answer.templeMatchHistory);
}

void ArenaFight(const DQuestResult& answer) {
    auto* pvp = Into(Player().pvp);
    if (!pvp) return;
    if (answer.rankScore) pvp->UpdateRankScore(answer.rankScore);
    if (answer.rankNumber) pvp->UpdateRankNumber(answer.rankNumber);
    if (answer.rankStar) pvp->UpdateRankStar(answer.rankStar);
    if (answer.weeklyAttackWin) pvp->UpdateWeeklyAttackWin(answer.weeklyAttackWin);
    if (answer.dailyAttackWin) pvp->UpdateDailyAttackWin(answer.dailyAttackWin);
    if (answer.diffTime) pvp->UpdateDiffTime(answer.diffTime);
    if (!answer.DiffMatchData) return;
    pvp->UpdateSingleMatchData(answer.DiffMatchData);
    pvp->UpdateSingleDefenseData(answer.DiffMatchData);
}

void OfItsKind(EQuestType type, int betNumber, const DQuestResult& answer) {
    switch (type) {
        case AreaMapStage:
            if (auto* crumbs = answer.starCrumb ? Into(Player().starCrumb) : nullptr) crumbs->UpdateCrumbMap(*answer.starCrumb);
            if (answer.temple) Player().UpdateTemple(answer.temple);
            break;
        case Temple: TempleFight(answer); break;
        case PVP: ArenaFight(answer); break;
        case WorldBossA:
        case WorldBossB:
        case WorldBossC:
            if (auto* boss = answer.DiffWorldBossData ? Into(Player().worldboss) : nullptr)
                boss->UpdateWorldBossData(answer.DiffWorldBossData);
            break;
        case EvEArena:
        case SoldierWar: Bets(type, betNumber, answer.DiffArenaData); break;
        case ChickenRacing: RaceClass(betNumber, answer.DiffChickenRacingData); break;
        case Bow: BowClass(betNumber, answer.DiffBowData); break;
        case ChickenBurn:
            BurnClass(betNumber, answer.DiffBurnData);
            if (auto* burn = Into(Player().chickenBurn)) burn->UpdateChickenBurnPoints(answer.DiffBurnScore);
            break;
        case ClanBoss:
            if (auto* clan = Into(Player().clan)) {
                if (answer.DiffClanBossData) clan->boss = answer.DiffClanBossData;
                if (answer.DiffClanDmg && clan->info) clan->info->totalDmg = answer.DiffClanDmg;
            }
            break;
        default: break;
    }
}

}  // namespace

const Command<UQuestStart, DQuestStart> ServerAPI::RequestQuestStart{
    [](auto& request, auto& answer) {
        auto type = request.GetQuestType();
        int betNumber = request.QuestStart().BetNumber;
        if (type == Bow) BowClass(betNumber, answer.DiffBowData);
        else if (type == ChickenBurn) BurnClass(betNumber, answer.DiffBurnData);
        else merge::Items(answer.DiffItemData);
        merge::Cards(answer.DiffCardData);
        QuestCount(answer.DiffQuestCount);
        Bets(type, betNumber, answer.DiffArenaData);
        RaceClass(betNumber, answer.DiffChickenRacingData);
    },
    {{EReturnCodeCommon::TIME_ERROR, ending::Box("2745")},
     {NOT_ENOUGH_ITEM_ERROR, ending::Box("2403")},
     {QUEST_COUNT_LIMIT, ending::Box("2436")},
     {QUEST_DECK_SCORE_ERROR, ending::Box("2409")},
     {WORLDWAR_TIME_ERROR, ending::Box("2488")},
     {VIPBOSS_TIME_ERROR, ending::Box("2405")},
     {WORLDBOSS_TIME_ERROR, ending::Depends([](const UQuestStart&, const DQuestStart&) {
          return ending::Box(
              "2782", Ending::OnConfirm,
              {Game::GetParameterTableValue("WORLDBOSS_MAINTAINSTART"), Game::GetParameterTableValue("WORLDBOSS_MAINTAINEND")});
      })}}};

const Command<UQuestResult, DQuestResult> ServerAPI::RequestQuestResult{
    [](auto& request, auto& answer) {
        if (answer.ReturnCode() == WORLDWAR_PROTECT_ERROR) return merge::Items(answer.DiffItemData);
        auto result = request.QuestResult();
        auto type = request.GetQuestType();
        Milestones(type, result, answer);
        merge::Items(answer.DiffItemData);
        merge::Cards(answer.DiffCardData);
        merge::Decks(answer.DiffDeckData);
        auto* records = Into(Player().records);
        if (records && result.Status != 2) {                 // whoever gives up keeps the stars of before
            records->UpdateQuestData(answer.DiffQuestData);  // be it empty: what was won before is seen from here on
            records->UpdateReviewQuestData(answer.DiffReviewQuestData);
        }
        Stories(type, answer.DiffMainstoryData);
        QuestCount(answer.DiffQuestCount);
        auto* buildings = answer.EventList || !answer.DiffBuildingData.empty() ? Into(Player().buildings) : nullptr;
        if (buildings && answer.EventList) buildings->UpdateBuildingEvents(*answer.EventList);
        if (buildings) buildings->UpdateBuildings(answer.DiffBuildingData);
        merge::Career(answer);
        merge::ItemCollection(answer);
        merge::CardCollection(answer);
        merge::HighestScore(answer.corpsScore);
        merge::CurrentScore(answer.corpsScore);
        UIGetRewardBubble::AddReward(answer.Bubble);
        if (records) records->UpdateQuestScoreData(answer.questScoreData);
        KeepForAreaClear(answer);
        merge::Mails(answer.DiffMailData);
        OfItsKind(type, result.BetNumber, answer);
    },
    {{EReturnCodeCommon::DATA_NOT_FOUND, ending::Depends([](const UQuestResult& request, const DQuestResult&) {
          return request.GetQuestType() == PVP ? ending::Box("408") : Ending();
      })},
     {QUEST_COUNT_LIMIT, ending::Box("2436")},
     {PVP_TIME_ERROR, ending::Box("2306")},
     {WORLDWAR_TIME_ERROR, ending::Box("2489")},
     {WORLDWAR_PROTECT_ERROR, {.box = "3578", .merges = true}}}};

}  // namespace game
