// The tiles of a battle and the landscape around them.
#pragma once
#include "placeholders/scenery/biome.h"
#include "runtime/draw/stage/mesh.h"

namespace rt::models {

constexpr float battleTileRadius = 3.35f;

// The number that ends a tile's address, as in "b001_3".
enum class TileKind { Plain = 1, Path, SummonPoint, Paved, Light, Dark };

MeshPtr MakeBattleTile(const Biome& biome, TileKind kind);
// Leaves room for the 28 tiles, which the battle places itself. Gaps between them show ground, or the river.
MeshPtr MakeBattleLandscape(const Biome& biome);
// The centers of the tiles in the order of their numbers.
std::span<const Vector3> BattleTileCenters();

}  // namespace rt::models
