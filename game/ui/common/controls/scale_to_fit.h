// Scales a fixed-size child uniformly to fit this rectangle, so that one widget layout serves every size, or to cover it.
#pragma once
#include "game/ui/screen.h"

namespace game {

class ScaleToFit : public Component {
    COMPONENT(ScaleToFit, Component)
    FIELDS(content, covers)

public:
    // For an image that code has resized: if its parent is the content of a ScaleToFit, fits that to the image.
    static void FitAround(const Graphic& image);

protected:
    void OnRectChanged() override { Apply(); }

private:
    void Apply();

    Ref<RectTransform> content;
    bool covers = false;
};

}  // namespace game
