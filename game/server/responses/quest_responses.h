// Responses to the quest start, quest result and main story event commands.
#pragma once
#include <map>
#include "game/common.h"
#include "game/player/records/belongings/player_buildings.h"
#include "game/player/records/progress/player_records.h"
#include "game/server/responses/d_base.h"
#include "game/tables/enums/talents.h"

namespace game {

struct DQuestStart : DBase {
    DQuestStart() : DBase(MessageMode::D_QUEST_START) {}
    ChangedItems DiffItemData;
    ChangedCards DiffCardData;
    Maybe<QuestCountData> DiffQuestCount;
    // The state of the bet or minigame class that was started.
    Shared<MonsterArenaData> DiffArenaData;  // also used by the soldier war
    Shared<ChickenRacingData> DiffChickenRacingData;
    Shared<BowData> DiffBowData;
    Shared<ChickenBurnData> DiffBurnData;
    FIELDS(BASE(DBase), DiffItemData, DiffCardData, DiffQuestCount, DiffArenaData, DiffChickenRacingData, DiffBowData,
           DiffBurnData)
};

// Temple fields that are present replace the player's; their maps are keyed by quest id.
struct DQuestResult : DBase {
    DQuestResult() : DBase(MessageMode::D_QUEST_RESULT) {}
    ChangedCards DiffCardData;
    ChangedDecks DiffDeckData;
    ChangedItems DiffItemData;
    OrderedMap<int, QuestStars> DiffQuestData, DiffReviewQuestData;
    OrderedMap<int, PlayerMainStoryData> DiffMainstoryData;  // by story area
    std::vector<Shared<PlayerBuildingData>> DiffBuildingData;
    Maybe<QuestCountData> DiffQuestCount;
    bool QuestWin = false;
    Maybe<QuestStars> QuestStar;
    OrderedMap<std::string, Amounts> DiffItemDetail;              // "drop", "building", "soldier", "item", "bonus"
    Shared<GachaRewardUIData> DiffRewardUIData, DiffRewardUIArm;  // a hero, soldiers
    int corpsScore = 0;
    Maybe<std::vector<BuildingEventData>> EventList;
    int diffRankScore = 0, rankScore = 0, rankStar = 0, rankNumber = 0;
    int weeklyAttackWin = 0, dailyAttackWin = 0;
    std::int64_t diffTime = 0;
    Shared<PVPMatchData> DiffMatchData;
    Shared<PlayerItemData> templeMana;
    ETempleBuffColor templeBuffColor{};
    Maybe<std::vector<int>> templeBufferList;
    Maybe<OrderedMap<int, QuestStars>> templeStarMap;
    Maybe<OrderedMap<int, std::int64_t>> templeTimeMap;
    Maybe<OrderedMap<int, int>> templeManaMap;
    Maybe<OrderedMap<int, Shared<PVPMatchData>>> templeMatchHistory;
    OrderedMap<int, int> questScoreData;  // by EQuestType
    std::int64_t DiffScore = 0;
    int QuestOwner = 0;                   // the camp that now owns the world war boss
    std::vector<std::int64_t> CampScore;  // each camp's score against it
    int KillGroupCount = 0;
    OrderedMap<int, Shared<PlayerTileData>> DiffTileData;
    Maybe<std::map<int, OrderedMap<std::string, int>>> starCrumb;  // by hour and crumb
    Shared<MonsterArenaData> DiffArenaData;                        // also used by the soldier war
    Shared<PlayerTemple> temple;
    Shared<ChickenRacingData> DiffChickenRacingData;
    Shared<BowData> DiffBowData;
    Shared<ChickenBurnData> DiffBurnData;
    int DiffBurnScore = 0;
    std::vector<int> DiffRewardIdList;
    float DiffDamage = 0;
    Shared<WorldBossData> DiffWorldBossData;
    Shared<ClanBoss> DiffClanBossData;
    std::int64_t DiffClanDmg = 0;
    ChangedMails DiffMailData;
    FIELDS(BASE(DBase), DiffCardData, DiffDeckData, DiffItemData, DiffQuestData, DiffReviewQuestData, DiffMainstoryData,
           DiffBuildingData, DiffQuestCount, QuestWin, QuestStar, DiffItemDetail, DiffRewardUIData, DiffRewardUIArm, corpsScore,
           EventList, diffRankScore, rankScore, rankStar, rankNumber, weeklyAttackWin, dailyAttackWin, diffTime, DiffMatchData,
           templeMana, templeBuffColor, templeBufferList, templeStarMap, templeTimeMap, templeManaMap, templeMatchHistory,
           questScoreData, DiffScore, QuestOwner, CampScore, KillGroupCount, DiffTileData, starCrumb, DiffArenaData, temple,
           DiffChickenRacingData, DiffBowData, DiffBurnData, DiffBurnScore, DiffRewardIdList, DiffDamage, DiffWorldBossData,
           DiffClanBossData, DiffClanDmg, (DiffMailData, "diffMailData"))
};

struct DMainstoryEvents : DBase {
    DMainstoryEvents() : DBase(MessageMode::D_MAINSTORY_EVENTS) {}
    OrderedMap<int, PlayerMainStoryData> DiffMainstoryData;  // by story area
    std::vector<MainstoryEventData> MainstoryEvents;
    FIELDS(BASE(DBase), DiffMainstoryData, MainstoryEvents)
};

}  // namespace game
