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
};

// Something that waits at a building for heroes.
struct BuildingEventData {
    int buildingId = 0, eventId = 0;
    FIELDS(buildingId, eventId)
};

struct PlayerBuildings {
    using BuildingPtr = std::shared_ptr<PlayerBuildingData>;

    std::vector<BuildingPtr> buildingList;
    std::vector<BuildingEventData> buildingEvents;
    std::int64_t lastCollectTime = 0;
    OrderedMap<std::string, std::int64_t> patrolHeroMap;
    OrderedMap<int, BuildingPtr> buildingGroupDic;                        // the same buildings by group
    OrderedMap<EBuildingType, std::vector<BuildingPtr>> buildingTypeDic;  // and by type
    FIELDS(buildingList, buildingEvents, lastCollectTime, patrolHeroMap, (buildingGroupDic, Local), (buildingTypeDic, Local))
};

// Heroes who look for an item, the more the longer they are away.
struct PlayerPatrolData {
    int index = 0, itemId = 0, maxNumber = 0, patrolDuration = 0;
    std::vector<std::string> patrolHero;  // their cards' uids
    std::int64_t patrolTime = 0;          // when they left; below 1 while nobody is away
    FIELDS(index, itemId, maxNumber, patrolDuration, patrolHero, patrolTime)
};

struct PlayerPatrols {
    std::vector<std::shared_ptr<PlayerPatrolData>> patrolList;
    FIELDS(patrolList)
};

struct MainstoryEventData {
    std::int64_t mainstoryTime = 0;
    OrderedMap<int, int> mainstoryMap;
    FIELDS(mainstoryTime, mainstoryMap)
};

}  // namespace game
