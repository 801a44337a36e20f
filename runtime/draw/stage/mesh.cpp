/*
 * Edits triangle meshes and caches two things derived from them: an id under which the renderer
 * keeps uploaded buffers, and the rest-pose bounds. Both are computed on demand and dropped by
 * Changed(), which Append calls itself. After a direct edit without that call, the old buffers and
 * bounds stay in use.
 */
#include "runtime/draw/stage/mesh.h"

#include "runtime/draw/stage/stage_gl.h"

namespace rt {

// The id and bounds are left out, so the copy gets its own and does not release the original's
// buffers.
Mesh::Mesh(const Mesh& other)
    : Content(other),
      vertices(other.vertices),
      triangles(other.triangles),
      decals(other.decals),
      sections(other.sections),
      rig(other.rig) {}

Mesh::~Mesh() { Changed(); }

std::uint64_t Mesh::Version() const {
    static std::uint64_t last = 0;
    if (!version) version = ++last;
    return version;
}

void Mesh::Append(const Mesh& other, const AffineTransform& transform) {
    auto base = std::uint32_t(vertices.size());
    for (Vertex vertex : other.vertices) {
        vertex.position = transform.Point(vertex.position);
        auto& n = vertex.normal;
        Vector3 normal = transform.Direction({float(n[0]), float(n[1]), float(n[2])}).Normalized() * 127;
        std::ranges::copy(std::array{std::int8_t(normal.x), std::int8_t(normal.y), std::int8_t(normal.z)}, n);
        vertices.push_back(vertex);
    }
    std::size_t start = triangles.size();
    // Triangles after the last section have no texture. They first get a section of their own, or
    // the first appended texture would spread over them.
    if (!other.sections.empty() && start > (sections.empty() ? 0 : sections.back().end)) sections.push_back({start, nullptr});
    for (auto& section : other.sections) sections.push_back({start + section.end, section.texture});

    // A mirroring transform reverses the winding, so two corners are swapped: 0, 1, 2 becomes 0,
    // 2, 1 and still faces outwards.
    bool mirrored = Dot(Cross(transform.right, transform.up), transform.forward) < 0;
    auto copy = [&](const std::vector<std::uint32_t>& from, std::vector<std::uint32_t>& to) {
        for (std::size_t i = 0; i + 2 < from.size(); i += 3)
            to.insert(to.end(), {base + from[i], base + from[i + 1 + mirrored], base + from[i + 2 - mirrored]});
    };
    copy(other.triangles, triangles);
    copy(other.decals, decals);
    Changed();
}

void Mesh::Changed() {
    if (version) stage::ReleaseMesh(std::exchange(version, 0));
    hasBounds = false;
}

const Bounds& Mesh::GetBounds() const {
    if (std::exchange(hasBounds, true)) return bounds;
    // A file's bind pose may differ from its rest pose, for example by the scale of a root node.
    std::vector<AffineTransform> joints(rig ? rig->JointCount() : 0);
    if (rig) rig->Pose({}, 0, joints);
    auto atRest = [&](const Vertex& vertex) {
        if (joints.empty()) return vertex.position;
        Vector3 sum;
        // Byte weights count as fractions of 255; the default {255} follows the first joint alone.
        for (int k = 0; k < 4; ++k) sum += joints.at(vertex.joints[k]).Point(vertex.position) * (float(vertex.weights[k]) / 255);
        return sum;
    };
    Vector3 low = vertices.empty() ? Vector3() : atRest(vertices[0]), high = low;
    for (auto& vertex : vertices) {
        Vector3 p = atRest(vertex);
        low = {std::min(low.x, p.x), std::min(low.y, p.y), std::min(low.z, p.z)};
        high = {std::max(high.x, p.x), std::max(high.y, p.y), std::max(high.z, p.z)};
    }
    return bounds = {(low + high) / 2, high - low};
}

}  // namespace rt
