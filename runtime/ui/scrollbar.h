// A handle that is dragged along its parent to choose a value from 0 to 1, or an indicator of a scroll view's position.
#pragma once
#include "runtime/input/pointer.h"
#include "runtime/object/control_event.h"
#include "runtime/ui/rect_transform.h"

namespace rt {

class Scrollbar : public Component, public PointerDownHandler, public DragHandler {
    COMPONENT(Scrollbar, Component)
    FIELDS(handle, axis, value, size, followsParent, onValueChanged)

public:
    // 0 is at the left or bottom.
    float Value() const { return value; }
    void SetValue(float to);  // notifies on a change
    void SetValueWithoutNotify(float to);

    void OnPointerDown(const PointerEvent& e) override;
    void OnDrag(const PointerEvent& e) override;

    ControlEvent<float> onValueChanged;

protected:
    void Awake() override { PlaceHandle(); }
    void LateUpdate() override;

private:
    void PlaceHandle();
    float TrackPosition(const PointerEvent& e) const;

    Ref<RectTransform> handle;
    Axis axis = Axis::Horizontal;
    float value = 0;
    float size = 0.2f;           // the handle's share of the track
    bool followsParent = false;  // shows the position of the parent's ScrollView, and fades out while that is at rest
    float grip = 0;              // from the handle's center to the pointer, as a share of the track
    double movedAt = 0;
};

}  // namespace rt
