#include "runtime/draw/sprite.h"

#include "runtime/base/json.h"
#include "runtime/base/type.h"
#include "runtime/draw/painter.h"
#include "runtime/draw/texture.h"

namespace rt {

Sprite::Sprite(std::shared_ptr<const Texture> t) : size{float(t->width), float(t->height)}, texture(std::move(t)) {}

Sprite::Sprite(std::shared_ptr<const Texture> t, Rect pixels) : size(pixels.Size()), texture(std::move(t)) {
    float width = float(texture->width), height = float(texture->height);
    area = {pixels.x / width, pixels.y / height, pixels.width / width, pixels.height / height};
}

void Sprite::Paint(Painter& painter, Rect to, Color tint) const {
    if (!texture) return painter.Box(to, 0, tint);
    if (border == Vector4() || size.x <= 0 || size.y <= 0) return painter.Picture(texture, to, area, tint, area);
    // Nine parts. Where there is too little room, the border shrinks.
    struct Cuts {
        float at[4], from[4];  // on the canvas, and of the texture
    };
    auto cut = [](float start, float length, float low, float high, float own, float areaStart, float areaLength) -> Cuts {
        float shrink = low + high > length && low + high > 0 ? std::max(length, 0.f) / (low + high) : 1;
        return {
            {start, start + low * shrink, start + length - high * shrink, start + length},
            {areaStart, areaStart + low / own * areaLength, areaStart + (1 - high / own) * areaLength, areaStart + areaLength}};
    };
    auto x = cut(to.x, to.width, border.x, border.z, size.x, area.x, area.width);
    auto y = cut(to.y, to.height, border.y, border.w, size.y, area.y, area.height);
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column) {
            Rect place{x.at[column], y.at[row], x.at[column + 1] - x.at[column], y.at[row + 1] - y.at[row]};
            Rect part{x.from[column], y.from[row], x.from[column + 1] - x.from[column], y.from[row + 1] - y.from[row]};
            if (place.width > 0 && place.height > 0) painter.Picture(texture, place, part, tint, area);
        }
}

TexturePtr CopyPixels(const Sprite& sprite) {
    if (!sprite.texture) {
        auto copy = std::make_shared<Texture>(std::clamp(int(sprite.size.x), 1, 2048), std::clamp(int(sprite.size.y), 1, 2048));
        Vector2 pixels{float(copy->width), float(copy->height)};
        Painter painter(pixels, 1, pixels / 2);
        sprite.Paint(painter, {0, 0, pixels.x, pixels.y}, {});
        painter.Draw({0, 0, 0, 0}, copy.get());
        return copy;
    }
    auto& from = *sprite.texture;
    auto pixels = [](float share, int whole) { return std::clamp(int(std::lround(share * float(whole))), 0, whole); };
    int left = pixels(sprite.area.x, from.width), bottom = pixels(sprite.area.y, from.height);
    int width = pixels(sprite.area.x + sprite.area.width, from.width) - left;
    int height = pixels(sprite.area.y + sprite.area.height, from.height) - bottom;
    std::vector<std::uint8_t> cut;
    for (int y = 0; y < height; ++y) {
        auto row = from.Pixels().subspan(std::size_t((bottom + y) * from.width + left) * 4, std::size_t(width) * 4);
        cut.insert(cut.end(), row.begin(), row.end());
    }
    return std::make_shared<Texture>(std::max(width, 1), std::max(height, 1), std::move(cut));
}

SpritePtr SpriteAtlas::Get(const std::string& name) const {
    if (auto found = sprites.find(name); found != sprites.end()) return found->second;
    return standIn ? GetContent<Sprite>(name) : nullptr;
}

namespace {

// What may lie beside a picture's file.
struct SpriteSettings {
    std::string name;
    Rect area;  // in pixels from the lower left
    Vector2 pivot{0.5f, 0.5f};
    Vector4 border;
    FIELDS(name, area, pivot, border)

    std::shared_ptr<Sprite> Apply(std::shared_ptr<Sprite> sprite) const {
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
    if (auto text = file.Settings(); !text.empty()) FromJson(text, settings, file.address);
    return settings;
}

std::shared_ptr<Content> ReadSprite(const ContentFile& file) {
    return SettingsOf<SpriteSettings>(file).Apply(std::make_shared<Sprite>(ReadPicture(file.Read(), file.address)));
}

std::shared_ptr<Content> ReadAtlas(const ContentFile& file) {
    auto atlas = std::make_shared<SpriteAtlas>();
    auto texture = ReadPicture(file.Read(), file.address);
    for (auto& settings : SettingsOf<AtlasSettings>(file).sprites)
        atlas->sprites[settings.name] = settings.Apply(std::make_shared<Sprite>(texture, settings.area));
    return atlas;
}

std::shared_ptr<Content> MakeAtlas(const std::string&, const Type*) {
    auto atlas = std::make_shared<SpriteAtlas>();
    atlas->standIn = true;
    return atlas;
}

std::shared_ptr<Content> FindInAtlas(const std::string& address, const Type*) {
    auto slash = address.rfind('/');
    auto atlas = address.substr(0, slash);
    auto sprite = ContentExists(atlas) ? GetContent<SpriteAtlas>(atlas)->Get(address.substr(slash + 1)) : nullptr;
    return sprite ? std::make_shared<Sprite>(*sprite) : nullptr;  // the atlas's own keeps its name
}

}  // namespace

constinit const ContentKind Sprite::rtContent = KindOf<Sprite>("picture", ".png .jpg .jpeg", ReadSprite);
constinit const ContentKind SpriteAtlas::rtContent = KindOf<SpriteAtlas>("atlas", ".png .jpg .jpeg", ReadAtlas);
[[maybe_unused]] static const bool standIns =
    AddStandIns(SpriteAtlas::rtContent, "*", MakeAtlas) && AddStandIns(Sprite::rtContent, "*/*", FindInAtlas);

}  // namespace rt
