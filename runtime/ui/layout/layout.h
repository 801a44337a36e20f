// Automatic layout. Widths are computed first, then heights; each pass measures bottom-up and then arranges
// top-down.
#pragma once
#include "runtime/ui/rect_transform.h"

namespace rt {

// Size constraints along one axis. A negative value is unspecified.
struct LayoutSize {
    float min = -1, preferred = -1, flexible = -1;
    FIELDS(min, preferred, flexible)
    friend bool operator==(const LayoutSize&, const LayoutSize&) = default;
};

// A mixin for components that provide a size for their rectangle or arrange its contents:
//
//  class ChatLine : public Component, public LayoutPart { ... };
//
// If several parts of an object specify a value, the highest priority wins, then the largest value.
class LayoutPart {
public:
    // Called once per layout pass. Widths are final when heights are measured.
    virtual LayoutSize GetLayoutSize(Axis) { return {}; }
    virtual int LayoutPriority() const { return 0; }
    virtual bool IgnoresLayout() const { return false; }     // the parent group skips this rectangle
    virtual bool ArrangesChildren() const { return false; }  // its size depends on its children
    // Receives the combined constraints of all parts.
    virtual void OnMeasured(Axis, const LayoutSize&) {}
    // Called when the rectangle's size along this axis is final.
    virtual void Arrange(Axis) {}

protected:
    ~LayoutPart() = default;
};

// Invalidates the component's layout. Not needed for enabling, disabling, or adding, removing and reordering
// children.
void MarkLayout(Component& c);
// For OnRectChanged: invalidates only if the size differs from the last layout's result.
void MarkIfResized(Component& c);
// Lays out this rectangle and its contents immediately. Also works on inactive objects.
void RebuildLayoutNow(RectTransform& rect);
// Lays out everything invalidated. Runs once per frame; call it to get final sizes earlier.
void UpdateLayout();

// For groups: measure a child, and arrange it once it has its size.
LayoutSize MeasureLayout(RectTransform& rect, Axis axis);
void ArrangeLayout(RectTransform& rect, Axis axis);

// For RectTransform: it was resized or destroyed.
void LayoutResized(RectTransform& rect);
void ForgetLayout(RectTransform& rect);

}  // namespace rt
