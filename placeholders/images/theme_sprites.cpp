// Sprites that layouts request by name: "surface_panel" as defined in the theme, "glyph_close" as a white line icon.
// A real file at such an address replaces it.
#include "placeholders/images/icons.h"
#include "placeholders/images/placeholder_images.h"
#include "placeholders/images/surface.h"
#include "runtime/base/log.h"
#include "runtime/layouts/layout_file.h"

namespace rt {
namespace {

Shared<Content> MakeSurface(const std::string& address, const Type*) {
    auto theme = GetContent<LayoutFile>(layoutTheme);
    if (!theme) return nullptr;
    try {
        auto* tag = theme->Find("surface", address.substr(address.find('_') + 1));
        if (!tag) throw LayoutError("there is no such surface");
        auto color = [&](const char* key, Color otherwise) {
            return tag->Find(key) ? ThemeColor(*theme, tag->Value(key)) : otherwise;
        };
        auto number = [&](const char* key, float otherwise) {
            return tag->Find(key) ? ReadLayoutNumber(tag->Value(key)) : otherwise;
        };
        Color top = color("top", style::clear);
        auto sprite = DrawSurface({top, color("bottom", top), color("edge", top), number("radius", 0),
                                   number("border", tag->Find("edge") ? 2 : 0), number("step", 0), number("shadow", 0)});
        sprite->size = {};  // no preferred size in layouts
        return sprite;
    } catch (const LayoutError& e) {
        LogError(theme->fileName + ": " + address + ": " + e.what());
        return nullptr;
    }
}

Shared<Content> MakeGlyph(const std::string& address, const Type*) {
    if (address == "glyph_solid_star") return DrawStar();
    auto* icon = FindIcon({address.substr(address.find('_') + 1)});
    return icon ? IconSprite(*icon) : nullptr;
}

[[maybe_unused]] const bool added =
    AddPlaceholders(Sprite::rtContent, "surface_*", MakeSurface) && AddPlaceholders(Sprite::rtContent, "glyph_*", MakeGlyph);

}  // namespace
}  // namespace rt
