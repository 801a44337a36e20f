#include "runtime/draw/painter.h"

#include "runtime/draw/atlas.h"
#include "runtime/draw/gl.h"
#include "runtime/draw/sprite.h"
#include "runtime/draw/text_shape.h"

namespace rt {
namespace {

constexpr int largestLetter = 200;  // pixels

std::uint8_t Byte(float share) { return std::uint8_t(std::clamp(share, 0.f, 1.f) * 255 + 0.5f); }
std::uint16_t Share(float share) { return std::uint16_t(std::clamp(share, 0.f, 1.f) * 65535 + 0.5f); }
std::uint16_t Sixteenths(float pixels) { return std::uint16_t(std::clamp(pixels * 16 + 0.5f, 0.f, 65535.f)); }
std::int16_t Direction(float part) { return std::int16_t(std::lround(std::clamp(part, -1.f, 1.f) * 32767)); }
std::int16_t Pixel(float at) { return std::int16_t(std::clamp(at, -32768.f, 32767.f)); }

}  // namespace

void Painter::Begin(Vector2 size, float scale, Vector2 point) {
    quads.clear();
    calls.assign(1, {nullptr, 0});
    pixels = size;
    perUnit = scale;
    middle = point;
    unsettled = false;
    clips.assign(1, {0, 0, size.x, size.y});
    SetSpace({});
}

void Painter::SetSpace(const Placement& space, float a) {
    origin = (space.origin.XY() - middle) * perUnit + pixels / 2;
    right = space.right.XY() * perUnit;
    up = space.up.XY() * perUnit;
    upright = std::abs(right.y) < 1e-4f && std::abs(up.x) < 1e-4f && right.x > 0 && up.y > 0;
    rightLength = upright ? right.x : right.Length();
    upLength = upright ? up.y : up.Length();
    unit = std::sqrt(rightLength * upLength);
    alpha = a;
    grey = 0;
}

Quad Painter::PlaceTurned(Vector2 center, Vector2 half, Vector2 along, Vector2 across) {
    Quad q{};
    q.x = center.x;
    q.y = center.y;
    q.halfWidth = half.x;
    q.halfHeight = half.y;
    q.right[0] = Direction(along.x);
    q.right[1] = Direction(along.y);
    q.up[0] = Direction(across.x);
    q.up[1] = Direction(across.y);
    return q;
}

Quad Painter::PlaceAround(Vector2 center, Vector2 half) const {
    auto direction = [](Vector2 v, float length) { return length > 0 ? v / length : Vector2(); };
    return PlaceTurned(ToPixels(center), {half.x * rightLength, half.y * upLength}, direction(right, rightLength),
                       direction(up, upLength));
}

// Upright edges lie on whole pixels, and neighbours that touch go on touching.
Quad Painter::Place(Rect r) const {
    if (!upright) return PlaceAround(r.Center(), r.Size() / 2);
    float left = std::round(origin.x + r.x * right.x), end = std::round(origin.x + (r.x + r.width) * right.x);
    float bottom = std::round(origin.y + r.y * up.y), top = std::round(origin.y + (r.y + r.height) * up.y);
    if (r.width > 0) end = std::max(end, left + 1);
    if (r.height > 0) top = std::max(top, bottom + 1);
    return PlaceTurned({(left + end) / 2, (bottom + top) / 2}, {(end - left) / 2, (top - bottom) / 2}, {1, 0}, {0, 1});
}

Quad::Byte4 Painter::Pack(Color c) const {
    if (grey > 0) {
        float light = c.r * 0.299f + c.g * 0.587f + c.b * 0.114f;
        c = Lerp(c, {light, light, light, c.a}, grey);
    }
    return {Byte(c.r), Byte(c.g), Byte(c.b), Byte(c.a * alpha)};
}

void Painter::Use(const std::shared_ptr<const Texture>& texture) {
    if (calls.back().texture == texture) return;
    if (calls.back().first == quads.size()) calls.pop_back();
    calls.push_back({texture, quads.size()});
}

void Painter::Add(Quad q) {
    auto& clip = clips.back();
    float softness = float(q.softness) / 16 * (q.kind < Quad::Glyph);
    float x = q.halfWidth + softness, y = q.halfHeight + softness;
    if (q.right[1] || q.up[0]) x = y = x + y;
    if (clip.Empty() || q.x + x <= clip.left || q.x - x >= clip.right || q.y + y <= clip.bottom || q.y - y >= clip.top) return;
    q.clip[0] = Pixel(std::round(clip.left));
    q.clip[1] = Pixel(std::round(clip.bottom));
    q.clip[2] = Pixel(std::round(clip.right));
    q.clip[3] = Pixel(std::round(clip.top));
    quads.push_back(q);
}

// Of outlines and shadows only the rim is seen: the same shape four times, each cut to one strip of it.
void Painter::AddRim(const Quad& q, float inner) {
    float x = q.halfWidth - inner, y = q.halfHeight - inner;
    if (!upright || x < inner || y < inner || x * y < 1500) return Add(q);
    auto clip = clips.back();
    float left = std::round(q.x - x), right = std::round(q.x + x), bottom = std::round(q.y - y), top = std::round(q.y + y);
    Box4 strips[] = {{clip.left, top, clip.right, clip.top},
                     {clip.left, clip.bottom, clip.right, bottom},
                     {clip.left, bottom, left, top},
                     {right, bottom, clip.right, top}};
    for (auto& strip : strips) {
        clips.back() = {std::max(strip.left, clip.left), std::max(strip.bottom, clip.bottom), std::min(strip.right, clip.right),
                        std::min(strip.top, clip.top)};
        Add(q);
    }
    clips.back() = clip;
}

void Painter::Box(Rect r, float radius, Color top, Color bottom, float border, Color edge) {
    bool disc = r.width == r.height && radius * 2 >= r.width;  // which must stay round, so it may lie between pixels
    Quad q = disc ? PlaceAround(r.Center(), {r.width / 2, r.height / 2}) : Place(r);
    q.radius = Sixteenths(std::min({radius * unit, q.halfWidth, q.halfHeight}));
    float rim = border > 0 ? std::max(disc ? border * unit : std::round(border * unit), 1.f) : 0;
    q.border = Sixteenths(rim);
    q.top = Pack(top);
    q.bottom = Pack(bottom);
    q.edge = Pack(edge);
    if (q.top.a || q.bottom.a) return Add(q);
    if (!q.edge.a || rim == 0) return;
    q.top = q.bottom = {q.edge.r, q.edge.g, q.edge.b, 0};  // so that the inner edge fades in the border's own colour
    AddRim(q, std::max(float(q.radius) / 16, rim) + 1);
}

void Painter::TurnedBox(Vector2 center, Vector2 size, float degrees, float radius, Color top, Color bottom) {
    Vector3 turned = Quaternion::About({0, 0, 1}, degrees) * Vector3(1, 0);
    Vector2 along = (right * turned.x + up * turned.y) / unit, across = (up * turned.x - right * turned.y) / unit;
    Quad q = PlaceTurned(ToPixels(center), size * unit / 2, along, across);
    q.radius = Sixteenths(std::min({radius * unit, q.halfWidth, q.halfHeight}));
    q.top = Pack(top);
    q.bottom = Pack(bottom);
    Add(q);
}

void Painter::Ring(Vector2 center, float radius, float thickness, Color color) {
    Box(Rect{center.x, center.y, 0, 0}.Grown(radius), radius, color.Faded(0), color.Faded(0), thickness, color);
}

void Painter::Shadow(Rect r, float radius, float softness, Color color) {
    Quad q = Place(r);
    q.radius = Sixteenths(std::min({radius * unit, q.halfWidth, q.halfHeight}));
    q.softness = Sixteenths(softness * unit);
    q.top = q.bottom = q.edge = Pack(color);
    if (q.top.a) AddRim(q, std::max(radius, softness) * unit + 6 * unit);
}

void Painter::Line(Vector2 from, Vector2 to, float thickness, Color color) {
    Vector2 a = ToPixels(from), b = ToPixels(to), along = b - a;
    float length = along.Length(), half = thickness * unit / 2;
    along = length > 0 ? along / length : Vector2{1, 0};
    Quad q = PlaceTurned((a + b) / 2, {length / 2 + half, half}, along, {-along.y, along.x});
    q.radius = Sixteenths(half);
    q.top = q.bottom = Pack(color);
    if (q.top.a) Add(q);
}

void Painter::Hexagon(Vector2 center, float radius, float squash, Color top, Color bottom, float border, Color edge) {
    Quad q = PlaceAround(center, {radius, radius * 0.8660254f * squash});
    q.kind = Quad::Hexagon;
    q.border = Sixteenths(border * unit);
    q.top = Pack(top);
    q.bottom = Pack(bottom);
    q.edge = Pack(edge);
    if (q.top.a || q.bottom.a || q.edge.a) Add(q);
}

// Drawn much smaller than it is, a picture goes into the shared texture at about its size on the screen.
void Painter::AddPicture(Quad q, const std::shared_ptr<const Texture>& texture, Rect to, Rect part, Rect area) {
    if (!texture || !q.top.a) return;
    q.kind = Quad::Picture;
    q.bottom = {Byte(grey), 0, 0, 0};
    const atlas::Place* place = nullptr;
    if (gl::Ready()) {
        int left = int(std::lround(area.x * float(texture->width))), bottom = int(std::lround(area.y * float(texture->height)));
        Texture::Part cut{left, bottom, int(std::lround((area.x + area.width) * float(texture->width))) - left,
                          int(std::lround((area.y + area.height) * float(texture->height))) - bottom};
        float larger = std::min(part.width * float(texture->width) / std::max(to.width * rightLength, 1.f),
                                part.height * float(texture->height) / std::max(to.height * upLength, 1.f));
        while (larger >= 2 && cut.halvings < 12) ++cut.halvings, larger /= 2;
        place = atlas::Picture(*texture, cut);
    }
    if (place) {
        constexpr float size = atlas::layerSize;
        auto put = [&](float whole, float from, float length, int at, int pixels) {
            return Share((float(at) + (length > 0 ? (whole - from) / length : 0) * float(pixels)) / size);
        };
        q.part[0] = put(part.x, area.x, area.width, place->x, place->width);
        q.part[1] = put(part.y, area.y, area.height, place->y, place->height);
        q.part[2] = put(part.x + part.width, area.x, area.width, place->x, place->width);
        q.part[3] = put(part.y + part.height, area.y, area.height, place->y, place->height);
        q.layer = place->layer;
    } else {
        q.part[0] = Share(part.x);
        q.part[1] = Share(part.y);
        q.part[2] = Share(part.x + part.width);
        q.part[3] = Share(part.y + part.height);
    }
    Use(place ? nullptr : texture);
    Add(q);
}

void Painter::Picture(const std::shared_ptr<const Texture>& texture, Rect to, Rect part, Color tint, Rect area) {
    Quad q = Place(to);
    q.top = Pack(tint);
    AddPicture(q, texture, to, part, area);
}

void Painter::Sector(const std::shared_ptr<const Texture>& texture, Rect to, Rect part, Color tint, float start, float turns) {
    if (turns <= 0) return;
    Quad q = Place(to);
    q.top = Pack(tint);
    q.border = turns < 1 ? Share(turns) : 0;
    q.softness = Share(start - std::floor(start));
    AddPicture(q, texture, to, part, part);
}

void Painter::Text(const TextLayout& layout, Vector2 at, Color tint) {
    auto& text = static_cast<const ShapedText&>(layout);
    auto& shape = *text.shape;
    for (auto& line : shape.underlines) {
        Color color = line.colored ? line.color : text.bottom;
        Box({at.x + line.place.x, at.y + line.place.y, line.place.width, line.place.height}, 0, color * tint);
    }
    for (auto& picture : shape.pictures) {
        auto& place = picture.place;
        picture.sprite->Paint(*this, {at.x + place.x, at.y + place.y, place.width, place.height}, tint);
    }
    if (rightLength == 0 || upLength == 0) return;
    float drawnFor = unit;
    if (float before = std::exchange(text.unit, unit); reuse && before > 0 && std::abs(before / unit - 1) > 1e-4f) {
        drawnFor = perUnit * std::exp2(std::round(std::log2(unit / perUnit) * 3) / 3);
        unsettled = true;
    }
    for (std::size_t i = 0; i < shape.pieces.size(); ++i) AddLetters(text, i, at, drawnFor, tint);
}

void Painter::AddLetters(const ShapedText& text, std::size_t index, Vector2 at, float drawnFor, Color tint) {
    auto& piece = text.shape->pieces[index];
    Color top = (piece.colored ? piece.color : text.top) * tint, bottom = (piece.colored ? piece.color : text.bottom) * tint;
    Quad::Byte4 colors[] = {Pack(top), Pack(bottom)};
    if (!colors[0].a && !colors[1].a) return;
    bool shaded = colors[0] != colors[1];
    int quarters = std::clamp(int(std::lround(piece.size * drawnFor * 4)), 4, largestLetter * 4);
    Vector2 stretch = Vector2{rightLength, upLength} * (piece.size * 4 / float(quarters));
    bool exact = upright && std::abs(stretch.x - 1) < 0.03f && std::abs(stretch.y - 1) < 0.03f;
    Quad q = PlaceTurned({}, {}, exact ? Vector2{1, 0} : right / rightLength, exact ? Vector2{0, 1} : up / upLength);
    q.kind = Quad::Glyph;
    q.top = colors[0];
    q.bottom = colors[1];
    Use(nullptr);

    float wanted = piece.size * unit;
    Vector2 start = ToPixels(at);
    // The whole text moves by whole pixels, so that it needs the same letters everywhere.
    if (exact) start = {std::round(start.x), std::round(start.y + piece.baseline * upLength)};
    for (auto& glyph : std::span(text.shape->glyphs).subspan(piece.first, piece.count)) {
        Vector2 pen;
        int shift = 0;
        if (exact) {
            int x = int(std::lround(glyph.x * rightLength * 4));
            shift = x & 3;
            pen = start + Vector2{float(x >> 2), std::round((glyph.y - piece.baseline) * upLength)};
        } else {
            pen = start + right * glyph.x + up * glyph.y;
        }
        Vector2 corner, size{wanted / 2, wanted / 2};
        if (gl::Ready()) {
            auto& place = atlas::Glyph(*piece.face, glyph.id, quarters, shift, piece.thicker);
            if (!place.width) continue;
            constexpr float whole = atlas::layerSize;
            corner = {float(place.left), float(place.top)};
            size = {float(place.width), float(place.height)};
            q.part[0] = Share(float(place.x) / whole);
            q.part[1] = Share(float(place.y) / whole);
            q.part[2] = Share(float(place.x + place.width) / whole);
            q.part[3] = Share(float(place.y + place.height) / whole);
            q.layer = place.layer;
        }
        if (!exact) corner = corner * stretch, size = size * stretch;
        if (shaded) {
            auto shade = [&](float y) {
                float share = std::clamp((y / wanted - shadeBottom) / (shadeTop - shadeBottom), 0.f, 1.f);
                return Pack(Lerp(bottom, top, share));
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

void Painter::PushClip(Rect r) {
    Vector2 corners[] = {ToPixels(r.Min()), ToPixels({r.x + r.width, r.y}), ToPixels({r.x, r.y + r.height}), ToPixels(r.Max())};
    Box4 clip = {corners[0].x, corners[0].y, corners[0].x, corners[0].y};
    for (auto& c : corners)
        clip = {std::min(clip.left, c.x), std::min(clip.bottom, c.y), std::max(clip.right, c.x), std::max(clip.top, c.y)};
    auto& outer = clips.back();
    clips.push_back({std::max(clip.left, outer.left), std::max(clip.bottom, outer.bottom), std::min(clip.right, outer.right),
                     std::min(clip.top, outer.top)});
}

void Painter::PopClip() {
    if (clips.size() > 1) clips.pop_back();
}

int Painter::Calls() const { return int(calls.size()) - (calls.back().first == quads.size()); }

void Painter::Draw(Color background, Texture* target) const {
    if (!gl::Ready()) return;
    std::vector<gl::Call> made;
    for (std::size_t i = 0; i < calls.size(); ++i) {
        auto& texture = calls[i].texture;
        auto end = i + 1 < calls.size() ? calls[i + 1].first : quads.size();
        if (end > calls[i].first) made.push_back({texture ? texture->OnCard() : atlas::OnCard(), calls[i].first, end});
    }
    gl::Draw(target ? target->DrawInto() : 0, int(pixels.x), int(pixels.y), background, quads, made);
}

}  // namespace rt
