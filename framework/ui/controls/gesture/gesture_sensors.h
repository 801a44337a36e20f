// Turn touches on a surface into drags with one finger and pinches with two. Distances are pixels of the screen.
#pragma once
#include <vector>
#include "runtime/input/pointer.h"
#include "runtime/object/component.h"

namespace Norvane {

using namespace rt;

class IDragGestureHandler {
public:
    virtual void ProcessDragGesture(Vector2 dragDelta) = 0;

protected:
    ~IDragGestureHandler() = default;
};
class IPinchGestureHandler {
public:
    virtual void ProcessPinchGesture(float pinchDelta) = 0;  // above 0 as the fingers part

protected:
    ~IPinchGestureHandler() = default;
};

// What all sensors hear of, and who hears of the beginnings and ends of drags.
class GestureSensor : public Component,
                      public PointerDownHandler,
                      public PointerUpHandler,
                      public BeginDragHandler,
                      public DragHandler,
                      public EndDragHandler {
    COMPONENT(GestureSensor, Component)
    FIELDS()

public:
    void OnBeginDrag(const PointerEvent& e) override;
    void OnEndDrag(const PointerEvent& e) override;

protected:
    // None keeps the handler that is there.
    void SetDragHandlers(const Ref<IDragGestureHandler>& drag, const Ref<BeginDragHandler>& begin,
                         const Ref<EndDragHandler>& end);

    Ref<IDragGestureHandler> handler;

private:
    Ref<BeginDragHandler> beginHandler;
    Ref<EndDragHandler> endHandler;
};

// Follows the first finger, as long as it is the only one on the screen.
class DragGestureSensor : public GestureSensor {
    COMPONENT(DragGestureSensor, GestureSensor)
    FIELDS()

public:
    void Init(const Ref<IDragGestureHandler>& drag, const Ref<BeginDragHandler>& begin, const Ref<EndDragHandler>& end) {
        SetDragHandlers(drag, begin, end);
    }
    void OnPointerDown(const PointerEvent& e) override;
    void OnPointerUp(const PointerEvent& e) override;
    void OnDrag(const PointerEvent& e) override;

protected:
    void OnDisable() override { dragFingerId = -1; }

private:
    int dragFingerId = -1;
};

// The phone reports more than one finger as long as a sensor lives that follows two.
class TwoFingerSensor : public GestureSensor {
    COMPONENT(TwoFingerSensor, GestureSensor)
    FIELDS()

public:
    void OnPointerDown(const PointerEvent& e) override;
    void OnPointerUp(const PointerEvent& e) override;

protected:
    void Awake() override;
    void OnDestroy() override;
    // A finger that is still down when a screen switches the sensor off is lifted unheard.
    void OnDisable() override;
    void Pinch(const PointerEvent& e);

    Ref<IPinchGestureHandler> pinchHandler;
    std::vector<int> fingers;  // that are down on it, by id

private:
    struct Followed {
        int id = -1;
        Vector2 position;
    };
    Followed first, second;
    float lastDistance = 0;  // kept: the first change of a new pinch counts from it
};

class PinchGestureSensor : public TwoFingerSensor {
    COMPONENT(PinchGestureSensor, TwoFingerSensor)
    FIELDS()

public:
    void Init(const Ref<IPinchGestureHandler>& handler) { pinchHandler = handler; }
    void OnDrag(const PointerEvent& e) override { Pinch(e); }
};

// Drags and pinches in one.
class MultiGestureSensor : public TwoFingerSensor {
    COMPONENT(MultiGestureSensor, TwoFingerSensor)
    FIELDS()

public:
    void Init(const Ref<IPinchGestureHandler>& pinch, const Ref<IDragGestureHandler>& drag, const Ref<BeginDragHandler>& begin,
              const Ref<EndDragHandler>& end);
    void OnDrag(const PointerEvent& e) override;
};

}  // namespace Norvane
