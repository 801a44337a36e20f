// Batches 2D shapes, images and text in call order.
#pragma once
#include <memory>
#include <optional>
#include <span>
#include <vector>
#include "runtime/base/math.h"
#include "runtime/base/shared.h"
#include "runtime/draw/quad.h"
#include "runtime/forward.h"

namespace rt {

namespace atlas {
struct Slot;
}

class Painter {
public:
    // `pixels` is the target size, `perUnit` the pixels per canvas unit, `middle` the world point at the target's center.
    explicit Painter(Vector2 pixels = {1920, 1080}, float perUnit = 1, Vector2 middle = {}) { Begin(pixels, perUnit, middle); }
    // Clears the batch and keeps its capacity.
    void Begin(Vector2 pixels, float perUnit, Vector2 middle = {});

    // Sets the transform (x, y plane, y up, canvas units) and opacity for subsequent calls.
    void SetSpace(const AffineTransform& space, float alpha = 1);
    float Opacity() const { return alpha; }
    // Desaturation of subsequent calls, from 0 to 1. SetSpace resets it.
    void SetGrey(float fraction) { grey = fraction; }

    // A rounded rectangle with a vertical gradient and an inner border.
    void Box(Rect r, float radius, Color top, Color bottom, float border = 0, Color edge = {0, 0, 0, 0});
    void Box(Rect r, float radius, Color color) { Box(r, radius, color, color); }
    // The same, rotated about its center.
    void RotatedBox(Vector2 center, Vector2 size, float degrees, float radius, Color top, Color bottom);
    void Ring(Vector2 center, float radius, float thickness, Color color);
    // Omits the interior, which the shadow caster covers.
    void Shadow(Rect r, float radius, float softness, Color color);
    void Line(Vector2 from, Vector2 to, float thickness, Color color);
    // A flat-topped hexagon, scaled vertically by `squash`.
    void Hexagon(Vector2 center, float radius, float squash, Color top, Color bottom, float border = 0,
                 Color edge = {0, 0, 0, 0});
    // `part` is in texture coordinates from the lower left. When one image is drawn in several parts, pass its whole
    // `area` each time.
    void Image(const Shared<const Texture>& texture, Rect to, Rect part, Color tint, Rect area = {0, 0, 1, 1});
    // A clockwise radial fill. Angles are in turns, and 0 is up.
    void Sector(const Shared<const Texture>& texture, Rect to, Rect part, Color tint, float start, float turns);
    // `at` is the upper left corner. The tint multiplies the text's colors.
    void Text(const TextLayout& text, Vector2 at, Color tint = {});

    // Clips until PopClip. A rotated rectangle clips to its bounding box.
    void PushClip(Rect r);
    void PopClip();

    // For consecutive frames, which need not be complete: text that is being scaled reuses glyphs of a nearby size.
    // NeedsRedraw() is then true, and one more frame renders it sharp after the scale settles.
    void SetContinuous(bool on) { continuous = on; }
    bool IsContinuous() const { return continuous; }
    bool NeedsRedraw() const { return needsRedraw; }

    // The current batch. Needs no GL context.
    std::span<const Quad> Quads() const { return quads; }
    int Calls() const;  // number of draw calls
    // Renders the batch to the window or into a texture.
    void Draw(Color background, Texture* target = nullptr) const { DrawOver(background, target); }
    // Without a background, the target keeps its contents.
    void DrawOver(std::optional<Color> background, Texture* target) const;

    // For IncrementalImage: removes the quads that are hidden everywhere, and describes the others.
    void Describe(std::vector<QuadLook>& looks);
    // Renders some of the described quads into a part of a GL texture.
    void DrawRange(std::size_t first, std::size_t end, std::span<const QuadLook> looks, std::optional<Color> background,
                   unsigned target, const PixelBox& part) const;

private:
    struct Box4 {
        float left, bottom, right, top;
        bool Empty() const { return left >= right || bottom >= top; }
    };
    struct Call {
        Shared<const Texture> texture;  // null means the atlas
        std::size_t first;
    };
    static Quad PlaceRotated(Vector2 center, Vector2 half, Vector2 right, Vector2 up);
    Quad PlaceAround(Vector2 center, Vector2 half) const;
    Quad Place(Rect r) const;
    Quad::Byte4 Pack(Color color) const;
    void Add(Quad q);
    void AddRim(const Quad& q, float inner);
    void AddImage(Quad q, const Shared<const Texture>& texture, Rect to, Rect part, Rect area);
    const atlas::Slot* FindShared(const Texture& texture, Rect to, Rect part, Rect area) const;
    void AddGlyphs(const ShapedText& text, std::size_t piece, Vector2 at, float drawnFor, Color tint);
    void Use(const Shared<const Texture>& texture);
    std::size_t EndOf(std::size_t call) const { return call + 1 < calls.size() ? calls[call + 1].first : quads.size(); }
    PixelBox Whole() const { return {0, 0, int(pixels.x), int(pixels.y)}; }
    // The uppermost quad that covers the whole target with opaque pixels.
    std::optional<std::size_t> FindCover() const;
    template <class F> void Send(std::size_t first, std::size_t end, F isVisible, std::optional<Color> background,
                                 unsigned target, const PixelBox& part) const;
    Vector2 ToPixels(Vector2 point) const { return origin + right * point.x + up * point.y; }

    std::vector<Quad> quads;
    std::vector<Call> calls;
    std::vector<Box4> clips;
    Vector2 pixels, middle;
    float perUnit = 1;
    Vector2 origin, right, up;                      // the current transform, in pixels
    float rightLength = 1, upLength = 1, unit = 1;  // pixels per unit
    bool upright = true, continuous = false, needsRedraw = false;
    float alpha = 1, grey = 0;
};

}  // namespace rt
