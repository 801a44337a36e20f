// Star crumbs: collectibles on the stations of the story maps that respawn at fixed hours.
#pragma once
#include <map>
#include "game/common.h"
#include "runtime/base/fields.h"
#include "runtime/base/ordered_map.h"

namespace game {

struct PlayerStarCrumb {
    using Crumbs = OrderedMap<std::string, int>;
    using CrumbMap = std::map<int, Crumbs>;

    CrumbMap crumbMap;                      // by hour and crumb: 0 while it can be collected
    int currentHour = -1;                   // result of the last CurrentHour()
    std::vector<Shared<RealTimer>> timers;  // for the slots still ahead today
    FIELDS(crumbMap, (currentHour, Local))

    int CurrentHour();            // the slot, -1 before the day's first one; also stores it
    const Crumbs* CurrentData();  // may be null
    bool HasStarCrumb(int stageId);
    void UpdateCrumbMap(CrumbMap source);
    void UpdateCrumbData(const CrumbMap& source);  // merges individual crumbs
    void ResetTimers();
};

}  // namespace game
