#include "runtime/loop/main_loop.h"

#include "runtime/base/static_reset.h"
#include "runtime/content/load.h"
#include "runtime/content/load_state.h"
#include "runtime/device/application.h"
#include "runtime/draw/draw_frame.h"
#include "runtime/files/disk_sync.h"
#include "runtime/files/file_problems.h"
#include "runtime/frame/clock.h"
#include "runtime/frame/deferred.h"
#include "runtime/frame/fixed_step.h"
#include "runtime/frame/routine.h"
#include "runtime/input/input.h"
#include "runtime/media/audio_source.h"
#include "runtime/media/video_player.h"
#include "runtime/motion/animator.h"
#include "runtime/motion/tween.h"
#include "runtime/navigation/nav_agent.h"
#include "runtime/net/network.h"
#include "runtime/object/scene.h"
#include "runtime/physics/physics_2d.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/layout/layout.h"

#include <algorithm>

namespace rt {

void StepFrame(double seconds) {
    Clock::NextFrame(seconds);
    StepSounds();
    StepVideos();
    PollNetwork();
    DeliverLoads();
    RunDeferred();
    Input::Update();
    for (int steps = Clock::TakeFixedSteps(); steps > 0 && Clock::Scale() > 0; --steps) {  // a step may pause the game
        World::RunFixedUpdates();
        StepFixedTweens();
        StepFixedRoutines();
        Physics2D::Step();
    }
    World::RunStarts();
    World::RunUpdates();
    StepNavAgents();
    StepRoutines();
    StepTweens();
    StepAnimators();
    World::RunLateUpdates();
    UpdateLayout();
    DrawFrame();
    World::FreeDestroyed();
}

void StepFrames(double seconds) {
    for (double left = seconds; left > 1e-9; left -= 1.0 / 60) StepFrame(std::min(left, 1.0 / 60));
}

bool IsResultImminent() {
    // Behind a loading image, frames are cheap, but it also stays up while the network is lost.
    const std::chrono::milliseconds moment(isStageCovered ? 500 : 20);
    static std::chrono::steady_clock::time_point lastExpected;
    auto now = std::chrono::steady_clock::now();
    if (HasRequestYoungerThan(moment) || HaveLoadsProgressed(moment)) lastExpected = now;
    return now - lastExpected < moment;  // the coroutines that awaited it take some frames to begin the next step
}

void ClearAll() {
    ClearDeferred();
    Application::Clear();  // before the static state, whose initial values depend on the device
    StaticReset::End(Lifetime::Run);
    ClearRoutines();
    ClearTweens();
    World::Clear();
    Input::Clear();
    ClearDrawing();
    ClearContent();
    ClearNetwork();
    ResetScreen();
    Clock::Reset();
    FlushFiles();
    TakeFileProblems();
}

}  // namespace rt
