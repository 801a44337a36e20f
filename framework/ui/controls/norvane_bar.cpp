/*
 * Draws progress bars by cutting a mask from the right and moving a handle along a range. Setters
 * clean the value, bring the layout up to date and redraw, since both mask and handle depend on
 * current widths. After the first value, a change of size redraws the bar as well.
 */
#include "framework/ui/controls/norvane_bar.h"

#include "runtime/base/type.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/layout/layout.h"

namespace Norvane {

REGISTER(NorvaneBar)
REGISTER(NorvaneDoubleBar)

namespace {

// Maps negative values and NaN (0 / 0) to 0.
float Positive(float value) { return value > 0 ? value : 0; }

float WidthOf(const Component& c) { return rt::RectTransform::Of(c).Size().x; }

void Cut(const Ref<RectMask>& mask, float fraction) {
    // The third padding value is the right side: a mask 200 wide at 0.25 hides 150.
    if (mask) mask->SetPadding({0, 0, (1 - fraction) * WidthOf(*mask), 0});
}

void Place(const Ref<rt::RectTransform>& handle, const Ref<rt::RectTransform>& range, float fraction) {
    if (!handle || !range) return;
    // Anchored to the middle of the left edge, so the position is a plain distance from there.
    handle->SetAnchors({0, 0.5f}, {0, 0.5f});
    handle->SetAnchoredPosition({fraction * range->Size().x, 0});
}

}  // namespace

void NorvaneBar::SetValue(float to) {
    value = Positive(to);
    UpdateLayout();  // bars are often filled right after instantiation
    Redraw();
}

Tween NorvaneBar::PlayBar(float newValue, float time) {
    // The tween writes through SetValue, so each step redraws the bar.
    return TweenTo(this, &NorvaneBar::Value, &NorvaneBar::SetValue, newValue, time);
}

void NorvaneBar::OnRectChanged() {
    if (drawn) Redraw();
}

void NorvaneBar::Redraw() {
    drawn = true;
    // Above 1 just the fraction shows, so 2.25 draws as 0.25, while exactly 1 stays a full bar.
    float whole, fraction = value > 1 ? std::modf(value, &whole) : value;
    Cut(barMask, fraction);
    Place(handle, barRange, fraction);
}

void NorvaneDoubleBar::SetValue1(float to) {
    // Unlike the single bar, this one stops at 1 instead of starting over.
    value1 = std::min(Positive(to), 1.f);
    UpdateLayout();
    Redraw();
}
void NorvaneDoubleBar::SetValue2(float to) {
    value2 = std::min(Positive(to), 1.f);
    UpdateLayout();
    Redraw();
}

Tween NorvaneDoubleBar::PlayBar1(float newValue, float time) {
    // The target is limited too, so the animation spends no time on values the setter would cut
    // off.
    return TweenTo(this, &NorvaneDoubleBar::Value1, &NorvaneDoubleBar::SetValue1, std::clamp(newValue, 0.f, 1.f), time);
}
Tween NorvaneDoubleBar::PlayBar2(float newValue, float time) {
    return TweenTo(this, &NorvaneDoubleBar::Value2, &NorvaneDoubleBar::SetValue2, std::clamp(newValue, 0.f, 1.f), time);
}

void NorvaneDoubleBar::OnRectChanged() {
    if (drawn) Redraw();
}

void NorvaneDoubleBar::Redraw() {
    drawn = true;
    Cut(bar1Mask, value1);
    Cut(bar2Mask, value2);
    // The handle marks the first value, and the second one moves just its mask.
    Place(handle, barRange, value1);
}

}  // namespace Norvane
