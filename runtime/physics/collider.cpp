/*
 * Keeps a list of the enabled colliders and answers ray and moving-sphere queries by testing them
 * one by one in their current world placement. CastRay asks each collider for its exact HitBy,
 * while CastSphere advances along the ray using nothing but ClosestPoint. Boxes and meshes turn
 * into an OrientedBox for closest points, overlaps and bounds.
 */
#include "runtime/physics/collider.h"

#include "runtime/base/type.h"
#include "runtime/object/object.h"
#include "runtime/object/transform.h"

#include <array>

namespace rt {

REGISTER(Collider)
REGISTER(SphereCollider)
REGISTER(BoxCollider)
REGISTER(MeshCollider)

namespace {

std::vector<Collider*> colliders;  // sorted by id

// The mask has one bit per layer: a collider on layer 8 needs bit 8 to be set.
bool IsOn(const Collider& collider, std::uint32_t layers) {
    return collider.IsWorking() && (layers >> collider.GetObject().layer & 1);
}

Vector3 Abs(Vector3 v) { return {std::abs(v.x), std::abs(v.y), std::abs(v.z)}; }

std::array<Vector3, 3> Axes(Quaternion rotation) {
    return {rotation * Vector3(1, 0, 0), rotation * Vector3(0, 1, 0), rotation * Vector3(0, 0, 1)};
}

// Half the length of the box's projection onto a direction.
float Reach(const std::array<Vector3, 3>& axes, Vector3 half, Vector3 direction) {
    // Example: a box with half extents of 0.5, turned 45 degrees about y, reaches 0.5 * (0.707 +
    // 0.707) = 0.707 along x.
    return Dot(half, Abs({Dot(axes[0], direction), Dot(axes[1], direction), Dot(axes[2], direction)}));
}

// A mirrored scale would make the extents negative, hence Abs: size 2 at scale -3 gives a half
// extent of 3.
OrientedBox ToWorld(const Transform& space, Vector3 center, Vector3 size) {
    return {space.ToWorld(center), Abs(size * space.Scale()) / 2, space.Rotation()};
}

// Conservative advancement, which is valid because every volume is convex.
std::optional<float> Sweep(const Collider& collider, const Ray& ray, float radius, float farthest) {
    constexpr float tolerance = 1e-4f;
    float distance = 0;
    // A sweep that has not reached the surface after 32 steps counts as a miss.
    for (int step = 0; step < 32 && distance <= farthest; ++step) {
        Vector3 center = ray.Point(distance), toward = collider.ClosestPoint(center) - center;
        float gap = toward.Length() - radius, approach = Dot(toward.Normalized(), ray.direction);
        // A sphere that starts deeper than 0.001 inside is not stopped, so it can move out again.
        if (step == 0 && gap < -10 * tolerance) return {};
        // The sphere moves along the surface or away from it. At the first step this is a miss, so
        // a sphere that touches a wall can slide along it.
        if (approach <= 1e-6f) return step > 0 && gap <= tolerance ? std::optional(distance) : std::nullopt;
        if (gap <= tolerance) return distance;
        // A convex volume lies entirely behind the plane through its closest point, so the sphere
        // cannot touch it before covering this distance. Example: a gap of 3 at an approach of 0.5
        // allows a step of 6.
        distance += gap / approach;
    }
    return {};
}

}  // namespace

Vector3 OrientedBox::ClosestPoint(Vector3 point) const {
    Vector3 local = rotation.Inverse() * (point - center), half = Abs(halfExtents);
    Vector3 inside{std::clamp(local.x, -half.x, half.x), std::clamp(local.y, -half.y, half.y),
                   std::clamp(local.z, -half.z, half.z)};
    // Returning the point itself avoids rounding, so a point inside is at distance 0 and overlaps
    // even with a radius of 0.
    return inside == local ? point : center + rotation * inside;
}

// Separating axis test.
bool OrientedBox::Overlaps(const OrientedBox& other) const {
    auto mine = Axes(rotation), theirs = Axes(other.rotation);
    auto separates = [&](Vector3 axis) {
        float reach = Reach(mine, Abs(halfExtents), axis) + Reach(theirs, Abs(other.halfExtents), axis);
        // The margin keeps rounding from separating boxes that just touch. Parallel edges give a
        // zero cross product, which never separates because 0 does not exceed the margin.
        return std::abs(Dot(other.center - center, axis)) > reach + 1e-5f;
    };
    for (Vector3 a : mine)
        for (Vector3 b : theirs)
            if (separates(a) || separates(b) || separates(Cross(a, b))) return false;
    return true;
}

ColliderBounds OrientedBox::Bounds() const {
    auto axes = Axes(rotation);
    // Example: half extents of 1, turned 45 degrees about y, give a size of about (2.83, 2, 2.83).
    return {center, (Abs(axes[0] * halfExtents.x) + Abs(axes[1] * halfExtents.y) + Abs(axes[2] * halfExtents.z)) * 2};
}

// Inserting by id restores a collider's old place when it is enabled again, which keeps the order
// of ties stable.
void Collider::OnEnable() { colliders.insert(std::ranges::upper_bound(colliders, Id(), {}, &Collider::Id), this); }
void Collider::OnDisable() { std::erase(colliders, this); }

bool Collider::Overlaps(Vector3 sphereCenter, float sphereRadius) const {
    return Distance(ClosestPoint(sphereCenter), sphereCenter) <= sphereRadius;
}

Vector3 SphereCollider::WorldCenter() const { return GetTransform().ToWorld(center); }

float SphereCollider::WorldRadius() const {
    auto& world = GetTransform().World();
    return radius * std::sqrt(std::max({world.right.SquaredLength(), world.up.SquaredLength(), world.forward.SquaredLength()}));
}

std::optional<float> SphereCollider::HitBy(const Ray& ray) const {
    Vector3 toCenter = WorldCenter() - ray.origin;
    // The distance to the entry point is the distance to the point nearest the center minus half
    // the chord. Example: a sphere of radius 5 whose center is 10 ahead and 3 to the side is hit
    // at 10 - 4 = 6.
    float reach = WorldRadius(), along = Dot(toCenter, ray.direction);
    if (toCenter.SquaredLength() <= reach * reach) return 0;
    float squaredHalfChord = reach * reach - (toCenter - ray.direction * along).SquaredLength();
    if (along < 0 || squaredHalfChord < 0) return {};
    return along - std::sqrt(squaredHalfChord);
}

Vector3 SphereCollider::ClosestPoint(Vector3 point) const {
    Vector3 middle = WorldCenter();
    float reach = WorldRadius(), distance = Distance(point, middle);
    // The division only happens outside the sphere, where distance is greater than zero.
    return distance <= reach ? point : middle + (point - middle) * (reach / distance);
}

bool SphereCollider::Overlaps(Vector3 sphereCenter, float sphereRadius) const {
    float reach = WorldRadius() + sphereRadius;
    return (WorldCenter() - sphereCenter).SquaredLength() <= reach * reach;
}

bool SphereCollider::Overlaps(const OrientedBox& box) const { return Overlaps(box.ClosestPoint(WorldCenter()), 0); }
ColliderBounds SphereCollider::Bounds() const { return {WorldCenter(), Vector3(2, 2, 2) * WorldRadius()}; }

OrientedBox BoxCollider::WorldBox() const { return ToWorld(GetTransform(), center, size); }

// Slab test in local space.
std::optional<float> BoxCollider::HitBy(const Ray& ray) const {
    auto& space = GetTransform();
    // The direction is not normalized again in local space, so the results are world distances
    // even if the box is scaled.
    Vector3 from = space.ToLocal(ray.origin) - center, direction = space.ToLocal(ray.origin + ray.direction) - center - from;
    // Starting at 0 makes a ray from inside hit at distance 0, and a box behind the ray miss
    // because leaves is negative.
    float enters = 0, leaves = 1e9f;
    for (auto axis : {&Vector3::x, &Vector3::y, &Vector3::z}) {
        float half = std::abs(size.*axis) / 2, at = from.*axis, speed = direction.*axis;
        // A ray parallel to these two faces never crosses them: it misses if it runs outside them,
        // otherwise this axis sets no limit.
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

OrientedBox MeshCollider::WorldBox() const {
    // Starting from the first vertex keeps the local origin out of the box unless the mesh reaches
    // it.
    Vector3 low = vertices.empty() ? Vector3() : vertices.front(), high = low;
    for (Vector3 v : vertices) {
        low = {std::min(low.x, v.x), std::min(low.y, v.y), std::min(low.z, v.z)};
        high = {std::max(high.x, v.x), std::max(high.y, v.y), std::max(high.z, v.z)};
    }
    return ToWorld(GetTransform(), (low + high) / 2, high - low);
}

// Moeller-Trumbore intersection in local space.
std::optional<float> MeshCollider::HitBy(const Ray& ray) const {
    auto& space = GetTransform();
    Vector3 from = space.ToLocal(ray.origin), direction = space.ToLocal(ray.origin + ray.direction) - from;
    // at() throws on an index outside the vertices, including a negative one, which wraps to a
    // huge value.
    auto vertex = [&](std::size_t i) { return vertices.at(std::size_t(triangles[i])); };
    std::optional<float> nearest;
    for (std::size_t i = 0; i + 2 < triangles.size(); i += 3) {
        Vector3 a = vertex(i), ab = vertex(i + 1) - a, ac = vertex(i + 2) - a, p = Cross(direction, ac), q = Cross(from - a, ab);
        float determinant = Dot(ab, p);
        // The ray is parallel to the triangle, or the triangle has no area. Testing the absolute
        // value lets both sides be hit.
        if (std::abs(determinant) < 1e-12f) continue;
        float u = Dot(from - a, p) / determinant, v = Dot(direction, q) / determinant, distance = Dot(ac, q) / determinant;
        if (u >= 0 && v >= 0 && u + v <= 1 && distance >= 0 && (!nearest || distance < *nearest)) nearest = distance;
    }
    return nearest;
}

RayHit CastRay(const Ray& ray, std::uint32_t layers, float farthest) {
    // Starting at farthest with a strict comparison rules out hits at or beyond the limit and
    // keeps the earlier collider on a tie.
    RayHit nearest{nullptr, farthest};
    for (auto* collider : colliders) {
        if (!IsOn(*collider, layers)) continue;
        if (auto distance = collider->HitBy(ray); distance && *distance < nearest.distance)
            nearest = {collider, *distance, ray.Point(*distance)};
    }
    return nearest;
}

RayHit CastSphere(const Ray& ray, float radius, std::uint32_t layers, float farthest, bool hitTriggers) {
    RayHit nearest{nullptr, farthest};
    for (auto* collider : colliders) {
        if (!IsOn(*collider, layers) || (collider->isTrigger && !hitTriggers)) continue;
        // Passing the nearest distance so far ends a sweep as soon as it can no longer win.
        if (auto distance = Sweep(*collider, ray, radius, nearest.distance); distance && *distance < nearest.distance)
            nearest = {collider, *distance, collider->ClosestPoint(ray.Point(*distance))};
    }
    return nearest;
}

}  // namespace rt
