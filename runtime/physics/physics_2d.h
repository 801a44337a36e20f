// 2D rigid bodies on a canvas, simulated by Box2D in fixed steps. Positions and sizes are in canvas units; gravity, velocities
// and forces are in SI units, with 100 canvas units to the metre.
#pragma once
#include <cstdint>
#include <vector>
#include "runtime/base/action.h"
#include "runtime/base/enumeration.h"
#include "runtime/base/math.h"
#include "runtime/object/component.h"

class b2Body;
class b2Fixture;

namespace rt {

// Belongs to the nearest Body2D on its object or above. Without one, it adds a static one.
class Collider2D : public Component {
    COMPONENT(Collider2D, Component)
    FIELDS(offset, isTrigger, friction, bounciness)

public:
    Vector2 offset;
    bool isTrigger = false;  // reports overlaps with dynamic bodies instead of colliding
    float friction = 0.4f, bounciness = 0;
    const Ref<Body2D>& AttachedBody() const { return body; }

protected:
    void OnEnable() override;
    void OnDisable() override;
    // Local half extents. A circle has only x.
    virtual Vector2 HalfSize() const = 0;

private:
    friend class Physics2D;
    friend class Body2D;
    void UpdateFixture();

    Ref<Body2D> body;
    b2Fixture* fixture = nullptr;
    Vector4 builtShape;  // center and half extents of the fixture, relative to the body
};

class CircleCollider2D : public Collider2D {
    COMPONENT(CircleCollider2D, Collider2D)
    FIELDS(radius)

public:
    float radius = 50;

protected:
    Vector2 HalfSize() const override { return {radius, 0}; }
};

// Aligned with its body.
class BoxCollider2D : public Collider2D {
    COMPONENT(BoxCollider2D, Collider2D)
    FIELDS(size)

public:
    Vector2 size{100, 100};

protected:
    Vector2 HalfSize() const override { return size / 2; }
};

ENUM(ForceMode2D, Force, Impulse)

// A dynamic body moves its object; moving the object teleports the body. The settings are read when it is enabled.
class Body2D : public Component {
    COMPONENT(Body2D, Component)
    FIELDS(isStatic, mass, linearDamping, angularDamping, gravityScale, freezeRotation)

public:
    bool isStatic = false, freezeRotation = false;
    float mass = 1, linearDamping = 0, angularDamping = 0.05f, gravityScale = 1;

    Vector2 Position() const;
    Vector2 Velocity() const;
    void AddForce(Vector2 force, ForceMode2D mode = ForceMode2D::Force);  // a force acts for one step

    // Raised once per pair of bodies, so swapping a body's colliders is not an exit. The argument is the other body's collider;
    // on exit it is null if it was destroyed.
    Event<Ref<Collider2D>> onTriggerEnter, onTriggerExit;

protected:
    void OnDisable() override;

private:
    friend class Physics2D;
    friend class Collider2D;
    b2Body& Simulated();
    void ReadTransform();
    void WriteTransform();
    void UpdateMass();

    b2Body* simulated = nullptr;
    Vector2 syncedPosition;
};

class Physics2D {
public:
    static inline Vector2 gravity{0, -9.8f};
    // The enabled colliders on these layers that overlap the circle, oldest first.
    static std::vector<Collider2D*> OverlapCircle(Vector2 center, float radius, std::uint32_t layers = ~0u);
    // Called once per fixed step.
    static void Step();

private:
    static void Synchronize();
    static void RaiseTriggerEvents();
};

}  // namespace rt
