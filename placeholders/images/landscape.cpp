/*
 * Paints a background of sky, sun and two ranges of hills, with colors, sizes and the sun's place
 * taken from a seed made from the address. A small landscape is drawn as shapes each time. A large
 * one is drawn once into a texture by the same PaintShapes, kept in stillImages and then painted
 * as a single image.
 */
#include "placeholders/images/image_cache.h"
#include "placeholders/images/palette.h"
#include "placeholders/images/placeholder_images.h"
#include "runtime/base/format.h"
#include "runtime/draw/device.h"
#include "runtime/draw/draw_frame.h"
#include "runtime/draw/painter.h"
#include "runtime/ui/canvas.h"

namespace rt {
namespace {

struct Sky {
    Color top, horizon, far, near;
};
constexpr Sky skies[] = {
    {Color::Hex(0x2C3E73), Color::Hex(0xC98FA6), Color::Hex(0x4A4F86), Color::Hex(0x262C55)},
    {Color::Hex(0x1F4E6B), Color::Hex(0x8FC7B8), Color::Hex(0x2F6F74), Color::Hex(0x173C47)},
    {Color::Hex(0x4A3A78), Color::Hex(0xE0A58C), Color::Hex(0x6A4A80), Color::Hex(0x33284F)},
    {Color::Hex(0x27406E), Color::Hex(0x9EBBE0), Color::Hex(0x42629A), Color::Hex(0x213760)},
    {Color::Hex(0x5B4050), Color::Hex(0xE8BE86), Color::Hex(0x7A5560), Color::Hex(0x3C2C3C)},
    {Color::Hex(0x24504A), Color::Hex(0xC3CF9A), Color::Hex(0x3F7060), Color::Hex(0x1D3E3A)},
    {Color::Hex(0x33305E), Color::Hex(0x8E86C9), Color::Hex(0x4C4788), Color::Hex(0x252347)},
    {Color::Hex(0x2A5878), Color::Hex(0xE6D0A0), Color::Hex(0x4E7C8C), Color::Hex(0x26485A)},
};

// Two ranges of hills under a low sun. A large one is painted from a texture, because the hills overlap a lot.
class Landscape : public Sprite {
public:
    explicit Landscape(const std::string& address) : seed(address), sky(skies[seed.Pick(1, std::size(skies))]) {
        size = {1024, 512};
    }

    void Paint(Painter& painter, Rect to, Color tint) const override {
        // The default 1024 by 512 is 524288 and so counts as large; 800 by 400 does not.
        constexpr float largeArea = 1000 * 500;
        if (CanDraw() && to.width * to.height > largeArea) painter.Image(Rasterized(to.Size()), to, {0, 0, 1, 1}, tint);
        else PaintShapes(painter, to, tint);
    }

private:
    TexturePtr Rasterized(Vector2 area) const {
        // The size in pixels is part of the key, so a change of size or pixel density gives a new
        // image, not a stretched one.
        auto key = Format("{0} {1}x{2}", name, area.x * PixelsPerUnit(), area.y * PixelsPerUnit());
        if (auto cached = stillImages.Find(key)) return cached;
        TexturePtr image;
        FitToCanvasArea(image, area);
        Painter painter({float(image->width), float(image->height)}, float(image->width) / area.x);
        // The tint is left at its default here and applied when Paint draws the texture, so one
        // cached image serves every tint.
        PaintShapes(painter, {-area.x / 2, -area.y / 2, area.x, area.y}, {});
        painter.Draw({0, 0, 0, 0}, image.get());
        stillImages.Add(key, image);
        return image;
    }

    void PaintShapes(Painter& painter, Rect to, Color tint) const {
        painter.Box(to, 0, sky.top * tint, sky.horizon * tint);
        // Needed because the hills are centered below the lower edge and reach past the sides.
        painter.PushClip(to);
        float sun = std::min(to.height * .13f, 75.f);
        Vector2 middle{to.x + to.width * (.6f + .2f * seed.Part(2)), to.y + to.height * .8f - sun};
        painter.Box({middle.x - sun, middle.y - sun, 2 * sun, 2 * sun}, sun, Color::Hex(0xFFF3CF, .78f) * tint);
        for (int i = 0; i < 7; ++i) {
            // The middle of a far hill lies .12 of its side below the edge, and its tip .71 of the
            // side above the middle. A side of .62 of the height thus peaks at about .36 of it, a
            // little less for the rounded corner.
            float side = to.height * (.62f + .42f * seed.Part(10 + i));
            Hill(painter, {to.x + to.width * float(i) / 6, to.y - side * .12f}, side, Lerp(sky.far, sky.horizon, .25f) * tint,
                 sky.far * tint);
        }
        for (int i = 0; i < 5; ++i) {
            float side = to.height * (.72f + .35f * seed.Part(20 + i));
            // The near range sits .16 of the height lower, so the far one shows above it.
            Vector2 middle{to.x + to.width * (float(i) + .35f) / 5, to.y - to.height * .16f - side * .12f};
            Hill(painter, middle, side, sky.near * tint, Darker(sky.near, .35f) * tint);
        }
        painter.PopClip();
    }

    // A rounded square rotated by 45 degrees.
    static void Hill(Painter& painter, Vector2 middle, float side, Color top, Color bottom) {
        painter.RotatedBox(middle, {side, side}, 45, side * .09f, top, bottom);
    }

    // Must stay declared before sky, whose initializer picks from it.
    Seed seed;
    const Sky& sky;
};

}  // namespace

SpritePtr DrawLandscape(const std::string& address) { return MakeShared<Landscape>(address); }

}  // namespace rt
