// Convert touches on a surface into one-finger drags and two-finger pinches. Distances are in screen pixels.
#pragma once
#include <vector>
#include "framework/forward.h"
#include "runtime/input/pointer.h"
#include "runtime/object/component.h"

namespace Norvane {

class IDragGestureHandler {
public:
    virtual void ProcessDragGesture(Vector2 dragDelta) = 0;

protected:
    ~IDragGestureHandler() = default;
};
class IPinchGestureHandler {
public:
    virtual void ProcessPinchGesture(float pinchDelta) = 0;  // positive as the fingers move apart

protected:
    ~IPinchGestureHandler() = default;
};

// Base of the sensors: forwards the begin and end of a drag to its handlers.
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
    // A null argument keeps the current handler.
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

// Multi-touch input is enabled while any two-finger sensor exists.
class TwoFingerSensor : public GestureSensor {
    COMPONENT(TwoFingerSensor, GestureSensor)
    FIELDS()

public:
    void OnPointerDown(const PointerEvent& e) override;
    void OnPointerUp(const PointerEvent& e) override;

protected:
    void Awake() override;
    void OnDestroy() override;
    // Forgets held fingers: a disabled sensor does not receive their release.
    void OnDisable() override;
    void Pinch(const PointerEvent& e);

    Ref<IPinchGestureHandler> pinchHandler;
    std::vector<int> fingers;  // ids of the fingers that are down

private:
    struct Followed {
        int id = -1;
        Vector2 position;
    };
    Followed first, second;
    float lastDistance = 0;  // kept between pinches: the first delta of a new pinch is relative to it
};

class PinchGestureSensor : public TwoFingerSensor {
    COMPONENT(PinchGestureSensor, TwoFingerSensor)
    FIELDS()

public:
    void Init(const Ref<IPinchGestureHandler>& handler) { pinchHandler = handler; }
    void OnDrag(const PointerEvent& e) override { Pinch(e); }
};

// Recognizes both drags and pinches.
class MultiGestureSensor : public TwoFingerSensor {
    COMPONENT(MultiGestureSensor, TwoFingerSensor)
    FIELDS()

public:
    void Init(const Ref<IPinchGestureHandler>& pinch, const Ref<IDragGestureHandler>& drag, const Ref<BeginDragHandler>& begin,
              const Ref<EndDragHandler>& end);
    void OnDrag(const PointerEvent& e) override;
};

}  // namespace Norvane
