#include "runtime/input/double_tap.h"

#include "runtime/frame/clock.h"
#include "runtime/input/event_system.h"

namespace rt {

void DoubleTap::Begin(const PointerEvent& click) {
    constexpr double longestPause = 0.3;
    if (click.id < 0) return;  // the back key
    clicked = click.pressed;
    finger = click.id;
    place = click.position;
    end = Clock::Real() + longestPause;
    WaitForQueuedTap();
}

bool DoubleTap::Misses(const Object* control, int touch, Vector2 position) {
    constexpr float reach = 5;  // drag thresholds
    bool isSecond = IsExpected() && touch == finger && (position - place).Length() < reach * EventSystem::dragThreshold;
    if (!isSecond || control == clicked.get()) return false;
    return !clicked || EventSystem::PressTargetAt(place) != clicked.get();  // otherwise a neighbor is meant
}

void DoubleTap::ForgetControl() {
    if (!IsExpected()) return;
    clicked = {};
    WaitForQueuedTap();
}

void DoubleTap::Clear() {
    end = 0;
    endFrame = 0;
}

bool DoubleTap::IsExpected() { return Clock::Real() < end || Clock::Frame() < endFrame; }

// A slow frame, such as one that opens a window, may outlast the pause. Its taps are handled in the next one.
void DoubleTap::WaitForQueuedTap() { endFrame = Clock::Frame() + 2; }

}  // namespace rt
