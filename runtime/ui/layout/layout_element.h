// What a template says of the size of a rectangle.
#pragma once
#include "runtime/ui/layout/layout.h"

namespace rt {

// Sizes of its own, in place of what pictures, texts and groups beside it want.
class LayoutElement : public Component, public LayoutPart {
    COMPONENT(LayoutElement, Component)
    FIELDS(width, height, layoutPriority, ignoreLayout)

public:
    const LayoutSize& Wish(Axis axis) const { return axis == Axis::Horizontal ? width : height; }
    void SetWish(Axis axis, const LayoutSize& to);
    void SetIgnoresLayout(bool on);

    LayoutSize LayoutWish(Axis axis) override { return Wish(axis); }
    int LayoutPriority() const override { return layoutPriority; }
    bool IgnoresLayout() const override { return ignoreLayout; }

private:
    LayoutSize width, height;
    int layoutPriority = 1;
    bool ignoreLayout = false;
};

// Makes its rectangle as large as its contents want it.
class ContentSizeFitter : public Component, public LayoutPart {
    COMPONENT(ContentSizeFitter, Component)
    FIELDS(horizontalFit, verticalFit)

public:
    INNER_ENUM(Fit, Unconstrained, MinSize, PreferredSize)
    Fit GetFit(Axis axis) const { return axis == Axis::Horizontal ? horizontalFit : verticalFit; }
    void SetFit(Axis axis, Fit to);

    void OnMeasured(Axis axis, const LayoutSize& size) override;

private:
    void OnRectChanged() override;

    Fit horizontalFit = Fit::Unconstrained, verticalFit = Fit::Unconstrained;
};

}  // namespace rt
