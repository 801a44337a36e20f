#include "game/ui/progression/lord/gradient_image.h"

#include "runtime/draw/painter.h"

namespace game {

REGISTER(GradientImage)

void GradientImage::Paint(Painter& painter) {
    Color tint = StartPaint(painter);
    std::array<Color, 2> ends;
    std::span<const Color> colors = stops;
    if (material && material->Has("_LeftColor")) {
        ends = {material->GetColor("_LeftColor"), material->GetColor("_RightColor")};
        colors = ends;
    }
    Rect area = GetRectTransform().GetRect();
    for (std::size_t i = 1; i < colors.size(); ++i) {
        float width = area.width / float(colors.size() - 1);
        Vector2 center = area.Min() + Vector2((float(i) - 0.5f) * width, area.height / 2);
        // Boxes shade from top to bottom, so each is turned on its side. The overlap hides the seams.
        painter.RotatedBox(center, {area.height, width + 2}, 90, 0, colors[i - 1] * tint, colors[i] * tint);
    }
}

}  // namespace game
