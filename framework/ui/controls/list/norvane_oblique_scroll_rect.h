// A list on a slant: as its rows go up, they go to the side as well.
#pragma once
#include "runtime/ui/scroll_view.h"

namespace Norvane {

using namespace rt;

// Its limits are those of the height; the side follows. Along the side alone it moves only if it is told to. A vertical
// position brings it back to its line, which begins where the first row does: at the left, or at the right if the slope is
// below 0.
class NorvaneObliqueScrollRect : public ScrollView {
    COMPONENT(NorvaneObliqueScrollRect, ScrollView)
    FIELDS(slope)

public:
    using ScrollView::SetNormalizedPosition;
    void SetNormalizedPosition(Axis axis, float to) override;

    float slope = 0;  // how far up the content goes for each unit to the left; 0 for straight up

protected:
    Vector2 Guide(Vector2 move) const override { return {slope == 0 ? 0 : -move.y / slope, move.y}; }
    void MoveContent(Vector2 anchoredPosition) override;
};

}  // namespace Norvane
