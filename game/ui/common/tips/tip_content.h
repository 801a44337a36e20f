// Base of tip contents whose window grows with their text. They measure themselves when they are filled.
#pragma once
#include "game/ui/screen.h"

namespace game {

class TipContent : public Component, public LayoutPart {
    COMPONENT(TipContent, Component)
    FIELDS()

public:
    explicit TipContent(float minHeight = 0, float width = 0) : minHeight(minHeight), width(width) {}
    LayoutSize GetLayoutSize(Axis axis) override;
    float PreferredHeight() const { return preferredHeight; }

protected:
    // The block's height after an immediate layout.
    static float Measure(RectTransform& block);
    void SetPreferredHeight(float height);

private:
    float minHeight, width, preferredHeight = 0;
};

// Wraps the text in the color tag of a preset.
std::string Colored(std::string_view text, ETextColor color);

}  // namespace game
