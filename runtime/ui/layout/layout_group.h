// The base of all that arrange the children of their object.
#pragma once
#include <span>
#include <vector>
#include "runtime/ui/layout/layout.h"

namespace rt {

ENUM(ChildAlignment, UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter,
     LowerRight)

struct LayoutChild {
    RectTransform* rect;
    LayoutSize wish;  // along the axis that is at hand
};

class LayoutGroup : public Component, public LayoutPart {
    COMPONENT(LayoutGroup, Component)
    FIELDS(padding, childAlignment)

public:
    Vector4 Padding() const { return padding; }  // left, bottom, right, top
    void SetPadding(Vector4 to) { Change(padding, to); }
    ChildAlignment Alignment() const { return childAlignment; }
    void SetAlignment(ChildAlignment to) { Change(childAlignment, to); }
    // What the whole group wanted when it was last laid out.
    const LayoutSize& Wanted(Axis axis) const { return wanted[int(axis)]; }

    LayoutSize LayoutWish(Axis axis) override;
    bool ArrangesChildren() const override { return true; }
    void Arrange(Axis axis) override;

protected:
    // From what the children want; padding included.
    virtual LayoutSize Measure(Axis axis) = 0;
    // The group has its size along this axis: SetChild for each child. The heights come last, and may set both.
    virtual void Place(Axis axis) = 0;

    // Those that are switched on and take part.
    std::span<LayoutChild> Children() { return children; }
    float PaddingOf(Axis axis) const;  // both sides
    // Where content of this size begins, as the alignment says, from the left or the top.
    float StartOf(Axis axis, float content) const;
    float AlignmentOf(Axis axis) const;  // 0 at the left or top, 1 at the right or bottom
    // From the left or the top.
    static void SetChild(RectTransform& child, Axis axis, float start, float size, float scale = 1) {
        child.SetInset(axis == Axis::Horizontal ? Edge::Left : Edge::Top, start, size, scale);
    }
    float SizeOf(Axis axis) const { return GetTransform().AsRect()->Size(axis); }

    template <class T> void Change(T& value, const T& to) {
        if (value == to) return;
        value = to;
        MarkLayout(*this);
    }
    void OnChildrenChanged() override;
    void OnRectChanged() override;

    Vector4 padding;
    ChildAlignment childAlignment = ChildAlignment::UpperLeft;

private:
    std::vector<LayoutChild> children;  // only while it is laid out
    LayoutSize wanted[2];
};

}  // namespace rt
