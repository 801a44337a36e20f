// Accessories of scroll views.
#pragma once
#include "game/ui/screen.h"

namespace game {

// Clips the screen's particle effects to the viewport of a scroll view.
// Unused interface (docs/architecture.md)
class ParticleScrollMask : public Component {
    COMPONENT(ParticleScrollMask, Component)
    FIELDS(targetScroll, forceAssignTransform, forceAssignScale, forceAssignPosition)

protected:
    void Start() override;
    void OnEnable() override { UpdateSortingRange(); }

private:
    void UpdateSortingRange();

    Ref<ScrollView> targetScroll;
    bool forceAssignTransform = false;
    Vector3 forceAssignScale, forceAssignPosition;
    Ref<SpriteMask> mask;
    Ref<CanvasLayer> baseCanvas;
};

// Arrows that show while a list can still be scrolled their way.
class DragIndicatorGroup : public Component {
    COMPONENT(DragIndicatorGroup, Component)
    FIELDS(leftIndicator, rightIndicator)

public:
    void OnScrollDrag(float normalizedPosition);

private:
    Ref<Image> leftIndicator, rightIndicator;
};

}  // namespace game
