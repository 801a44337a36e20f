// Volumes in space that rays can hit. Nothing here moves by itself.
#pragma once
#include <optional>
#include <vector>
#include "runtime/draw/camera.h"

namespace rt {

class Collider : public Component {
    COMPONENT(Collider, Component)
    FIELDS(isTrigger)

public:
    // How far along the ray it begins; 0 if the ray sets out inside it.
    virtual std::optional<float> HitBy(const Ray& ray) const = 0;
    // Those that work, in the order in which they came.
    static const std::vector<Collider*>& All();

    bool isTrigger = false;  // a volume, and no thing: rays hit it all the same

protected:
    void OnEnable() override;
    void OnDisable() override;
};

class BoxCollider : public Collider {
    COMPONENT(BoxCollider, Collider)
    FIELDS(center, size)

public:
    std::optional<float> HitBy(const Ray& ray) const override;

    Vector3 center, size{1, 1, 1};  // in the object's own space
};

struct RayHit {
    Collider* collider = nullptr;  // none if nothing was hit
    float distance = 0;
};
// The nearest one on these layers; of equals the first.
RayHit CastRay(const Ray& ray, std::uint32_t layers = ~0u, float farthest = 1e9f);

}  // namespace rt
