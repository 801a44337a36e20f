// The base class of components that arrange their children.
#pragma once
#include <span>
#include <vector>
#include "runtime/ui/layout/layout.h"

namespace rt {

ENUM(ChildAlignment, UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter,
     LowerRight)

struct LayoutChild {
    RectTransform* rect;
    LayoutSize wish;  // along the current axis
};

class LayoutGroup : public Component, public LayoutPart {
    COMPONENT(LayoutGroup, Component)
    FIELDS(padding, childAlignment)

public:
    Vector4 Padding() const { return padding; }  // left, bottom, right, top
    void SetAlignment(ChildAlignment to) { Change(childAlignment, to); }
    // The group's constraints in the last layout.
    const LayoutSize& Wanted(Axis axis) const { return wanted[int(axis)]; }

    LayoutSize GetLayoutSize(Axis axis) override;
    bool ArrangesChildren() const override { return true; }
    void Arrange(Axis axis) override;

protected:
    // Computes the constraints from the children's, including padding.
    virtual LayoutSize Measure(Axis axis) = 0;
    // Calls SetChild for each child. The vertical pass runs last and may set both axes.
    virtual void Place(Axis axis) = 0;

    // The active children that do not ignore layout.
    std::span<LayoutChild> Children() { return children; }
    float PaddingOf(Axis axis) const;  // sum of both sides
    // The aligned offset of content of this size, from the left or top.
    float StartOf(Axis axis, float content) const;
    float AlignmentOf(Axis axis) const;  // 0 at the left or top, 1 at the right or bottom
    // `start` is measured from the left or top.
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
    std::vector<LayoutChild> children;  // valid only during layout
    LayoutSize wanted[2];
};

}  // namespace rt
