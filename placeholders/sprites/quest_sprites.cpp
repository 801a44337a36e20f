// Placeholders for the mini map's tiles, the tower's floors and the temple's stages and buffs.
#include "placeholders/sprites/painted.h"

namespace rt::sprites {
namespace {

struct MapTileLook {
    std::string_view name;
    Tone tone;
    const char* glyph = nullptr;
    const char* building = nullptr;  // address of its image
};

constexpr Tone alliedTile{Color::Hex(0x8DB8FF), Color::Hex(0x4E7FD6), Color::Hex(0x2F4F9A)};
constexpr Tone hostileTile{Color::Hex(0xF29A92), Color::Hex(0xC9524D), Color::Hex(0x86302F)};
constexpr Tone stoneTile{Color::Hex(0xB4BFDA), Color::Hex(0x6B7899), Color::Hex(0x414C6B)};
constexpr Tone goldTile{Color::Hex(0xFFE9A8), Color::Hex(0xF0B04A), Color::Hex(0xA8661C)};
constexpr Tone darkTile{Color::Hex(0x2A3450), Color::Hex(0x0C1122), Color::Hex(0x070A16)};

constexpr MapTileLook mapTileLooks[] = {
    {"map_tile_ground", stoneTile},
    {"map_tile_hole", darkTile},
    {"map_tile_player", alliedTile},
    {"map_tile_enemy", hostileTile},
    {"map_tile_gold", goldTile},
    {"map_tile_attacker", hostileTile, "monster"},
    {"map_tile_tower", stoneTile, nullptr, "card_b053"},
    {"map_tile_player_castle", alliedTile, nullptr, "card_b051"},
    {"map_tile_enemy_castle", hostileTile, nullptr, "card_b051"},
};

SpritePtr MapTile(const std::string& address) {
    auto found = std::ranges::find(mapTileLooks, address, &MapTileLook::name);
    auto& look = found == std::end(mapTileLooks) ? mapTileLooks[0] : *found;
    return Painted({168, 146}, [&look, building = look.building ? GetContent<Sprite>(look.building) : nullptr](const Brush& b) {
        b.Hexagon(b.area, look.tone.main, look.tone.dark, b.Side() * 0.025f, look.tone.light);
        if (look.glyph) b.Glyph(look.glyph, b.Square(0.5f), ink);
        if (building) building->Paint(b.painter, b.Square(0.86f), b.tint);
    });
}

// "bg_aurora05_a" is a locked floor; "b" to "g" follow the qualities. They are light, because the floor's number is dark.
SpritePtr FloorPlate(const std::string& address) {
    int quality = address.back() - 'b';
    return Painted({560, 132}, [quality](const Brush& b) {
        auto& tone = quality < 0 ? stoneTile : QualityTone(quality);
        auto top = quality < 0 ? tone.light : Lerp(tone.light, ink, 0.55f);
        b.Box(b.area, 18, top, Lerp(tone.main, top, 0.5f), 3, Lerp(top, ink, 0.4f));
    });
}

SpritePtr TempleBuffPlate(const std::string& address) {
    return Painted({280, 400}, [&tone = QualityTone(NumberIn(address) - 1)](const Brush& b) {
        b.Box(b.area, 20, Lerp(tone.dark, tone.main, 0.45f), Lerp(tone.dark, night, 0.6f), 3, tone.main);
    });
}

// "ic_buff_TYPE_COLOUR"; the type is written as a name or as its number.
SpritePtr TempleBuffIcon(const std::string& address) {
    int type = NumberIn(address, 1);
    auto* glyph = type == 1 || address.find("Attack") != address.npos    ? "sword"
                  : type == 2 || address.find("Defense") != address.npos ? "shield"
                                                                         : "star";
    return GlyphDisc(128, glyph, QualityTone(NumberIn(address) - 1));
}

[[maybe_unused]] const bool questSpritesAdded[] = {
    AddSprites<MapTile>("map_tile_*"),
    AddSprites<FloorPlate>("bg_aurora05_*"),
    AddSprites<TempleBuffPlate>("bg_buff_*"),
    AddSprites<TempleBuffIcon>("ic_buff_*"),
};

}  // namespace
}  // namespace rt::sprites
