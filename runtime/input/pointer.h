// Pointer events, from a finger or from the mouse while its button is down. To receive them, a component derives from
// one or more of the handlers below, after Component:
//
//  class Knob : public Component, public DragHandler { ... };
//
// An event bubbles up from the frontmost hit to the first object with a handler of that kind. All enabled handlers on
// that object receive it, in component order.
#pragma once
#include "runtime/base/entity.h"
#include "runtime/base/math.h"
#include "runtime/forward.h"

namespace rt {

enum class PointerButton { Primary, Secondary, Middle };

struct PointerEvent {
    int id = 0;  // touch id; the mouse is touch 0
    PointerButton button = PointerButton::Primary;
    Vector2 position, delta, pressPosition;  // in pixels, from the lower left
    Vector2 scroll;                          // in wheel steps
    double clickTime = 0;                    // time of the press, in real seconds
    bool dragging = false;                   // still set during the release: a click may end a drag
    Ref<Object> pressed;                     // the press handler, or else the click handler
    Ref<Object> clickTarget;                 // the click handler under the pointer now
    Ref<Object> dragged;                     // the drag handler
    Ref<Camera> pressCamera, eventCamera;    // the cameras of the pressed and current hits; null for a canvas
};

// A press sends "down" and "potential drag". Moving begins the drag; if another object handles it, the pressed one gets
// "up" first and no click (a button in a scrolled list). A release sends "up", "click" and "end drag".
struct PointerDownHandler {
    virtual void OnPointerDown(const PointerEvent& e) = 0;
};
struct PointerUpHandler {
    virtual void OnPointerUp(const PointerEvent& e) = 0;
};
struct PointerClickHandler {
    virtual void OnPointerClick(const PointerEvent& e) = 0;
};

// All four drag events go to the nearest object, upwards, that has a DragHandler.
struct PotentialDragHandler {
    virtual void OnPotentialDrag(const PointerEvent& e) = 0;
};
struct BeginDragHandler {
    virtual void OnBeginDrag(const PointerEvent& e) = 0;
};
struct DragHandler {
    virtual void OnDrag(const PointerEvent& e) = 0;
};
struct EndDragHandler {
    virtual void OnEndDrag(const PointerEvent& e) = 0;
};

// The hit object and all its ancestors are entered. A release exits them all.
struct PointerEnterHandler {
    virtual void OnPointerEnter(const PointerEvent& e) = 0;
};
struct PointerExitHandler {
    virtual void OnPointerExit(const PointerEvent& e) = 0;
};

struct ScrollHandler {
    virtual void OnScroll(const PointerEvent& e) = 0;
};

}  // namespace rt
