#include "game/shell/scoped_switches.h"

#include "framework/core/time/time_manager.h"
#include "game/shell/ui_connecting.h"
#include "game/shell/ui_root.h"
#include "game/test_game.h"
#include "runtime/input/event_system.h"

namespace game {
namespace {

class ScopedSwitchesTest : public GameTest {
protected:
    static Routine HoldAll(bool throws) {
        ScopedConnecting connecting;
        ScopedInputOff input;
        ScopedTimeScale slow(0.5f);
        ScopedDelayNotice notices;
        co_await NextFrame();
        if (throws) throw std::runtime_error("flow failed");
        co_await Forever();
    }
    // The number of switches that are on.
    static int Switched() {
        return UIRoot::Instance()->Connecting().GetObject().IsActive() + !EventSystem::enabled + (Clock::Scale() != 1) +
               Game::DelayNotice();
    }
};

TEST_F(ScopedSwitchesTest, AnExceptionRestoresTheSwitches) {
    StartRoutine(this, "flow", IfRunning::Replace, StopWhen::Destroyed, HoldAll(true));
    EXPECT_EQ(Switched(), 4);
    StepFrame();
    EXPECT_EQ(Switched(), 0);
    EXPECT_TRUE(log.Has("flow failed"));
}

// The replaced coroutine's guards end after the new ones have begun.
TEST_F(ScopedSwitchesTest, AReplacedFlowKeepsThemUntilTheLastOneStops) {
    for (int i = 0; i < 2; ++i) StartRoutine(this, "flow", IfRunning::Replace, StopWhen::Destroyed, HoldAll(false));
    StepFrames(0.1);
    EXPECT_EQ(Switched(), 4);
    StopRoutines(this);
    StepFrame();
    EXPECT_EQ(Switched(), 0);
}

TEST_F(ScopedSwitchesTest, TheNewestGuardDecidesOnInput) {
    auto flow = std::make_optional<ScopedInputOff>();
    ScopedSwitch window = ScopedInputOn();
    EXPECT_TRUE(EventSystem::enabled);
    {
        ScopedInputOff loading;
        EXPECT_FALSE(EventSystem::enabled);
    }
    EXPECT_TRUE(EventSystem::enabled);
    window.Release();
    EXPECT_FALSE(EventSystem::enabled);
    flow.reset();
    EXPECT_TRUE(EventSystem::enabled);
}

// The box enables input for its own buttons.
TEST_F(ScopedSwitchesTest, AGuardThatEndsOverAMessageBoxLeavesInputOff) {
    ScopedInputOff flow;
    Game::ShowMessageBoxWithMsg("text", {});
    StepFrames(1);
    { ScopedInputOff request; }
    Confirm();
    StepFrames(1);
    EXPECT_FALSE(EventSystem::enabled);
}

TEST_F(ScopedSwitchesTest, EnablingInputDisarmsTheGuardsThatDisableIt) {
    ScopedInputOff outer, inner;
    EnableInput();
    EXPECT_TRUE(EventSystem::enabled);
    inner.Release();
    EXPECT_TRUE(EventSystem::enabled);
}

TEST_F(ScopedSwitchesTest, AGuardFromBeforeARestartDoesNothing) {
    ScopedSwitch old = ScopedTimeScale(2);
    Game::ClearData();
    Engine::TimeManager()->SetGlobalTimeScale(3);
    old.Release();
    EXPECT_EQ(Clock::Scale(), 3);
}

TEST_F(ScopedSwitchesTest, AScreenLockCanBeKeptAndMayOutliveItsScreen) {
    Game::ShowMessageBoxWithMsg("text", {});
    StepFrames(1);
    auto& box = *Top<UIMessageBox>();
    {
        ScopedScreenLock lock(box);
        EXPECT_FALSE(box.Closeable());
    }
    EXPECT_TRUE(box.Closeable());
    ScopedScreenLock(box).Keep();
    EXPECT_FALSE(box.Closeable());
    ScopedScreenLock lock(box);
    Confirm();
    StepFrames(1);
}

}  // namespace
}  // namespace game
