// Rules derived from the tables and the player's records: which stories and quests are open, cleared or affordable, and what
// buildings produce. Nothing is cached.
#pragma once
#include <span>
#include "game/common.h"
#include "game/tables/enums/missions.h"
#include "game/tables/enums/quests.h"
#include "game/tables/enums/units.h"

namespace game {

ENUM(EMainStoryDifficulty, Level1, Level2, Level3)
ENUM(EMiniGame, ChickenRacing = 101, Explore, ArcheryField, Tower, Soldier, WorldBoss201, Monster, WorldBoss203, ChickenBurn)

struct GameRules {
    // The selected difficulty; initially the easiest.
    static EMainStoryDifficulty MainStoryDifficulty();
    static void SetMainStoryDifficulty(EMainStoryDifficulty to);

    using Stories = std::vector<Shared<const game::MainStoryData>>;

    static Stories GetMainStoryData(EMainStoryDifficulty difficulty);
    static Stories GetOpenedMainStoryData(EMainStoryDifficulty difficulty);      // released
    static Stories GetAccessibleMainStoryData(EMainStoryDifficulty difficulty);  // and unlocked by the player

    // Cleared means any star, perfect means all stars. An empty list is perfect.
    static bool HasQuestClear(std::span<const bool> stars);
    static bool HasQuestPerfect(std::span<const bool> stars);
    static bool HasQuestClear(int questIndex, std::initializer_list<int> otherQuestIndex = {});
    static bool HasQuestPerfect(int questIndex, std::initializer_list<int> otherQuestIndex = {});
    static int GetQuestStar(int questIndex);
    static bool HasDailyQuestClear(int questIndex);  // no attempt is left today
    static bool CanAccessVipBossQuest(const VipBossData* boss);
    // Some quest types cost more with each attempt. Returns the cost of the given attempt, or of the next one.
    static int GetQuestRequireEnergy(int questId, int caculateCount = 0);
    static bool IsQuestCanSweep(EQuestType type);
    static bool IsQuestCanChase(EQuestType type) { return type == EQuestType::WorldWarPVP; }

    static bool IsSoldierAvailableBattle(EQuestType type);  // whether the soldiers that follow heroes take part
    static bool IsUseLevelRestrict();                       // whether card levels are capped at the quest's level
    static int GetDeckAvailableHeroCount(EDeckType type);
    static int GetDeckAvailableSoldierCount(EDeckType) { return 0; }
    static const NoviceQuestData* GetMission(ECareerQuestType kind);  // may be null

    static int GetBuildingProduceBase(EBuildingType type);
    static std::string GetBuildingProduceBaseMsg(const BuildingData& building);
    static std::string GetBuildingProduceBaseMsg(EBuildingType type);
    static std::string GetBuildingProduceUnitMsg(int interval);
    static bool IsMainBuilding(int buildingGroupId);
    static bool IsVaildBuilding(int buildingGroupId);  // i.e. valid

    static bool IsCollabOpened() { return GetCollabData() != nullptr; }
    static Shared<CollabInfoData> GetCollabData();  // the last open one, or null
    static Shared<CollabInfoData> GetCollabData(const game::MainStoryData& story);
    static bool IsCollabQuest(int questGroup);
    static int GetCollabBgIndex(int questGroup) { return questGroup + 300000; }

    // Unused interface (docs/architecture.md)
    static Stories GetCollabMainStoryData();
    static Stories GetOpenedCollabMainStoryData();
    static Stories GetAccessibleCollabMainStoryData();
    static bool HasReviewQuestClear(int questIndex);
    static bool IsOpenBuilding(int buildingGroupId);
    static bool IsSpecialCollabBuilding(const BuildingData& building);
    static bool IsSpecialCollabBuilding(int buildingGroup);
    static bool IsOpenedCollabMainStory(const game::MainStoryData& story);
    static bool IsCollabBuildingOpened();
};

}  // namespace game
