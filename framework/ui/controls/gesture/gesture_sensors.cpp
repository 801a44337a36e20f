/*
 * Pointer events are tracked by finger id and passed on as drag deltas or changes of distance. The
 * two-finger sensors share a counter that switches multi-touch input on and off.
 */
#include "framework/ui/controls/gesture/gesture_sensors.h"

#include "runtime/base/type.h"
#include "runtime/input/input.h"

namespace Norvane {

REGISTER(GestureSensor)
REGISTER(DragGestureSensor)
REGISTER(TwoFingerSensor)
REGISTER(PinchGestureSensor)
REGISTER(MultiGestureSensor)

void GestureSensor::SetDragHandlers(const Ref<IDragGestureHandler>& drag, const Ref<BeginDragHandler>& begin,
                                    const Ref<EndDragHandler>& end) {
    if (drag) handler = drag;
    if (begin) beginHandler = begin;
    if (end) endHandler = end;
}

void GestureSensor::OnBeginDrag(const PointerEvent& e) {
    if (beginHandler) beginHandler->OnBeginDrag(e);
}
void GestureSensor::OnEndDrag(const PointerEvent& e) {
    if (endHandler) endHandler->OnEndDrag(e);
}

void DragGestureSensor::OnPointerDown(const PointerEvent& e) {
    // Later fingers are ignored until the followed one lifts.
    if (dragFingerId < 0) dragFingerId = e.id;
}
void DragGestureSensor::OnPointerUp(const PointerEvent& e) {
    if (dragFingerId == e.id) dragFingerId = -1;
}
void DragGestureSensor::OnDrag(const PointerEvent& e) {
    if (handler && dragFingerId == e.id && Input::TouchCount() == 1) handler->ProcessDragGesture(e.delta);
}

namespace {

int sensorCount = 0;

}  // namespace

void TwoFingerSensor::Awake() {
    ++sensorCount;
    Input::multiTouch = true;
}
void TwoFingerSensor::OnDestroy() {
    // Only the last sensor to go switches multi-touch off, as others may still need it.
    if (--sensorCount == 0) Input::multiTouch = false;
}

void TwoFingerSensor::OnDisable() {
    first.id = second.id = -1;
    fingers.clear();
}

void TwoFingerSensor::OnPointerDown(const PointerEvent& e) {
    // Every finger is listed, but just two are followed. A third finds both slots taken and only
    // raises the count, which pauses the pinch.
    fingers.push_back(e.id);
    auto& free = first.id < 0 ? first : second;
    if (free.id < 0) free = {e.id, e.position};
}

void TwoFingerSensor::OnPointerUp(const PointerEvent& e) {
    std::erase(fingers, e.id);
    for (auto* finger : {&first, &second})
        if (finger->id == e.id) finger->id = -1;
}

void TwoFingerSensor::Pinch(const PointerEvent& e) {
    auto* moved = first.id == e.id ? &first : second.id == e.id ? &second : nullptr;
    if (!moved) return;
    // Stored before the checks below, so positions stay current while a third finger suspends the
    // pinch.
    moved->position = e.position;
    // The slots are checked as well as the count: if a followed finger lifts while a third is
    // down, two remain but one slot is empty.
    if (fingers.size() != 2 || first.id < 0 || second.id < 0) return;
    // The exchange stores the new distance and returns the previous one: going from 250 to 260
    // reports 10.
    float distance = (first.position - second.position).Length(), change = distance - std::exchange(lastDistance, distance);
    if (pinchHandler) pinchHandler->ProcessPinchGesture(change);
}

void MultiGestureSensor::Init(const Ref<IPinchGestureHandler>& pinch, const Ref<IDragGestureHandler>& drag,
                              const Ref<BeginDragHandler>& begin, const Ref<EndDragHandler>& end) {
    if (pinch) pinchHandler = pinch;
    SetDragHandlers(drag, begin, end);
}

void MultiGestureSensor::OnDrag(const PointerEvent& e) {
    // The count covers fingers on this sensor alone. With three or more, neither gesture is
    // reported.
    if (fingers.size() == 2) Pinch(e);
    else if (fingers.size() == 1 && handler) handler->ProcessDragGesture(e.delta);
}

}  // namespace Norvane
