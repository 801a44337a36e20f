/*
 * Keeps the world matrix of each transform as a lazily computed cache. Setters change local values
 * and mark the subtree stale; the next read of a world matrix or local position resolves stale
 * ancestors first, then the transform itself. World positions and rotations are set by converting
 * them into the parent's space.
 */
#include "runtime/object/transform.h"

#include "runtime/base/type.h"
#include "runtime/object/scene.h"

namespace rt {

REGISTER(Transform)

Transform* Transform::Parent() const {
    auto* parent = GetObject().Parent();
    return parent ? &parent->GetTransform() : nullptr;
}

void Transform::ResolveAll() {
    auto* parent = Parent();
    // Brings stale ancestors up to date first, because parent->world is used below.
    if (parent) parent->Resolved();
    Resolve();
    // Must be cleared before InParent(), whose LocalPosition() would otherwise find it stale and
    // call this function again without end.
    stale = false;
    world = parent ? parent->world * InParent() : InParent();
}

AffineTransform Transform::InParent() const {
    Vector3 origin = LocalPosition(), size = localScale;
    if (localRotation.w == 1) return {{size.x, 0, 0}, {0, size.y, 0}, {0, 0, size.z}, origin};  // fast path for UI
    return {localRotation * Vector3(localScale.x, 0, 0), localRotation * Vector3(0, localScale.y, 0),
            localRotation * Vector3(0, 0, localScale.z), origin};
}

void Transform::Invalidate() {
    ++World::changes;
    if (stale) return;  // the descendants are already stale
    stale = true;
    for (auto& child : GetObject().Children()) child->GetTransform().Invalidate();
}

void Transform::SetLocalPosition(Vector3 position) { Change(localPosition, position); }
void Transform::SetLocalRotation(Quaternion rotation) { Change(localRotation, rotation); }
void Transform::SetLocalScale(Vector3 scale) { Change(localScale, scale); }

Quaternion Transform::Rotation() const {
    auto* parent = Parent();
    return parent ? parent->Rotation() * localRotation : localRotation;
}

Vector3 Transform::Scale() const {
    auto& w = World();
    Quaternion rotationInWorld = Rotation();
    // The axis length gives the size, and its sign is negative if the axis points against the
    // rotated unit axis, as with a mirrored scale of -1.
    auto along = [&](Vector3 axis, Vector3 own) { return std::copysign(axis.Length(), Dot(axis, rotationInWorld * own)); };
    return {along(w.right, {1, 0, 0}), along(w.up, {0, 1, 0}), along(w.forward, {0, 0, 1})};
}

void Transform::SetPosition(Vector3 position) {
    auto* parent = Parent();
    SetLocalPosition(parent ? parent->ToLocal(position) : position);
}

void Transform::SetRotation(Quaternion rotation) {
    auto* parent = Parent();
    // World rotation is parent * local, so the parent's inverse goes on the left.
    SetLocalRotation(parent ? parent->Rotation().Inverse() * rotation : rotation);
}

Transform::WorldPose Transform::SaveWorldPose() const { return {Position(), Scale(), Rotation(), SizeToKeep()}; }

void Transform::RestoreWorldPose(const WorldPose& as) {
    auto* parent = Parent();
    Vector3 outer = parent ? parent->Scale() : Vector3(1, 1, 1);
    // A zero scale, such as the depth of a pressed control, cannot be inverted: keep the previous value.
    auto own = [](float whole, float outer, float before) { return whole != 0 && outer != 0 ? whole / outer : before; };
    // Example: a world scale of 6 under a parent scale of 2 becomes a local scale of 3.
    SetLocalScale(
        {own(as.scale.x, outer.x, localScale.x), own(as.scale.y, outer.y, localScale.y), own(as.scale.z, outer.z, localScale.z)});
    SetRotation(as.rotation);
    RestoreSize(as.size);
    SetPosition(as.position);
}

}  // namespace rt
