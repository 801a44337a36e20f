#include "game/ui/common/controls/outlined_label.h"

#include "runtime/draw/painter.h"

namespace game {

REGISTER(OutlinedLabel)

void OutlinedLabel::Paint(Painter& painter) {
    float opacity = painter.Opacity() * color.a;
    if (Text().empty() || opacity <= 0) return;
    // The last copy is lower, and reads as a drop shadow.
    static constexpr Vector2 offsets[] = {{0, 1}, {-0.9f, 0.45f}, {0.9f, 0.45f}, {-0.9f, -0.7f}, {0.9f, -0.7f}, {0, -1.6f}};
    // The copies overlap. Each gets the opacity with which all together are as opaque as the text, or a fading text turns dark.
    Color faded = outlineColor.Faded((1 - std::pow(1 - opacity, 1.f / std::size(offsets))) / painter.Opacity());
    for (Vector2 offset : offsets) painter.Text(Shown(), Corner() + offset * outlineWidth, faded);
    Label::Paint(painter);
}

}  // namespace game
