#include "runtime/object/transform.h"

#include "runtime/base/type.h"
#include "runtime/object/scene.h"

namespace rt {

REGISTER(Transform)

Transform* Transform::Parent() const {
    auto* parent = GetObject().Parent();
    return parent ? &parent->GetTransform() : nullptr;
}

void Transform::SettleAll() {
    auto* parent = Parent();
    if (parent) parent->Settled();
    Settle();
    Placement local{localRotation * Vector3(localScale.x, 0, 0), localRotation * Vector3(0, localScale.y, 0),
                    localRotation * Vector3(0, 0, localScale.z), localPosition};
    world = parent ? parent->world * local : local;
    stale = false;
}

void Transform::Touch() {
    ++World::changes;
    if (stale) return;  // then everything below is stale too
    stale = true;
    for (auto& child : GetObject().Children()) child->GetTransform().Touch();
}

void Transform::SetLocalPosition(Vector3 position) {
    localPosition = position;
    Touch();
}

void Transform::SetLocalRotation(Quaternion rotation) {
    localRotation = rotation;
    Touch();
}

void Transform::SetLocalScale(Vector3 scale) {
    localScale = scale;
    Touch();
}

Quaternion Transform::Rotation() const {
    auto* parent = Parent();
    return parent ? parent->Rotation() * localRotation : localRotation;
}

Vector3 Transform::Scale() const {
    auto& w = World();
    return {w.right.Length(), w.up.Length(), w.ahead.Length()};
}

void Transform::SetPosition(Vector3 position) {
    auto* parent = Parent();
    SetLocalPosition(parent ? parent->ToLocal(position) : position);
}

void Transform::SetRotation(Quaternion rotation) {
    auto* parent = Parent();
    SetLocalRotation(parent ? parent->Rotation().Inverse() * rotation : rotation);
}

}  // namespace rt
