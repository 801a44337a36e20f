/*
 * Turns a shaped text into quads: underlines become boxes, inline images paint themselves, and
 * glyphs take their bitmaps from the atlas. Text adds them in this order, so letters cover their
 * underlines, and chooses the resolution of the bitmaps; AddGlyphs then places one piece of the
 * text. Upright text whose bitmaps fit is aligned to whole pixels, other text is stretched and
 * rotated.
 */
#include "runtime/draw/atlas.h"
#include "runtime/draw/gl.h"
#include "runtime/draw/painter.h"
#include "runtime/draw/sprite.h"
#include "runtime/draw/text_shape.h"

namespace rt {
namespace {

constexpr int largestGlyph = 200;  // in pixels; larger glyphs are magnified

}  // namespace

void Painter::Text(const TextLayout& layout, Vector2 at, Color tint) {
    // The cast is unchecked: a layout must be a ShapedText.
    auto& text = static_cast<const ShapedText&>(layout);
    auto& shape = *text.shape;
    for (auto& line : shape.underlines) {
        Color color = line.colored ? line.color : text.bottom;
        Box({at.x + line.place.x, at.y + line.place.y, line.place.width, line.place.height}, 0, color * tint);
    }
    for (auto& image : shape.images) {
        auto& place = image.place;
        image.sprite->Paint(*this, {at.x + place.x, at.y + place.y, place.width, place.height}, tint);
    }
    // AddGlyphs divides by both lengths.
    if (rightLength == 0 || upLength == 0) return;
    float drawnFor = unit;
    // The layout remembers the scale of its last painting. While that changes, bitmaps are made in
    // steps of a third of an octave, rounded up, so few sizes are needed: 1.1 times perUnit uses
    // the cube root of 2, about 1.26 times. The redraw lets text that has come to rest get its
    // exact size.
    if (float before = std::exchange(text.unit, unit); continuous && before > 0 && std::abs(before / unit - 1) > 1e-4f) {
        drawnFor = perUnit * std::exp2(std::ceil(std::log2(unit / perUnit) * 3 - 0.01f) / 3);
        needsRedraw = true;
    }
    if (!upright) drawnFor *= 1.5f;  // supersample rotated text
    for (std::size_t i = 0; i < shape.pieces.size(); ++i) AddGlyphs(text, i, at, drawnFor, tint);
}

void Painter::AddGlyphs(const ShapedText& text, std::size_t index, Vector2 at, float drawnFor, Color tint) {
    auto& piece = text.shape->pieces[index];
    Color top = (piece.colored ? piece.color : text.top) * tint, bottom = (piece.colored ? piece.color : text.bottom) * tint;
    Quad::Byte4 colors[] = {Pack(top), Pack(bottom)};
    if (!colors[0].a && !colors[1].a) return;
    bool shaded = colors[0] != colors[1];
    // The bitmap size in quarter pixels: size 25 at 2/3 pixel per unit gives 66.7, rounded to 67,
    // and a stretch of 0.995, close enough to 1 to draw the bitmap unscaled.
    int quarters = std::clamp(int(std::lround(piece.size * drawnFor * 4)), 4, largestGlyph * 4);
    Vector2 stretch = Vector2{rightLength, upLength} * (piece.size * 4 / float(quarters));
    bool exact = upright && std::abs(stretch.x - 1) < 0.03f && std::abs(stretch.y - 1) < 0.03f;
    Quad q = PlaceRotated({}, {}, exact ? Vector2{1, 0} : right / rightLength, exact ? Vector2{0, 1} : up / upLength);
    q.kind = Quad::Glyph;
    q.top = colors[0];
    q.bottom = colors[1];
    Use(nullptr);

    float wanted = piece.size * unit;
    Vector2 start = ToPixels(at);
    // Snap the text to whole pixels, so that moving it reuses the same glyph bitmaps.
    if (exact) start = {std::round(start.x), std::round(start.y + piece.baseline * upLength)};
    for (auto& glyph : std::span(text.shape->glyphs).subspan(piece.first, piece.count)) {
        Vector2 pen;
        int shift = 0;
        if (exact) {
            // Splits the position into whole pixels and a quarter pixel shift: 10.3 becomes 41
            // quarters, so 10 and 1. For -1 quarter the split is -1 and 3, which still adds up.
            int x = int(std::lround(glyph.x * rightLength * 4));
            shift = x & 3;
            pen = start + Vector2{float(x >> 2), std::round((glyph.y - piece.baseline) * upLength)};
        } else {
            pen = start + right * glyph.x + up * glyph.y;
        }
        // Without a context there is no bitmap, so half the font size is used and the glyph still
        // adds a quad.
        Vector2 corner, size{wanted / 2, wanted / 2};
        if (gl::Ready()) {
            auto& place = atlas::Glyph(*piece.face, glyph.id, quarters, shift, piece.thicker);
            if (!place.width) continue;
            corner = {float(place.left), float(place.top)};
            size = {float(place.width), float(place.height)};
            std::ranges::copy(place.part, q.part);
            q.layer = place.layer;
        }
        if (!exact) {
            corner = corner * stretch;
            size = size * stretch;
        }
        if (shaded) {
            auto shade = [&](float y) {
                // The shade follows the height above the baseline, not the glyph's own box, so
                // tall and low letters share one gradient.
                float fraction = std::clamp((y / wanted - shadeBottom) / (shadeTop - shadeBottom), 0.f, 1.f);
                return Pack(Lerp(bottom, top, fraction));
            };
            q.top = shade(corner.y);
            q.bottom = shade(corner.y - size.y);
        }
        Vector2 center{corner.x + size.x / 2, corner.y - size.y / 2};
        if (!exact) center = right / rightLength * center.x + up / upLength * center.y;
        q.x = pen.x + center.x;
        q.y = pen.y + center.y;
        q.halfWidth = size.x / 2;
        q.halfHeight = size.y / 2;
        Add(q);
    }
}

}  // namespace rt
