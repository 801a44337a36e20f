// A label with a dark outline, for text that is drawn directly over a 3D scene. The layout part is "outlined_text".
#pragma once
#include "game/ui/screen.h"

namespace game {

class OutlinedLabel : public Label {
    COMPONENT(OutlinedLabel, Label)
    FIELDS(outlineColor, outlineWidth)

public:
    void Paint(Painter& painter) override;

private:
    Color outlineColor = Color::Hex(0x10142A);
    float outlineWidth = 2;
};

}  // namespace game
