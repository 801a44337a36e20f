// Progress bars: a mask clips the fill at the value, and an optional handle marks that position.
#pragma once
#include "framework/forward.h"
#include "runtime/motion/tween.h"
#include "runtime/object/component.h"

namespace Norvane {

// Values above 1 wrap around: 1.5 shows half, and only exactly 1 shows a full bar.
class NorvaneBar : public Component {
    COMPONENT(NorvaneBar, Component)
    FIELDS(barRange, barMask, handle, value)

public:
    float Value() const { return value; }
    void SetValue(float to);
    Tween PlayBar(float newValue, float time);

    Ref<rt::RectTransform> barRange;  // the handle's track
    Ref<RectMask> barMask;
    Ref<rt::RectTransform> handle;

protected:
    void OnRectChanged() override;

private:
    void Redraw();

    float value = 1;
    bool drawn = false;  // until the first redraw the bar keeps its template's appearance
};

// Two fills in one frame, e.g. a current and a preview value. The handle follows the first.
class NorvaneDoubleBar : public Component {
    COMPONENT(NorvaneDoubleBar, Component)
    FIELDS(barRange, bar1Mask, bar2Mask, handle, value1, value2)

public:
    float Value1() const { return value1; }
    float Value2() const { return value2; }
    void SetValue1(float to);  // 0 to 1
    void SetValue2(float to);
    Tween PlayBar1(float newValue, float time);
    Tween PlayBar2(float newValue, float time);

    Ref<rt::RectTransform> barRange;
    Ref<RectMask> bar1Mask, bar2Mask;
    Ref<rt::RectTransform> handle;

protected:
    void OnRectChanged() override;

private:
    void Redraw();

    float value1 = 0.5f, value2 = 1;
    bool drawn = false;
};

}  // namespace Norvane
