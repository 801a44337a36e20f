// Placeholders for unit traits, skills, ranks and the layers of a legion's symbol.
#include "placeholders/images/placeholder_images.h"
#include "placeholders/sprites/painted.h"

namespace rt::sprites {
namespace {

// Wraps around, so any index is valid: index 5 of five entries gives the first. A negative index
// becomes a huge unsigned number and still lands in range, though not necessarily on the last
// entry. For a braced list the reference lasts only until the end of the full expression, so
// callers must use or copy the element at once.
template <class T, std::size_t N> const T& Nth(const T (&all)[N], int index) { return all[std::size_t(index) % N]; }

// By weapon type: none, normal, melee, ranged, magic.
const Tone& WeaponTone(int weapon) { return QualityTone(Nth({0, 0, 6, 1, 2}, weapon)); }

// Race 12 wraps around to the first glyph.
const char* RaceGlyph(int race) {
    return Nth({"shield", "crown", "hero", "paw", "monster", "settings", "energy", "wing", "flame", "castle", "flag", "star"},
               race);
}

// The tone is captured by reference, so it must outlive the sprite; a temporary Tone must not be
// passed.
SpritePtr Roundel(const char* glyph, const Tone& tone) {
    return Painted({48, 48}, [glyph, &tone](const Brush& b) {
        b.Disc(b.Square(1), Lerp(tone.dark, tone.main, 0.8f), tone.dark, b.Side() * 0.055f, tone.light);
        b.Glyph(glyph, b.Square(0.64f), ink);
    });
}

// The same number selects glyph and tone: 3 is a bow in the ranged tone.
SpritePtr WeaponType(const std::string& address) {
    int weapon = NumberIn(address);
    return Roundel(Nth({"shield", "target", "sword", "bow", "wand"}, weapon), WeaponTone(weapon));
}

// The last number is the job and gives the glyph; the number before it is the weapon type and
// gives the tone.
SpritePtr Job(const std::string& address) {
    return Roundel(Nth({"hero", "shield", "battle", "target", "flame", "heart"}, NumberIn(address)),
                   WeaponTone(NumberIn(address, 1)));
}

SpritePtr Species(const std::string& address) { return Roundel(RaceGlyph(NumberIn(address)), WeaponTone(NumberIn(address, 1))); }

// 11 and up are races, 31 and up body sizes.
SpritePtr Trait(const std::string& address) {
    int number = NumberIn(address);
    // 11 becomes race 1, the crown.
    if (number <= 30) return Roundel(RaceGlyph(number - 10), QualityTone(4));
    return Painted({48, 48}, [=, &tone = QualityTone(3)](const Brush& b) {
        b.Disc(b.Square(1), Lerp(tone.dark, tone.main, 0.8f), tone.dark, b.Side() * 0.055f, tone.light);
        // 31 becomes index 0, "S", and 34 becomes "XL".
        b.Text(Nth({"S", "M", "L", "XL"}, number - 31), b.Square(0.5f), ink, ink);
    });
}

// "ic_skill_05_a": the area, range and frequency of a skill.
SpritePtr SkillFact(const std::string& address) {
    // The number stands before the final letter. 4 gives the cycle, 5 the target and 6 the bow.
    return Painted({36, 36}, [glyph = Nth({"cycle", "target", "bow"}, NumberIn(address, 1) - 4)](const Brush& b) {
        b.Glyph(glyph, b.Square(1), QualityTone(5).light, 0.09f);
    });
}

SpritePtr SkillIcon(const std::string& address) {
    // The larger of the last two numbers is the skill's, whichever part of the address holds it.
    // Without its last digit it becomes the owner, which shifts glyph and tone so that skills of
    // different owners tend to differ. 123 has owner 12 and the sum 135, so it shows glyph 7, the
    // target, in tone 1 + 3 = 4.
    int number = std::max(NumberIn(address), NumberIn(address, 1)), owner = number / 10;
    auto* glyph = number % 10 == 1
                      ? "sword"
                      : Nth({"flame", "energy", "star", "wand", "shield", "wing", "heart", "target"}, number + owner);
    return Painted({96, 96}, [glyph, &tone = QualityTone(1 + (number + owner) % 6)](const Brush& b) {
        b.Box(b.Square(1), b.Side() * 0.22f, tone.main, tone.dark, b.Side() * 0.035f, tone.light);
        b.Diamond(b.Square(0.88f), tone.light.Faded(0.2f), tone.light.Faded(0.05f));
        // A dark copy slightly lower, drawn first, serves as the glyph's shadow.
        b.Glyph(glyph, b.Square(0.62f, {0, -0.025f}), tone.dark);
        b.Glyph(glyph, b.Square(0.62f), ink);
    });
}

// Tiers count from 0, and tier 7 starts again at bronze. Callers keep the returned reference in
// their sprites, so the two local tones are static.
const Tone& Metal(int tier) {
    static constexpr Tone bronze{Color::Hex(0xF3C79E), Color::Hex(0xB4733F), Color::Hex(0x4F2C19)};
    static constexpr Tone silver{Color::Hex(0xF4F8FF), Color::Hex(0x9EAECB), Color::Hex(0x3A4766)};
    // A list cannot hold references, so it holds addresses and the chosen one is dereferenced.
    return *Nth({&bronze, &silver, &QualityTone(5), &QualityTone(2), &QualityTone(4), &QualityTone(6), &QualityTone(7)}, tier);
}

// "ic_rank_<tier>_<star>": a winged crest with a pip for each star.
SpritePtr ArenaTier(const std::string& address) {
    // The last number is the stars, at most 5 so that the row stays inside the image; the one
    // before it is the tier, counted from 1.
    return Painted({160, 160}, [stars = std::min(NumberIn(address), 5), &tone = Metal(NumberIn(address, 1) - 1)](const Brush& b) {
        for (float side : {-1.f, 1.f})
            for (int i = 0; i < 3; ++i) {
                // Three feathers a side fan out from one root, their tips at heights 0.3, 0.13 and
                // -0.04. They are drawn before the hexagons, which cover the roots.
                Vector2 root = b.Square(0, {side * 0.2f, -0.06f}).Center();
                Vector2 tip = b.Square(0, {side * (0.44f - 0.02f * float(i)), 0.3f - 0.17f * float(i)}).Center();
                // The wider dark line below the lighter one leaves a rim of 0.0175 of the side
                // along each edge.
                b.painter.Line(root, tip, b.Side() * 0.115f, tone.dark * b.tint);
                b.painter.Line(root, tip, b.Side() * 0.08f, Lerp(tone.light, tone.main, 0.4f * float(i)) * b.tint);
            }
        b.Hexagon(b.Square(0.74f, {0, 0.05f}), tone.light, tone.main, b.Side() * 0.02f, tone.dark);
        b.Hexagon(b.Square(0.58f, {0, 0.05f}), tone.dark, Lerp(tone.dark, tone.main, 0.6f));
        b.Glyph("battle", b.Square(0.4f, {0, 0.05f}), tone.light);
        for (int i = 0; i < stars; ++i) {
            // Centers the row: five stars sit from -0.32 to 0.32 in steps of 0.16.
            Rect pip = b.Square(0.15f, {(float(i) - float(stars - 1) / 2) * 0.16f, -0.38f});
            b.Diamond(pip.Expanded(b.Side() * 0.02f), tone.dark, tone.dark);
            b.Diamond(pip, tone.light, tone.main);
        }
    });
}

SpritePtr Medal(const std::string& address) {
    // Maps places to metals: 1 takes Metal(2), 2 silver and 3 bronze; 0 and 4 take the tones above
    // those.
    return Painted({96, 96}, [&tone = Metal(Nth({4, 2, 1, 0, 3}, NumberIn(address)))](const Brush& b) {
        // Two ribbons, tilted to opposite sides and drawn first so that the disc hides their lower
        // ends.
        for (float side : {-1.f, 1.f})
            b.painter.RotatedBox(b.Square(0, {side * 0.13f, 0.26f}).Center(), Vector2{0.2f, 0.42f} * b.Side(), side * -22, 2,
                                 QualityTone(side < 0 ? 6 : 2).main * b.tint, QualityTone(side < 0 ? 6 : 2).dark * b.tint);
        b.Disc(b.Square(0.7f, {0, -0.14f}), tone.light, tone.main, b.Side() * 0.025f, tone.dark);
        b.Disc(b.Square(0.52f, {0, -0.14f}), tone.main, Lerp(tone.main, tone.dark, 0.5f));
        b.Glyph("trophy", b.Square(0.38f, {0, -0.14f}), tone.light);
    });
}

// The fixed address makes this the medal for number 1, whatever banner is requested.
SpritePtr ArenaShopBanner(const std::string&) { return Medal("ic_achieve_01"); }

SpritePtr WarRankFrame(const std::string& address) {
    // Ranks above 5 look like 5. Without the limit, Metal would wrap rank 7 around to bronze.
    return Painted({96, 96}, [&tone = Metal(std::min(NumberIn(address), 5))](const Brush& b) {
        b.Hexagon(b.Square(1), tone.light, tone.main, b.Side() * 0.02f, tone.dark);
        b.Hexagon(b.Square(0.82f), tone.dark, Lerp(tone.dark, tone.main, 0.5f));
    });
}

// Ranks 1 to 3 are chevrons, higher ones a star or a crown.
SpritePtr WarRank(const std::string& address) {
    return Painted({96, 96}, [rank = NumberIn(address)](const Brush& b) {
        if (rank < 1 || rank > 3) {
            b.Glyph(rank < 1 ? "hero" : rank == 4 ? "star" : "crown", b.Square(0.52f), ink);
            return;
        }
        // Stacks one chevron per rank around the center: rank 3 puts them at -0.16, 0 and 0.16.
        for (int i = 0; i < rank; ++i) b.Glyph("up", b.Square(0.6f, {0, (float(i) - float(rank - 1) / 2) * 0.16f}), ink);
    });
}

// "ic_cwrank_T1_03": camp leaders, players without a rank, and monsters.
SpritePtr WarRole(const std::string& address) {
    // The role is the number after the T; the last number makes no difference.
    return Painted({96, 96}, [role = NumberIn(address, 1)](const Brush& b) {
        b.Glyph(role == 1 ? "crown" : role == 7 ? "monster" : "hero", b.Square(0.52f), ink);
    });
}

// Symbol layers are white and grey, so that the player's colors tint them. Boards and frames share one outline.
constexpr float symbolRadius = 0.22f;

SpritePtr SymbolBoard(const std::string& address) {
    // The last digit selects the pattern, and 0 leaves the board plain.
    return Painted({128, 128}, [pattern = NumberIn(address) % 10](const Brush& b) {
        Rect board = b.Square(0.92f);
        Color shade = night.Faded(0.24f);
        b.Box(board, b.Side() * symbolRadius, ink, Color::Hex(0x8C8C8C));
        if (pattern == 1) b.Box(board.Inset({board.width * 0.32f, 0, board.width * 0.32f, 0}), 0, shade, shade);
        if (pattern == 2) b.Diamond(b.Square(0.86f), shade, shade);
        if (pattern == 3) b.Disc(b.Square(0.72f), shade, shade);
        if (pattern == 4) b.Hexagon(b.Square(0.82f), shade, shade);
        // Pattern 6 draws this bar and the upright one below it, which together make a cross.
        if (pattern == 5 || pattern == 6) b.Box(board.Inset({0, board.height * 0.34f, 0, board.height * 0.34f}), 0, shade, shade);
        if (pattern == 6) b.Box(board.Inset({board.width * 0.34f, 0, board.width * 0.34f, 0}), 0, shade, shade);
        if (pattern == 7) b.Outline(b.Square(0.74f), b.Side() * 0.37f, b.Side() * 0.09f, shade);
        for (float x : {-0.19f, 0.19f}) {
            // x serves as both coordinates here, so the two squares lie along a diagonal; the
            // diamonds of pattern 9 lie side by side.
            if (pattern == 8) b.Box(b.Square(0.38f, {x, x}), b.Side() * 0.08f, shade, shade);
            if (pattern == 9) b.Diamond(b.Square(0.5f, {x, 0}), shade, shade);
        }
    });
}

SpritePtr SymbolIcon(const std::string& address) {
    auto* glyph = Nth({"flag", "sword", "shield", "crown", "wing", "flame", "paw", "star", "bow"}, NumberIn(address));
    return Painted({128, 128}, [glyph](const Brush& b) {
        b.Glyph(glyph, b.Square(0.6f, {0, -0.025f}), night.Faded(0.5f), 0.12f);
        b.Glyph(glyph, b.Square(0.6f), ink, 0.12f);
    });
}

// "symbol_hero_h011": the face of the hero with that model.
SpritePtr SymbolHero(const std::string& address) {
    // The face is created once, together with the lambda, and reused each time the sprite is
    // painted.
    return Painted({128, 128},
                   [face = DrawPlaceholderImage(address)](const Brush& b) { face->Paint(b.painter, b.Square(0.7f), b.tint); });
}

SpritePtr SymbolFrame(const std::string& address) {
    // 0 is the plain frame, 1 adds an inner line, 2 diamonds and 3 discs; 4 is the line with
    // diamonds and 5 the line with discs.
    return Painted({128, 128}, [pattern = NumberIn(address) % 6](const Brush& b) {
        float side = b.Side();
        // The grey outline is wider than the white one drawn over it, so it remains visible as an
        // edge.
        b.Outline(b.Square(0.96f), side * (symbolRadius + 0.02f), side * 0.065f, Color::Hex(0xB8B8B8));
        b.Outline(b.Square(0.94f), side * (symbolRadius + 0.01f), side * 0.03f, ink);
        if (pattern == 1 || pattern >= 4) b.Outline(b.Square(0.77f), side * 0.15f, side * 0.016f, ink.Faded(0.8f));
        for (Vector2 at : {Vector2{0, 1}, Vector2{0, -1}, Vector2{1, 0}, Vector2{-1, 0}}) {
            if (pattern == 2 || pattern == 4) b.Diamond(b.Square(0.17f, at * 0.43f), ink, Color::Hex(0xB8B8B8));
            // Adding and subtracting the coordinates turns each side's direction into a corner's:
            // (0, 1) becomes (1, 1) and (1, 0) becomes (1, -1).
            if (pattern == 3 || pattern == 5)
                b.Disc(b.Square(0.16f, Vector2{at.x + at.y, at.y - at.x} * 0.39f), ink, Color::Hex(0xB8B8B8));
        }
    });
}

// A clan's patterns are those of a legion, counted from 1.
template <auto make> SpritePtr ClanLayer(const std::string& address) {
    // "head_bg_1" is drawn as "symbol_0". The shortened address works because the makers used here
    // read nothing but its number; SymbolHero, which passes on the whole address, would not fit.
    return make("symbol_" + std::to_string(std::max(NumberIn(address) - 1, 0)));
}

// Initializing the array registers the makers. Weapon, rank and clan layer addresses with
// different prefixes can share one maker, as it reads only the numbers.
[[maybe_unused]] const bool insigniaAdded[] = {
    AddSprites<WeaponType>("ic_type_*"),
    AddSprites<Job>("ic_job_*"),
    AddSprites<Species>("ic_species_*"),
    AddSprites<Trait>("ic_attr_*"),
    AddSprites<SkillFact>("ic_skill_0*"),
    AddSprites<SkillIcon>("skill_*"),
    AddSprites<ArenaTier>("ic_rank_*"),
    AddSprites<Medal>("ic_achieve_*"),
    AddSprites<WarRankFrame>("war_rank_frame_*"),
    AddSprites<WarRankFrame>("ic_cwrank_bg_*"),
    AddSprites<WarRank>("ic_war_rank_*"),
    AddSprites<WarRole>("ic_cwrank_T*"),
    AddSprites<SymbolBoard>("symbol_board_*"),
    AddSprites<SymbolIcon>("symbol_icon_*"),
    AddSprites<SymbolHero>("symbol_hero_*"),
    AddSprites<SymbolFrame>("symbol_frame_*"),
    AddSprites<ArenaShopBanner>("store_banner_02_a"),

    AddSprites<ClanLayer<SymbolBoard>>("head_bg_*"),
    AddSprites<ClanLayer<SymbolIcon>>("head_pic_g*"),
    AddSprites<ClanLayer<SymbolFrame>>("head_frame_g*"),
};

}  // namespace
}  // namespace rt::sprites
