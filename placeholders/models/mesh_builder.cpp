/*
 * Turns shape descriptions into vertices and triangle indices that are appended to the mesh behind
 * the builder's pointer. Ball and Box make an outline for Lathe, which, like Tube and Pillow,
 * builds rings for Loft. Loft places, jitters and colors the points, then writes either separate
 * flat triangles or shared vertices with smoothed normals. Fan bypasses Loft and fills the decal
 * list. The methods are const, yet the shared mesh grows with the calls, so new indices are offset
 * by its current vertex count.
 */
#include "placeholders/models/mesh_builder.h"

namespace rt::models {
namespace {

// Unlike Normalized(), keeps the direction of very short vectors, such as the normals of tiny triangles.
Vector3 Unit(Vector3 v) { return v / std::max(v.Length(), 1e-12f); }

// Clamping first keeps a brightened color, whose channels can exceed 1, from wrapping around in
// the byte. The product is truncated, so 0.5 becomes 127.
std::uint8_t ToByte(float value) { return std::uint8_t(std::clamp(value, 0.f, 1.f) * 255); }

std::vector<Vector3> Ring(Vector3 center, Vector3 x, Vector3 z, int sides) {
    // A ring without radius becomes a single point, which Loft closes with one triangle per side
    // instead of two, one of them without area.
    if (x.Length() < 1e-4f) return {center};
    std::vector<Vector3> ring;
    for (int i = 0; i < sides; ++i) {
        float angle = 360.f * float(i) / float(sides);
        ring.push_back(center + x * Cos(angle) + z * Sin(angle));
    }
    return ring;
}

// Each face is weighted by its angle at the vertex.
std::vector<Vector3> SmoothNormals(const std::vector<Vector3>& points, const std::vector<std::uint32_t>& corners) {
    std::vector<Vector3> normals(points.size());
    for (std::size_t i = 0; i < corners.size(); ++i) {
        // Index of the triangle's first corner. For i = 4 it is 3, and the two neighbors are
        // corners 5 and 3, so the winding is kept and the cross products of a triangle's corners
        // point the same way.
        std::size_t first = i - i % 3;
        Vector3 here = points[corners[i]];
        Vector3 a = Unit(points[corners[first + (i + 1) % 3]] - here), b = Unit(points[corners[first + (i + 2) % 3]] - here);
        // The clamp keeps a rounding error just above 1 from turning acos into NaN. The sum is
        // left unnormalized because Add does that.
        normals[corners[i]] += Unit(Cross(a, b)) * std::acos(std::clamp(Dot(a, b), -1.f, 1.f));
    }
    return normals;
}

}  // namespace

std::uint32_t MeshBuilder::Add(Vector3 position, Vector3 normal, Rgb color) const {
    Vector3 n = Unit(normal) * 127;
    mesh->vertices.push_back({.position = position,
                              .normal = {std::int8_t(n.x), std::int8_t(n.y), std::int8_t(n.z)},
                              .shine = std::int8_t(shine * 127),
                              .color = {ToByte(color.x), ToByte(color.y), ToByte(color.z)},
                              .glow = ToByte(glow),
                              .joints = {std::uint8_t(joint)}});
    return std::uint32_t(mesh->vertices.size() - 1);
}

void MeshBuilder::Triangle(Vector3 a, Vector3 b, Vector3 c, Rgb colorA, Rgb colorB, Rgb colorC) const {
    Vector3 n = Cross(b - a, c - a);
    mesh->triangles.insert(mesh->triangles.end(), {Add(a, n, colorA), Add(b, n, colorB), Add(c, n, colorC)});
}

void MeshBuilder::Loft(const std::vector<std::vector<Vector3>>& rings) const {
    std::vector<Vector3> points, colors;
    std::vector<std::uint32_t> corners;
    // A mirroring placement would turn the surface inside out, so join then swaps two corners.
    bool mirrored = Dot(Cross(placement.right, placement.up), placement.forward) < 0;
    auto join = [&](std::uint32_t a, std::uint32_t b, std::uint32_t c) {
        corners.insert(corners.end(), {a, mirrored ? c : b, mirrored ? b : c});
    };
    for (std::size_t i = 0; i < rings.size(); ++i) {
        auto here = std::uint32_t(points.size()), n = std::uint32_t(rings[i].size());
        for (Vector3 p : rings[i]) {
            // The seed depends on how many vertices exist already, so adding a shape earlier
            // changes the jitter of the rough shapes after it.
            int seed = int(mesh->vertices.size() + points.size());
            Vector3 jitter{Chance(seed, 1) - 0.5f, Chance(seed, 2) - 0.5f, Chance(seed, 3) - 0.5f};
            points.push_back(placement.Point(p + jitter * rough));
            colors.push_back(Lerp(low, high, float(i) / float(rings.size() - 1)));
        }
        if (i == 0) continue;
        auto m = std::uint32_t(rings[i - 1].size()), below = here - m;
        for (std::uint32_t j = 0; j < std::max(n, m); ++j) {
            // Two triangles fill the gap between neighbors. With two rings of 4, j = 3 wraps
            // around to (3, 7, 0) and (0, 7, 4). Where one ring is a point, its triangle without
            // area is skipped.
            if (m > 1) join(below + j, here + j % n, below + (j + 1) % m);
            if (n > 1) join(below + (j + 1) % m, here + j, here + (j + 1) % n);
        }
    }
    if (facets) {
        for (auto* c = corners.data(); c < corners.data() + corners.size(); c += 3)
            Triangle(points[c[0]], points[c[1]], points[c[2]], colors[c[0]], colors[c[1]], colors[c[2]]);
        return;
    }
    auto normals = SmoothNormals(points, corners);
    // Must run before the loop that calls Add, since the offset is the vertex count without the
    // new points.
    for (auto corner : corners) mesh->triangles.push_back(corner + std::uint32_t(mesh->vertices.size()));
    for (std::size_t i = 0; i < points.size(); ++i) Add(points[i], normals[i], colors[i]);
}

void MeshBuilder::Lathe(const std::vector<Point>& outline, int sides) const {
    std::vector<std::vector<Vector3>> rings;
    for (auto [radius, y] : outline) rings.push_back(Ring({0, y, 0}, {radius, 0, 0}, {0, 0, radius}, sides ? sides : Count(7)));
    Loft(rings);
}

void MeshBuilder::Ball(Vector3 center, Vector3 radii, int sides, float fromDegrees) const {
    std::vector<Point> outline;
    // At detail 1, a full ball with 6 sides gets int(6 * 180 / 320 + 0.5) = 3 bands, and an upper
    // half gets 2.
    int rings = std::max(2, int(float(Count(sides)) * (90 - fromDegrees) / 320 + 0.5f));
    for (int i = 0; i <= rings; ++i) {
        float angle = Lerp(fromDegrees, 90.f, float(i) / float(rings));
        outline.push_back({Cos(angle), Sin(angle)});
    }
    At(Move(center) * Scale(radii)).Lathe(outline, Count(sides));
}

void MeshBuilder::Box(Vector3 foot, Vector3 size) const {
    // Four sides of radius 0.707 put the corners on the axes. Yaw moves them to 0.5, 0.5 before
    // Scale applies, so `size` is the full edge length.
    At(Move(foot) * Scale(size) * Yaw(45)).Facets().Lathe({{0.707f, 0}, {0.707f, 1}, {0, 1}}, 4);
}

void MeshBuilder::Tube(Vector3 a, Vector3 b, Vector3 c, const std::vector<float>& radii, Vector3 flat, float thin) const {
    std::vector<std::vector<Vector3>> rings;
    int last = int(radii.size()) - 1, steps = last > 1 ? last * std::max(1, int(detail)) : 1;
    auto radius = [&](int k) { return radii[std::size_t(std::clamp(k, 0, last))]; };
    for (int i = 0; i <= steps; ++i) {
        float t = float(i) / float(steps);
        int k = std::min(int(t * float(last)), last - 1);
        float s = t * float(last) - float(k);
        // Rounds the profile between the listed radii, which are still met exactly because s * (1
        // - s) is 0 at both ends. For radii 1, 2, 1, halfway to the 2 gives 1.5 + 0.25 * 0.25 =
        // 1.5625.
        float bulge = last > 1 ? (radius(k) + radius(k + 1) - radius(k - 1) - radius(k + 2)) / 4 : 0;
        float r = Lerp(radius(k), radius(k + 1), s) + bulge * s * (1 - s);
        // `flat` must not run parallel to the curve: `side` would be zero and the ring would
        // shrink to a point.
        Vector3 along = Unit(Lerp(b - a, c - b, t)), side = Unit(Cross(along, flat));
        rings.push_back(Ring(Bezier(a, b, c, t), side * r, Cross(side, along) * (r * thin), Count(4)));
    }
    Loft(rings);
}

void MeshBuilder::Pillow(const std::vector<Point>& outline, float thickness) const {
    std::vector<Vector3> rim(outline.begin(), outline.end());
    Vector3 center;
    for (Vector3 point : rim) center += point / float(rim.size());
    Paint(high, high).Loft({{center + Vector3(0, 0, thickness)}, rim, {center - Vector3(0, 0, thickness)}});
}

void MeshBuilder::Fan(const std::vector<Vector3>& points, Vector3 normal) const {
    auto first = std::uint32_t(mesh->vertices.size()), n = std::uint32_t(points.size()) - 1;
    normal = placement.Direction(normal);
    for (auto& p : points) Add(placement.Point(p), normal, &p == &points[0] ? high : low);
    // The winding follows the given normal, whatever the order of the points. The modulo also
    // joins the last point to the second, so the fan closes around the first.
    bool flip = Dot(Cross(placement.Direction(points[1] - points[0]), placement.Direction(points[2] - points[0])), normal) < 0;
    for (std::uint32_t j = 0; j < n; ++j)
        mesh->decals.insert(mesh->decals.end(), {first, first + 1 + (j + flip) % n, first + 1 + (j + !flip) % n});
}

}  // namespace rt::models
