#include "runtime/physics/body.h"

#include "runtime/base/type.h"
#include "runtime/frame/clock.h"
#include "runtime/object/transform.h"
#include "runtime/physics/collider.h"

namespace rt {

REGISTER(Body)

// Integrated exactly, so the distance does not depend on the frame rate.
void Body::Update() {
    constexpr float slowest = 0.001f;
    float seconds = float(Clock::Delta());
    if (velocity == Vector3() || seconds == 0) return;
    float left = std::exp(-damping * seconds);
    auto& transform = GetTransform();
    transform.SetPosition(Slide(transform.Position(), velocity * (damping > 0 ? (1 - left) / damping : seconds)));
    velocity = velocity * left;
    if (velocity.Length() < slowest) velocity = {};
}

// Returns the end position. Each wall removes the part of the movement and of the velocity that points into it.
Vector3 Body::Slide(Vector3 from, Vector3 move) {
    constexpr float skin = 0.001f;
    if (!walls) return from + move;
    for (int contact = 0; contact < 3 && move != Vector3(); ++contact) {
        Ray ray{from, move.Normalized()};
        RayHit hit = CastSphere(ray, radius, walls, move.Length(), false);
        if (!hit.collider) return from + move;
        from = ray.Point(hit.distance);
        Vector3 normal = (from - hit.point).Normalized();
        from += normal * skin;
        move -= ray.direction * hit.distance;
        move -= normal * Dot(move, normal);
        velocity -= normal * std::min(Dot(velocity, normal), 0.f);
    }
    return from;
}

}  // namespace rt
