/*
 * Keeps a value between two bounds and draws it as a masked fill, a handle and a text. Setters and
 * touches all lead to the private Set, which clamps the input, corrects the bounds, updates the
 * layout, redraws and then notifies. That order means a listener already sees the final value,
 * bounds and sizes when it is called.
 */
#include "framework/ui/controls/norvane_slider.h"

#include "framework/ui/controls/text/norvane_text.h"
#include "runtime/base/format.h"
#include "runtime/base/number.h"
#include "runtime/base/type.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/image.h"
#include "runtime/ui/layout/layout.h"

namespace Norvane {

REGISTER(NorvaneSlider)

namespace {

bool NearlyEqual(float a, float b) {
    // The tolerance is a millionth of the larger magnitude, about 0.00001 near 10. The tiny floor
    // is needed at zero, where the tolerance would be 0 and the strict comparison would call 0 and
    // 0 different.
    constexpr float least = 8 * std::numeric_limits<float>::denorm_min();
    return std::abs(a - b) < std::max(1e-6f * std::max(std::abs(a), std::abs(b)), least);
}

float RoundToInteger(float v) { return float(RoundHalfEven(v)); }

}  // namespace

float NorvaneSlider::NormalizedValue() const {
    return NearlyEqual(minValue, maxValue) ? 1 : std::clamp((value - minValue) / (maxValue - minValue), 0.f, 1.f);
}

void NorvaneSlider::Set(float to, float max, float min) {
    minValue = min;
    maxValue = max;
    Set(to, true);
}
void NorvaneSlider::SetMinValue(float to) {
    minValue = to;
    Set(value, true);
}
void NorvaneSlider::SetMaxValue(float to) {
    maxValue = to;
    Set(value, true);
}
void NorvaneSlider::SetWholeNumbers(bool on) {
    wholeNumbers = on;
    Set(value, true);
}

// Listeners receive the input clamped to the bounds as they were before AdjustNumbers.
void NorvaneSlider::Set(float input, bool forced) {
    float now = ClampValue(input);
    if (!forced && NearlyEqual(now, value)) return;
    value = now;
    AdjustNumbers();
    UpdateLayout();
    Redraw();
    onValueChanged(*this, now);
}

float NorvaneSlider::ClampValue(float input) const {
    // NaN fails this comparison and so becomes minValue.
    float inside = input >= minValue ? std::min(input, maxValue) : minValue;
    return wholeNumbers ? RoundToInteger(inside) : inside;
}

void NorvaneSlider::AdjustNumbers() {
    for (float* end : {&minValue, &maxValue}) {
        *end = std::max(*end, 0.f);
        if (wholeNumbers) *end = RoundToInteger(*end);
    }
    // Runs after both ends are raised to 0 and rounded, and before the value is clamped again,
    // which needs bounds in order. Bounds of 20 and 10 become 20 and 20.
    maxValue = std::max(maxValue, minValue);
    value = ClampValue(value);
}

// The template's size, or the laid-out size on a stretched axis.
Vector2 NorvaneSlider::Extent() const {
    auto& rect = rt::RectTransform::Of(*this);
    Vector2 set = rect.SizeDelta(), real = rect.Size();
    return {set.x > 0 ? set.x : real.x, set.y > 0 ? set.y : real.y};
}

void NorvaneSlider::OnRectChanged() {
    // Until the first Set, a size change leaves the template's look untouched.
    if (drawn) Redraw();
}

void NorvaneSlider::Redraw() {
    drawn = true;
    bool left = direction == ENorvaneSliderDirection::LeftToRight;
    Vector2 extent = Extent();
    if (barMask && extent.x > 0) {
        bool full = maxValue <= 0 || std::abs(maxValue - minValue) <= 0.0001f;
        float fraction = full ? 1 : (value - minValue) / (maxValue - minValue);
        float before = handleLeftPadding / extent.x, after = handleRightPadding / extent.x;
        // With a width of 400 and paddings of 40 and 20, a half-full slider gives 0.1 + 0.5 * 0.85
        // = 0.525 of the mask's parent.
        float filled = before + std::clamp(fraction, 0.f, 1.f) * (1 - after - before);
        barMask->SetLocalScale({1, 1, 1});
        barMask->SetAnchors({left ? 0 : 1 - filled, 0}, {left ? filled : 1, 1});
        if (handle) {
            auto& knob = handle->GetRectTransform();
            // Read after the anchors are set, since the handle sits at the edge of the new width.
            // From the right that offset is negative.
            float width = barMask->Size().x;
            knob.SetAnchoredPosition({left ? width : -width, knob.AnchoredPosition().y});
        }
    }
    if (bar) {
        // The bar is pinned to the mask's fixed side at the slider's full size, so a smaller value
        // clips it instead of squeezing it.
        Vector2 side{left ? 0.f : 1.f, 0.5f};
        bar->SetLocalScale({1, 1, 1});
        bar->SetAnchors(side, side);
        bar->SetPivot(side);
        bar->SetSizeDelta(extent);
    }
    if (valueText) valueText->SetText(Format("{0}/{1}", value, maxValue));
}

void NorvaneSlider::Follow(const PointerEvent& e) {
    if (!interactable || e.button != PointerButton::Primary) return;
    auto& rect = rt::RectTransform::Of(*this);
    auto at = rect.PointAt(PixelToCanvas(e.position));
    // Measured from the rect's left edge, 300 of 400 gives 0.75. Points beyond the ends are
    // clamped by SetNormalizedValue.
    if (at) SetNormalizedValue((at->x - rect.GetRect().x) / Extent().x);
}

}  // namespace Norvane
