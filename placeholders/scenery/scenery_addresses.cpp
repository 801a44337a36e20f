// Registers the scenery by address pattern. docs/stage.md lists the addresses.
#include "placeholders/scenery/battle_field.h"
#include "placeholders/scenery/buildings.h"
#include "placeholders/scenery/nature.h"
#include "placeholders/words.h"
#include "runtime/base/type.h"
#include "runtime/content/template.h"
#include "runtime/layouts/layout_reader.h"

#include <charconv>

namespace rt::models {
namespace {

// What a prop can take from its address; each entry of the table uses the parts it needs.
struct PropStyle {
    const Biome& biome;
    Rgb color;
    int seed;
    bool broken;
};

struct Prop {
    std::string_view name;
    void (*add)(const MeshBuilder& at, const PropStyle& style);
};

// The order counts: the search takes the first entry whose name is among the words of the address,
// wherever that word stands. An address with both "tower" and "flag" becomes a tower. The lambdas
// must stay without captures, since Prop::add is a plain function pointer.
constexpr Prop props[] = {
    {"castle", [](auto& at, auto& s) { s.broken ? AddRuin(at, s.color, 2.1f) : AddCastle(at.At(Scale(1.05f)), s.color); }},
    {"tower", [](auto& at, auto& s) { s.broken ? AddRuin(at, s.color, 1.1f) : AddTower(at, s.color, 0.95f, 3.1f, false); }},
    {"spire", [](auto& at, auto& s) { AddTower(at, s.color, 0.9f, 3.4f, true); }},
    {"house", [](auto& at, auto& s) { AddHouse(at, s.color); }},
    {"windmill", [](auto& at, auto& s) { AddWindmill(at, s.color); }},
    {"tent", [](auto& at, auto& s) { AddTent(at, s.color); }},
    {"flag", [](auto& at, auto& s) { AddFlag(at, s.color, 2.6f); }},
    {"boat", [](auto& at, auto& s) { AddBoat(at, s.color); }},
    {"columns", [](auto& at, auto&) { AddColumns(at); }},
    {"supplies", [](auto& at, auto&) { AddSupplies(at); }},
    {"campfire", [](auto& at, auto&) { AddCampfire(at); }},
    {"fence", [](auto& at, auto&) { AddFence(at, {-2, 0, 0}, {2, 0, 0}); }},
    {"bridge", [](auto& at, auto&) { AddBridge(at, {-2.5f, 0, 0}, {2.5f, 0, 0}); }},
    {"tree", [](auto& at, auto& s) { AddTree(at, s.biome, s.seed, false); }},
    {"pine", [](auto& at, auto& s) { AddTree(at, s.biome, s.seed, true); }},
    {"bush", [](auto& at, auto& s) { AddBush(at, s.biome); }},
    {"rock", [](auto& at, auto& s) { AddRock(at, s.biome); }},
    {"crystal", [](auto& at, auto& s) { AddCrystal(at, s.color); }},
    {"cloud", [](auto& at, auto& s) { AddCloud(at, s.seed); }},
};

// The first colour in this list wins, not the first in the address, so "blue_red" gives red.
// Without a colour word the result is the tile colour.
Rgb ColorNamedIn(const Words& words) {
    using namespace palette;
    for (auto [name, color] : {std::pair("red", red), {"blue", blue}, {"green", green}, {"purple", purple}, {"gold", lamp}})
        if (HasAny(words, name)) return color;
    return tile;
}

// Matches every address: a mesh that names no prop becomes a pile of crates, so that a missing model is still visible.
Shared<Content> MakeProp(const std::string& address, const Type*) {
    auto words = SplitName(address);
    auto* prop = std::ranges::find_if(props, [&](auto& one) { return HasAny(words, one.name); });
    auto mesh = MakeShared<Mesh>();
    // The seed hashes the whole address and is cut to three digits, so props with different names
    // can differ in shape while one address keeps its seed.
    PropStyle style{BiomeOf(address), ColorNamedIn(words), int(HashOf(address) % 1000), HasAny(words, "broken")};
    if (prop == std::end(props)) AddSupplies(MeshBuilder(*mesh));
    else prop->add(MeshBuilder(*mesh), style);
    return mesh;
}

// "b002_3" is kind 3 in style 2. An unknown kind is a plain tile.
TileKind TileKindOf(std::string_view address) {
    // A number that cannot be parsed leaves the 0, which ends as a plain tile. Without an
    // underscore rfind gives npos, and adding 1 wraps to 0, so parsing starts at the leading
    // letter and fails the same way.
    int kind = 0;
    std::from_chars(address.data() + address.rfind('_') + 1, address.data() + address.size(), kind);
    // The range is checked before the cast, so no TileKind outside the enumeration is made.
    return kind >= 1 && kind <= int(TileKind::Dark) ? TileKind(kind) : TileKind::Plain;
}

// Numbers from b050 on are the models of buildings.
bool IsTileAddress(std::string_view address) {
    int style = 0;
    // Parsing starts after the first letter and stops at the underscore: "b0012_1" gives style 12,
    // and "b050_1" gives 50, which is refused below.
    std::from_chars(address.data() + 1, address.data() + address.size(), style);
    // After the first letter just digits and underscores may follow, so a name with a further word
    // in it is not a tile.
    return style < 50 && address.find_first_not_of("0123456789_", 1) == address.npos;
}

Shared<Content> MakeTileMesh(const std::string& address, const Type*) {
    return IsTileAddress(address) ? MakeBattleTile(BiomeOf(address), TileKindOf(address)) : nullptr;
}

Shared<Content> MakeLandscapeMesh(const std::string& address, const Type*) { return MakeBattleLandscape(BiomeOf(address)); }

// Turns layout text into a template whose object bears the address as its name. A layout that
// yields no object gives null, which the callers pass on.
Shared<Content> TemplateFromLayout(const std::string& layout, const std::string& address) {
    auto object = ReadLayout(layout, address);
    if (!object) return nullptr;
    object->name = address;
    return MakeShared<Template>(std::move(object));
}

Shared<Content> MakeTileTemplate(const std::string& address, const Type*) {
    if (!IsTileAddress(address)) return nullptr;
    bool summonPoint = TileKindOf(address) == TileKind::SummonPoint;
    // The address goes into the markup unescaped, which works because IsTileAddress has limited
    // its characters. The mesh has the same address as the template, so it leads to MakeTileMesh.
    return TemplateFromLayout("<battle_tile mesh='" + address + "' marks='" + (summonPoint ? "true" : "") + "'/>", address);
}

Shared<Content> MakeFieldScene(const std::string& address, const Type*) {
    auto& biome = BiomeOf(address);
    // The landscape is named after the biome and not after the field, so all fields of one biome
    // refer to the same mesh address.
    return TemplateFromLayout(
        std::string("<object><landscape mesh='landscape_") + biome.name + "' light='" + biome.lighting + "'/></object>", address);
}

// Runs during static initialization. Each registration depends on the one before it returning
// true, because && stops at the first false.
[[maybe_unused]] const bool sceneryAdded = AddPlaceholders(Mesh::rtContent, "*", MakeProp) &&
                                           AddPlaceholders(Mesh::rtContent, "b0*_*", MakeTileMesh) &&
                                           AddPlaceholders(Mesh::rtContent, "landscape_*", MakeLandscapeMesh) &&
                                           AddPlaceholders(Template::rtContent, "b0*_*", MakeTileTemplate) &&
                                           AddPlaceholders(Template::rtContent, "field_*", MakeFieldScene);

}  // namespace
}  // namespace rt::models
