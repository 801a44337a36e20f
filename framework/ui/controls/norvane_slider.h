// A slider for choosing an amount, e.g. how many to buy.
#pragma once
#include "framework/forward.h"
#include "runtime/input/pointer.h"
#include "runtime/object/control_event.h"
#include "runtime/ui/rect_transform.h"

namespace Norvane {

ENUM(ENorvaneSliderDirection, LeftToRight, RightToLeft)

class NorvaneSlider : public Component, public PointerDownHandler, public DragHandler {
    COMPONENT(NorvaneSlider, Component)
    FIELDS(interactable, barMask, bar, barImage, handle, handleLeftPadding, handleRightPadding, minValue, maxValue, wholeNumbers,
           direction, value, valueText, onValueChanged)

public:
    float Value() const { return value; }
    float MinValue() const { return minValue; }
    float MaxValue() const { return maxValue; }
    float NormalizedValue() const;  // 0 to 1

    // These two notify only on a change. The other setters always notify, so a listener must not call them.
    void SetValue(float to) { Set(to, false); }
    void SetNormalizedValue(float fraction) { SetValue(minValue + std::clamp(fraction, 0.f, 1.f) * (maxValue - minValue)); }
    void Set(float to) { Set(to, true); }
    void Set(float to, float max, float min);
    void SetMinValue(float to);  // both bounds are clamped to 0 or more
    void SetWholeNumbers(bool on);

    void OnPointerDown(const PointerEvent& e) override { Follow(e); }
    void OnDrag(const PointerEvent& e) override { Follow(e); }

    ControlEvent<float> onValueChanged;
    bool interactable = true;
    Ref<Image> barImage;  // for screens that tint it

protected:
    void OnRectChanged() override;

private:
    void Set(float input, bool forced);
    float ClampValue(float input) const;
    void AdjustNumbers();
    void Redraw();
    void Follow(const PointerEvent& e);
    Vector2 Extent() const;

    Ref<rt::RectTransform> barMask;  // as wide as the filled part
    Ref<rt::RectTransform> bar;      // as wide as the slider; clipped by the mask
    Ref<Image> handle;
    float handleLeftPadding = 0, handleRightPadding = 0;  // insets of the fill's range
    float minValue = 0, maxValue = 1, value = 1;
    bool wholeNumbers = false, drawn = false;
    ENorvaneSliderDirection direction = ENorvaneSliderDirection::LeftToRight;
    Ref<NorvaneText> valueText;

public:
    // Unused interface (docs/architecture.md)
    bool WholeNumbers() const { return wholeNumbers; }
    void SetMaxValue(float to);
};

}  // namespace Norvane
