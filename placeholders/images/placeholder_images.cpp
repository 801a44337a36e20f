#include "placeholders/images/placeholder_images.h"

#include "placeholders/figures/portraits.h"
#include "placeholders/images/palette.h"
#include "placeholders/images/surface.h"
#include "placeholders/items/item_icons.h"

namespace rt {
namespace {

// Picks an icon that looks like an inventory item.
Words AnyItem(const std::string& address) {
    static constexpr const char* things[] = {"gift",  "diamond", "coin",  "energy", "star",  "bag",
                                             "sword", "book",    "heart", "crown",  "guard", "flag"};
    return {things[Seed(address).Pick(1, std::size(things))]};
}

// Backgrounds and frames of small elements are plain, so that their content stands out.
SpritePtr DrawTile(const std::string& address, bool frame) {
    Seed seed(address);
    style::Surface tile{Hue(seed, .40f), Hue(seed, .24f), Hue(seed, .55f), 16, frame ? 6.f : 2.f};
    if (frame) tile.top = tile.bottom = tile.edge.Faded(0);
    return DrawSurface(tile);
}

// The backdrop of the hero on the home screen: a gradient through which the landscape remains visible.
SpritePtr DrawTint(const std::string& address) {
    Seed seed(address);
    return DrawSurface(
        {.top = Hue(seed, .7f).Faded(.34f), .bottom = Hue(seed, .2f).Faded(.1f), .edge = style::clear, .border = 0});
}

Shared<Content> MakePlaceholderImage(const std::string& address, const Type*) { return DrawPlaceholderImage(address); }

[[maybe_unused]] const bool imagesAdded = AddPlaceholders(Sprite::rtContent, "*", MakePlaceholderImage);

}  // namespace

SpritePtr DrawPlaceholderImage(const std::string& address) {
    if (auto icon = models::FindItemIcon(address)) return icon;
    if (address.starts_with("hero_bg")) return DrawTint(address);
    Words words = SplitName(address);
    bool small = HasAny(words, "item icon ic button btn label slot card");
    if (HasAny(words, "frame border outline")) return DrawTile(address, true);
    if (HasAny(words, "bg background") && small) return DrawTile(address, false);
    if (HasAny(words, "bg background banner scene map stage landscape chapter area loading wallpaper his"))
        return DrawLandscape(address);
    if (auto portrait = models::FindPortrait(address)) return portrait;
    auto stranger = [&](models::PortraitKind kind) { return models::MakePortrait(models::RandomHero(address), kind); };
    if (HasAny(words, "figure standing cg spine")) return stranger(models::PortraitKind::Illustration);
    if (HasAny(words, "hero heroes head face portrait character avatar unit troop soldier card dialogue"))
        return stranger(models::PortraitKind::Avatar);
    Drop(words, "ic icon icons img image pic sprite spr ui item");
    std::erase_if(words, [](auto& word) { return word[0] >= '0' && word[0] <= '9'; });
    return DrawEmblem(address, words.empty() ? AnyItem(address) : words);
}

}  // namespace rt
