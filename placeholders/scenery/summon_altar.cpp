// The meshes of the summoning circle: the altar with its pillars, the orb, and the shards that circle it.
#include "placeholders/models/mesh_builder.h"
#include "placeholders/scenery/biome.h"
#include "placeholders/scenery/nature.h"
#include "runtime/content/content.h"

namespace rt::models {
namespace {

constexpr Rgb altarStone = Hex(0xB4B0D8), altarGold = Hex(0xFFC850), altarLight = Hex(0xA8E4FF);

// Two five-sided cones joined at their widest ring. The origin is in the middle, and the whole is
// 2.8 * size tall.
void AddShard(const MeshBuilder& at, Rgb color, float size) {
    at.Glow(color, 0.75f).Facets().Lathe({{0, -1.4f * size}, {0.7f * size, 0}, {0, 1.4f * size}}, 5);
}

void AddAltarPillar(const MeshBuilder& at) {
    at.Paint(altarStone).Facets().Lathe({{1, 0}, {1, 0.6f}, {0.62f, 0.8f}, {0.52f, 4.6f}, {0.9f, 5}, {0.9f, 5.3f}, {0, 5.3f}}, 8);
    at.Metal(altarGold).Lathe({{0.62f, 3.8f}, {0.7f, 3.95f}, {0.6f, 4.1f}}, 8);
    // The shard's lower tip is at 6.6 - 1.4 * 0.65 = 5.69, so it hovers above the pillar's top at
    // 5.3.
    AddShard(at.At({0, 6.6f, 0}), altarLight, 0.65f);
}

void AddAltar(const MeshBuilder& at) {
    at.Paint(Hex(0x2C3868), Hex(0x4C5890)).Lathe({{90, -0.6f}, {14, -0.5f}, {0, -0.5f}}, 24);
    at.Paint(altarStone * 0.7f).Facets().Lathe({{11.6f, -0.5f}, {11.4f, 0}, {0, 0}}, 24);
    at.Paint(altarStone * 0.5f).Facets().Lathe({{7.4f, 0}, {7.2f, 0.4f}, {0, 0.4f}}, 24);
    // A gold ring over the edge of the upper step, rising 0.08 above it.
    at.Metal(altarGold).Lathe({{7.25f, 0.36f}, {7.1f, 0.48f}, {6.9f, 0.41f}}, 48);
    // The angles mirror each other around 90 degrees and leave a gap of 156 degrees, from 192 to
    // 348. At radius 10 the pillars stand between the upper step and the rim of the altar.
    for (float degrees : {-12.f, 28.f, 68.f, 112.f, 152.f, 192.f}) AddAltarPillar(at.At(Around(degrees, 10)));
    for (int i = 0; i < 46; ++i) {
        // The trees stand 27 to 41 units out, sunk to -0.6, because the ground slopes from -0.5 to
        // -0.6 and they would otherwise float.
        auto foot = Around(float(i) * 360 / 46, 27 + 14 * Chance(i)) - Vector3(0, 0.6f, 0);
        AddTree(at.At(Stand(foot, 0, 1.8f + Chance(i, 1))), BiomeOf("meadow"), i, true);
    }
}

Shared<Content> MakeSummonMesh(const std::string& address, const Type*) {
    auto mesh = MakeShared<Mesh>();
    MeshBuilder builder(*mesh);
    // The registered pattern matches more than these three names; other addresses give null.
    if (address == "summon_altar") AddAltar(builder);
    else if (address == "summon_orb") AddShard(builder, Hex(0xFFF0C0), 1.1f);
    else if (address != "summon_shards") return nullptr;
    else
        for (int i = 0; i < 10; ++i) AddShard(builder.At(Around(float(i) * 36, 4)), i % 2 ? altarLight : Hex(0xFFB0E8), 0.36f);
    return mesh;
}

[[maybe_unused]] const bool summonMeshesAdded = AddPlaceholders(Mesh::rtContent, "summon_*", MakeSummonMesh);

}  // namespace
}  // namespace rt::models
