// Triangle meshes: one format for model files and generated placeholders.
#pragma once
#include <cstdint>
#include <span>
#include <string>
#include <vector>
#include "runtime/base/math.h"
#include "runtime/content/content.h"

namespace rt {

constexpr std::size_t maxJoints = 64;  // per mesh, so that it renders in one draw call

struct Vertex {
    Vector3 position;
    std::int8_t normal[3] = {0, 127, 0}, shine = 0;     // shine: strength of the toon highlight
    std::uint8_t color[3] = {255, 255, 255}, glow = 0;  // glow: how much of the lighting it ignores
    std::uint8_t joints[4] = {}, weights[4] = {255};
    Vector2 uv;
};

// An axis-aligned box.
struct Bounds {
    Vector3 center, size;
    float Radius() const { return size.Length() / 2; }
};

// Computes the poses of a skinned mesh. Joints are matrices, not objects, and are only evaluated on demand.
class Rig {
public:
    virtual ~Rig() = default;
    virtual std::size_t JointCount() const = 0;
    // Writes one matrix per joint, from the mesh at rest to the posed model. An unknown clip gives the rest pose.
    virtual void Pose(std::string_view clip, float seconds, std::span<AffineTransform> joints) const = 0;
    virtual float ClipLength(std::string_view /*clip*/) const { return 0; }  // 0 if unknown
};

// Front faces are clockwise, so that Cross(b - a, c - a) points outwards. Call Changed() after editing a mesh that has been used.
class Mesh : public Content {
public:
    static const ContentKind rtContent;  // glTF 2 files

    std::vector<Vertex> vertices;
    std::vector<std::uint32_t> triangles;
    std::vector<std::uint32_t> decals;  // more triangles that lie on a surface: no outline, no collision
    // Consecutive ranges of `triangles` with their textures. Empty for a mesh that only has vertex colors.
    struct Section {
        std::size_t end;
        Shared<const Texture> texture;
    };
    std::vector<Section> sections;
    Shared<const Rig> rig;  // null for a rigid mesh

    Mesh() = default;
    Mesh(const Mesh& other);
    Mesh& operator=(const Mesh&) = delete;
    ~Mesh() override;
    // Adds a transformed copy of the vertices of another mesh, without its rig.
    void Append(const Mesh& other, const AffineTransform& transform = {});
    void Changed();
    const Bounds& GetBounds() const;  // of the rest pose
    // For the renderer: an id that is unique among all meshes and their edits, assigned on first use.
    std::uint64_t Version() const;

private:
    mutable std::uint64_t version = 0;
    mutable Bounds bounds;
    mutable bool hasBounds = false;
};
using MeshPtr = Shared<Mesh>;

}  // namespace rt
