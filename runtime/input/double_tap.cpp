#include "runtime/input/double_tap.h"

#include "runtime/frame/clock.h"
#include "runtime/input/event_system.h"

namespace rt {

void DoubleTap::Begin(const PointerEvent& click) {
    constexpr double longestPause = 0.3;
    clicked = click.pressed;
    finger = click.id;
    place = click.position;
    end = Clock::Real() + longestPause;
}

bool DoubleTap::Misses(const Object* control, int touch, Vector2 position) {
    constexpr float reach = 5;  // drag thresholds
    return control != clicked.get() && touch == finger && Clock::Real() < end &&
           (position - place).Length() < reach * EventSystem::dragThreshold;
}

void DoubleTap::Clear() { end = 0; }

}  // namespace rt
