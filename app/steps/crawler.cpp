#include "app/steps/crawler.h"

#include <atomic>
#include <cstdio>
#include "app/steps/server/server_steps.h"
#include "app/steps/surrender_step.h"
#include "game/competitive/war/ui_world_war_lobby.h"
#include "game/competitive/war_map/grid.h"
#include "game/competitive/war_map/world_war_camera.h"
#include "game/maps/home/ui_world_map_main.h"
#include "game/ui/common/tutorial_manager.h"
#include "game/ui/screen.h"
#include "localserver/game_server.h"
#include "localserver/server_clock.h"

namespace app {

using namespace rt;
using game::Game;
using Norvane::UICanvasBase;

namespace {

constexpr double longestSettling = 12;  // seconds
constexpr double sceneEntry = 8;
constexpr double pause = 0.1;
constexpr int pausesUntilSettled = 4;
constexpr int longestWayHome = 150;  // steps
constexpr int samplesPerList = 3;
constexpr int longestReport = 16;  // steps

// Parts of the names of controls that close a window or lead on.
constexpr const char* closingNames[] = {"close", "back",    "cancel", "continue", "anywhere", "skip",
                                        "leave", "confirm", "next",   "exit",     "ok",       "hideui"};
// Parts of the names of controls that must have a visible effect.
constexpr const char* leadingNames[] = {"goto", "redirect", "add", "mart", "shop", "subs", "guide"};

std::string Lowered(std::string text) {
    for (char& c : text)
        if (c >= 'A' && c <= 'Z') c = char(c - 'A' + 'a');
    return text;
}
bool ContainsAny(const std::string& text, std::span<const char* const> parts) {
    return std::ranges::any_of(parts, [&](auto* part) { return text.find(part) != text.npos; });
}
std::string LastName(const std::string& path) { return path.substr(path.rfind('/') + 1); }

// Without list positions and counts, so that the entries of a list share a name unless they have different targets.
std::string WithoutDigits(std::string text) {
    auto end = std::ranges::remove_if(text.begin(), std::ranges::find(text, '='), [](char c) { return c >= '0' && c <= '9'; });
    text.erase(end.begin(), end.end());
    return text;
}

std::vector<UICanvasBase*> Stack() {
    std::vector<UICanvasBase*> screens;
    for (auto& child : Game::UIManager().RootTransform().GetObject().Children())
        if (auto* screen = child->Get<UICanvasBase>(); screen && Game::UIManager().IsStacked(*screen)) screens.push_back(screen);
    std::ranges::stable_sort(screens, {}, &UICanvasBase::InitialOrderInLayer);
    return screens;
}

std::string StackNames() {
    std::string names;
    for (auto* screen : Stack()) names += (names.empty() ? "" : " > ") + screen->Name();
    return names;
}

std::string TopName() {
    auto* top = Game::UIManager().GetLastUICanvas();
    return top ? top->Name() : Game::SceneManager().MainSceneName();
}

const UICanvasBase* ScreenOf(const Object& object) { return object.GetInParents<UICanvasBase>(); }

// Changes with every text and graphic in front, but not with a countdown.
std::size_t HashOfPicture() {
    std::string all;
    auto* top = Game::UIManager().GetLastUICanvas();
    for (auto& item : ListCanvas().items) {
        auto* screen = ScreenOf(item.graphic->GetObject());
        if (screen && screen != top && Game::UIManager().IsStacked(*screen)) continue;
        if (screen == top) all += item.graphic->GetObject().name;  // other graphics belong to the mark of a touch
        if (auto* label = dynamic_cast<Label*>(item.graphic)) all += WithoutDigits(label->Text());
    }
    return std::hash<std::string>()(all);
}

bool IsOnTop(const std::string& screen) {
    auto* top = Game::UIManager().GetLastUICanvas();
    return top && top->Name() == screen && !Game::IsLoadingScene();
}

// After logging out, for example.
bool HasLeftSession() { return Game::SceneManager().MainSceneName() == "bootup" && !Game::IsLoadingScene(); }

// The entry's label tells apart the sources in an item tip.
std::string TargetOf(const Object& control) {
    if (control.name == "gotoBtn")
        if (auto* label = control.Parent()->GetInChildren<Label>(false)) return "=" + label->Text();
    if (control.name == "redirectBtn")
        if (auto* button = control.Get<Norvane::NorvaneClickableBase>()) return Format("={0}", button->handlerId);
    return "";
}

// Whether the control's screen is open under another one.
bool IsBelowTop(const std::string& path) {
    auto screens = Stack();
    if (!screens.empty()) screens.pop_back();
    return std::ranges::any_of(screens, [&](auto* screen) { return path.starts_with(screen->GetObject().Path() + "/"); });
}

bool IsSolid(const Graphic& graphic) {
    return dynamic_cast<const Image*>(&graphic) || dynamic_cast<const RawImage*>(&graphic) || dynamic_cast<const Box*>(&graphic);
}

// The texts of covered screens that can still be seen where the top screen has texts of its own.
std::string FindOverlap() {
    auto items = ListCanvas().items;
    struct Text {
        const Label* label;
        const UICanvasBase* screen;
        Rect area;
    };
    std::vector<Text> below;
    for (auto& item : items) {
        auto* screen = ScreenOf(item.graphic->GetObject());
        if (!screen || !Game::UIManager().IsStacked(*screen)) continue;
        Rect area = Intersection(item.graphic->GetRectTransform().WorldBox(), CanvasRect());
        float opacity = item.alpha * item.graphic->GetColor().a;
        if (auto* label = dynamic_cast<Label*>(item.graphic)) {
            if (label->Text().empty() || opacity < 0.3f) continue;
            for (auto& text : below) {
                Rect common = Intersection(text.area, area);
                if (text.screen != screen && common.width > 12 && common.height > 12)
                    return Format("{0} over {1}", screen->Name(), text.screen->Name());
            }
            below.push_back({label, screen, area});
        } else if (opacity > 0.4f && IsSolid(*item.graphic)) {
            std::erase_if(below, [&](auto& text) {
                return text.screen != screen && area.Expanded(2).Contains(text.area.Min()) &&
                       area.Expanded(2).Contains(text.area.Max());
            });
        }
    }
    return {};
}

// What keeps the player from pressing anything.
std::string DescribeObstacle() {
    auto hit = EventSystem::HitAt(ScreenPixels() * Vector2{0.4f, 0.4f}).object;
    auto* top = Game::UIManager().GetLastUICanvas();
    return Format("input is {0}, {1} is {2}, a touch hits {3}", EventSystem::enabled ? "on" : "off",
                  top ? top->Name() : "no screen",
                  !top                           ? "open"
                  : !top->GetObject().IsActive() ? "inactive"
                  : top->Canvas().Enabled()      ? "visible"
                                                 : "hidden",
                  hit ? hit->Path() : "nothing");
}

// A box must be answered before anything that is below it.
std::string FindCoveredBox() {
    auto screens = Stack();
    for (std::size_t i = 0; i + 1 < screens.size(); ++i)
        if (screens[i]->Layer() > screens[i + 1]->Layer()) return screens[i + 1]->Name() + " over " + screens[i]->Name();
    return {};
}

}  // namespace

void Crawler::StartSession() {
    if (faultArmed) *faultArmed = false;
    if (current) CheckErrors();
    driver.Run("home", "crawl");
    if (game::TutorialManager::IsRunning()) driver.Run("skip_tutorial\nstep 1\nhome", "crawl");
    if (!options.start.empty()) {
        driver.Run(options.start, "crawl");
        driver.Step(sceneEntry);
    }
    Settle();
    driver.TakeUnexpectedErrors();
    home = DescribeHome();
    isBroken = false;
}

void Crawler::Explore() {
    StartSession();
    for (auto& exit : Exits())
        if (exit.name.find(options.first) != exit.name.npos) frontier.push_back({exit.name});
    while (!frontier.empty() && walked < options.roads) {
        Road road = std::move(frontier.front());
        frontier.pop_front();
        if (!IsWorthPressing(road)) continue;
        ++walked;
        Walk(road);
        auto exits = Exits();
        if (!IsHomeComplete() && int(road.size()) < options.depth && states.insert(DescribeState(exits)).second)
            Expand(road, exits);
        if (GoHome()) CheckHome();
        if (isBroken) {
            // Whatever lies behind a broken road is broken, too.
            auto isBehind = [&](auto& other) {
                return other.size() > road.size() && std::equal(road.begin(), road.end(), other.begin());
            };
            std::erase_if(frontier, isBehind);
            if (!IsOnTop(game::UIWorldMapMain::AssetName) || options.start.empty()) Game::ReStart();
            driver.Step(1);
            StartSession();
        }
    }
    std::printf("%d roads walked, %d left; %d states seen\n", walked, int(frontier.size()), int(states.size()));
    ThrowIfBroken();
}

void Crawler::WalkOnce(Road road) {
    StartSession();
    auto length = road.size();
    Walk(road);
    if (road.size() < length) throw DriverError("the road ends after " + std::to_string(road.size()) + " presses");
    if (GoHome()) CheckHome();
    ThrowIfBroken();
}

void Crawler::Expand(const Road& road, const std::vector<Exit>& exits) {
    std::map<std::string, int> samples;
    for (auto& exit : exits) {
        if (++samples[WithoutDigits(exit.name)] > samplesPerList) continue;
        frontier.push_back(road);
        frontier.back().push_back(exit.name);
    }
}

// A control that leaves the screen stack as it is need not be tried from everywhere.
bool Crawler::IsWorthPressing(const Road& road) {
    auto& effect = effects[WithoutDigits(road.back())];
    return effect.leadsOn ? effect.presses < 40 : effect.presses < 3;
}

// Cuts the road short where a control is missing: a reward that has been claimed, for example, is not shown again.
void Crawler::Walk(Road& road) {
    wayBack.clear();
    current = &road;
    for (std::size_t i = 0; i < road.size(); ++i) {
        auto exits = Exits();
        auto exit = std::ranges::find(exits, road[i], &Exit::name);
        // An offer or a reward may have opened above the screen.
        for (int closed = 0; exit == exits.end() && closed < 3 && IsBelowTop(road[i]); ++closed) {
            driver.Back();
            Settle();
            exits = Exits();
            exit = std::ranges::find(exits, road[i], &Exit::name);
        }
        if (exit == exits.end() || !Press(*exit, i + 1 == road.size())) {
            road.resize(i);
            break;
        }
    }
    CheckScreen();
}

bool Crawler::Press(const Exit& exit, bool isLast) {
    auto pixel = exit.pixel;
    try {
        if (!pixel) pixel = driver.Reveal(*exit.control);
    } catch (const DriverError&) { return false; }
    auto before = HashOfPicture();
    auto stack = StackNames(), state = DescribeState(Exits());
    lastPressed = stack + " | " + exit.name;
    if (isLast && options.sleepsOvernight) driver.Run("clock 20\nstep 1", "crawl");
    bool isOffline = isLast && options.fault == Fault::Offline;
    if (isLast) ArmFault();
    if (isOffline) ScriptedServer().web.LoseNetworkAfter(0);
    driver.Touch(*pixel, 0);
    if (isLast && options.pressesTwice) driver.Touch(*pixel, 0);
    bool changed = false;
    for (int i = 0; i < 8; ++i) {
        driver.Step(pause);
        changed |= HashOfPicture() != before;
    }
    Settle();
    if (isOffline) ScriptedServer().web.LoseNetworkAfter(-1);
    if (options.fault == Fault::Delay && isLast && !*faultArmed) driver.Step(10);
    changed |= HashOfPicture() != before || Game::IsLoadingScene();
    if (!isLast) return true;
    auto& effect = effects[WithoutDigits(exit.name)];
    ++effect.presses;
    if (DescribeState(Exits()) != state) effect.leadsOn = true;
    if (!changed && exit.mustLead) Report("no effect", "nothing changes on " + stack);
    return true;
}

// Until loading, requests and transitions are over.
void Crawler::Settle() {
    std::size_t lastCount = 0;
    int settled = 0;
    for (double end = Clock::Real() + longestSettling; Clock::Real() < end && settled < pausesUntilSettled; driver.Step(pause)) {
        auto count = ReachableControls().size();
        bool isBusy = Game::IsLoadingScene() || Game::UIManager().IsUiLoading() || !EventSystem::enabled || count == 0;
        settled = isBusy || count != lastCount ? 0 : settled + 1;
        lastCount = count;
    }
}

std::vector<Crawler::Exit> Crawler::Exits() const {
    std::vector<Exit> exits;
    std::map<std::string, int> numbers;
    auto add = [&](Object& control, std::optional<Vector2> pixel) {
        std::string name = control.Path() + TargetOf(control);
        int number = ++numbers[name];
        auto* toggle = control.Get<Norvane::NorvaneToggle>();
        auto* button = control.Get<Norvane::NorvaneClickableBase>();
        bool mustLead = !toggle && button && button->Interactable() && ContainsAny(Lowered(control.name), leadingNames);
        exits.push_back({.name = number > 1 ? Format("{0}#{1}", name, number) : name,
                         .control = &control,
                         .pixel = pixel,
                         .isOn = toggle && toggle->IsOn(),
                         .mustLead = mustLead});
    };
    for (auto& control : ReachableControls()) {
        add(*control.object, control.pixel);
        if (control.object->Get<game::WorldWarMapArea>()) AddWarTiles(control, exits);
    }
    for (auto& control : ScrolledOutControls()) add(*control, std::nullopt);
    return exits;
}

// The war's lobby takes the touch, and looks for the tile itself.
void Crawler::AddWarTiles(const ReachableControl& map, std::vector<Exit>& exits) {
    for (auto& [key, tile] : game::Grid::Instance()->worldwarTileList) {
        Vector3 point = game::WorldWarCamera::Instance->Cam().WorldToScreen(tile->GetTransform().Position());
        if (point.z <= 0 || EventSystem::PressTargetAt(point.XY()) != map.object.get()) continue;
        exits.push_back(
            {.name = Format("{0}/{1} {2}", map.path, NameOf(tile->MainType()), key), .control = map.object, .pixel = point.XY()});
    }
}

std::string Crawler::DescribeState(const std::vector<Exit>& exits) const {
    std::set<std::string> names;
    for (auto& exit : exits) names.insert(WithoutDigits(exit.name) + (exit.isOn ? " on" : ""));
    std::string state = Game::SceneManager().MainSceneName() + ": " + StackNames();
    for (auto& name : names) state += "\n" + name;
    return state;
}

void Crawler::ArmFault() {
    using localserver::CommandResponse;
    if (options.fault == Fault::None || options.fault == Fault::Offline) return;
    if (!faultArmed) faultArmed = MakeShared<std::atomic<bool>>(false);
    if (faultArmed->exchange(true)) return;  // the previous one still waits for a command
    auto intercept = [fault = options.fault, armed = faultArmed](auto& respond) {
        if (!armed->exchange(false)) return respond();  // too late
        if (fault == Fault::Refuse) return CommandResponse{.returnCode = 1402};
        CommandResponse response = respond();
        if (fault == Fault::Drop) response.fault = localserver::Reply::HangUp;
        else response.when = localserver::AfterDelay(8000);
        return response;
    };
    ScriptedServer().OnNextCommand(localserver::GameServer::anyCommand, intercept);
}

// Many windows close at a tap beside them.
bool Crawler::TapAnywhere() {
    auto before = HashOfPicture();
    for (Vector2 fraction : {Vector2{0.03f, 0.5f}, {0.5f, 0.03f}, {0.5f, 0.5f}}) {
        driver.Touch(ScreenPixels() * fraction, 0);
        driver.Step(1);
        if (HashOfPicture() != before) return true;
    }
    return false;
}

bool Crawler::IsHomeComplete() const {
    if (!IsOnTop(home.screen) || !Game::UIManager().GetLastUICanvas()->Closeable()) return false;
    return ReachableControls().size() > home.controls.size() / 2;  // it also has a mode that hides them
}

bool Crawler::GoHome() {
    std::vector<std::string> shortest;
    int questions = 0, windows = 0;
    for (int i = 0; i < longestWayHome; ++i) {
        if (IsHomeComplete()) return true;
        if (HasLeftSession() || (!options.start.empty() && IsOnTop(game::UIWorldMapMain::AssetName))) {
            isBroken = true;
            return false;
        }
        if (IsOnTop(home.screen) && Game::UIManager().GetLastUICanvas()->Closeable() && shortest.empty()) shortest = wayBack;
        if (IsQuitQuestionOpen()) {
            driver.TryPress("ui_message_box/cancelBtn");
            Settle();
            continue;
        }
        // Cancelling may lead back to where the question came from, and so may confirming.
        if (driver.CanPress("ui_message_box/confirmBtn") && ++questions % 2) {
            wayBack.push_back("press ui_message_box/confirmBtn");
            driver.TryPress("ui_message_box/confirmBtn");
            Settle();
            continue;
        }
        if (game::TutorialManager::IsRunning()) game::TutorialManager::instance().Abort();
        if (game::TrySurrender()) wayBack.push_back("surrender");
        // Some windows want something first: an empty deck, for example, cannot be saved.
        bool isTimeToTry = !driver.CanPress("ui_message_box/confirmBtn") && ++windows % 8 == 0;
        if (auto exits = Exits(); isTimeToTry && !exits.empty()) {
            auto& exit = exits[exits.size() - std::size_t(windows / 8 - 1) % exits.size() - 1];
            wayBack.push_back("press " + exit.name);
            Press(exit, false);
            continue;
        }
        auto before = HashOfPicture();
        if (!IsOnTop(home.screen) && (!options.usesCloseButtons || i % 12 > 5)) {  // at home it asks whether to quit
            wayBack.push_back("back");
            driver.Back();
            Settle();
            if (HashOfPicture() != before) continue;
            wayBack.pop_back();
        }
        auto exits = Exits();
        for (auto& exit : exits) {
            if (!exit.pixel || !ContainsAny(Lowered(LastName(exit.name)), closingNames)) continue;
            before = HashOfPicture();
            wayBack.push_back("press " + exit.name);
            driver.Touch(*exit.pixel, 0);
            Settle();
            if (HashOfPicture() != before) break;
            wayBack.pop_back();
        }
        if (HashOfPicture() == before && !IsOnTop(home.screen)) TapAnywhere();
        driver.Step(pause);  // a request may be pending
    }
    if (!shortest.empty()) wayBack = std::move(shortest);
    Report(IsOnTop(home.screen) ? "home gone" : "no way home", "the player ends on " + StackNames() + "; " + DescribeObstacle());
    isBroken = true;
    return false;
}

void Crawler::CheckScreen() {
    CheckErrors();
    auto* top = Game::UIManager().GetLastUICanvas();
    if (!top || Game::IsLoadingScene()) return;
    if (ReachableControls().empty() && !TapAnywhere()) Report("no control", "nothing can be pressed on " + StackNames());
    if (top->Closeable() &&
        std::ranges::none_of(ListCanvas().items, [&](auto& item) { return item.graphic->GetObject().IsUnder(top->GetObject()); }))
        Report("invisible", "the top screen is not visible: " + StackNames());
    if (auto box = FindCoveredBox(); !box.empty()) Report("covered box " + box, "on " + StackNames());
    if (auto overlap = FindOverlap(); !overlap.empty()) Report("overlap " + overlap, "on " + StackNames());
}

Crawler::Home Crawler::DescribeHome() const {
    Home now;
    for (auto& control : ReachableControls()) now.controls.insert(WithoutDigits(control.path));  // banners take turns
    now.screen = TopName();
    now.screens = StackNames();
    now.music = Norvane::Engine::AudioManager()->GetAudioTrack("BGM")->ClipName();
    auto* camera = Norvane::SceneMainCamera::Instance();
    now.sceneIsRendered = camera && camera->GetObject().IsActive();
    return now;
}

void Crawler::CheckHome() {
    Settle();
    driver.Step(1);
    for (int i = 0; i < 100 && !IsHomeComplete(); ++i) driver.Step(pause);  // a request may be pending
    CheckErrors();
    if (!IsOnTop(home.screen)) return;  // a window has followed
    Home now = DescribeHome();
    std::vector<std::string> missing;
    std::ranges::set_difference(home.controls, now.controls, std::back_inserter(missing));
    if (missing.size() > home.controls.size() / 2) {
        Report("home gone",
               Format("{0} of {1} controls are gone; {2}", missing.size(), home.controls.size(), DescribeObstacle()));
        isBroken = true;
    }
    if (now.screens != home.screens) {
        Report("left open", now.screens);
        isBroken = true;
    }
    if (now.music != home.music) Report("music", now.music + " is still playing");
    if (now.sceneIsRendered != home.sceneIsRendered)
        Report("scene", now.sceneIsRendered ? "it is rendered" : "it is not rendered");
    if (Clock::Scale() != 1) {
        Report("time scale", Format("{0}", Clock::Scale()));
        isBroken = true;
    }
    home = std::move(now);
}

void Crawler::CheckErrors() {
    for (auto& error : driver.TakeUnexpectedErrors()) {
        bool isBug = error.find("null") != error.npos || error.find("N/A") != error.npos;
        if (isBug || options.fault == Fault::None) Report("error " + WithoutDigits(error.substr(0, 60)), error);
    }
}

void Crawler::Report(const std::string& kind, const std::string& details) {
    auto key = kind.starts_with("overlap") || kind.starts_with("error") ? kind : kind + WithoutDigits(lastPressed);
    if (!reports.insert(key).second) return;
    std::printf("%s: %s\n  road", kind.c_str(), details.c_str());
    for (auto& control : *current) std::printf(" \"%s\"", control.c_str());
    for (auto& step : wayBack | std::views::take(longestReport)) std::printf("\n    then %s", step.c_str());
    std::printf("\n");
    std::fflush(stdout);
}

void Crawler::ThrowIfBroken() const {
    if (!reports.empty()) throw DriverError(Format("{0} kinds of failures were found", int(reports.size())));
}

namespace {

// "crawl CONTROL DEPTH ROADS" explores the roads that start with the controls whose path contains the text ("/" for all), of up
// to so many presses. Options:
//   refuse, drop, delay   what happens to a command that the last press sends
//   offline               the network is lost during the last press, which also fails lookups and downloads
//   twice                 the last control is pressed twice
//   overnight             the device sleeps until the next day before the last press
//   buttons               the way back uses the windows' own buttons where possible, not the back key
//   from STEP             a step that leads from the home screen to another one, where the roads start
void Crawl(Driver& driver, std::string_view line) {
    Crawler::Options options;
    options.first = TakeWord(line);
    options.depth = TakeNumber<int>(line);
    options.roads = TakeNumber<int>(line);
    for (auto word = TakeWord(line); !word.empty(); word = TakeWord(line)) {
        if (word == "refuse") options.fault = Crawler::Fault::Refuse;
        else if (word == "drop") options.fault = Crawler::Fault::Drop;
        else if (word == "delay") options.fault = Crawler::Fault::Delay;
        else if (word == "offline") options.fault = Crawler::Fault::Offline;
        else if (word == "buttons") options.usesCloseButtons = true;
        else if (word == "twice") options.pressesTwice = true;
        else if (word == "overnight") options.sleepsOvernight = true;
        else if (word == "from") options.start = TakeWord(line);
        else throw DriverError("there is no option " + std::string(word));
    }
    Crawler(driver, options).Explore();
}

// road CONTROL...
void WalkRoad(Driver& driver, std::string_view line) {
    std::vector<std::string> road;
    for (auto word = TakeWord(line); !word.empty(); word = TakeWord(line)) road.emplace_back(word);
    Crawler(driver, {}).WalkOnce(road);
}

[[maybe_unused]] const bool crawlerStepsAdded = Driver::AddStep("crawl", Crawl) && Driver::AddStep("road", WalkRoad);

}  // namespace

}  // namespace app
