// How rectangles find their sizes: all widths first, then all heights, each time what everything wants, from the inside
// out, and then what it gets, from the outside in.
#pragma once
#include "runtime/ui/rect_transform.h"

namespace rt {

// Along one axis. Below 0: no opinion.
struct LayoutSize {
    float min = -1, preferred = -1, flexible = -1;
    FIELDS(min, preferred, flexible)
    friend bool operator==(const LayoutSize&, const LayoutSize&) = default;
};

// For components that know how large their rectangle should be, or place something in it. They derive from it as well:
//
//  class ChatLine : public Component, public LayoutPart { ... };
//
// Where several parts of an object have an opinion, the highest priority counts, and of equals the largest size.
class LayoutPart {
public:
    // Asked once in each layout; when heights are asked for, the widths are final.
    virtual LayoutSize LayoutWish(Axis) { return {}; }
    virtual int LayoutPriority() const { return 0; }
    virtual bool IgnoresLayout() const { return false; }     // the group around it leaves this rectangle alone
    virtual bool ArrangesChildren() const { return false; }  // so that their wishes matter to it
    // What all parts of the rectangle want together.
    virtual void OnMeasured(Axis, const LayoutSize&) {}
    // The rectangle has got its size along this axis.
    virtual void Arrange(Axis) {}

protected:
    ~LayoutPart() = default;
};

// The component wants another size from now on, or will place its children otherwise. Enabling, disabling and new, lost or
// moved children are noticed without it.
void MarkLayout(Component& c);
// The same, unless its rectangle has the size that the last layout left: for OnRectChanged.
void MarkIfResized(Component& c);
// Lays out this rectangle and what its size depends on, so that the next line can read it. Works on hidden things, too.
void RebuildLayoutNow(RectTransform& rect);
// Everything that is marked: once a frame, and for whoever needs the final sizes of a whole screen earlier.
void UpdateLayout();

// For groups: what a child wants, and that it has got its size.
LayoutSize MeasureLayout(RectTransform& rect, Axis axis);
void ArrangeLayout(RectTransform& rect, Axis axis);

// For rectangles: one was given another size, or is no longer there.
void LayoutResized(RectTransform& rect);
void ForgetLayout(RectTransform& rect);

}  // namespace rt
