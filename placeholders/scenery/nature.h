// Plants, rocks and clouds. Each stands at the builder's origin; a tree is about 3.5 units tall.
#pragma once
#include "placeholders/models/mesh_builder.h"
#include "placeholders/scenery/biome.h"

namespace rt::models {

// One of the biome's two kinds of tall vegetation: pine or leafy tree, cactus or palm, and so on.
void AddTree(const MeshBuilder& at, const Biome& biome, int seed, bool highland);
void AddRock(const MeshBuilder& at, const Biome& biome);
void AddBush(const MeshBuilder& at, const Biome& biome);
void AddCrystal(const MeshBuilder& at, Rgb color);
// Grass with the occasional flowers; pebbles where no grass grows.
void AddTuft(const MeshBuilder& at, const Biome& biome, Rgb ground, int seed);
// An irregular flat spot.
void AddPatch(const MeshBuilder& at, float radius, Rgb color, int seed, int corners = 9);
void AddCloud(const MeshBuilder& at, int seed);
// Clouds all around the horizon, at heights from `lowest` to `lowest + spread`.
void AddCloudRing(const MeshBuilder& at, float lowest, float spread);

}  // namespace rt::models
