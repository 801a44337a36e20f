// Collision volumes and the queries on them. There is no simulation: a query scans the working colliders in creation order,
// so it sees every move made earlier in the frame and its results have a stable order. Triggers are hit like any other.
#pragma once
#include <optional>
#include <vector>
#include "runtime/draw/camera.h"

namespace rt {

// An axis-aligned box in world space.
struct ColliderBounds {
    Vector3 center, size;
};

struct OrientedBox {
    Vector3 center, halfExtents;
    Quaternion rotation;
    Vector3 ClosestPoint(Vector3 point) const;
    bool Overlaps(const OrientedBox& other) const;
    ColliderBounds Bounds() const;
};

class Collider : public Component {
    COMPONENT(Collider, Component)
    FIELDS(isTrigger)

public:
    // Distance along the ray to the surface; 0 if the ray starts inside.
    virtual std::optional<float> HitBy(const Ray& ray) const = 0;
    // The nearest point of the volume; a point inside is returned unchanged.
    virtual Vector3 ClosestPoint(Vector3 point) const = 0;
    virtual bool Overlaps(Vector3 sphereCenter, float sphereRadius) const;
    virtual bool Overlaps(const OrientedBox& box) const = 0;
    virtual ColliderBounds Bounds() const = 0;

    bool isTrigger = false;  // a trigger does not stop a Body

protected:
    void OnEnable() override;
    void OnDisable() override;
};

class SphereCollider : public Collider {
    COMPONENT(SphereCollider, Collider)
    FIELDS(center, radius)

public:
    std::optional<float> HitBy(const Ray& ray) const override;
    Vector3 ClosestPoint(Vector3 point) const override;
    bool Overlaps(Vector3 sphereCenter, float sphereRadius) const override;
    bool Overlaps(const OrientedBox& box) const override;
    ColliderBounds Bounds() const override;
    Vector3 WorldCenter() const;
    float WorldRadius() const;  // scaled by the largest axis

    Vector3 center;  // in local space
    float radius = 0.5f;
};

class BoxCollider : public Collider {
    COMPONENT(BoxCollider, Collider)
    FIELDS(center, size)

public:
    using Collider::Overlaps;
    std::optional<float> HitBy(const Ray& ray) const override;
    Vector3 ClosestPoint(Vector3 point) const override { return WorldBox().ClosestPoint(point); }
    bool Overlaps(const OrientedBox& box) const override { return WorldBox().Overlaps(box); }
    ColliderBounds Bounds() const override { return WorldBox().Bounds(); }
    OrientedBox WorldBox() const;

    Vector3 center, size{1, 1, 1};  // in local space
};

// A two-sided triangle surface. Rays hit the triangles exactly; the other queries use the local bounding box.
class MeshCollider : public Collider {
    COMPONENT(MeshCollider, Collider)
    FIELDS(vertices, triangles)

public:
    using Collider::Overlaps;
    std::optional<float> HitBy(const Ray& ray) const override;
    Vector3 ClosestPoint(Vector3 point) const override { return WorldBox().ClosestPoint(point); }
    bool Overlaps(const OrientedBox& box) const override { return WorldBox().Overlaps(box); }
    ColliderBounds Bounds() const override { return WorldBox().Bounds(); }

    std::vector<Vector3> vertices;  // in local space
    std::vector<int> triangles;     // three vertex indices each

private:
    OrientedBox WorldBox() const;
};

struct RayHit {
    Collider* collider = nullptr;  // null if nothing was hit
    float distance = 0;
    Vector3 point;  // on the collider
};
// The nearest hit on these layers; the oldest collider wins a tie. The direction must be a unit vector.
RayHit CastRay(const Ray& ray, std::uint32_t layers = ~0u, float farthest = 1e9f);
// The same for a moving sphere; the distance is that of its center. Colliders that it overlaps at the start are ignored.
RayHit CastSphere(const Ray& ray, float radius, std::uint32_t layers = ~0u, float farthest = 1e9f, bool hitTriggers = true);

}  // namespace rt
