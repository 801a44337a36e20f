// Collision volumes and ray casts. There is no simulation here.
#pragma once
#include <optional>
#include <vector>
#include "runtime/draw/camera.h"

namespace rt {

class Collider : public Component {
    COMPONENT(Collider, Component)
    FIELDS(isTrigger)

public:
    // Distance along the ray to the surface; 0 if the ray starts inside.
    virtual std::optional<float> HitBy(const Ray& ray) const = 0;
    // The enabled colliders, in the order in which they were enabled.
    static const std::vector<Collider*>& All();

    bool isTrigger = false;  // rays hit triggers too

protected:
    void OnEnable() override;
    void OnDisable() override;
};

class BoxCollider : public Collider {
    COMPONENT(BoxCollider, Collider)
    FIELDS(center, size)

public:
    std::optional<float> HitBy(const Ray& ray) const override;

    Vector3 center, size{1, 1, 1};  // in local space
};

struct RayHit {
    Collider* collider = nullptr;  // null if nothing was hit
    float distance = 0;
};
// The nearest hit on these layers; the first collider wins a tie.
RayHit CastRay(const Ray& ray, std::uint32_t layers = ~0u, float farthest = 1e9f);

}  // namespace rt
