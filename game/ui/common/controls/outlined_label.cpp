#include "game/ui/common/controls/outlined_label.h"

#include "runtime/draw/painter.h"

namespace game {

REGISTER(OutlinedLabel)

void OutlinedLabel::Paint(Painter& painter) {
    if (Text().empty()) return;
    // The last copy is lower, and reads as a drop shadow.
    static constexpr Vector2 offsets[] = {{0, 1}, {-0.9f, 0.45f}, {0.9f, 0.45f}, {-0.9f, -0.7f}, {0.9f, -0.7f}, {0, -1.6f}};
    for (Vector2 offset : offsets) painter.Text(Shown(), Corner() + offset * outlineWidth, outlineColor.Faded(color.a));
    Label::Paint(painter);
}

}  // namespace game
