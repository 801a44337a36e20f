#include "runtime/physics/collider.h"

#include "runtime/base/type.h"
#include "runtime/object/object.h"
#include "runtime/object/transform.h"

namespace rt {

REGISTER(Collider)
REGISTER(BoxCollider)

namespace {

std::vector<Collider*> colliders;

}  // namespace

const std::vector<Collider*>& Collider::All() { return colliders; }
void Collider::OnEnable() { colliders.push_back(this); }
void Collider::OnDisable() { std::erase(colliders, this); }

// Slab test in local space.
std::optional<float> BoxCollider::HitBy(const Ray& ray) const {
    auto& space = GetTransform();
    Vector3 from = space.ToLocal(ray.origin) - center, way = space.ToLocal(ray.origin + ray.direction) - center - from;
    float enters = 0, leaves = 1e9f;
    for (auto axis : {&Vector3::x, &Vector3::y, &Vector3::z}) {
        float half = std::abs(size.*axis) / 2, at = from.*axis, speed = way.*axis;
        if (speed == 0) {
            if (std::abs(at) > half) return {};
            continue;
        }
        float low = (-half - at) / speed, high = (half - at) / speed;
        enters = std::max(enters, std::min(low, high));
        leaves = std::min(leaves, std::max(low, high));
    }
    if (enters > leaves) return {};
    return enters;
}

RayHit CastRay(const Ray& ray, std::uint32_t layers, float farthest) {
    RayHit nearest{nullptr, farthest};
    for (auto* collider : colliders) {
        if (!collider->IsWorking() || !(layers >> collider->GetObject().layer & 1)) continue;
        if (auto distance = collider->HitBy(ray); distance && *distance < nearest.distance) nearest = {collider, *distance};
    }
    return nearest;
}

}  // namespace rt
