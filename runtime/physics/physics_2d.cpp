/*
 * Connects the 2D collider and body components to a Box2D world. A step first brings fixtures and
 * moved bodies up to date, advances the world by the fixed time step, copies dynamic bodies back
 * to their transforms, and finally raises trigger events by comparing the touching pairs with
 * those of the previous step. Simulated bodies and fixtures are created on demand and hold raw
 * pointers to their components, so disabling a component must destroy its counterpart.
 * OverlapCircle synchronizes in the same way but does not advance time.
 */
#include "runtime/physics/physics_2d.h"

#include "runtime/base/log.h"
#include "runtime/base/static_reset.h"
#include "runtime/base/type.h"
#include "runtime/frame/clock.h"
#include "runtime/object/object.h"
#include "runtime/object/scene.h"
#include "runtime/object/transform.h"

#include <box2d/box2d.h>

#include <numbers>

namespace rt {

REGISTER(Collider2D)
REGISTER(CircleCollider2D)
REGISTER(BoxCollider2D)
REGISTER(Body2D)

namespace {

// Only positions and sizes are converted by this factor; velocities, forces and gravity pass
// through in the simulation's units.
constexpr float unitsPerMetre = 100, degreesPerRadian = 180 / std::numbers::pi_v<float>;

b2Vec2 ToMetres(Vector2 v) { return {v.x / unitsPerMetre, v.y / unitsPerMetre}; }

b2World& Simulation() {
    static auto& world = *new b2World({});  // leaked: components may leave it during static destruction
    return world;
}

// Two bodies that touch through at least one trigger. Equality ignores the colliders, so two
// bodies that touch with several colliders still count as one pair.
struct TriggerPair {
    Ref<Body2D> bodies[2];
    Ref<Collider2D> colliders[2];
    friend bool operator==(const TriggerPair& a, const TriggerPair& b) {
        return a.bodies[0].Same(b.bodies[0]) && a.bodies[1].Same(b.bodies[1]);
    }
    void Raise(Event<Ref<Collider2D>> Body2D::* event) const {
        // Each body is told the other's collider. The try block is inside the loop so that an
        // exception on one side does not cost the other side its event, and each reference is
        // tested just before use because the first handler may destroy the second body.
        for (int side : {0, 1}) try {
                if (bodies[side]) (*bodies[side].*event)(colliders[1 - side]);
            } catch (const std::exception& error) { LogError(std::string("in a 2D trigger handler: ") + error.what()); }
    }
};

std::vector<Collider2D*> colliders2D;
std::vector<TriggerPair> triggerPairs;

const StaticReset physics2DReset(Lifetime::Run, [] {
    triggerPairs.clear();
    Physics2D::gravity = {0, -9.8f};
});

Collider2D& ColliderOf(b2Fixture& fixture) { return *reinterpret_cast<Collider2D*>(fixture.GetUserData().pointer); }

}  // namespace

void Collider2D::OnEnable() { colliders2D.push_back(this); }

void Collider2D::OnDisable() {
    std::erase(colliders2D, this);
    // If the body was disabled first, it has already cleared this pointer, so the fixture is not
    // destroyed twice.
    if (fixture) fixture->GetBody()->DestroyFixture(std::exchange(fixture, nullptr));
}

// Rebuilds the fixture if the collider has been moved or scaled within its body.
void Collider2D::UpdateFixture() {
    if (!body) body = GetObject().GetInParents<Body2D>();
    if (!body) {
        // A collider for which no body is found becomes a fixed obstacle through a static body on
        // its own object.
        body = &GetObject().AddComponent<Body2D>();
        body->isStatic = true;
    }
    // Simulated() below would otherwise create a simulated body for a disabled component.
    if (!body->IsWorking()) return;
    auto &own = GetTransform(), &outer = body->GetTransform();
    // Undoes the body's position and rotation but keeps the scale in the result, because a Box2D
    // body has no scale.
    Vector2 center = (outer.Rotation().Inverse() * (own.ToWorld(offset) - outer.Position())).XY();
    Vector2 half = HalfSize() * Vector2{own.World().right.Length(), own.World().up.Length()};
    Vector2 oldCenter{builtShape.x, builtShape.y}, oldHalf{builtShape.z, builtShape.w};
    // Replacing a fixture discards its contacts, so rounding errors and changes that add up to
    // less than 0.1 units are ignored.
    if (fixture && (center - oldCenter).Length() + (half - oldHalf).Length() < 0.1f) return;
    builtShape = {center.x, center.y, half.x, half.y};

    b2CircleShape circle;
    b2PolygonShape box;
    b2FixtureDef definition;
    // A height of 0 selects the circle, whose radius is then the scaled x value alone.
    if (HalfSize().y == 0) {
        circle.m_p = ToMetres(center);
        circle.m_radius = std::max(ToMetres(half).x, b2_linearSlop);
        definition.shape = &circle;
    } else {
        box.SetAsBox(std::max(ToMetres(half).x, b2_linearSlop), std::max(ToMetres(half).y, b2_linearSlop), ToMetres(center), 0);
        definition.shape = &box;
    }
    definition.isSensor = isTrigger;
    definition.friction = friction;
    definition.restitution = bounciness;
    definition.density = 1;
    definition.userData.pointer = reinterpret_cast<std::uintptr_t>(this);
    auto& simulated = body->Simulated();
    if (fixture) simulated.DestroyFixture(fixture);
    fixture = simulated.CreateFixture(&definition);
    // Adding a fixture makes Box2D recompute the mass from the density, so the chosen mass has to
    // be set again.
    body->UpdateMass();
}

b2Body& Body2D::Simulated() {
    if (simulated) return *simulated;
    b2BodyDef definition;
    definition.type = isStatic ? b2_staticBody : b2_dynamicBody;
    // Remembering the position lets ReadTransform tell later moves by other code from the
    // simulation's own.
    definition.position = ToMetres(syncedPosition = Position());
    definition.angle = GetTransform().Rotation().Degrees().z / degreesPerRadian;
    definition.linearDamping = linearDamping;
    definition.angularDamping = angularDamping;
    definition.gravityScale = gravityScale;
    definition.fixedRotation = freezeRotation;
    definition.allowSleep = false;  // a sleeping heap would ignore a change of gravity
    definition.userData.pointer = reinterpret_cast<std::uintptr_t>(this);
    simulated = Simulation().CreateBody(&definition);
    UpdateMass();
    return *simulated;
}

// Keeps the mass as it was set, whatever the size of the colliders.
void Body2D::UpdateMass() {
    b2MassData data;
    simulated->GetMassData(&data);
    float wanted = std::max(mass, 0.0001f);
    // Rotational inertia grows in proportion to mass: if the shapes weigh 2 and 6 is wanted, it is
    // tripled. Without any shape mass it is 0, which also avoids dividing by zero.
    data.I *= data.mass > 0 ? wanted / data.mass : 0;
    data.mass = wanted;
    simulated->SetMassData(&data);
}

void Body2D::OnDisable() {
    if (!simulated) return;
    // DestroyBody frees the fixtures as well, so their colliders must drop the pointers first.
    // UpdateFixture builds new ones once the body works again.
    for (auto* fixture = simulated->GetFixtureList(); fixture; fixture = fixture->GetNext())
        ColliderOf(*fixture).fixture = nullptr;
    Simulation().DestroyBody(std::exchange(simulated, nullptr));
}

Vector2 Body2D::Position() const { return GetTransform().Position().XY(); }

Vector2 Body2D::Velocity() const {
    return simulated ? Vector2{simulated->GetLinearVelocity().x, simulated->GetLinearVelocity().y} : Vector2();
}

void Body2D::AddForce(Vector2 force, ForceMode2D mode) {
    if (!IsWorking()) return;
    // Simulated() creates the body if necessary, so a push before the first step is not lost.
    if (mode == ForceMode2D::Force) Simulated().ApplyForceToCenter({force.x, force.y}, true);
    else Simulated().ApplyLinearImpulseToCenter({force.x, force.y}, true);
}

void Body2D::ReadTransform() {
    // Only a position changed since the last synchronization is copied; the simulation keeps its
    // own angle.
    if (Position() != syncedPosition) simulated->SetTransform(ToMetres(syncedPosition = Position()), simulated->GetAngle());
}

void Body2D::WriteTransform() {
    auto& transform = GetTransform();
    b2Vec2 position = simulated->GetPosition();
    transform.SetPosition({position.x * unitsPerMetre, position.y * unitsPerMetre, transform.Position().z});
    transform.SetRotation(Quaternion::Euler({0, 0, simulated->GetAngle() * degreesPerRadian}));
    // Read back from the transform instead of reusing the converted value, so that rounding is not
    // mistaken for a move in ReadTransform.
    syncedPosition = Position();
}

void Physics2D::Synchronize() {
    World::RunDestroyHooks();  // so that every fixture belongs to a live collider
    for (auto* collider : colliders2D) collider->UpdateFixture();
    for (auto* body = Simulation().GetBodyList(); body; body = body->GetNext())
        reinterpret_cast<Body2D*>(body->GetUserData().pointer)->ReadTransform();
}

std::vector<Collider2D*> Physics2D::OverlapCircle(Vector2 center, float radius, std::uint32_t layers) {
    Synchronize();
    b2CircleShape circle;
    circle.m_radius = radius / unitsPerMetre;
    b2Transform at(ToMetres(center), b2Rot(0));
    std::vector<Collider2D*> found;
    // Tests the shapes directly, so moves made since the last step count. A collider that is
    // disabled or whose body is disabled has no fixture and is skipped.
    for (auto* collider : colliders2D)
        if (auto* fixture = collider->fixture;
            fixture && (layers >> collider->GetObject().layer & 1) &&
            b2TestOverlap(&circle, 0, fixture->GetShape(), 0, at, fixture->GetBody()->GetTransform()))
            found.push_back(collider);
    return found;
}

void Physics2D::RaiseTriggerEvents() {
    std::vector<TriggerPair> touching;
    for (auto* contact = Simulation().GetContactList(); contact; contact = contact->GetNext()) {
        auto *a = &ColliderOf(*contact->GetFixtureA()), *b = &ColliderOf(*contact->GetFixtureB());
        if (!contact->IsTouching() || !(a->isTrigger || b->isTrigger)) continue;
        // Ordering by body id makes a pair equal to itself in the next step, whichever way round
        // Box2D reports the contact.
        if (a->body->Id() > b->body->Id()) std::swap(a, b);
        TriggerPair pair{{a->body, b->body}, {a, b}};
        if (!std::ranges::count(touching, pair)) touching.push_back(std::move(pair));
    }
    // The new pairs are stored before any handler runs, and both loops use local lists, so a
    // handler that changes triggerPairs does not disturb them. Exits are raised before enters.
    auto before = std::exchange(triggerPairs, touching);
    for (auto& pair : before)
        if (!std::ranges::count(touching, pair)) pair.Raise(&Body2D::onTriggerExit);
    for (auto& pair : touching)
        if (!std::ranges::count(before, pair)) pair.Raise(&Body2D::onTriggerEnter);
}

void Physics2D::Step() {
    // Pairs left from the previous step still need their exit events after the last collider is
    // gone.
    if (colliders2D.empty() && triggerPairs.empty()) return;
    Synchronize();
    auto& world = Simulation();
    world.SetGravity({gravity.x, gravity.y});
    world.Step(float(Clock::fixedStep), 8, 3);
    for (auto* body = world.GetBodyList(); body; body = body->GetNext())
        if (body->GetType() == b2_dynamicBody) reinterpret_cast<Body2D*>(body->GetUserData().pointer)->WriteTransform();
    // Raised after world.Step has returned, because Box2D does not allow bodies to be created or
    // destroyed during a step. Handlers also see the transforms already updated.
    RaiseTriggerEvents();
}

}  // namespace rt
