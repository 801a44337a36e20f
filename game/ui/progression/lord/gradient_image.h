// The track of a color bar: a horizontal gradient through a list of colors. A material with "_LeftColor" and "_RightColor"
// replaces the list.
#pragma once
#include "game/ui/screen.h"

namespace game {

class GradientImage : public Image {
    COMPONENT(GradientImage, Image)
    FIELDS(stops)

public:
    void Paint(Painter& painter) override;

private:
    std::vector<Color> stops;  // evenly spaced, from left to right
};

}  // namespace game
