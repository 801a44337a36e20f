#include "runtime/navigation/nav_field.h"

#include "runtime/base/static_reset.h"

#include <array>
#include <limits>

namespace rt {
namespace {

constexpr float infinity = std::numeric_limits<float>::infinity();
constexpr float cos30 = 0.8660254f;
// Edge k lies between corners k and k + 1.
constexpr Vector3 edgeNormals[6] = {{cos30, 0, 0.5f},   {0, 0, 1},  {-cos30, 0, 0.5f},
                                    {-cos30, 0, -0.5f}, {0, 0, -1}, {cos30, 0, -0.5f}};
constexpr Vector3 cornerDirections[6] = {{1, 0, 0},  {0.5f, 0, cos30},   {-0.5f, 0, cos30},
                                         {-1, 0, 0}, {-0.5f, 0, -cos30}, {0.5f, 0, -cos30}};

class Hexagons {
public:
    Hexagons(std::span<const Vector3> centers, float radius) : radius(radius), apothem(radius * cos30), height(centers[0].y) {
        for (Vector3 center : centers) tiles.push_back({Flat(center)});
        for (auto& tile : tiles)
            for (int k = 0; k < 6; ++k) {
                Vector3 expected = tile.center + edgeNormals[k] * (2 * apothem);
                int nearest = NearestTile(expected);
                tile.neighbors[k] = Distance(tiles[nearest].center, expected) < radius * 0.1f ? nearest : -1;
            }
        for (int i = 0; i < int(tiles.size()); ++i) {
            MarkIsland(i, i);
            for (int k = 0; k < 6; ++k)
                if (tiles[i].neighbors[k] < 0) outline.push_back({Corner(i, k), Corner(i, (k + 1) % 6) - Corner(i, k), i});
        }
        FillGrid();
        FindWaypoints();
        ConnectWaypoints();
    }

    struct Location {
        Vector3 point;
        int tile;
    };

    // The nearest point of the field, or of one of its islands.
    Location Snap(Vector3 point, int island = -1) const {
        point = Flat(point);
        if (int tile = NearestTile(point); Inside(point, tile) && (island < 0 || tiles[tile].island == island))
            return {point, tile};
        Location best{};
        float least = infinity;
        for (auto& [start, edge, tile] : outline) {
            if (island >= 0 && tiles[tile].island != island) continue;
            Vector3 onEdge = start + edge * std::clamp(Dot(point - start, edge) / edge.SquaredLength(), 0.f, 1.f);
            if (float squared = (onEdge - point).SquaredLength(); squared < least) {
                least = squared;
                best = {onEdge, tile};
            }
        }
        // Slightly inside, so that a line along the outline is not lost to rounding.
        best.point = Lerp(best.point, tiles[best.tile].center, 1e-4f);
        return best;
    }

    void FindPath(Vector3 from, Vector3 to, NavPath& path) const {
        Location start = Snap(from), goal = Snap(to);
        bool connected = tiles[start.tile].island == tiles[goal.tile].island;
        if (!connected) goal = Snap(to, tiles[start.tile].island);
        path.corners.push_back(start.point);
        if (Visible(start, goal.point) || AddWaypoints(start, goal, path.corners)) path.corners.push_back(goal.point);
        else connected = false;
        path.status = connected ? NavPathStatus::Complete : NavPathStatus::Partial;
    }

private:
    struct Tile {
        Vector3 center;
        std::array<int, 6> neighbors{};  // across each edge; -1 at the outline
        int island = -1;
    };
    struct Edge {
        Vector3 start, edge;
        int tile;
    };
    struct Route {
        float length = infinity;
        std::size_t next = 0;
    };

    Vector3 Flat(Vector3 point) const { return {point.x, height, point.z}; }
    Vector3 Corner(int tile, int k) const { return tiles[tile].center + cornerDirections[k] * radius; }

    std::size_t CellOf(Vector3 point) const {
        auto index = [this](float at) {
            return std::size_t(std::min(std::max(0.f, (at / extent + 1) * gridSize / 2), gridSize - 1.f));
        };
        return index(point.x - middle.x) * gridSize + index(point.z - middle.z);  // 0 for NaN
    }

    void FillGrid() {
        for (auto& tile : tiles) middle += tile.center / float(tiles.size());
        for (auto& tile : tiles) extent = std::max(extent, Distance(tile.center, middle));
        std::vector<int> nearest;
        for (int cell = 0; cell < gridSize * gridSize; ++cell) {
            Vector3 offset(float(cell / gridSize) + 0.5f, 0, float(cell % gridSize) + 0.5f);
            nearest.push_back(NearestTile(middle + (offset * (2.f / gridSize) - Vector3(1, 0, 1)) * extent));
        }
        grid = std::move(nearest);
    }

    // Equal hexagons are the Voronoi cells of their centers.
    int NearestTile(Vector3 point) const {
        if (!grid.empty()) {
            int guess = grid[CellOf(point)];
            if (Inside(point, guess)) return guess;
            for (int neighbor : tiles[guess].neighbors)
                if (neighbor >= 0 && Inside(point, neighbor)) return neighbor;
        }
        int best = 0;
        float least = infinity;
        for (int i = 0; i < int(tiles.size()); ++i) {
            float x = point.x - tiles[i].center.x, z = point.z - tiles[i].center.z, squared = x * x + z * z;
            best = squared < least ? i : best;
            least = std::min(least, squared);
        }
        return best;
    }

    bool Inside(Vector3 point, int tile) const {
        float x = std::abs(point.x - tiles[tile].center.x), z = std::abs(point.z - tiles[tile].center.z);
        return std::max(z, x * cos30 + z * 0.5f) <= apothem + 1e-4f;
    }

    void MarkIsland(int tile, int island) {
        if (tile < 0 || tiles[tile].island >= 0) return;
        tiles[tile].island = island;
        for (int neighbor : tiles[tile].neighbors) MarkIsland(neighbor, island);
    }

    // Walks from tile to tile along the line.
    bool Visible(Location from, Vector3 to) const {
        Vector3 line = to - from.point;
        int tile = from.tile;
        for (std::size_t step = 0; step <= 2 * tiles.size(); ++step) {
            Vector3 offset = from.point - tiles[tile].center;
            float first = 1, second = 1;
            int exit = -1, otherExit = -1;
            for (int k = 0; k < 6; ++k) {
                float along = Dot(line, edgeNormals[k]), toEdge = apothem - Dot(offset, edgeNormals[k]);
                if (along <= 1e-6f || along - toEdge <= 1e-3f) continue;  // it ends inside, or runs along the edge
                float crossing = toEdge / along;
                if (crossing < first) {
                    second = std::exchange(first, crossing);
                    otherExit = std::exchange(exit, k);
                } else if (crossing < second) {
                    second = crossing;
                    otherExit = k;
                }
            }
            if (exit < 0) return true;
            int next = tiles[tile].neighbors[exit];
            if (next < 0 && otherExit >= 0 && second - first < 1e-4f) next = tiles[tile].neighbors[otherExit];  // at a corner
            if (next < 0) return first > 1 - 1e-4f;
            tile = next;
        }
        return false;
    }

    // A shortest path turns only at concave corners of the outline, where exactly two tiles meet.
    void FindWaypoints() {
        for (int i = 0; i < int(tiles.size()); ++i)
            for (int k = 0; k < 6; ++k) {
                int before = tiles[i].neighbors[(k + 5) % 6], after = tiles[i].neighbors[k], other = std::max(before, after);
                if ((before < 0) == (after < 0) || other < i) continue;
                Vector3 inward = (tiles[i].center + tiles[other].center - Corner(i, k) * 2).Normalized();
                waypoints.push_back({Corner(i, k) + inward * 0.01f, i});
            }
    }

    // Floyd-Warshall over the visibility graph of the waypoints.
    void ConnectWaypoints() {
        std::size_t n = waypoints.size();
        routes.resize(n * n);
        for (std::size_t i = 0; i < n; ++i)
            for (std::size_t j = 0; j < n; ++j)
                if (Visible(waypoints[i], waypoints[j].point))
                    routes[i * n + j] = {Distance(waypoints[i].point, waypoints[j].point), j};
        for (std::size_t k = 0; k < n; ++k)
            for (std::size_t i = 0; i < n; ++i)
                for (std::size_t j = 0; j < n; ++j)
                    if (float length = routes[i * n + k].length + routes[k * n + j].length; length < routes[i * n + j].length)
                        routes[i * n + j] = {length, routes[i * n + k].next};
    }

    bool AddWaypoints(Location start, Location goal, std::vector<Vector3>& corners) const {
        std::size_t n = waypoints.size(), first = 0, last = 0;
        float best = infinity;
        for (std::size_t i = 0; i < n; ++i) {
            float toFirst = Distance(start.point, waypoints[i].point);
            if (toFirst + Distance(waypoints[i].point, goal.point) >= best || !Visible(start, waypoints[i].point)) continue;
            for (std::size_t j = 0; j < n; ++j) {
                float length = toFirst + routes[i * n + j].length + Distance(waypoints[j].point, goal.point);
                if (length >= best || !Visible(goal, waypoints[j].point)) continue;
                best = length;
                first = i;
                last = j;
            }
        }
        if (best == infinity) return false;
        for (; first != last; first = routes[first * n + last].next) corners.push_back(waypoints[first].point);
        corners.push_back(waypoints[last].point);
        return true;
    }

    static constexpr int gridSize = 64;
    float radius, apothem, height, extent = 1;
    Vector3 middle;
    std::vector<Tile> tiles;
    std::vector<Edge> outline;
    std::vector<int> grid;  // the tile nearest to the middle of each cell, which is nearly always right for the whole cell
    std::vector<Location> waypoints;
    std::vector<Route> routes;  // from waypoint i to j at i * waypoints.size() + j
};

std::optional<Hexagons> currentField;

const rt::StaticReset cleared(rt::Lifetime::Run, NavField::Remove);

}  // namespace

float NavPath::Length() const {
    float length = 0;
    for (std::size_t i = 1; i < corners.size(); ++i) length += Distance(corners[i - 1], corners[i]);
    return length;
}

void NavField::Build(std::span<const Vector3> tileCenters, float tileRadius) {
    currentField.reset();
    if (!tileCenters.empty()) currentField.emplace(tileCenters, tileRadius);
}

void NavField::Remove() { currentField.reset(); }

std::optional<Vector3> NavField::Sample(Vector3 point, float maxDistance) {
    if (!currentField) return {};
    Vector3 nearest = currentField->Snap(point).point;
    return Distance(nearest, point) <= maxDistance ? std::optional(nearest) : std::nullopt;
}

bool NavField::CalculatePath(Vector3 from, Vector3 to, NavPath& path) {
    path.corners.clear();
    path.status = NavPathStatus::Invalid;
    if (currentField) currentField->FindPath(from, to, path);
    return currentField.has_value();
}

}  // namespace rt
