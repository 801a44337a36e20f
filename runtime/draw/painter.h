// Draws flat shapes, pictures and text. Everything of a screen goes into one batch, in the order of the calls.
#pragma once
#include <memory>
#include "runtime/base/math.h"

namespace rt {

class Texture;
class TextLayout;

class Painter {
public:
    // What follows lies in the x, y plane of this space, y up, in canvas units. Colours fade by alpha.
    void SetSpace(const Placement& space, float alpha = 1);

    // A filled rectangle with round corners, shaded from top to bottom; the border lies inside it.
    void Box(Rect r, float radius, Color top, Color bottom, float border = 0, Color edge = {0, 0, 0, 0});
    void Box(Rect r, float radius, Color color) { Box(r, radius, color, color); }
    void Ring(Vector2 center, float radius, float thickness, Color color);
    void Shadow(Rect r, float radius, float softness, Color color);
    void Line(Vector2 from, Vector2 to, float thickness, Color color);
    // Flat side up; squashed as if seen at an angle.
    void Hexagon(Vector2 center, float radius, float squash, Color top, Color bottom, float border = 0,
                 Color edge = {0, 0, 0, 0});
    // A part of the texture, 0 to 1 from its lower left corner.
    void Picture(const std::shared_ptr<const Texture>& texture, Rect to, Rect part, Color tint);
    // The text's upper left corner lies at the point. The tint multiplies the text's own colours.
    void Text(const TextLayout& text, Vector2 at, Color tint = {});

    // Nothing outside is drawn until it is popped. A turned rectangle cuts to the upright one around it.
    void PushClip(Rect r);
    void PopClip();
};

}  // namespace rt
