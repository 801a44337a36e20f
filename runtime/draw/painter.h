// Draws flat shapes, pictures and text. Everything of a screen goes into one batch, in the order of the calls.
#pragma once
#include <memory>
#include <span>
#include <vector>
#include "runtime/base/math.h"
#include "runtime/base/shared.h"
#include "runtime/draw/quad.h"

namespace rt {

class Texture;
class TextLayout;
class ShapedText;
namespace atlas {
struct Place;
}

class Painter {
public:
    // For a target of so many pixels, so many to each unit, with this point of the world in its middle.
    explicit Painter(Vector2 pixels = {1920, 1080}, float perUnit = 1, Vector2 middle = {}) { Begin(pixels, perUnit, middle); }
    // Forgets the batch, not its memory.
    void Begin(Vector2 pixels, float perUnit, Vector2 middle = {});

    // What follows lies in the x, y plane of this space, y up, in canvas units. Colours fade by alpha.
    void SetSpace(const Placement& space, float alpha = 1);
    // How much of their colour the things that follow lose, from 0 to 1. A new space has all colours.
    void SetGrey(float share) { grey = share; }

    // A filled rectangle with round corners, shaded from top to bottom; the border lies inside it.
    void Box(Rect r, float radius, Color top, Color bottom, float border = 0, Color edge = {0, 0, 0, 0});
    void Box(Rect r, float radius, Color color) { Box(r, radius, color, color); }
    // The same, turned about its middle.
    void TurnedBox(Vector2 center, Vector2 size, float degrees, float radius, Color top, Color bottom);
    void Ring(Vector2 center, float radius, float thickness, Color color);
    // What casts it hides its inner part, which is left out.
    void Shadow(Rect r, float radius, float softness, Color color);
    void Line(Vector2 from, Vector2 to, float thickness, Color color);
    // Flat side up; squashed as if seen at an angle.
    void Hexagon(Vector2 center, float radius, float squash, Color top, Color bottom, float border = 0,
                 Color edge = {0, 0, 0, 0});
    // A part of the texture, 0 to 1 from its lower left corner. What shows one picture in several parts names its whole
    // area each time.
    void Picture(const Shared<const Texture>& texture, Rect to, Rect part, Color tint, Rect area = {0, 0, 1, 1});
    // As much of it as a clock's hand passes that starts at this turn (0: upwards).
    void Sector(const Shared<const Texture>& texture, Rect to, Rect part, Color tint, float start, float turns);
    // The text's upper left corner lies at the point. The tint multiplies the text's own colours.
    void Text(const TextLayout& text, Vector2 at, Color tint = {});

    // Nothing outside is drawn until it is popped. A turned rectangle cuts to the upright one around it.
    void PushClip(Rect r);
    void PopClip();

    // For one frame after the other: letters that grow or shrink are drawn from a size at hand. While that is so the
    // picture is unsettled, and once they rest, another frame shows them at their best.
    void ReuseLetters() { reuse = true; }
    bool Unsettled() const { return unsettled; }

    // The batch so far, which can be read without a display too.
    std::span<const Quad> Quads() const { return quads; }
    int Calls() const;  // how often the graphics card is asked to draw
    // Draws it, onto the window or into a texture.
    void Draw(Color background, Texture* target = nullptr) const;

private:
    struct Box4 {
        float left, bottom, right, top;
        bool Empty() const { return left >= right || bottom >= top; }
    };
    struct Call {
        Shared<const Texture> texture;  // none: the shared one of letters and small pictures
        std::size_t first;
    };
    static Quad PlaceTurned(Vector2 center, Vector2 half, Vector2 right, Vector2 up);
    Quad PlaceAround(Vector2 center, Vector2 half) const;
    Quad Place(Rect r) const;
    Quad::Byte4 Pack(Color color) const;
    void Add(Quad q);
    void AddRim(const Quad& q, float inner);
    void AddPicture(Quad q, const Shared<const Texture>& texture, Rect to, Rect part, Rect area);
    const atlas::Place* FindShared(const Texture& texture, Rect to, Rect part, Rect area) const;
    void AddLetters(const ShapedText& text, std::size_t piece, Vector2 at, float drawnFor, Color tint);
    void Use(const Shared<const Texture>& texture);
    Vector2 ToPixels(Vector2 point) const { return origin + right * point.x + up * point.y; }

    std::vector<Quad> quads;
    std::vector<Call> calls;
    std::vector<Box4> clips;
    Vector2 pixels, middle;
    float perUnit = 1;
    Vector2 origin, right, up;                      // of the space, in pixels
    float rightLength = 1, upLength = 1, unit = 1;  // pixels for each unit
    bool upright = true, reuse = false, unsettled = false;
    float alpha = 1, grey = 0;
};

}  // namespace rt
