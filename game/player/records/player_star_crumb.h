// Crumbs of stars that lie on the stations of the story maps, new ones at certain hours of the day.
#pragma once
#include <map>
#include "game/common.h"
#include "runtime/base/fields.h"
#include "runtime/base/ordered_map.h"

namespace Norvane {
class RealTimer;
}

namespace game {

struct PlayerStarCrumb {
    using Crumbs = OrderedMap<std::string, int>;
    using CrumbMap = std::map<int, Crumbs>;

    CrumbMap crumbMap;                               // by hour and crumb: 0 while it can be collected
    int currentHour = -1;                            // the slot that was found last
    std::vector<Shared<RealTimer>> timers;  // for the slots still ahead today
    FIELDS(crumbMap, (currentHour, Local))

    void Derive() { ResetTimers(); }  // whoever has read the record calls it
    int CurrentHour();                // the slot, -1 before the day's first one
    const Crumbs* CurrentData();      // or none
    bool HasStarCrumb(int stageId);
    void UpdateCrumbMap(CrumbMap source);
    void UpdateCrumbData(const CrumbMap& source);  // single crumbs
    void ResetTimers();
};

}  // namespace game
