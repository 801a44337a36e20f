// Hexagon coordinates, and the component that gives a map tile its position in the grid.
#pragma once
#include "game/ui/screen.h"
#include "runtime/draw/stage/mesh.h"

namespace game {

ENUM(MapShape, Rectangle, Hexagon, Parrallelogram, Triangle)
ENUM(HexOrientation, Pointy, Flat)  // what points along +z: a corner or a side

struct OffsetIndex {
    int row = 0, col = 0;
    friend bool operator==(OffsetIndex, OffsetIndex) = default;
};

// In a valid index, x + y + z is 0.
struct CubeIndex {
    CubeIndex() = default;
    constexpr CubeIndex(int x, int y, int z) : x(x), y(y), z(z) {}
    constexpr CubeIndex(int x, int z) : x(x), y(-x - z), z(z) {}

    int x = 0, y = 0, z = 0;
    FIELDS(x, y, z)

    friend CubeIndex operator+(CubeIndex a, CubeIndex b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend bool operator==(CubeIndex, CubeIndex) = default;
    std::string ToString() const;  // "[1,0,-1]"

    // Unused interface (docs/architecture.md)
    bool Equals(const CubeIndex* other) const { return other && *this == *other; }
    int GetHashCode() const;
};

class Tile : public Component {
    COMPONENT(Tile, Component)
    FIELDS(index)

public:
    static Vector3 Corner(Vector3 origin, float radius, int corner, HexOrientation orientation);  // at height 0
    static MeshPtr GetHexMesh(float radius, HexOrientation orientation);

    // "Even" and "odd" name the columns (flat) or rows (pointy) that are shifted by half a tile.
    static OffsetIndex CubeToEvenFlat(CubeIndex c) { return {c.z + HalfUp(c.x), c.x}; }
    static OffsetIndex CubeToOddFlat(CubeIndex c) { return {c.z + HalfDown(c.x), c.x}; }
    static OffsetIndex CubeToEvenPointy(CubeIndex c) { return {c.z, c.x + HalfUp(c.z)}; }
    static OffsetIndex CubeToOddPointy(CubeIndex c) { return {c.z, c.x + HalfDown(c.z)}; }
    static CubeIndex EvenFlatToCube(OffsetIndex o) { return {o.col, o.row - HalfUp(o.col)}; }
    static CubeIndex OddFlatToCube(OffsetIndex o) { return {o.col, o.row - HalfDown(o.col)}; }
    static CubeIndex EvenPointyToCube(OffsetIndex o) { return {o.col - HalfUp(o.row), o.row}; }
    static CubeIndex OddPointyToCube(OffsetIndex o) { return {o.col - HalfDown(o.row), o.row}; }

    // These do nothing if the tile has no outline.
    void LineColour(Color colour) { LineColour(colour, colour); }
    void LineColour(Color start, Color end);
    void LineWidth(float width) { LineWidth(width, width); }
    void LineWidth(float start, float end);

    friend std::unique_ptr<Tile> operator+(const Tile& a, const Tile& b);  // belongs to no object

    CubeIndex index;

    // For path searches.
    int MoveCost = 0, GCost = 0, HCost = 0;
    Ref<Tile> Parent;

private:
    static int HalfUp(int n) { return (n + (n & 1)) / 2; }
    static int HalfDown(int n) { return (n - (n & 1)) / 2; }

public:
    // Unused interface (docs/architecture.md)
    int FCost() const { return GCost + HCost; }
};

}  // namespace game
