/*
 * Computes the corners and the flat mesh of a hexagon, and hashes, prints and adds hexagon
 * coordinates. The mesh is built from the same corner function that is open to other callers, so
 * both agree on where a tile ends.
 */
#include "game/competitive/war_map/tile.h"

#include <numbers>
#include "runtime/draw/stage/line_renderer.h"

namespace game {

REGISTER(CubeIndex)
REGISTER(Tile)

int CubeIndex::GetHashCode() const {
    // Unsigned arithmetic wraps around, where a signed sum could overflow. z is left out because x
    // and y determine it in a valid index.
    auto bits = [](int number) { return std::uint32_t(number); };
    return int(bits(x) ^ (bits(y) + (bits(x) << 6) + bits(x >> 2) + 0x278DDE80u));
}

std::string CubeIndex::ToString() const { return Format("[{0},{1},{2}]", x, y, z); }

Vector3 Tile::Corner(Vector3 origin, float radius, int corner, HexOrientation orientation) {
    // Flat hexagons have corner 0 on +x. Pointy ones are turned by 30 degrees, so their corner 1
    // lies at 90 degrees, on +z.
    float angle = float(60 * corner + (orientation == HexOrientation::Pointy ? 30 : 0)) * std::numbers::pi_v<float> / 180;
    return {origin.x + radius * std::cos(angle), 0, origin.z + radius * std::sin(angle)};
}

MeshPtr Tile::GetHexMesh(float radius, HexOrientation orientation) {
    constexpr Vector2 uvs[] = {{0.5f, 1}, {1, 0.75f}, {1, 0.25f}, {0.5f, 0}, {0, 0.25f}, {0, 0.75f}};
    auto mesh = MakeShared<Mesh>();
    mesh->name = "Hexagonal Plane";
    for (int i = 0; i < 6; ++i) mesh->vertices.push_back({.position = Corner({}, radius, i, orientation), .uv = uvs[i]});
    // Four triangles cover the six corners without a center vertex. All are wound against the
    // corner order, so they face the same way.
    mesh->triangles = {0, 2, 1, 0, 5, 2, 2, 5, 3, 3, 5, 4};
    return mesh;
}

void Tile::LineColour(Color start, Color end) {
    auto* line = Get<LineRenderer>();
    if (!line) return;
    line->startColor = start;
    line->endColor = end;
}

void Tile::LineWidth(float start, float end) {
    auto* line = Get<LineRenderer>();
    if (!line) return;
    line->startWidth = start;
    line->endWidth = end;
}

std::unique_ptr<Tile> operator+(const Tile& a, const Tile& b) {
    auto sum = std::make_unique<Tile>();
    sum->index = a.index + b.index;
    return sum;
}

}  // namespace game
