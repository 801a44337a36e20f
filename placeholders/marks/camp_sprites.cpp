// Placeholders for the world war's windows: plates, levels and labels in a camp's colour, and the missions' puzzle pictures.
#include "placeholders/images/pictures.h"
#include "placeholders/images/surface.h"
#include "placeholders/marks/painted.h"

namespace rt::marks {
namespace {

// Camps 1 to 4; any other number stands for the monsters.
struct CampLook {
    const char* glyph;
    int quality;
};

CampLook LookOfCamp(int camp) {
    constexpr CampLook camps[] = {{"sword", 2}, {"paw", 6}, {"wing", 1}, {"flame", 4}};
    return camp >= 1 && camp <= 4 ? camps[camp - 1] : CampLook{"monster", 0};
}

Color Dimmed(Color color, float amount) { return Lerp(color, Color::Hex(0x1C2644), amount); }

// The background of a row or a header; it stretches to any size.
SpritePtr CampLabel(const std::string& address) {
    auto& tone = QualityTone(LookOfCamp(NumberIn(address)).quality);
    return DrawSurface({Dimmed(tone.main, 0.62f), Dimmed(tone.main, 0.8f), Dimmed(tone.main, 0.3f), 14, 2});
}

SpritePtr CampPlate(const std::string& address) {
    return Painted({96, 96}, [look = LookOfCamp(NumberIn(address))](const Brush& b) {
        auto& tone = QualityTone(look.quality);
        b.Hexagon(b.Square(1), tone.main, tone.dark, b.Side() * 0.04f, tone.light);
        b.Glyph(look.glyph, b.Square(0.54f), ink);
    });
}

// "ic_camplevel_01_a" to "_d": a keep with a pip for each level.
SpritePtr CampLevel(const std::string& address) {
    return Painted({160, 160}, [level = address.back() - 'a' + 1,
                                &tone = QualityTone(LookOfCamp(NumberIn(address, 1)).quality)](const Brush& b) {
        b.Hexagon(b.Square(0.84f, {0, 0.08f}), tone.main, tone.dark, b.Side() * 0.025f, tone.light);
        b.Glyph("castle", b.Square(0.3f + 0.06f * float(level), {0, 0.08f}), ink);
        for (int i = 0; i < level; ++i)
            b.Diamond(b.Square(0.16f, {(float(i) - float(level - 1) / 2) * 0.19f, -0.42f}), QualityTone(5).light,
                      QualityTone(5).main);
    });
}

// Gas, oil and ore, by the address's last digit.
SpritePtr WarResource(const std::string& address) {
    constexpr CampLook resources[] = {{"flame", 1}, {"energy", 4}, {"diamond", 5}};
    return Painted({96, 96}, [look = resources[(NumberIn(address) % 10 + 2) % 3]](const Brush& b) {
        auto& tone = QualityTone(look.quality);
        b.Disc(b.Square(1), tone.main, tone.dark, b.Side() * 0.04f, tone.light);
        b.Glyph(look.glyph, b.Square(0.58f), ink);
    });
}

SpritePtr HeadBackground(const std::string&) { return DrawSurface({Color::Hex(0x34415F), Color::Hex(0x182036), {}, 18, 0}); }

SpritePtr HeadFrame(const std::string&) {
    return Painted({128, 128},
                   [](const Brush& b) { b.Outline(b.Square(1), b.Side() * 0.16f, b.Side() * 0.035f, QualityTone(5).light); });
}

// "bn_weekcamp_s1" is the picture, and "bn_weekcamp_s1_3" a piece that covers it.
SpritePtr PuzzlePicture(const std::string& address) {
    if (address[address.rfind('_') + 1] == 's') return DrawLandscape(address);
    return DrawSurface({Color::Hex(0x2B3350), Color::Hex(0x20283F), Color::Hex(0x56648F), 18, 2});
}

template <auto make> bool AddCampSprite(const char* pattern) {
    return AddPlaceholders(Sprite::rtContent, pattern,
                           [](const std::string& address, const Type*) -> Shared<Content> { return make(address); });
}

[[maybe_unused]] const bool campSpritesAdded[] = {
    AddCampSprite<CampLabel>("bg_campguild_label_*"), AddCampSprite<CampLabel>("bg_campplayer_banner_*"),
    AddCampSprite<CampPlate>("ic_campplate_*"),       AddCampSprite<CampLevel>("ic_camplevel_*"),
    AddCampSprite<WarResource>("ic_sourcepoint_*"),   AddCampSprite<HeadBackground>("head_sdw_01"),
    AddCampSprite<HeadFrame>("head_frame_03"),        AddCampSprite<PuzzlePicture>("bn_daily*_s*"),
    AddCampSprite<PuzzlePicture>("bn_week*_s*"),      AddCampSprite<WarResource>("ic_item_51"),
    AddCampSprite<WarResource>("ic_item_52"),         AddCampSprite<WarResource>("ic_item_53"),
    AddCampSprite<CampPlate>("head_camp_0*"),
};

}  // namespace
}  // namespace rt::marks
