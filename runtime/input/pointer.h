// What a finger, or the mouse while its button is down, tells the things on the screen. A component that wants to hear of it
// derives from one or more of the handlers below, after Component:
//
//  class Knob : public Component, public DragHandler { ... };
//
// The frontmost thing under the pointer takes the touch. From there upwards, the first object with a handler of the wanted
// kind gets the event, and all its handlers of that kind hear it, in the order of its components. What is disabled does not.
#pragma once
#include "runtime/base/entity.h"
#include "runtime/base/math.h"

namespace rt {

class Camera;
class Object;

enum class PointerButton { Primary, Secondary, Middle };

struct PointerEvent {
    int id = 0;  // of the touch; the mouse is touch 0
    PointerButton button = PointerButton::Primary;
    Vector2 position, delta, pressPosition;  // in pixels, from the lower left
    Vector2 scroll;                          // of the wheel, in its steps
    double clickTime = 0;                    // when it went down, in real seconds
    bool dragging = false;                   // still set while the release is told: a click may end a drag
    Ref<Object> pressed;                     // what took the press, or else would have taken a click
    Ref<Object> clickTarget;                 // what would take a click now
    Ref<Object> dragged;                     // what takes the drag
    Ref<Camera> pressCamera, eventCamera;    // that show what was pressed and what is hit now; none for a canvas
};

// A press tells "down" and "potential drag". Moving away begins the drag; if it is not the pressed object's own, that one
// hears "up" first, and no click: buttons in a list that is dragged. A release tells "up", "click" and "end of drag".
struct PointerDownHandler {
    virtual void OnPointerDown(const PointerEvent& e) = 0;
};
struct PointerUpHandler {
    virtual void OnPointerUp(const PointerEvent& e) = 0;
};
struct PointerClickHandler {
    virtual void OnPointerClick(const PointerEvent& e) = 0;
};

// Drags go to the first object upwards that has a DragHandler, and so do the other three.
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

// Whatever is hit is entered, and everything above it in the tree. A release leaves it all.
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
