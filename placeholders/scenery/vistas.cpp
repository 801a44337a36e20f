/*
 * Builds small scenes, a group of buildings in the landscape of a biome, and offers them as
 * sprites that fill the rectangle they are painted into. A subject function places the buildings
 * around the origin, and Vista adds plants and land to them in a build step that it hands to
 * ScenerySprite. Factories derive the biome, the subject and the resolution from an address. They
 * are registered for their address patterns while static variables are initialized, so asking for
 * matching content is enough to get a vista.
 */
#include "placeholders/scenery/vistas.h"

#include "placeholders/images/palette.h"
#include "placeholders/scenery/buildings.h"
#include "placeholders/scenery/nature.h"
#include "placeholders/scenery/scenery_sprite.h"
#include "placeholders/scenery/terrain.h"
#include "placeholders/sprites/painted.h"
#include "placeholders/words.h"
#include "runtime/content/content.h"
#include "runtime/draw/painter.h"

namespace rt::models {
namespace {

// Like the other subjects, this one stands on the plane y = 0 and within 9.5 units of the origin.
// Vista keeps the land flat and free of plants there; something placed further out could end up
// among trees or, beyond z = 14, inside a slope.
void AddVistaVillage(const MeshBuilder& at) {
    AddWindmill(at.At(Stand({4.5f, 0, 3}, 15, 1.2f)), palette::tile);
    AddHouse(at.At(Stand({-1, 0, 2}, -20, 1.3f)), palette::tile);
    AddHouse(at.At(Stand({-5.5f, 0, 0}, 25, 1.1f)), palette::blue);
    AddSupplies(at.At({2, 0, -2}));
    AddFence(at, {4, 0, -3}, {8, 0, -1});
}

void AddVistaMine(const MeshBuilder& at) {
    AddTower(at.At({5, 0, 4}), palette::purple, 1.2f, 4, true);
    AddCrystal(at.At(Stand({0, 0, 2}, 10, 2.2f)), Hex(0x58B4FF));
    AddCrystal(at.At(Stand({-4.5f, 0, -1}, 70, 1.3f)), Hex(0xC080FF));
    AddCrystal(at.At(Stand({4, 0, -2}, 130)), Hex(0x58E0FF));
}

void AddVistaCamp(const MeshBuilder& at) {
    AddCastle(at.At(Stand({3.5f, 0, 6}, 20, 0.95f)), palette::blue);
    AddTent(at.At(Stand({-4, 0, 0}, -20, 1.3f)), palette::red);
    AddTent(at.At(Stand({5.5f, 0, -1.5f}, 25)), palette::green);
    AddCampfire(at.At(Stand({0, 0, -1}, 0, 1.3f)));
    AddFlag(at.At({-1.5f, 0, 2}), palette::red, 4);
}

void AddVistaCastle(const MeshBuilder& at) {
    AddCastle(at.At(Stand({0, 0, 5}, 70, 0.85f)), palette::red);
    // Mirrors a tower and a flag about x = 0: the towers stand at x = -6 and 6, the flags at -1.8
    // and 1.8, nearer to the viewer than the castle.
    for (float side : {-1.f, 1.f}) {
        AddTower(at.At({side * 6, 0, 3}), palette::red, 0.9f, 2.6f, true);
        AddFlag(at.At({side * 1.8f, 0, -1}), palette::blue, 2.6f);
    }
}

void AddVistaTemple(const MeshBuilder& at) {
    AddColumns(at.At(Stand({0, 0, 4}, 0, 1.5f)));
    AddCrystal(at.At(Stand({0, 0, 0}, 10, 1.1f)), Hex(0xFFD873));
    AddRuin(at.At({-6, 0, 2}), palette::purple, 1.4f);
    AddTower(at.At({6, 0, 4}), palette::purple, 1, 3.4f, true);
}

void AddVistaLair(const MeshBuilder& at) {
    AddRuin(at.At({-6, 0, 3}), palette::red, 1.8f);
    AddColumns(at.At(Stand({6.5f, 0, 4}, -25)));
}

using VistaSubject = void (*)(const MeshBuilder&);

// Chooses the buildings by the words of the address. "boss" is tested first and so wins over the
// words of the table, where the earlier entry wins if several match. The lair is not in the table,
// so the draw at the end cannot return it.
VistaSubject VistaSubjectOf(const std::string& address) {
    static constexpr std::pair<const char*, VistaSubject> subjects[] = {{"gold", AddVistaVillage},
                                                                        {"quarry", AddVistaMine},
                                                                        {"training", AddVistaCamp},
                                                                        {"castle", AddVistaCastle},
                                                                        {"temple", AddVistaTemple}};
    Words words = SplitName(address);
    if (HasAny(words, "boss")) return AddVistaLair;
    for (auto [word, subject] : subjects)
        if (HasAny(words, word)) return subject;
    // The address seeds the draw, so the same address gets the same buildings each time. The range
    // starts at 1 to leave out the village at index 0, which needs the word "gold".
    return subjects[Seed(address).Pick(1, std::size(subjects))].second;
}

// The build step captures the biome by reference, and Terrain refers to it too, so the Biome has
// to outlive any use of that step. The subject is a plain function pointer and is copied.
class Vista final : public ScenerySprite {
public:
    Vista(const Biome& biome, VistaSubject addSubject, float pixelsPerUnit)
        : ScenerySprite({{1024, 580}, pixelsPerUnit, {0, 5, -21}, {0, 3.2f, 0}, 32}, [&biome, addSubject](auto& builder) {
              // The land is flat up to z = 14, where the buildings stand, and mountains reach
              // their full height at z = 60. Ridges goes up to about 1.35, so crests get to about
              // 16 there, well above the limit of 10 for peaks. Halfway, at z = 37, the factor is
              // 0.5 and crests end near 8, which is rock without peaks.
              Terrain terrain{biome, [](Vector3 p) { return SmoothStep(14, 60, p.z) * Ridges(p * 0.6f) * 12; }};
              addSubject(builder);
              // The area spans x from -26 to 26 and z from -2 to 28. The test leaves a clearing
              // with a radius of 9.5 around the buildings.
              terrain.AddVegetation(builder, {-26, -2, 52, 30}, 3, 1.2f, [](Vector3 p) { return p.Length() > 9.5f; });
              // The grid reaches 4.2 * 2.5 * 14 = 147 units from the origin, far enough to hold
              // the mountains behind z = 60.
              terrain.AddSurface(builder, 2.5f, 14);
          }) {}

    void Paint(Painter& painter, Rect to, Color tint) const override {
        // The larger of the two ratios makes the image cover the target without distortion. For a
        // size of 800 x 400 and a target of 400 x 400 the ratios are 0.5 and 1, so 800 x 400 is
        // painted, starting 200 to the left of the target.
        Vector2 shown = size * std::max(to.width / size.x, to.height / size.y), corner = to.Center() - shown / 2;
        // The image usually extends beyond the target in one direction, and the clip cuts that
        // off. It must be popped again, or it would also apply to what is painted next.
        painter.PushClip(to);
        ScenerySprite::Paint(painter, {corner.x, corner.y, shown.x, shown.y}, tint);
        painter.PopClip();
    }
};

Shared<Content> MakeVistaBanner(const std::string& address, const Type*) { return MakeVista(address); }

// The address ends with the chapter's number. The land has the biome of the chapter's map.
Shared<Content> MakeChapterVista(const std::string& address, float pixelsPerUnit) {
    static constexpr std::pair<const char*, VistaSubject> chapters[] = {
        {"meadow", AddVistaVillage}, {"autumn", AddVistaCamp}, {"meadow", AddVistaCastle},
        {"desert", AddVistaCamp},    {"snow", AddVistaTemple}, {"volcano", AddVistaMine},
        {"meadow", AddVistaVillage}, {"snow", AddVistaCastle}, {"autumn", AddVistaCastle}};
    // Chapter 1 is index 0, and numbers below 1 count as 1. Numbers past the table start over:
    // chapter 12 gives 11 % 9 = 2, the castle in the meadow.
    auto& [biome, addSubject] = chapters[std::size_t(std::max(sprites::NumberIn(address), 1) - 1) % std::size(chapters)];
    return MakeShared<Vista>(BiomeOf(biome), addSubject, pixelsPerUnit);
}

// Chapters are listed as thumbnails, many at a time; a dialogue's backdrop fills the screen.
Shared<Content> MakeChapterThumbnail(const std::string& address, const Type*) { return MakeChapterVista(address, 0.4f); }
Shared<Content> MakeChapterBackdrop(const std::string& address, const Type*) { return MakeChapterVista(address, 1.25f); }

// "patrol_banner_ITEM": a village for gold, a mine for diamonds, and a camp for any other item.
Shared<Content> MakePatrolBanner(const std::string& address, const Type*) {
    constexpr float pixelsPerUnit = 0.625f;
    // The underscore is part of the test, so an item such as 1101 is not mistaken for 101.
    if (address.ends_with("_101")) return MakeShared<Vista>(BiomeOf("meadow"), AddVistaVillage, pixelsPerUnit);
    if (address.ends_with("_102")) return MakeShared<Vista>(BiomeOf("snow"), AddVistaMine, pixelsPerUnit);
    return MakeShared<Vista>(BiomeOf("autumn"), AddVistaCamp, pixelsPerUnit);
}

// The values are not read; initializing the array is what registers the factories.
[[maybe_unused]] const bool vistasAdded[] = {
    AddPlaceholders(Sprite::rtContent, "banner_*", MakeVistaBanner),
    AddPlaceholders(Sprite::rtContent, "his_story_*", MakeVistaBanner),
    AddPlaceholders(Sprite::rtContent, "story_chapter_*", MakeChapterThumbnail),
    AddPlaceholders(Sprite::rtContent, "story_backdrop_*", MakeChapterBackdrop),
    AddPlaceholders(Sprite::rtContent, "patrol_banner_*", MakePatrolBanner),
};

}  // namespace

SpritePtr MakeVista(const std::string& address) { return MakeShared<Vista>(BiomeOf(address), VistaSubjectOf(address), 1.25f); }

}  // namespace rt::models
