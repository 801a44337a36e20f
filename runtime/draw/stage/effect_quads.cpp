/*
 * Builds world-space quads for effects and gathers them from the components that show them. A
 * source joins a global list in ShowQuads and leaves it in HideQuads; Collect asks the working
 * ones on the wanted layers to add their quads. A reference returned by one of the Add helpers may
 * dangle once another quad is added to the same list.
 */
#include "runtime/draw/stage/effect_quads.h"

#include "runtime/object/object.h"

#include <numbers>

namespace rt {
namespace {

auto& quadSources = *new std::vector<QuadSource*>;  // leaked: used during static destruction

// The two axes, rotated in their plane.
std::pair<Vector3, Vector3> RotatedAxes(Vector3 x, Vector3 y, float degrees) {
    if (degrees == 0) return {x, y};
    float radians = degrees * (std::numbers::pi_v<float> / 180), c = std::cos(radians), s = std::sin(radians);
    // At 90 degrees, x becomes y and y becomes -x.
    return {x * c + y * s, y * c - x * s};
}

}  // namespace

EffectQuad& EffectQuads::AddBillboard(Vector3 at, float radius, EffectShape shape, Color color, float cover, float degrees) {
    auto [right, up] = RotatedAxes(camera.right * radius, camera.up * radius, degrees);
    return air.emplace_back(at + (camera.origin - at).Normalized() * radius, right, up, color, cover, shape);
}

EffectQuad& EffectQuads::AddGroundMark(Vector3 at, float radius, EffectShape shape, Color color, float cover, float degrees) {
    auto [right, up] = RotatedAxes({radius, 0, 0}, {0, 0, radius}, degrees);
    return ground.emplace_back(at + Vector3(0, 0.06f, 0), right, up, color, cover, shape);
}

EffectQuad& EffectQuads::AddStreak(Vector3 head, Vector3 tail, float halfWidth, Color color, EffectShape shape, float cover) {
    // The side is perpendicular to both the streak and the view. The upper end is the tail, so a
    // beam fades towards it.
    Vector3 center = (head + tail) / 2, side = Cross(tail - head, center - camera.origin).Normalized();
    return air.emplace_back(center, side * halfWidth, (tail - head) / 2, color, cover, shape);
}

void QuadSource::Collect(std::uint32_t layers, EffectQuads& quads) {
    // Layer 3 needs bit 3 of the mask. AddQuads must not show or hide sources, as that would
    // change the list during the loop.
    for (auto* source : quadSources)
        if (source->owner->IsWorking() && layers >> source->owner->GetObject().layer & 1) source->AddQuads(quads);
}

void QuadSource::ShowQuads(Component& self) {
    // A second call changes the owner but adds no second entry.
    if (!std::exchange(owner, &self)) quadSources.push_back(this);
}

void QuadSource::HideQuads() {
    if (std::exchange(owner, nullptr)) std::erase(quadSources, this);
}

}  // namespace rt
