// An object's position, rotation and scale relative to its parent.
#pragma once
#include <cstring>
#include "runtime/base/math.h"
#include "runtime/forward.h"
#include "runtime/object/component.h"

namespace rt {

class Transform : public Component {
    COMPONENT(Transform, Component)
    FIELDS(localPosition, localRotation, localScale)

public:
    Vector3 LocalPosition() const { return Resolved().localPosition; }
    Quaternion LocalRotation() const { return localRotation; }
    Vector3 LocalScale() const { return localScale; }
    virtual void SetLocalPosition(Vector3 position);
    void SetLocalRotation(Quaternion rotation);
    void SetLocalScale(Vector3 scale);

    Vector3 Position() const { return World().origin; }
    Quaternion Rotation() const;
    Vector3 Scale() const;  // world scale
    void SetPosition(Vector3 position);
    void SetRotation(Quaternion rotation);
    const AffineTransform& World() const { return Resolved().world; }
    AffineTransform InParent() const;
    Vector3 ToWorld(Vector3 local) const { return World().Point(local); }
    Vector3 ToLocal(Vector3 point) const { return World().Local(point); }
    Transform* Parent() const;
    virtual RectTransform* AsRect() { return nullptr; }  // non-null on a canvas

protected:
    // Computes values that depend on the parent; the local position is final afterwards.
    virtual void Resolve() {}
    // Overridden by rectangles, which have a size and take part in layout.
    virtual Vector2 SizeToKeep() const { return {}; }  // across reparenting
    virtual void RestoreSize(Vector2) {}
    virtual void OnLayoutPartChanged(Component&) {}
    virtual void ForgetReportedSize() {}  // so that the next pass calls OnRectChanged
    virtual void CompareSize(std::uint32_t /*pass*/) {}
    virtual bool WasResizedIn(std::uint32_t /*pass*/) const { return false; }
    void Invalidate();  // marks this subtree for lazy recomputation
    // A bit-identical value does not invalidate anything.
    template <class T> void Change(T& value, T to) {
        if (!std::memcmp(&value, &to, sizeof to)) return;
        value = to;
        Invalidate();
    }

    Vector3 localPosition;
    Quaternion localRotation;
    Vector3 localScale{1, 1, 1};

private:
    friend class Object;
    friend class Component;
    friend class rt::World;
    friend class Copier;
    friend void SetScreen(Vector2 pixels);
    const Transform& Resolved() const {
        if (stale) const_cast<Transform*>(this)->ResolveAll();
        return *this;
    }
    void ResolveAll();

    // The world transform, saved across reparenting.
    struct WorldPose {
        Vector3 position, scale;
        Quaternion rotation;
        Vector2 size;
    };
    WorldPose SaveWorldPose() const;
    void RestoreWorldPose(const WorldPose& as);

    bool stale = true;
    AffineTransform world;
};

}  // namespace rt
