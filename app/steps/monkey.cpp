#include "app/steps/monkey.h"

#include "app/steps/server/server_steps.h"
#include "game/maps/home/ui_world_map_main.h"
#include "game/ui/common/tutorial_manager.h"
#include "game/ui/screen.h"
#include "localserver/game_server.h"
#include "localserver/server_clock.h"

namespace app {

using namespace rt;

namespace {

constexpr double longestStandstill = 150;  // seconds; longer than a request's timeout
constexpr double faultAftermath = 8;       // seconds in which a fault explains errors
constexpr std::size_t actionsReported = 25;

bool IsHomeScreenIdle() {
    auto* home = dynamic_cast<game::UIWorldMapMain*>(game::Game::UIManager().GetLastUICanvas());
    return home && home->Closeable();
}

std::string DescribeState() {
    auto* top = game::Game::UIManager().GetLastUICanvas();
    return Format("top screen: {0}{1}; input: {2}; tutorial: {3}; time scale: {4}", top ? top->Name() : "none",
                  top && !top->Closeable() ? " (locked)" : "", EventSystem::enabled ? "on" : "off",
                  game::TutorialManager::IsRunning() ? "running" : "none", Clock::Scale());
}

void PlayMonkey(Driver& driver, std::string_view line) {
    int seed = TakeNumber<int>(line);
    auto seconds = TakeNumber<double>(line);
    auto option = TakeWord(line);
    if (!option.empty() && option != "faults") throw DriverError("the only option is \"faults\"");
    Monkey(driver, seed, option.empty() ? nullptr : &ScriptedServer()).Play(seconds);
}

[[maybe_unused]] const bool monkeyStepAdded = Driver::AddStep("monkey", PlayMonkey);

}  // namespace

Monkey::Monkey(Driver& driver, int seed, localserver::GameServer* faultyServer)
    : driver(driver),
      random(std::uint64_t(seed)),
      faultyServer(faultyServer),
      faultsDelivered(MakeShared<std::atomic<int>>(0)),
      lastChange(Clock::Real()) {}

void Monkey::Play(double seconds) {
    for (double end = Clock::Real() + seconds; Clock::Real() < end;) {
        auto controls = ReachableControls();
        CheckProgress(controls);
        if (faultyServer && random.Fraction() < 0.08f) InjectFault();
        Act(controls);
        // Mostly impatient, so that presses land in the middle of transitions and requests.
        driver.Step(random.Fraction() < 0.6f ? random.Range(0.f, 0.2f) : random.Range(0.3f, 1.5f));
        CheckErrors();
    }
}

void Monkey::Act(const std::vector<ReachableControl>& controls) {
    static constexpr const char* texts[] = {"a", "Robin", "은빛 맹세", "<color=red>{0}</color>",
                                            "12345678901234567890123456789012345"};
    float choice = random.Fraction();
    if (IsQuitQuestionOpen()) {
        driver.TryPress("ui_message_box/cancelBtn");
    } else if (InputField::Focused() && choice < 0.6f) {
        const char* text = texts[random.Range(0, int(std::size(texts)))];
        Note(std::string("type ") + text);
        Input::Send({.kind = DeviceEvent::Text, .text = text});
    } else if (choice < 0.8f && !controls.empty()) {
        PressOne(controls);
    } else if (choice = random.Fraction(); choice < 0.4f) {
        Note("back");
        driver.Back();
    } else if (Vector2 from = RandomPixel(); choice < 0.7f) {
        Note(Format("tap {0:0} {1:0}", from.x, from.y));
        driver.Touch(from, 0);
    } else {
        Vector2 to = RandomPixel();
        Note(Format("drag {0:0} {1:0} to {2:0} {3:0}", from.x, from.y, to.x, to.y));
        driver.Swipe(from, to - from);
    }
}

// Prefers controls that it has rarely pressed, which takes it deep into the game.
void Monkey::PressOne(const std::vector<ReachableControl>& controls) {
    const ReachableControl* best = nullptr;
    float bestRank = 0;
    for (auto& control : controls)
        if (float rank = random.Fraction() / float(1 + pressCounts[control.path]); !best || rank > bestRank) {
            best = &control;
            bestRank = rank;
        }
    ++pressCounts[best->path];
    Note("press " + best->path);
    driver.Touch(best->pixel, 0);
    if (random.Fraction() < 0.1f && !IsQuitQuestionOpen()) {
        Note("again");
        driver.Touch(best->pixel, 0);
    }
}

// The fault waits on the server for the next command.
void Monkey::InjectFault() {
    using localserver::CommandResponse;
    if (faultsInjected > *faultsDelivered) return;
    ++faultsInjected;
    static constexpr int refusals[] = {1003, 1013, 1402, 500};
    enum Fault { Refuse, Delay, Cut, Drop, Count };
    auto fault = Fault(random.Range(0, int(Count)));
    int code = refusals[random.Range(0, int(std::size(refusals)))], delay = random.Range(200, 4000);
    static constexpr const char* names[] = {"refuse", "delay", "cut", "drop"};
    Note(std::string("fault: ") + names[fault]);
    faultyServer->OnNextCommand(localserver::GameServer::anyCommand, [=, delivered = faultsDelivered](auto& respond) {
        ++*delivered;
        if (fault == Refuse) return CommandResponse{.returnCode = code};
        CommandResponse response = respond();
        if (fault == Cut) response.fault = localserver::Reply::CutBody;
        else if (fault == Drop) response.fault = localserver::Reply::HangUp;
        else response.when = localserver::AfterDelay(delay);
        return response;
    });
}

void Monkey::CheckProgress(const std::vector<ReachableControl>& controls) {
    if (IsHomeScreenIdle() && Clock::Scale() != 1) Fail(Format("the time scale is {0} on the home screen", Clock::Scale()));
    std::string state;
    for (auto& control : controls) state += "\n  " + control.path;
    if (state != lastState) {
        lastState = std::move(state);
        lastChange = Clock::Real();
        actionsBeforeLastChange = recentActions;
    } else if (Clock::Real() - lastChange > longestStandstill) {
        recentActions = actionsBeforeLastChange;
        Fail(controls.empty() ? "no control can be reached, and the back key leads nowhere"
                              : "none of these controls leads on:" + state);
    }
}

// A fault explains the errors that report it, but never the use of something that is missing.
void Monkey::CheckErrors() {
    if (int delivered = *faultsDelivered; delivered != faultsSeen) {
        faultsSeen = delivered;
        faultsExplainUntil = Clock::Real() + faultAftermath;
    }
    for (auto& error : driver.TakeUnexpectedErrors()) {
        bool isBug = error.find("null") != error.npos || error.find("N/A") != error.npos;
        if (isBug || Clock::Real() > faultsExplainUntil) Fail("unexpected error: " + error);
    }
}

Vector2 Monkey::RandomPixel() {
    Rect canvas = CanvasRect();
    return CanvasToPixel(canvas.Min() + canvas.Size() * Vector2{random.Range(0.05f, 0.95f), random.Range(0.05f, 0.95f)});
}

void Monkey::Note(std::string action) {
    recentActions.push_back(Format("{0:0.0} s: {1}", Clock::Real(), action));
    if (recentActions.size() > actionsReported) recentActions.pop_front();
}

void Monkey::Fail(const std::string& reason) const {
    std::string report = reason + "\n" + DescribeState() + "\nlast actions:";
    for (auto& action : recentActions) report += "\n  " + action;
    throw DriverError(report);
}

}  // namespace app
