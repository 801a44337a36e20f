// Explores the screens by breadth for the script step "crawl". Every road starts on the home screen, presses one control after
// the other, and leads back home with the back key or the close buttons. After each press and on the way back it checks that the
// player is never stuck, and that the home screen is as it was. It prints the shortest road to each kind of failure, as a step
// that repeats it.
#pragma once
#include <deque>
#include <functional>
#include <map>
#include <optional>
#include <set>
#include "app/driver.h"
#include "app/steps/reachable_controls.h"
#include "localserver/forward.h"

namespace app {

class Crawler {
public:
    enum class Fault { None, Refuse, Drop, Delay, Offline };

    struct Options {
        std::string first;  // explore only the home controls whose path contains this text
        int depth = 3;      // presses
        int roads = 1000;
        Fault fault = Fault::None;  // of what the last press of each road requests
        bool usesCloseButtons = false, pressesTwice = false;
        bool sleepsOvernight = false;  // before the last press
        std::string start;             // a step that leads from the home screen to another one, where the roads start
    };

    Crawler(rt::Driver& driver, Options options) : driver(driver), options(std::move(options)) {}
    void Explore();
    // Walks one road, given as the names of its controls, with the same checks.
    void WalkOnce(std::vector<std::string> road);

private:
    using Road = std::vector<std::string>;
    struct Exit {
        std::string name;  // the control's path, with a number if several have it
        rt::Ref<rt::Object> control;
        std::optional<rt::Vector2> pixel;  // empty if the control must be scrolled into view first
        bool isOn = false;                 // a toggle
        bool mustLead = false;             // a press must change something
    };
    struct Home {
        std::set<std::string> controls;
        std::string screen, screens, music;
        bool sceneIsRendered = false;
    };

    void StartSession();
    void Walk(Road& road);
    bool Press(const Exit& exit, bool isLast);  // false if the control is out of reach
    void Settle();
    std::vector<Exit> Exits() const;
    static void AddWarTiles(const ReachableControl& map, std::vector<Exit>& exits);
    std::string DescribeState(const std::vector<Exit>& exits) const;
    void Expand(const Road& road, const std::vector<Exit>& exits);
    bool IsWorthPressing(const Road& road);

    bool GoHome();
    bool IsHomeComplete() const;
    bool TapAnywhere();
    void CheckScreen();
    void CheckHome();
    void CheckErrors();
    Home DescribeHome() const;
    void Report(const std::string& kind, const std::string& details);
    void ThrowIfBroken() const;

    void ArmFault();

    rt::Driver& driver;
    Options options;
    Home home;
    std::deque<Road> frontier;
    std::set<std::string> states;
    const Road* current = nullptr;
    std::vector<std::string> wayBack;  // the steps after the road's last press
    std::set<std::string> reports;
    struct Effect {
        int presses = 0;
        bool leadsOn = false;  // to other controls
    };
    std::map<std::string, Effect> effects;  // by screen and control
    rt::Shared<std::atomic<bool>> faultArmed;
    std::string lastPressed;
    int walked = 0;
    bool isBroken = false;
};

}  // namespace app
