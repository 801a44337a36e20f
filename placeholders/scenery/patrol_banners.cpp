// The banner of a patrol, "patrol_banner_ITEM": a village for gold, a mine for diamonds, and a camp for any other item.
#include "placeholders/scenery/buildings.h"
#include "placeholders/scenery/nature.h"
#include "placeholders/scenery/scenery_sprite.h"
#include "placeholders/scenery/terrain.h"
#include "runtime/content/content.h"

namespace rt::models {
namespace {

void AddPatrolVillage(const MeshBuilder& at) {
    AddWindmill(at.At(Stand({4.5f, 0, 3}, 15, 1.2f)), palette::tile);
    AddHouse(at.At(Stand({-1, 0, 2}, -20, 1.3f)), palette::tile);
    AddHouse(at.At(Stand({-5.5f, 0, 0}, 25, 1.1f)), palette::blue);
    AddSupplies(at.At({2, 0, -2}));
    AddFence(at, {4, 0, -3}, {8, 0, -1});
}

void AddPatrolMine(const MeshBuilder& at) {
    AddTower(at.At({5, 0, 4}), palette::purple, 1.2f, 4, true);
    AddCrystal(at.At(Stand({0, 0, 2}, 10, 2.2f)), Hex(0x58B4FF));
    AddCrystal(at.At(Stand({-4.5f, 0, -1}, 70, 1.3f)), Hex(0xC080FF));
    AddCrystal(at.At(Stand({4, 0, -2}, 130)), Hex(0x58E0FF));
}

void AddPatrolCamp(const MeshBuilder& at) {
    AddCastle(at.At(Stand({3.5f, 0, 6}, 20, 0.95f)), palette::blue);
    AddTent(at.At(Stand({-4, 0, 0}, -20, 1.3f)), palette::red);
    AddTent(at.At(Stand({5.5f, 0, -1.5f}, 25)), palette::green);
    AddCampfire(at.At(Stand({0, 0, -1}, 0, 1.3f)));
    AddFlag(at.At({-1.5f, 0, 2}), palette::red, 4);
}

Shared<Content> MakePatrolBanner(const std::string& address, const Type*) {
    // The item is read from the end of the address alone: "patrol_banner_101" is gold,
    // "patrol_banner_102" diamonds, and everything else falls through to the camp.
    bool isGold = address.ends_with("_101"), isDiamond = address.ends_with("_102");
    // The flags are captured by value because the sprite stores this function and may run it on a
    // worker after MakePatrolBanner has returned.
    auto build = [=](const MeshBuilder& builder) {
        // The height stays 0 up to z = 14 and reaches its full ridges at z = 60, so the models,
        // placed at height 0 and no deeper than z = 6, stand on flat ground.
        Terrain terrain{BiomeOf(isGold      ? "meadow"
                                : isDiamond ? "snow"
                                            : "autumn"),
                        [](Vector3 p) { return SmoothStep(14, 60, p.z) * Ridges(p * 0.6f) * 12; }};
        (isGold ? AddPatrolVillage : isDiamond ? AddPatrolMine : AddPatrolCamp)(builder);
        // The area covers x from -26 to 26 and z from -2 to 28. The 9.5 units kept free around the
        // origin hold the buildings; the farthest fence post is about 8 away.
        terrain.AddVegetation(builder, {-26, -2, 52, 30}, 3, 1.2f, [](Vector3 p) { return p.Length() > 9.5f; });
        terrain.AddSurface(builder, 2.5f, 14);
    };
    return MakeShared<ScenerySprite>(ScenerySprite::Shot{{512, 290}, 1.25f, {0, 6, -19}, {0, 2.4f, 0}, 30}, build);
}

[[maybe_unused]] const bool patrolBannersAdded = AddPlaceholders(Sprite::rtContent, "patrol_banner_*", MakePatrolBanner);

}  // namespace
}  // namespace rt::models
