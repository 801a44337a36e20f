#include "runtime/draw/painter.h"

#include "runtime/draw/atlas.h"
#include "runtime/draw/gl.h"

namespace rt {
namespace {

std::uint8_t Byte(float fraction) { return std::uint8_t(std::clamp(fraction, 0.f, 1.f) * 255 + 0.5f); }
std::uint16_t Share(float fraction) { return std::uint16_t(std::clamp(fraction, 0.f, 1.f) * 65535 + 0.5f); }
std::uint16_t Sixteenths(float pixels) { return std::uint16_t(std::clamp(pixels * 16 + 0.5f, 0.f, 65535.f)); }
std::int16_t Direction(float part) { return std::int16_t(std::lround(std::clamp(part, -1.f, 1.f) * 32767)); }
std::int16_t Pixel(float at) { return std::int16_t(std::clamp(at, -32768.f, 32767.f)); }

std::uint64_t HashOf(const Quad& quad, std::uint64_t texture) {
    std::uint64_t hash = texture;
    for (auto word : std::bit_cast<std::array<std::uint32_t, sizeof(Quad) / 4>>(quad)) hash = MixHash(hash, word);
    return hash;
}

PixelBox BoundsOf(const Quad& q) {
    // The shader extends rotated and soft shapes.
    float more = 0.75f + (q.kind < Quad::Glyph ? float(q.softness) / 16 : 0), width = q.halfWidth + more,
          height = q.halfHeight + more;
    auto reach = [&](int axis) {
        return (width * std::abs(float(q.right[axis])) + height * std::abs(float(q.up[axis]))) / 32767;
    };
    float x = reach(0), y = reach(1);
    return {std::max(int(std::floor(q.x - x)), int(q.clip[0])), std::max(int(std::floor(q.y - y)), int(q.clip[1])),
            std::min(int(std::ceil(q.x + x)), int(q.clip[2])), std::min(int(std::ceil(q.y + y)), int(q.clip[3]))};
}

PixelBox CoverOf(const Quad& q, bool isTextureOpaque) {
    bool isUpright = !q.right[1] && !q.up[0], isShape = q.kind == Quad::Shape && !q.softness && (!q.border || q.edge.a == 255);
    if (!isUpright || q.top.a < 255) return {};
    if (!(isShape && q.bottom.a == 255) && !(q.kind == Quad::Image && isTextureOpaque && !q.border)) return {};
    float x = q.halfWidth - float(q.radius) / 16, y = q.halfHeight - float(q.radius) / 16;
    return {std::max(int(std::ceil(q.x - x)), int(q.clip[0])), std::max(int(std::ceil(q.y - y)), int(q.clip[1])),
            std::min(int(std::floor(q.x + x)), int(q.clip[2])), std::min(int(std::floor(q.y + y)), int(q.clip[3]))};
}

}  // namespace

void Painter::Begin(Vector2 size, float scale, Vector2 point) {
    quads.clear();
    calls.assign(1, {nullptr, 0});
    pixels = size;
    perUnit = scale;
    middle = point;
    needsRedraw = false;
    clips.assign(1, {0, 0, size.x, size.y});
    SetSpace({});
}

void Painter::SetSpace(const AffineTransform& space, float a) {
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

Quad Painter::PlaceRotated(Vector2 center, Vector2 half, Vector2 along, Vector2 across) {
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
    return PlaceRotated(ToPixels(center), {half.x * rightLength, half.y * upLength}, direction(right, rightLength),
                        direction(up, upLength));
}

// Snaps axis-aligned edges to whole pixels, so adjacent rectangles leave no gap.
Quad Painter::Place(Rect r) const {
    if (!upright) return PlaceAround(r.Center(), r.Size() / 2);
    float left = std::round(origin.x + r.x * right.x), end = std::round(origin.x + (r.x + r.width) * right.x);
    float bottom = std::round(origin.y + r.y * up.y), top = std::round(origin.y + (r.y + r.height) * up.y);
    if (r.width > 0) end = std::max(end, left + 1);
    if (r.height > 0) top = std::max(top, bottom + 1);
    return PlaceRotated({(left + end) / 2, (bottom + top) / 2}, {(end - left) / 2, (top - bottom) / 2}, {1, 0}, {0, 1});
}

Quad::Byte4 Painter::Pack(Color c) const {
    if (grey > 0) {
        float light = c.r * 0.299f + c.g * 0.587f + c.b * 0.114f;
        c = Lerp(c, {light, light, light, c.a}, grey);
    }
    return {Byte(c.r), Byte(c.g), Byte(c.b), Byte(c.a * alpha)};
}

void Painter::Use(const Shared<const Texture>& texture) {
    if (calls.back().texture == texture) return;
    if (calls.back().first == quads.size()) calls.pop_back();
    if (calls.empty() || calls.back().texture != texture) calls.push_back({texture, quads.size()});
}

void Painter::Add(Quad q) {
    if (q.halfWidth <= 0 || q.halfHeight <= 0) return;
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

// Draws outlines and shadows as four clipped strips, to avoid filling their invisible interior.
void Painter::AddRim(const Quad& q, float inner) {
    float x = q.halfWidth - inner, y = q.halfHeight - inner;
    if (!upright || x < inner || y < inner || x * y < 1500) {
        Add(q);
        return;
    }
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
    bool disc = r.width == r.height && radius * 2 >= r.width;  // not snapped, so that it stays round
    Quad q = disc ? PlaceAround(r.Center(), {r.width / 2, r.height / 2}) : Place(r);
    q.radius = Sixteenths(std::min({radius * unit, q.halfWidth, q.halfHeight}));
    float rim = border > 0 ? std::max(disc ? border * unit : std::round(border * unit), 1.f) : 0;
    q.border = Sixteenths(rim);
    q.top = Pack(top);
    q.bottom = Pack(bottom);
    q.edge = Pack(edge);
    if (q.top.a || q.bottom.a) {
        Add(q);
        return;
    }
    if (!q.edge.a || rim == 0) return;
    q.top = q.bottom = {q.edge.r, q.edge.g, q.edge.b, 0};  // the inner edge fades out in the border's color
    AddRim(q, std::max(float(q.radius) / 16, rim) + 1);
}

void Painter::RotatedBox(Vector2 center, Vector2 size, float degrees, float radius, Color top, Color bottom) {
    Vector3 axis = Quaternion::AxisAngle({0, 0, 1}, degrees) * Vector3(1, 0);
    Vector2 along = (right * axis.x + up * axis.y) / unit, across = (up * axis.x - right * axis.y) / unit;
    Quad q = PlaceRotated(ToPixels(center), size * unit / 2, along, across);
    q.radius = Sixteenths(std::min({radius * unit, q.halfWidth, q.halfHeight}));
    q.top = Pack(top);
    q.bottom = Pack(bottom);
    Add(q);
}

void Painter::Ring(Vector2 center, float radius, float thickness, Color color) {
    Box(Rect{center.x, center.y, 0, 0}.Expanded(radius), radius, color.Faded(0), color.Faded(0), thickness, color);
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
    Quad q = PlaceRotated((a + b) / 2, {length / 2 + half, half}, along, {-along.y, along.x});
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

void Painter::AddImage(Quad q, const Shared<const Texture>& texture, Rect to, Rect part, Rect area) {
    if (!texture || !q.top.a) return;
    q.kind = Quad::Image;
    q.bottom = {Byte(grey), 0, 0, 0};
    const auto* shared = gl::Ready() ? FindShared(*texture, to, part, area) : nullptr;
    float edges[] = {part.x, part.y, part.x + part.width, part.y + part.height};
    if (shared) {
        float from[] = {area.x, area.y}, whole[] = {area.width, area.height};
        for (int i = 0; i < 4; ++i) {
            float low = shared->part[i % 2], high = shared->part[i % 2 + 2];
            q.part[i] = std::uint16_t(std::clamp(Lerp(low, high, (edges[i] - from[i % 2]) / whole[i % 2]), low, high) + 0.5f);
        }
        q.layer = shared->layer;
    } else {
        for (int i = 0; i < 4; ++i) q.part[i] = Share(edges[i]);
    }
    Use(shared ? nullptr : texture);
    Add(q);
}

// A minified image enters the atlas at about its size on screen.
const atlas::Slot* Painter::FindShared(const Texture& texture, Rect to, Rect part, Rect area) const {
    Vector2 size{float(texture.width), float(texture.height)};
    auto pixel = [](float fraction, float whole) { return int(std::lround(std::clamp(fraction, 0.f, 1.f) * whole)); };
    Texture::Part cut{pixel(area.x, size.x), pixel(area.y, size.y), pixel(area.x + area.width, size.x),
                      pixel(area.y + area.height, size.y)};
    cut.width -= cut.x;
    cut.height -= cut.y;
    if (cut.width <= 0 || cut.height <= 0) return nullptr;
    float larger = std::min(part.width * size.x / std::max(to.width * rightLength, 1.f),
                            part.height * size.y / std::max(to.height * upLength, 1.f));
    for (; larger >= 2 && cut.mipLevel < 12; larger /= 2) ++cut.mipLevel;
    return atlas::Image(texture, cut);
}

void Painter::Image(const Shared<const Texture>& texture, Rect to, Rect part, Color tint, Rect area) {
    Quad q = Place(to);
    q.top = Pack(tint);
    AddImage(q, texture, to, part, area);
}

void Painter::Sector(const Shared<const Texture>& texture, Rect to, Rect part, Color tint, float start, float turns) {
    if (turns <= 0) return;
    Quad q = Place(to);
    q.top = Pack(tint);
    q.border = turns < 1 ? Share(turns) : 0;
    q.softness = Share(start - std::floor(start));
    AddImage(q, texture, to, part, part);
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

std::optional<std::size_t> Painter::FindCover() const {
    for (auto i = calls.size(); i-- > 0;) {
        bool isOpaque = calls[i].texture && gl::IsOpaque(calls[i].texture->GlTexture());
        for (auto quad = EndOf(i); quad-- > calls[i].first;)
            if (CoverOf(quads[quad], isOpaque).Contains(Whole())) return quad;
    }
    return {};
}

template <class F> void Painter::Send(std::size_t first, std::size_t end, F isVisible, std::optional<Color> background,
                                      unsigned target, const PixelBox& part) const {
    static std::vector<gl::Call> made;
    static std::vector<Quad> visible;
    made.clear();
    visible.clear();
    for (std::size_t i = 0; i < calls.size(); ++i) {
        auto& texture = calls[i].texture;
        auto start = visible.size();
        for (auto quad = std::max(calls[i].first, first); quad < std::min(EndOf(i), end); ++quad)
            if (isVisible(quad)) visible.push_back(quads[quad]);
        if (visible.size() > start) made.push_back({texture ? texture->GlTexture() : atlas::GlTexture(), start, visible.size()});
    }
    gl::Draw(target, int(pixels.x), int(pixels.y), background, visible, made, part);
}

void Painter::DrawOver(std::optional<Color> background, Texture* target) const {
    if (!gl::Ready()) return;
    auto cover = FindCover();
    bool isOpaque = cover || (background && background->a >= 1);
    unsigned texture = target ? target->DrawInto() : 0;
    Send(cover.value_or(0), quads.size(), [](std::size_t) { return true; }, cover ? std::nullopt : background, texture, Whole());
    if (isOpaque && texture) gl::SetOpaque(texture);
}

void Painter::Describe(std::vector<QuadLook>& looks) {
    auto hidden = FindCover().value_or(0);
    quads.erase(quads.begin(), quads.begin() + std::ptrdiff_t(hidden));
    for (auto& call : calls) call.first -= std::min(call.first, hidden);
    std::uint64_t atlasContents = atlas::Evictions();
    for (std::size_t i = 0; i < calls.size(); ++i) {
        unsigned texture = calls[i].texture ? calls[i].texture->GlTexture() : 0;  // uploads changes
        auto contents = texture ? gl::ContentsOf(texture) : atlasContents;
        bool isOpaque = texture && gl::IsOpaque(texture);
        for (auto quad = calls[i].first; quad < EndOf(i); ++quad) {
            auto& q = quads[quad];
            looks.push_back({HashOf(q, q.kind < Quad::Glyph ? 0 : contents), BoundsOf(q), CoverOf(q, isOpaque)});
        }
    }
}

void Painter::DrawRange(std::size_t first, std::size_t end, std::span<const QuadLook> looks, std::optional<Color> background,
                        unsigned target, const PixelBox& part) const {
    for (auto i = end; i-- > first;)
        if (looks[i].cover.Contains(part)) {
            first = i;
            background.reset();
        }
    Send(first, end, [&](std::size_t i) { return looks[i].bounds.Overlaps(part); }, background, target, part);
}

}  // namespace rt
