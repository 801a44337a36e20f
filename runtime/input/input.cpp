/*
 * Queues device events and turns them, once per frame, into state that can be polled and calls to
 * EventSystem or the focused input field. Send only changes the queue. Update first drops ended
 * touches and resets the values of the last frame, then dispatches from the front of the queue
 * until an event has to wait. Touches, wheel and escape live in one shared state, which Clear
 * replaces as a whole.
 */
#include "runtime/input/input.h"

#include "runtime/base/log.h"
#include "runtime/input/event_system.h"
#include "runtime/ui/input_field.h"

#include <deque>
#include <set>

namespace rt {
namespace {

struct State {
    std::deque<DeviceEvent> queue;
    std::vector<Touch> touches;
    Vector2 wheel;
    bool escape = false;
} state;

// The pointer leads into the vector, so it is valid only until a touch is added or erased.
Touch* Find(int id) {
    auto found = std::ranges::find(state.touches, id, &Touch::id);
    return found == state.touches.end() ? nullptr : &*found;
}

bool IsOver(const Touch& t) { return t.phase == TouchPhase::Ended || t.phase == TouchPhase::Cancelled; }

// A touch changes phase at most once per frame.
bool MustWait(const DeviceEvent& e) {
    // Press, release and press of one touch, sent together, are thus dispatched in frames 1, 2 and
    // 3.
    auto* touch = Find(e.touch);
    if (!touch) return false;
    if (e.kind == DeviceEvent::Press) return IsOver(*touch);
    return (e.kind == DeviceEvent::Release || e.kind == DeviceEvent::Cancel) && touch->phase == TouchPhase::Began;
}

void DispatchTouch(const DeviceEvent& e) {
    auto* touch = Find(e.touch);
    if (e.kind == DeviceEvent::Press) {
        // A second press of a held touch is ignored. Without multitouch, touches that have ended
        // don't block a new one.
        if (touch || (!Input::multiTouch && !std::ranges::all_of(state.touches, IsOver))) return;
        state.touches.push_back({e.touch, e.position, {}, TouchPhase::Began});
        EventSystem::Press(e.touch, e.position);
        return;
    }
    if (!touch || IsOver(*touch)) return;  // mouse move without a button
    // A cancel keeps the last known position, since its event need not carry one.
    Vector2 to = e.kind == DeviceEvent::Cancel ? touch->position : e.position;
    // Deltas add up, as a touch may move several times in a frame.
    touch->delta += to - touch->position;
    touch->position = to;
    if (e.kind == DeviceEvent::Move) {
        // A touch that began in this frame stays Began, even if it moves.
        if (touch->phase == TouchPhase::Stationary) touch->phase = TouchPhase::Moved;
        EventSystem::Move(e.touch, to);
    } else {
        bool cancelled = e.kind == DeviceEvent::Cancel;
        // The phase is set before the handlers run, so the touch is over even if one of them
        // throws.
        touch->phase = cancelled ? TouchPhase::Cancelled : TouchPhase::Ended;
        EventSystem::Release(e.touch, to, cancelled);
    }
}

void Dispatch(const DeviceEvent& e) {
    switch (e.kind) {
        case DeviceEvent::Press:
        case DeviceEvent::Move:
        case DeviceEvent::Release:
        case DeviceEvent::Cancel: DispatchTouch(e); break;
        case DeviceEvent::Wheel:
            state.wheel += e.wheel;
            EventSystem::Scroll(e.position, e.wheel);
            break;
        case DeviceEvent::Text:
        case DeviceEvent::Composing:
        case DeviceEvent::KeyDown:
            if (auto* field = InputField::Focused()) field->Receive(e);
            else if (e.key == KeyCode::Escape) state.escape = true;
            break;
    }
}

// Input field handlers also run here.
template <class F> void Guarded(F work) {
    // A handler that throws must not keep the remaining events from being dispatched.
    try {
        work();
    } catch (const std::exception& e) { LogError(std::string("an error in a device event handler: ") + e.what()); }
}

}  // namespace

void Input::Send(DeviceEvent event) {
    auto& queue = state.queue;
    // Coalesce moves: a mouse may report a thousand per second.
    if (event.kind == DeviceEvent::Move && !queue.empty() && queue.back().kind == DeviceEvent::Move &&
        queue.back().touch == event.touch)
        queue.back() = std::move(event);
    else queue.push_back(std::move(event));
}

void Input::CancelTouches() {
    std::set<int> down;  // including queued presses
    for (auto& touch : state.touches) down.insert(touch.id);
    for (auto& event : state.queue)
        if (event.kind == DeviceEvent::Press) down.insert(event.touch);
    // The ids are collected first because Send changes the queue. The cancels go behind the queued
    // presses; for a touch that has ended by then, they do nothing.
    for (int touch : down) Send({.kind = DeviceEvent::Cancel, .touch = touch});
}

void Input::Update() {
    // This must come before the loop, which would turn ended touches back into stationary ones.
    std::erase_if(state.touches, IsOver);
    for (auto& touch : state.touches) {
        touch.phase = TouchPhase::Stationary;
        touch.delta = {};
    }
    state.wheel = {};
    state.escape = false;
    if (!EventSystem::enabled)
        Guarded([] {
            EventSystem::ReleaseAll();
            if (auto* field = InputField::Focused()) field->Deselect();
        });
    // A waiting event also holds back those behind it, even of other touches, which keeps the
    // device order.
    for (auto count = state.queue.size(); count > 0 && !MustWait(state.queue.front()); --count) {
        // The event leaves the queue before its dispatch, since handlers may call Send.
        auto event = std::move(state.queue.front());
        state.queue.pop_front();
        Guarded([&] { Dispatch(event); });
    }
}

std::span<const Touch> Input::Touches() { return state.touches; }

bool Input::PrimaryDown() {
    auto* touch = Find(0);
    return touch && touch->phase == TouchPhase::Began;
}

bool Input::PrimaryReleased() {
    auto* touch = Find(0);
    return touch && IsOver(*touch);
}

Vector2 Input::Wheel() { return state.wheel; }
bool Input::EscapeDown() { return state.escape; }

void Input::Clear() {
    clipboard.clear();
    state = {};
    multiTouch = true;
    EventSystem::Clear();
}

}  // namespace rt
