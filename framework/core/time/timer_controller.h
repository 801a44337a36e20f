// Holds the running timers.
#pragma once
#include <map>
#include <set>
#include <string>
#include "framework/forward.h"

namespace Norvane {

class TimerController {
public:
    void AddTimer(Shared<AppTimer> timer);
    void AddTimer(Shared<RealTimer> timer);
    void AddTimer(Shared<ScheduleTimer> timer);
    // A removed timer is stopped and loses its callbacks.
    void RemoveTimer(const Shared<AppTimer>& timer);
    void RemoveTimer(const Shared<RealTimer>& timer);
    void RemoveTimer(const std::string& scheduleTimerKey);

private:
    std::set<Shared<AppTimer>> appTimers;
    std::map<std::string, Shared<RealTimer>> realTimers;
    std::map<std::string, Shared<ScheduleTimer>> scheduleTimers;
};

}  // namespace Norvane
