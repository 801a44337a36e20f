/*
 * Supplies explicit sizes as layout constraints and applies measured sizes to a rectangle. Setters
 * queue a layout only on a real change; during a layout, OnMeasured writes the fitted size before
 * the rectangle is arranged.
 */
#include "runtime/ui/layout/layout_element.h"

#include "runtime/base/type.h"

namespace rt {

REGISTER(LayoutElement)
REGISTER(ContentSizeFitter)

void LayoutElement::SetLayoutSize(Axis axis, const LayoutSize& to) {
    auto& current = axis == Axis::Horizontal ? width : height;
    if (current == to) return;
    current = to;
    MarkLayout(*this);
}

void LayoutElement::SetIgnoresLayout(bool on) {
    if (std::exchange(ignoreLayout, on) == on) return;
    MarkLayout(*this);
    // The mark alone stops at this rectangle once it ignores layout, because the search for the
    // root does not climb past it.
    if (auto* rect = GetTransform().AsRect()) LayoutResized(*rect);  // the parent group closes the gap
}

void ContentSizeFitter::SetFit(Axis axis, Fit to) {
    auto& fit = axis == Axis::Horizontal ? horizontalFit : verticalFit;
    if (std::exchange(fit, to) != to) MarkLayout(*this);
}

void ContentSizeFitter::OnMeasured(Axis axis, const LayoutSize& size) {
    if (Fit fit = GetFit(axis); fit != Fit::Unconstrained)
        GetTransform().AsRect()->SetSize(axis, fit == Fit::MinSize ? size.min : size.preferred);
}

// A new width may change the height of wrapped text.
void ContentSizeFitter::OnRectChanged() { MarkIfResized(*this); }

}  // namespace rt
