// Adds simple shapes to a mesh. Every figure, building and tree is made of them. Setters return a modified copy:
//
//  MeshBuilder(mesh).At(Stand(position)).Paint(Hex(0xDC4A44)).Ball({0, 1, 0}, 0.5f);
#pragma once
#include <vector>
#include "placeholders/models/geometry.h"
#include "runtime/draw/stage/mesh.h"

namespace rt::models {

struct MeshBuilder {
    explicit MeshBuilder(Mesh& mesh, float detail = 1) : mesh(&mesh), detail(detail) {}

    Mesh* mesh;
    float detail;  // multiplies the sides and rings of round shapes
    AffineTransform placement;
    Rgb low{1, 1, 1}, high{1, 1, 1};  // the colors of a shape's first and last ring
    float shine = 0, glow = 0, rough = 0;
    int joint = 0;
    bool facets = false;

    MeshBuilder At(const AffineTransform& local) const { return With(&MeshBuilder::placement, placement * local); }
    MeshBuilder At(Vector3 offset) const { return At(Move(offset)); }
    MeshBuilder On(int to) const { return With(&MeshBuilder::joint, to); }
    MeshBuilder Paint(Rgb from, Rgb to) const { return With(&MeshBuilder::low, from).With(&MeshBuilder::high, to); }
    MeshBuilder Paint(Rgb color) const { return Paint(color * Rgb{0.84f, 0.82f, 0.9f}, color); }
    MeshBuilder Metal(Rgb color) const { return Paint(color).With(&MeshBuilder::shine, 1.f); }
    MeshBuilder Glow(Rgb color, float amount = 1) const { return Paint(color, color).With(&MeshBuilder::glow, amount); }
    // Flat shading, with the vertices jittered by `roughness`.
    MeshBuilder Facets(float roughness = 0) const {
        return With(&MeshBuilder::facets, true).With(&MeshBuilder::rough, roughness);
    }

    using Point = Vector2;
    // Revolves an outline of (radius, height) points, listed from the bottom up, about y. 0 sides means round.
    void Lathe(const std::vector<Point>& outline, int sides = 0) const;
    void Ball(Vector3 center, Vector3 radii, int sides = 6, float fromDegrees = -90) const;
    void Ball(Vector3 center, float radius, int sides = 6) const { Ball(center, {radius, radius, radius}, sides); }
    void Box(Vector3 foot, Vector3 size) const;  // has no bottom face
    // Follows the Bezier curve a, b, c with these radii, scaled by `thin` in the direction `flat`.
    void Tube(Vector3 a, Vector3 b, Vector3 c, const std::vector<float>& radii, Vector3 flat = {0.1f, 0.1f, 1},
              float thin = 1) const;
    void Rod(Vector3 from, Vector3 to, float radius) const { Tube(from, Lerp(from, to, 0.5f), to, {radius, radius}); }
    // A counter-clockwise outline in the x, y plane that bulges to both sides.
    void Pillow(const std::vector<Point>& outline, float thickness) const;
    // A decal: a triangle fan around the first point, which gets the color `high`.
    void Fan(const std::vector<Vector3>& points, Vector3 normal) const;
    // In mesh space: ignores `placement`.
    void Triangle(Vector3 a, Vector3 b, Vector3 c, Rgb colorA, Rgb colorB, Rgb colorC) const;
    // Joins rings of equal size, or single points, into a surface.
    void Loft(const std::vector<std::vector<Vector3>>& rings) const;
    std::uint32_t Add(Vector3 position, Vector3 normal, Rgb color) const;
    int Count(int sides) const { return std::max(3, int(float(sides) * detail + 0.5f)); }

    template <class T> MeshBuilder With(T MeshBuilder::* field, T value) const {
        MeshBuilder copy = *this;
        copy.*field = value;
        return copy;
    }
};

}  // namespace rt::models
