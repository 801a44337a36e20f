// Components that set the size of a rectangle from a template.
#pragma once
#include "runtime/ui/layout/layout.h"

namespace rt {

// Explicit sizes that override those of images, labels and groups on the same object.
class LayoutElement : public Component, public LayoutPart {
    COMPONENT(LayoutElement, Component)
    FIELDS(width, height, layoutPriority, ignoreLayout)

public:
    const LayoutSize& OwnLayoutSize(Axis axis) const { return axis == Axis::Horizontal ? width : height; }
    void SetLayoutSize(Axis axis, const LayoutSize& to);
    void SetIgnoresLayout(bool on);

    LayoutSize GetLayoutSize(Axis axis) override { return OwnLayoutSize(axis); }
    int LayoutPriority() const override { return layoutPriority; }
    bool IgnoresLayout() const override { return ignoreLayout; }

private:
    LayoutSize width, height;
    int layoutPriority = 1;
    bool ignoreLayout = false;
};

// Resizes its rectangle to fit the contents.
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
