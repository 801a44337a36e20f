#include "placeholders/war/war_tiles.h"

#include "placeholders/scenery/buildings.h"
#include "placeholders/scenery/nature.h"
#include "placeholders/scenery/terrain.h"
#include "placeholders/sprites/painted.h"
#include "placeholders/words.h"
#include "runtime/base/ordered_map.h"

namespace rt::models {
namespace {

using namespace palette;

constexpr Rgb paving = Hex(0xD9CDB8), cliff = Hex(0xA9805E), iron = Hex(0x4A4A62);
constexpr Rgb campColors[] = {Hex(0x8A8496), red, blue, green, purple};  // by content number
constexpr float toEdge = warTileRadius * 0.866f;

struct TileStyle {
    const Biome& biome;
    Rgb camp;
    int number, seed;
};

// A spot on a ring around the center, with a random rotation and size.
MeshBuilder Scatter(const MeshBuilder& at, int seed, float degrees, float radius, float size) {
    return at.At(Stand(Around(degrees + Chance(seed, 1) * 24, radius * (0.85f + 0.2f * Chance(seed, 2))), Chance(seed, 3) * 360,
                       size * (0.8f + 0.4f * Chance(seed, 4))));
}

void AddGround(const MeshBuilder& at, const TileStyle& s, Rgb color) {
    AddHexagon(at, warTileRadius, color * (0.95f + 0.08f * Chance(s.seed)), s.biome.soil);
}

void AddGrass(const MeshBuilder& at, const TileStyle& s, Rgb color) {
    AddGround(at, s, color);
    for (int i = 0; i < 3; ++i) AddTuft(Scatter(at, s.seed + i, float(i) * 120, 2, 1.1f), s.biome, color, s.seed + i);
}

void AddPlain(const MeshBuilder& at, const TileStyle& s) {
    AddGrass(at, s, Lerp(s.biome.ground, s.biome.lightGround, 0.3f * float(s.number % 3)));
    if (s.number % 3 == 0) AddBush(Scatter(at, s.seed, 60, 1.5f, 0.8f), s.biome);
    if (s.number % 3 == 1) AddRock(Scatter(at, s.seed, 180, 1.6f, 0.7f), s.biome);
    if (s.number % 3 == 2) AddTree(Scatter(at, s.seed, 300, 1.2f, 0.62f), s.biome, s.seed, false);
}

void AddForest(const MeshBuilder& at, const TileStyle& s) {
    AddGround(at, s, Lerp(s.biome.darkGround, s.biome.ground, 0.35f));
    bool isPines = s.number % 2;
    int trees = s.biome.flora == Flora::Arid || s.biome.flora == Flora::Burnt ? 3 : isPines ? 6 : 4;
    for (int i = 0; i < trees; ++i)
        AddTree(Scatter(at, s.seed + i, 360 * float(i) / float(trees), 1.95f, 0.62f), s.biome, s.seed + i, isPines);
    AddTree(at.At(Scale(0.8f)), s.biome, s.seed + 9, isPines);
}

void AddPeak(const MeshBuilder& at, const Biome& biome, float radius, float height) {
    auto rock = at.Facets(radius * 0.13f);
    rock.Paint(Lerp(biome.soil, biome.rock, 0.6f) * 0.85f, biome.rock * 1.1f)
        .Lathe({{radius, -0.3f}, {radius * 0.62f, height * 0.42f}, {radius * 0.3f, height * 0.7f}}, 7);
    rock.Paint(biome.peak * 0.94f, biome.peak).Lathe({{radius * 0.44f, height * 0.6f}, {0, height}}, 7);
}

void AddMountain(const MeshBuilder& at, const TileStyle& s) {
    AddGround(at, s, Lerp(s.biome.ground, s.biome.rock, 0.45f));
    AddPeak(at.At(Stand({0.3f, 0, 0.3f}, float(s.seed))), s.biome, 2.5f, 4 + 1.6f * Chance(s.seed, 5));
    for (int i = 0; i < 2; ++i) AddPeak(Scatter(at, s.seed + i, 170 + float(i) * 105, 1.7f, 1), s.biome, 1.4f, 2.4f);
}

void AddHill(const MeshBuilder& at, const TileStyle& s) {
    AddGround(at, s, s.biome.ground);
    auto turf = at.Paint(s.biome.ground * 0.9f, s.biome.lightGround * 1.04f).Facets(0.12f);
    turf.Ball({-0.6f, -0.1f, 0.5f}, {2.1f, 1.4f, 2}, 9, 0);
    turf.Ball({1.3f, -0.1f, -0.9f}, {1.4f, 0.9f, 1.3f}, 7, 0);
    AddTree(at.At(Stand({-0.6f, 1.15f, 0.5f}, 0, 0.5f)), s.biome, s.seed, true);
    AddRock(at.At(Stand({-0.9f, 0, -2}, 40, 0.6f)), s.biome);
}

void AddFarm(const MeshBuilder& at, const TileStyle& s) {
    constexpr Rgb wheat = Hex(0xF2C94C);
    AddGround(at, s, Lerp(s.biome.lightGround, s.biome.path, 0.5f));
    for (float row = -2; row <= (s.number % 2 ? 0 : 2); ++row)
        at.Paint(wheat * 0.72f, wheat).Box({0, 0, row * 1.02f}, {5.4f - std::abs(row) * 1.1f, 0.42f, 0.7f});
    if (s.number % 2) AddWindmill(at.At(Stand({0, 0, 1.7f}, -15, 0.8f)), tile);
}

void AddLake(const MeshBuilder& at, const TileStyle& s) {
    auto surface = at.At(up * -0.6f);
    surface.Glow({}, s.biome.waterGlow)
        .Paint(Lerp(s.biome.water, s.biome.shallowWater, 0.55f), s.biome.water)
        .Facets()
        .Lathe({{warTileRadius * 1.02f, 0}, {0, 0}}, 6);
    for (int i = 0; i < 3; ++i) surface.Glow(s.biome.foam, 0.7f).Box(Around(float(s.seed + i * 125), 1.5f), {0.9f, 0.02f, 0.09f});
}

// The angle of exit i is 30 + 60 * i degrees.
void AddRoad(const MeshBuilder& at, const TileStyle& s) {
    Rgb dirt = s.biome.flora == Flora::Arid ? s.biome.path : Lerp(s.biome.path, s.biome.beach, 0.4f);
    AddGround(at, s, s.biome.ground);
    AddPatch(at.At(up * 0.07f), 1.05f, dirt, s.seed);
    for (int exit = 0; exit < 6; ++exit) {
        float degrees = 30 + 60 * float(exit);
        if (s.number >> exit & 1) at.Paint(dirt, dirt).At(Yaw(-degrees)).Box({toEdge / 2, -0.2f, 0}, {toEdge, 0.26f, 1.45f});
        else if (Chance(s.seed, exit) < 0.3f) AddBush(Scatter(at, s.seed + exit, degrees - 12, 2.2f, 0.6f), s.biome);
        else AddTuft(Scatter(at, s.seed + exit, degrees - 12, 2.2f, 1), s.biome, s.biome.ground, exit);
    }
}

// A paved tile with a border in the given color.
void AddPlaza(const MeshBuilder& at, Rgb border, Rgb floor) {
    AddHexagon(at, warTileRadius, border, cliff);
    at.Paint(floor * 0.8f, floor).Facets().Lathe({{2.85f, 0}, {2.8f, 0.06f}, {0, 0.06f}}, 6);
}

void AddRuins(const MeshBuilder& at, const TileStyle& s) {
    AddPlaza(at, Hex(0xB8B0C8), paving);
    if (s.number % 2) AddColumns(at.At(Stand({-0.5f, 0, 0.4f}, 0, 0.68f)));
    else AddRuin(at.At(Scale(0.8f)), stone, 1.7f);
    AddBush(at.At(Stand({1.5f, 0, -1.7f}, 0, 0.55f)), s.biome);
}

void AddShrine(const MeshBuilder& at) {
    AddPlaza(at, lamp, paving);
    auto marble = at.Paint(wall * 0.78f, wall).Facets();
    for (float step : {0.f, 1.f, 2.f})
        marble.Lathe({{3 - step * 0.55f, step * 0.4f}, {2.9f - step * 0.55f, step * 0.4f + 0.4f}, {0, step * 0.4f + 0.4f}}, 6);
    for (float degrees = 0; degrees < 359; degrees += 60) {
        marble.At(Around(degrees, 2.3f)).Lathe({{0.3f, 0.4f}, {0.22f, 2.9f}, {0.36f, 3}, {0, 3.05f}}, 6);
        at.Glow(lamp, 0.7f).Facets().Ball(Around(degrees, 2.3f) + up * 3.3f, 0.28f, 4);
    }
    at.Glow({}, 0.55f).Paint(Hex(0x38A8F0), Hex(0xD0FBFF)).Facets().Lathe({{0, 1.6f}, {1.1f, 3.8f}, {0, 6.8f}}, 5);
}

void AddHome(const MeshBuilder& at, const TileStyle& s) { AddPlaza(at, s.camp, Lerp(s.biome.lightGround, paving, 0.55f)); }

void AddCapital(const MeshBuilder& at, const TileStyle& s) {
    AddPlaza(at, s.camp, paving);
    AddCastle(at.At(Stand(up * 0.3f, 0, 1.08f)), s.camp);
}

void AddTown(const MeshBuilder& at, const TileStyle& s) {
    AddHome(at, s);
    for (int i = 0; i < 3; ++i)
        AddHouse(at.At(Stand(Around(float(i) * 120 + 30, 1.6f), float(i - 1) * 25, 0.8f)), i == 1 ? tile : s.camp);
}

void AddTents(const MeshBuilder& at, const TileStyle& s) {
    AddHome(at, s);
    for (float side : {-1.f, 1.f}) AddTent(at.At(Stand({side * 1.3f, 0, 0.6f + side * 0.3f}, side * 20, 0.8f)), s.camp);
    AddCampfire(at.At(Stand({0.3f, 0.1f, -1.5f}, 0, 0.7f)));
}

void AddKeep(const MeshBuilder& at, const TileStyle& s) {
    AddHome(at, s);
    AddTower(at.At(Vector3(0, 0, 0.4f)), s.camp, 0.95f, 2.9f, false);
    AddSupplies(at.At(Stand({-0.6f, 0.1f, -1.6f}, 10, 0.7f)));
}

// The boss takes the center, so the other props of its tile are placed at the sides.
MeshBuilder Beside(const MeshBuilder& at, float side, float size) {
    return at.At(Stand({side * 2.45f, 0, 0.3f}, side * 20, size));
}

void AddLair(const MeshBuilder& at) {
    AddPlaza(at, Hex(0x5E5874), Hex(0x9088A0));
    for (int i = 0; i < 7; ++i)
        Scatter(at, i, float(i) * 34 - 25, 2.8f, 1)
            .Paint(iron, stone)
            .Facets(0.1f)
            .Lathe({{0.5f, -0.1f}, {0.3f, 1}, {0, 1.5f + Chance(i)}}, 4);
}

void AddOutpost(const MeshBuilder& at, Rgb camp) {
    AddPlaza(at, camp, Lerp(paving, camp, 0.25f));
    for (float side : {-1.f, 1.f}) AddTower(Beside(at, side, 0.72f), camp, 0.8f, 2.9f, true);
}

void AddMine(const MeshBuilder& at) {
    at.Paint(cliff * 0.7f, stone).Facets(0.2f).Ball({}, {1.2f, 1.5f, 1.2f}, 7, 0);
    AddCrystal(at.At(Stand({0, 0.8f, -0.1f}, 0, 0.8f)), Hex(0xFFC83C));
    AddCrystal(at.At(Stand({0.4f, 0, -1.5f}, 70, 0.45f)), Hex(0xFFC83C));
}

void AddOilWell(const MeshBuilder& at) {
    auto timber = at.Paint(wood, wood * 1.4f);
    for (float degrees = 45; degrees < 360; degrees += 90) {
        timber.Rod(Around(degrees, 1), Around(degrees, 0.25f) + up * 3.6f, 0.12f);
        for (float t : {0.35f, 0.7f})
            timber.Rod(Around(degrees, 1 - 0.75f * t) + up * (3.6f * t), Around(degrees + 90, 1 - 0.75f * t) + up * (3.6f * t),
                       0.08f);
    }
    at.Paint(iron).Box(up * 3.5f, {0.8f, 0.35f, 0.8f});
    at.Paint(iron * 0.6f, iron).Facets().At(Vector3(0.3f, 0, -1.6f)).Lathe({{0.42f, 0}, {0.48f, 0.5f}, {0.42f, 1}, {0, 1}}, 7);
}

void AddGasVent(const MeshBuilder& at) {
    at.Paint(Hex(0x3C9C98), Hex(0xB4F0E0)).Facets().Ball(up * 1.1f, 1.05f, 8);
    at.Paint(iron, stone).Facets().Lathe({{0.25f, 2}, {0.22f, 2.9f}, {0.36f, 3}}, 6);
    at.Glow({}).Paint(Hex(0x40C8FF), Hex(0xE0FFFF)).Facets().Lathe({{0.2f, 3}, {0.36f, 3.35f}, {0, 4.2f}}, 5);
}

void AddResource(const MeshBuilder& at, char kind, int owner) {
    Rgb camp = campColors[owner];
    AddPlaza(at, owner ? camp : Hex(0x5E5874), owner ? Lerp(paving, camp, 0.25f) : Hex(0x9088A0));
    (kind == '1' ? AddMine : kind == '2' ? AddOilWell : AddGasVent)(Beside(at, -1, 0.95f));
    if (owner) AddFlag(Beside(at, 1, 1.4f), camp, 2.9f);
    else AddSupplies(Beside(at, 1, 0.6f));
}

constexpr struct {
    std::string_view name;
    void (*add)(const MeshBuilder&, const TileStyle&);
} tileKinds[] = {{"plain", AddPlain}, {"forest", AddForest},  {"hill", AddHill}, {"mountain", AddMountain},
                 {"farm", AddFarm},   {"lake", AddLake},      {"road", AddRoad}, {"ruins", AddRuins},
                 {"town", AddTown},   {"castle", AddCapital}, {"keep", AddKeep}, {"tents", AddTents}};

}  // namespace

bool AddWarTile(const MeshBuilder& at, std::string_view name) {
    auto campAt = [&](std::size_t position) { return position < name.size() ? std::clamp(name[position] - '0', 0, 4) : 0; };
    if (name.starts_with("ct")) {
        AddOutpost(at, campColors[campAt(2)]);
    } else if (name.starts_with("ww20") && name.size() > 4) {
        AddResource(at, name[4], campAt(7));
    } else if (name == "ww_lair") {
        AddLair(at);
    } else if (name == "remains") {
        AddShrine(at);
    } else {
        auto words = SplitName(name);
        TileStyle style{BiomeOf(name.substr(0, name.rfind('_'))), HasAny(words, "red") ? red : blue, sprites::NumberIn(name),
                        int(HashOf(name) % 1000)};
        for (auto& kind : tileKinds)
            if (HasAny(words, kind.name)) kind.add(at, style);
        return false;
    }
    return true;
}

}  // namespace rt::models
