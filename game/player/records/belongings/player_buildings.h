// The player's buildings, and the heroes on patrol.
#pragma once
#include "game/common.h"
#include "game/tables/enums/units.h"
#include "runtime/base/fields.h"
#include "runtime/base/ordered_map.h"

namespace game {

ENUM(EBuildingState, Idle, InUpgrade, UpgradeDone, InPatrol, PatrolDone, HasEvent, NonMyBuild)
ENUM(EPatrolState, Idle, Low, Middle, Full)

struct PlayerBuildingData {
    int buildingId = 0;  // a row for each group and level
    int groupId = 0;
    EBuildingType type{};
    std::int64_t lastCollectTime = 0;
    int patrolEvent = 0;                  // non-zero while heroes are handling an event here
    std::vector<std::string> patrolHero;  // card uids
    int patrolCount = 0;
    std::int64_t upgradeStartTime = 0, upgradeEndTime = 0;  // 0 when not upgrading
    std::int64_t obtainTime = 0;
    FIELDS(buildingId, groupId, type, lastCollectTime, patrolEvent, patrolHero, patrolCount, upgradeStartTime, upgradeEndTime,
           obtainTime)

    const Shared<const struct BuildingData>& Data() const;
    EBuildingState GetBuildingState() const;  // never NonMyBuild
    int GetOutput() const;                    // uncollected output

    // Unused interface (docs/architecture.md)
    bool NeedToUnlockLvLimit() const;  // the next level requires a quest that is not yet cleared with all stars
    bool IsAlreadyMaxLv() const;
    std::int64_t GetProduceEndTimeStamp() const;  // when storage is full
};

// A pending event at a building that heroes can be sent to.
struct BuildingEventData {
    int buildingId = 0, eventId = 0;
    FIELDS(buildingId, eventId)
};

struct PlayerBuildings {
    using BuildingPtr = Shared<PlayerBuildingData>;

    std::vector<BuildingPtr> buildingList;
    std::vector<BuildingEventData> buildingEvents;
    std::int64_t lastCollectTime = 0;
    OrderedMap<std::string, std::int64_t> patrolHeroMap;
    FIELDS(buildingList, buildingEvents, lastCollectTime, patrolHeroMap)

    void OnParsed();                            // call after parsing; drops buildings without a table row
    BuildingPtr GetByGroup(int groupId) const;  // null if absent
    std::vector<BuildingPtr> GetByType(EBuildingType type) const;
    bool IsConstructing(EBuildingType type) const;
    // The buildings in an existing story area.
    std::vector<BuildingPtr> GetValidBuildings() const { return GetValidBuildings(buildingList); }
    static std::vector<BuildingPtr> GetValidBuildings(std::vector<BuildingPtr> buildings);

    void UpdateBuildings(const std::vector<BuildingPtr>& buildings);  // replaces by group id
    void UpdateBuildingEvents(std::vector<BuildingEventData> events) { buildingEvents = std::move(events); }
};

// Heroes sent to gather an item; the yield grows with time.
struct PlayerPatrolData {
    int index = 0, itemId = 0, maxNumber = 0, patrolDuration = 0;
    std::vector<std::string> patrolHero;  // card uids
    std::int64_t patrolTime = 0;          // departure time; below 1 when idle
    FIELDS(index, itemId, maxNumber, patrolDuration, patrolHero, patrolTime)

    EPatrolState GetPatrolState() const;
};

struct PlayerPatrols {
    std::vector<Shared<PlayerPatrolData>> patrolList;
    FIELDS(patrolList)

    void OnParsed();                                                                     // call after parsing
    void UpdatePatrolList(const std::vector<Shared<PlayerPatrolData>>& diffPatrolList);  // by index
    // Hourly yield of an item for the given heroes.
    static float CalculateOutput(int itemId, const std::vector<Shared<struct PlayerCardData>>& curCandidateList);
};

struct MainstoryEventData {
    std::int64_t mainstoryTime = 0;
    OrderedMap<int, int> mainstoryMap;
    FIELDS(mainstoryTime, mainstoryMap)

    // Unused interface (docs/architecture.md)
    std::string MainstoryDateTime() const;  // "2026/07/31 09:05"
};

}  // namespace game
