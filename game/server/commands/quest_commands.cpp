// Commands that start a battle or bet and report its result.
#include "framework/net/background_requests.h"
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
#include "game/player/records/server_general_data.h"
#include "game/server/command.h"
#include "game/server/merge.h"
#include "game/server/records/return_code_custom.h"
#include "game/server/requests/quest_requests.h"
#include "game/server/responses/quest_responses.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"
#include "game/tables/enum_convert.h"
#include "game/tables/game_table.h"
#include "game/tables/story/main_story_table.h"
#include "game/ui/common/popups/ui_get_reward_bubble.h"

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

// Called even without data, because it also refreshes the red dot.
void Bets(EQuestType type, int betNumber, const Shared<MonsterArenaData>& changed) {
    if (auto* arena = type == EvEArena ? Into(Player().monsterArena) : nullptr) arena->UpdateArenaList(betNumber, changed);
    if (auto* war = type == SoldierWar ? Into(Player().soldierWar) : nullptr) war->UpdateArenaList(betNumber, changed);
}

// Must run before the merge: it checks whether the quest was already cleared.
void Milestones(EQuestType type, const BattleResultData& result, const DQuestResult& response) {
    auto& log = Game::EventLogProcessor();
    bool counts = type == AreaMapStage || EQuestTypeExtension::IsResourceDungeon(type);
    if (counts && response.QuestStar && Game::HasQuestClear(*response.QuestStar) && !Game::HasQuestClear(result.QuestId)) {
        log.SendEvent(EventLogPoint::QuestComplete, type, std::to_string(result.QuestId));
        int chapter = 0;
        if (GameTable::MainStory->TryGetChapterComplete(result.QuestId, chapter))
            log.SendEvent(EventLogPoint::ChapterComplete, chapter);
    }
    if (type == ClanBoss) log.SendEvent(EventLogPoint::ClanQuestComplete);
    if (type == PVP && result.Status == 1 && result.PvpType != EPVPType::FightBack && result.PvpType != EPVPType::Friend)
        log.SendEvent(EventLogPoint::NumberOfPVPWin, response.dailyAttackWin);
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

// The first area in the response is the one where the battle took place.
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

void KeepForAreaClear(const DQuestResult& response) {
    auto& cache = Game::PlayerRecordCache();
    if (!cache) return;
    if (auto* drops = response.DiffItemDetail.Find("drop"))
        for (auto& [item, amount] : *drops) cache->areaClearRewardDic[item] = amount;
    if (response.DiffRewardUIData) cache->areaClearCard = response.DiffRewardUIData;
    if (response.DiffRewardUIArm) cache->areaClearArm = response.DiffRewardUIArm;
}

void TempleFight(const DQuestResult& response) {
    auto* temple = Into(Player().temple);
    if (!temple) return;
    if (response.templeMana) temple->UpdateMana(response.templeMana);
    if (response.templeBuffColor != ETempleBuffColor()) temple->UpdateBuffColor(response.templeBuffColor);
    if (response.templeBufferList) temple->UpdateBufferList(*response.templeBufferList);
    if (response.templeStarMap) temple->UpdateStarMap(*response.templeStarMap);
    if (response.templeTimeMap) temple->UpdateTimeMap(*response.templeTimeMap);
    if (response.templeManaMap) temple->UpdateManaMap(*response.templeManaMap);
    if (response.DiffMatchData) temple->UpdateMatchData(response.DiffMatchData);
    if (response.templeMatchHistory) temple->UpdateMatchHistory(*response.templeMatchHistory);
}

void ArenaFight(const DQuestResult& response) {
    auto* pvp = Into(Player().pvp);
    if (!pvp) return;
    if (response.rankScore) pvp->UpdateRankScore(response.rankScore);
    if (response.rankNumber) pvp->UpdateRankNumber(response.rankNumber);
    if (response.rankStar) pvp->UpdateRankStar(response.rankStar);
    if (response.weeklyAttackWin) pvp->UpdateWeeklyAttackWin(response.weeklyAttackWin);
    if (response.dailyAttackWin) pvp->UpdateDailyAttackWin(response.dailyAttackWin);
    if (response.diffTime) pvp->UpdateDiffTime(response.diffTime);
    if (!response.DiffMatchData) return;
    pvp->UpdateSingleMatchData(response.DiffMatchData);
    pvp->UpdateSingleDefenseData(response.DiffMatchData);
}

// The leaderboards are fetched at the login. Until the next one, the player's own rows follow the scores.
void OwnRanks(const DQuestResult& response) {
    auto& boards = *Game::ServerGeneralData();
    for (auto [type, score] : response.questScoreData) {
        auto* board = boards.challengeLeaderboardData.Find(EQuestType(type));
        auto* records = board ? Into(Player().records) : nullptr;
        if (!records) continue;
        constexpr int perFloor = 1000, perFloorOnBoard = 100'000;
        bool isTower = EQuestType(type) == EQuestType::Tower;
        int rank = UpdateOwnRow(*board, isTower ? std::int64_t(score / perFloor) * perFloorOnBoard + score % perFloor : score);
        if (rank > 0) records->questScoreMap[EQuestType(type)]["rank"] = rank;
    }
    auto& boss = response.DiffWorldBossData;
    if (auto* board = boss ? boards.worldbossLeaderboardData.Find(boss->groupId) : nullptr)
        UpdateOwnRow(*board, boss->totalDamage);
}

void MergeByQuestType(EQuestType type, int betNumber, const DQuestResult& response) {
    switch (type) {
        case AreaMapStage:
            if (auto* crumbs = response.starCrumb ? Into(Player().starCrumb) : nullptr)
                crumbs->UpdateCrumbMap(*response.starCrumb);
            if (response.temple) Player().UpdateTemple(response.temple);
            break;
        case Temple: TempleFight(response); break;
        case PVP: ArenaFight(response); break;
        case WorldBossA:
        case WorldBossB:
        case WorldBossC:
            if (auto* boss = response.DiffWorldBossData ? Into(Player().worldboss) : nullptr)
                boss->UpdateWorldBossData(response.DiffWorldBossData);
            break;
        case EvEArena:
        case SoldierWar: Bets(type, betNumber, response.DiffArenaData); break;
        case ChickenRacing: RaceClass(betNumber, response.DiffChickenRacingData); break;
        case Bow: BowClass(betNumber, response.DiffBowData); break;
        case ChickenBurn:
            BurnClass(betNumber, response.DiffBurnData);
            if (auto* burn = Into(Player().chickenBurn)) burn->UpdateChickenBurnPoints(response.DiffBurnScore);
            break;
        case ClanBoss:
            if (auto* clan = Into(Player().clan)) {
                if (response.DiffClanBossData) clan->boss = response.DiffClanBossData;
                if (response.DiffClanDmg && clan->info) clan->info->totalDmg = response.DiffClanDmg;
                if (clan->info) InBackground([] { ServerAPI::RequestGetClan({}); });  // for the members' ranking
            }
            break;
        default: break;
    }
}

}  // namespace

const Command<UQuestStart, DQuestStart> ServerAPI::RequestQuestStart{
    "RequestQuestStart SUCCESS",
    [](auto& request, auto& response) {
        auto type = request.GetQuestType();
        int betNumber = request.QuestStart().BetNumber;
        if (type == Bow) BowClass(betNumber, response.DiffBowData);
        else if (type == ChickenBurn) BurnClass(betNumber, response.DiffBurnData);
        else merge::Items(response.DiffItemData);
        merge::Cards(response.DiffCardData);
        QuestCount(response.DiffQuestCount);
        Bets(type, betNumber, response.DiffArenaData);
        RaceClass(betNumber, response.DiffChickenRacingData);
    },
    {{EReturnCodeCommon::TIME_ERROR, action::MessageBox("2745")},  // "This is not open at the moment"
     {NOT_ENOUGH_ITEM_ERROR, action::Depends([](const UQuestStart& request, const DQuestStart&) {
          auto type = request.GetQuestType();
          bool costsEnergy = type != PVP && type != WorldWar && type != WorldWarPVP && type != EQuestType::ClanBoss &&
                             !EQuestTypeExtension::IsWorldBoss(type);
          if (request.QuestStart().CardList.size() && costsEnergy) return action::CallBack;  // the pre-battle screen offers some
          // A chicken race costs diamonds: "You cannot afford this", "You do not have enough energy"
          return action::MessageBox(type == ChickenRacing ? "1517" : "2403");
      })},
     {QUEST_COUNT_LIMIT, action::MessageBox("2436")},       // "There are no attempts left today"
     {QUEST_DECK_SCORE_ERROR, action::MessageBox("2409")},  // "Your deck is too weak for this quest"
     {WORLDWAR_TIME_ERROR, action::MessageBox("2488")},     // "This is closed at the moment"
     {VIPBOSS_TIME_ERROR, action::MessageBox("2405")},      // "This boss cannot be fought yet"
     {WORLDBOSS_TIME_ERROR, action::Depends([](const UQuestStart&, const DQuestStart&) {
          return action::MessageBox(
              "2782", ResponseAction::OnConfirm,  // "World bosses rest from {0}:00 to {1}:00"
              {Game::GetParameterTableValue("WORLDBOSS_MAINTAINSTART"), Game::GetParameterTableValue("WORLDBOSS_MAINTAINEND")});
      })}}};

const Command<UQuestResult, DQuestResult> ServerAPI::RequestQuestResult{
    "RequestQuestResult SUCCESS",
    [](auto& request, auto& response) {
        if (response.ReturnCode() == WORLDWAR_PROTECT_ERROR) return merge::Items(response.DiffItemData);
        auto result = request.QuestResult();
        auto type = request.GetQuestType();
        Milestones(type, result, response);
        merge::Items(response.DiffItemData);
        merge::Cards(response.DiffCardData);
        merge::Decks(response.DiffDeckData);
        auto* records = Into(Player().records);
        if (records && result.Status != 2) {                   // surrendering keeps the previous stars
            records->UpdateQuestData(response.DiffQuestData);  // even if empty: this also updates the snapshot of earlier results
            records->UpdateReviewQuestData(response.DiffReviewQuestData);
        }
        Stories(type, response.DiffMainstoryData);
        QuestCount(response.DiffQuestCount);
        auto* buildings = response.EventList || !response.DiffBuildingData.empty() ? Into(Player().buildings) : nullptr;
        if (buildings && response.EventList) buildings->UpdateBuildingEvents(*response.EventList);
        if (buildings) buildings->UpdateBuildings(response.DiffBuildingData);
        merge::HighestScore(response.corpsScore);
        merge::CurrentScore(response.corpsScore);
        UIGetRewardBubble::AddReward(response.Bubble);
        if (records) records->UpdateQuestScoreData(response.questScoreData);
        KeepForAreaClear(response);
        merge::Mails(response.DiffMailData);
        MergeByQuestType(type, result.BetNumber, response);
        OwnRanks(response);
    },
    {{EReturnCodeCommon::DATA_NOT_FOUND, action::Depends([](const UQuestResult& request, const DQuestResult&) {
          // "This opponent is no longer available"
          return request.GetQuestType() == PVP ? action::MessageBox("408") : ResponseAction();
      })},
     {NOT_ENOUGH_ITEM_ERROR, action::Depends([](const UQuestResult& request, const DQuestResult&) {
          // "You do not have enough energy". For a skipped quest, the pre-battle screen offers some.
          return request.QuestResult().skip ? action::CallBack : action::MessageBox("2403");
      })},
     {QUEST_COUNT_LIMIT, action::MessageBox("2436")},                    // "There are no attempts left today"
     {PVP_TIME_ERROR, action::MessageBox("2306")},                       // "The arena is closed at the moment"
     {WORLDWAR_TIME_ERROR, action::MessageBox("2489")},                  // "The world war is paused for its daily maintenance"
     {WORLDWAR_PROTECT_ERROR, {.messageId = "3578", .merges = true}}}};  // "This place is under protection"

}  // namespace game
