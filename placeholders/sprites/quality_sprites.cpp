// Placeholders for the sprites that show a quality: tiles, card backgrounds and frames, stars and rarity labels.
#include "placeholders/sprites/painted.h"

namespace rt::sprites {
namespace {

void PaintTile(const Brush& b, const Tone& tone) {
    float side = b.Side(), radius = side * 0.14f;
    b.Box(b.area, radius, tone.dark, Lerp(tone.dark, tone.main, 0.72f));
    b.Diamond(b.Square(0.94f), tone.light.Faded(0.07f), tone.light.Faded(0.12f));
    b.Disc(b.Square(0.66f), tone.light.Faded(0.08f), tone.light.Faded(0.12f));
    b.Outline(b.area, radius, std::max(side * 0.03f, 2.f), Lerp(tone.main, tone.light, 0.45f));
    b.Outline(b.area.Expanded(-side * 0.03f), radius * 0.8f, side * 0.014f, night.Faded(0.4f));
}

// Style "a" is the background of a list row; the others are square tiles.
SpritePtr ItemBackground(const std::string& address) {
    auto& tone = QualityTone(NumberIn(address) - 1);
    if (!address.starts_with("bg_item_a")) return Painted({128, 128}, [&](const Brush& b) { PaintTile(b, tone); });
    return Painted({}, [&](const Brush& b) {
        constexpr Color row = Color::Hex(0x2A3552);
        b.Box(b.area, 14, Lerp(row, tone.main, 0.1f), Lerp(row, tone.main, 0.26f), 2, Lerp(row, tone.main, 0.65f));
    });
}

SpritePtr CardBackground(const std::string& address) {
    return Painted({200, 280}, [&tone = QualityTone(NumberIn(address) - 1)](const Brush& b) {
        b.Box(b.area, b.Side() * 0.08f, tone.main, tone.dark);
        b.Diamond(b.Square(0.98f, {0, 0.12f}), tone.light.Faded(0.2f), tone.light.Faded(0.06f));
        b.Disc(b.Square(0.74f, {0, 0.12f}), tone.light.Faded(0.26f), tone.light.Faded(0.06f));
    });
}

// Wide enough to cover the corners of a portrait that is inset by 5 units.
SpritePtr CardFrame(const std::string& address) {
    int quality = NumberIn(address) - 1;
    return Painted({}, [quality, &tone = QualityTone(quality)](const Brush& b) {
        b.Outline(b.area.Expanded(1.5f), 17, 3, night.Faded(0.75f));
        b.Outline(b.area, 16, 7, tone.main);
        b.Outline(b.area.Expanded(-1.5f), 14.5f, 2.5f, tone.light);
        b.Outline(b.area.Expanded(-7), 9, 1.5f, night.Faded(0.45f));
        if (quality < 4) return;
        Rect jewel{b.area.Center().x - 11, b.area.Max().y - 14, 22, 22};
        b.Diamond(jewel.Expanded(3), tone.dark, tone.dark);
        b.Diamond(jewel, tone.light, tone.main);
    });
}

SpritePtr TitleBand(int quality) {
    return Painted({}, [&tone = QualityTone(quality)](const Brush& b) {
        b.Box(b.area, 14, Lerp(tone.dark, tone.main, 0.6f), tone.dark, 2, tone.main);
    });
}

// Number 0 is an empty star.
SpritePtr QualityStar(const std::string& address) {
    int quality = NumberIn(address) - 1;
    return Painted({40, 40}, [quality, &tone = QualityTone(quality)](const Brush& b) {
        Color empty = Color::Hex(0x39446A), rim = night.Faded(0.85f);
        b.Text("★", b.Square(1.3f), rim, rim);
        if (quality < 0) b.Text("★", b.Square(1), empty, empty);
        else b.Text("★", b.Square(1), Lerp(tone.light, ink, 0.3f), Lerp(tone.main, tone.light, 0.2f));
    });
}

SpritePtr RarityLabel(int quality, bool lettered) {
    static constexpr const char* letters[] = {"N", "N", "R", "SR", "SSR", "UR", "MR", "LR"};
    return Painted({68, 34}, [=, &tone = QualityTone(quality)](const Brush& b) {
        b.Box(b.area, b.Side() * 0.28f, Lerp(tone.dark, tone.main, 0.45f), tone.dark, b.Side() * 0.06f, tone.light);
        if (lettered) b.Text(letters[std::clamp(quality, 0, 7)], b.Square(0.68f), ink, tone.light);
    });
}

// "bg_decorative_31_b" is for quality 1, "c" for 2 and so on: a translucent wash, shown over a painted backdrop.
SpritePtr QualityWash(const std::string& address) {
    return Painted({1920, 1080}, [&tone = QualityTone(address.back() - 'b' + 1)](const Brush& b) {
        b.Box(b.area, 0, tone.dark.Faded(0.85f), tone.main.Faded(0.4f));
    });
}

// Number 0 is an empty equipment slot.
SpritePtr EquipmentMark(const std::string& address) {
    int quality = NumberIn(address);
    return Painted({48, 48}, [quality, &tone = QualityTone(quality)](const Brush& b) {
        if (b.Side() > 80) {
            PaintTile(b, tone);
            return;
        }
        b.Disc(b.Square(1), quality ? tone.main : tone.dark, tone.dark, b.Side() * 0.06f, quality ? tone.light : tone.main);
        b.Glyph("sword", b.Square(0.64f), ink.Faded(quality ? 1 : 0.35f));
    });
}

[[maybe_unused]] const bool qualitySpritesAdded[] = {
    AddSprites<ItemBackground>("bg_item_*"),
    AddSprites<ItemBackground>("sign_item_*"),
    AddSprites<CardBackground>("bg_cardlv_*"),
    AddSprites<CardFrame>("bg_card_frame_*"),
    AddSprites<QualityWash>("bg_decorative_31_*"),
    AddSprites<QualityStar>("ic_star_0*"),
    AddSprites<[](auto& address) { return RarityLabel(NumberIn(address), true); }>("ic_quality_text_*"),
    AddSprites<QualityStar>("ic_star_big_*"),
    AddSprites<EquipmentMark>("ic_weapon_0*"),
    AddSprites<[](auto& address) { return TitleBand(NumberIn(address)); }>("title_weapon_*"),
    AddSprites<[](auto& address) { return TitleBand(NumberIn(address) - 1); }>("title_card_*"),
    AddSprites<[](auto& address) { return RarityLabel(NumberIn(address), true); }>("ic_quality_cardtext_*"),
    AddSprites<[](auto& address) { return RarityLabel(NumberIn(address), true); }>("ic_level_a_*"),
    AddSprites<[](auto& address) { return RarityLabel(NumberIn(address), false); }>("ic_level_b_*"),
};

}  // namespace
}  // namespace rt::sprites
