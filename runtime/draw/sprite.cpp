/*
 * Loads images as sprites, paints them and copies them out. A picture is decoded into one texture;
 * its optional sidecar adds pivot and border, and for an atlas also the region of each sprite, all
 * of which share that texture. Painting draws the region whole or as nine pieces. A sprite of an
 * atlas can also be loaded by its own address, which asks the atlas for it.
 */
#include "runtime/draw/sprite.h"

#include "runtime/base/json.h"
#include "runtime/base/type.h"
#include "runtime/draw/painter.h"
#include "runtime/draw/texture.h"

namespace rt {

// The size is read before t is moved away, which depends on size being declared before texture.
Sprite::Sprite(Shared<const Texture> t) : size{float(t->width), float(t->height)}, texture(std::move(t)) {}

Sprite::Sprite(Shared<const Texture> t, Rect pixels) : size(pixels.Size()), texture(std::move(t)) {
    float width = float(texture->width), height = float(texture->height);
    area = {pixels.x / width, pixels.y / height, pixels.width / width, pixels.height / height};
}

namespace {
Rect Between(float left, float bottom, float right, float top) { return {left, bottom, right - left, top - bottom}; }
}  // namespace

// A sprite with a border is nine-sliced.
void Sprite::Paint(Painter& painter, Rect to, Color tint) const {
    if (!texture) {
        painter.Box(to, 0, tint);
        return;
    }
    // An empty size also goes this way, as the slicing below divides by it.
    if (border == Vector4() || size.x <= 0 || size.y <= 0) {
        painter.Image(texture, to, area, tint, area);
        return;
    }
    // Each axis shrinks by itself: borders of 10 and 10 in a width of 10 are halved to 5 and 5,
    // leaving no middle. The lower limit of 1 avoids a division by zero when one axis has no
    // border.
    Vector2 low{border.x, border.y}, high{border.z, border.w}, targetSize = to.Size();
    // The border shrinks if the rectangle is too small for it.
    Vector2 shrink{std::min(targetSize.x / std::max(low.x + high.x, 1.f), 1.f),
                   std::min(targetSize.y / std::max(low.y + high.y, 1.f), 1.f)};
    Vector2 unit{area.width / size.x, area.height / size.y};
    Vector2 at[] = {to.Min(), to.Min() + low * shrink, to.Max() - high * shrink, to.Max()};
    // The source cuts are never shrunk, so a squeezed border still shows its whole picture.
    Vector2 from[] = {area.Min(), area.Min() + low * unit, area.Max() - high * unit, area.Max()};
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column) {
            Rect place = Between(at[column].x, at[row].y, at[column + 1].x, at[row + 1].y);
            Rect part = Between(from[column].x, from[row].y, from[column + 1].x, from[row + 1].y);
            painter.Image(texture, place, part, tint, area);
        }
}

TexturePtr CopyPixels(const Sprite& sprite) {
    if (!sprite.texture) {
        Vector2 size = sprite.size == Vector2() ? Vector2{256, 256} : sprite.size;  // surfaces have no native size
        auto copy = MakeShared<Texture>(std::clamp(int(size.x), 1, 2048), std::clamp(int(size.y), 1, 2048));
        Vector2 pixels{float(copy->width), float(copy->height)};
        // The center of the view is half the size, so that a rectangle starting at (0, 0) fills
        // the texture.
        Painter painter(pixels, 1, pixels / 2);
        sprite.Paint(painter, {0, 0, pixels.x, pixels.y}, {});
        painter.Draw({0, 0, 0, 0}, copy.get());
        return copy;
    }
    auto& from = *sprite.texture;
    auto pixels = [](float fraction, int whole) { return std::clamp(int(std::lround(fraction * float(whole))), 0, whole); };
    int left = pixels(sprite.area.x, from.width), bottom = pixels(sprite.area.y, from.height);
    // Both edges are rounded and the width is their difference, so adjoining regions neither
    // overlap nor leave a gap.
    int width = std::max(pixels(sprite.area.x + sprite.area.width, from.width) - left, 0);
    int height = std::max(pixels(sprite.area.y + sprite.area.height, from.height) - bottom, 0);
    std::vector<std::uint8_t> cut;
    for (int y = 0; y < height; ++y) {
        auto row = from.Pixels().subspan(std::size_t((bottom + y) * from.width + left) * 4, std::size_t(width) * 4);
        cut.insert(cut.end(), row.begin(), row.end());
    }
    return MakeShared<Texture>(std::max(width, 1), std::max(height, 1), std::move(cut));
}

SpritePtr SpriteAtlas::Get(const std::string& name) const {
    if (auto found = sprites.find(name); found != sprites.end()) return found->second;
    // A placeholder atlas has no list to check against, so it passes the name on as a sprite
    // address.
    return isPlaceholder ? GetContent<Sprite>(name) : nullptr;
}

namespace {

// The optional sidecar file of an image.
struct SpriteSettings {
    std::string name;
    // Read only for atlases; a single sprite covers its whole image.
    Rect area;  // in pixels from the lower left
    Vector2 pivot{0.5f, 0.5f};
    Vector4 border;
    FIELDS(name, area, pivot, border)

    Shared<Sprite> Apply(Shared<Sprite> sprite) const {
        sprite->name = name;
        sprite->pivot = pivot;
        sprite->border = border;
        return sprite;
    }
};
struct AtlasSettings {
    std::vector<SpriteSettings> sprites;
    FIELDS(sprites)
};
REGISTER(SpriteSettings)
REGISTER(AtlasSettings)

template <class T> T SettingsOf(const ContentFile& file) {
    T settings;
    // Without a sidecar the defaults stay: a centered pivot and no border, or an atlas with no
    // sprites.
    if (auto text = file.Settings(); !text.empty()) FromJson(text, settings, file.address);
    return settings;
}

Shared<Content> ReadSprite(const ContentFile& file) {
    return SettingsOf<SpriteSettings>(file).Apply(MakeShared<Sprite>(DecodeImage(file.Read(), file.address)));
}

Shared<Content> ReadAtlas(const ContentFile& file) {
    auto atlas = MakeShared<SpriteAtlas>();
    auto texture = DecodeImage(file.Read(), file.address);
    // The loop keeps the temporary settings alive, since it binds to a member of them. Of two
    // entries with one name, the later wins.
    for (auto& settings : SettingsOf<AtlasSettings>(file).sprites)
        atlas->sprites[settings.name] = settings.Apply(MakeShared<Sprite>(texture, settings.area));
    return atlas;
}

Shared<Content> MakeAtlas(const std::string&, const Type*) {
    auto atlas = MakeShared<SpriteAtlas>();
    atlas->isPlaceholder = true;
    return atlas;
}

Shared<Content> FindInAtlas(const std::string& address, const Type*) {
    // For "ui/head/hero" the last slash gives the atlas "ui/head" and the sprite "hero".
    auto slash = address.rfind('/');
    auto atlas = address.substr(0, slash);
    auto sprite = ContentExists(atlas) ? GetContent<SpriteAtlas>(atlas)->Get(address.substr(slash + 1)) : nullptr;
    return sprite ? MakeShared<Sprite>(*sprite) : nullptr;  // a copy, because loading renames it
}

}  // namespace

constinit const ContentKind Sprite::rtContent = KindOf<Sprite>("sprite", ".png .jpg .jpeg", ReadSprite);
constinit const ContentKind SpriteAtlas::rtContent = KindOf<SpriteAtlas>("atlas", ".png .jpg .jpeg", ReadAtlas);
// Both kinds are constant-initialized, so they are ready when this runs at startup.
[[maybe_unused]] static const bool spritePlaceholdersAdded =
    AddPlaceholders(SpriteAtlas::rtContent, "*", MakeAtlas) && AddPlaceholders(Sprite::rtContent, "*/*", FindInAtlas);

}  // namespace rt
