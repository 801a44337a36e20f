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
    int patrolEvent = 0;                  // not 0 while heroes see to an event here
    std::vector<std::string> patrolHero;  // their cards' uids
    int patrolCount = 0;
    std::int64_t upgradeStartTime = 0, upgradeEndTime = 0;  // 0 while there is none
    std::int64_t obtainTime = 0;
    FIELDS(buildingId, groupId, type, lastCollectTime, patrolEvent, patrolHero, patrolCount, upgradeStartTime, upgradeEndTime,
           obtainTime)

    const Shared<const struct BuildingData>& Data() const;
    EBuildingState GetBuildingState() const;  // never NonMyBuild
    bool NeedToUnlockLvLimit() const;         // the next level wants a quest that is not won with all stars yet
    bool IsAlreadyMaxLv() const;
    std::int64_t GetProduceEndTimeStamp() const;  // when it is full
    int GetOutput() const;                        // what waits to be collected
};

// Something that waits at a building for heroes.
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

    void Derive();                              // after reading: leaves out what the tables do not know
    BuildingPtr GetByGroup(int groupId) const;  // or none
    std::vector<BuildingPtr> GetByType(EBuildingType type) const;
    bool IsConstructing(EBuildingType type) const;
    std::vector<BuildingPtr> GetValidBuildings() const { return GetValidBuildings(buildingList); }  // whose story area exists
    static std::vector<BuildingPtr> GetValidBuildings(std::vector<BuildingPtr> buildings);

    void UpdateBuildings(const std::vector<BuildingPtr>& buildings);  // each in place of the one of its group
    void UpdateBuildingEvents(std::vector<BuildingEventData> events) { buildingEvents = std::move(events); }
};

// Heroes who look for an item, the more the longer they are away.
struct PlayerPatrolData {
    int index = 0, itemId = 0, maxNumber = 0, patrolDuration = 0;
    std::vector<std::string> patrolHero;  // their cards' uids
    std::int64_t patrolTime = 0;          // when they left; below 1 while nobody is away
    FIELDS(index, itemId, maxNumber, patrolDuration, patrolHero, patrolTime)

    EPatrolState GetPatrolState() const;
};

struct PlayerPatrols {
    std::vector<Shared<PlayerPatrolData>> patrolList;
    FIELDS(patrolList)

    void Derive();                                                                                // after reading, too
    void UpdatePatrolList(const std::vector<Shared<PlayerPatrolData>>& diffPatrolList);  // by index
    // What heroes would bring of an item in an hour.
    static float CalculateOutput(int itemId, const std::vector<Shared<struct PlayerCardData>>& curCandidateList);
};

struct MainstoryEventData {
    std::int64_t mainstoryTime = 0;
    OrderedMap<int, int> mainstoryMap;
    FIELDS(mainstoryTime, mainstoryMap)

    std::string MainstoryDateTime() const;  // "2026/07/31 09:05"
};

}  // namespace game
