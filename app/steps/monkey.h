// A random player for the script step "monkey". It presses, drags, types and goes back among whatever can be reached, and fails
// on an unexplained error or in a dead end. The same seed plays the same session.
#pragma once
#include <atomic>
#include <deque>
#include <map>
#include "app/driver.h"
#include "app/steps/reachable_controls.h"
#include "localserver/forward.h"
#include "runtime/base/random.h"

namespace app {

class Monkey {
public:
    // With a server, its responses are refused, delayed, cut and dropped at random.
    Monkey(rt::Driver& driver, int seed, localserver::GameServer* faultyServer);
    void Play(double seconds);

private:
    void Act(const std::vector<ReachableControl>& controls);
    void PressOne(const std::vector<ReachableControl>& controls);
    void InjectFault();
    void CheckProgress(const std::vector<ReachableControl>& controls);
    void CheckErrors();
    rt::Vector2 RandomPixel();
    void Note(std::string action);
    [[noreturn]] void Fail(const std::string& reason) const;

    rt::Driver& driver;
    rt::Random random;
    localserver::GameServer* faultyServer;
    rt::Shared<std::atomic<int>> faultsDelivered;  // counted on the server's thread
    int faultsInjected = 0, faultsSeen = 0;
    double faultsExplainUntil = -1;

    std::map<std::string, int> pressCounts;  // by path
    std::deque<std::string> recentActions, actionsBeforeLastChange;
    std::string lastState;
    double lastChange;
};

}  // namespace app
