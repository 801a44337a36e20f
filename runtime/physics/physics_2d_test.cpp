/*
 * Checks resting, overlaps, forces and trigger events by stepping the main loop. Both tests start
 * from a body whose circle collider sits on a child object. Gravity is static and outlives a test,
 * so the second one sets its own.
 */
#include "runtime/physics/physics_2d.h"

#include "runtime/loop/main_loop.h"
#include "runtime/object/object.h"
#include "runtime/object/transform.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

class Physics2DTest : public testing::Test {
protected:
    Body2D& egg = Object::Create("egg").AddComponent<Body2D>();
    CircleCollider2D& shell = Object::Create("shell", &egg.GetObject()).AddComponent<CircleCollider2D>();
};

TEST_F(Physics2DTest, BodiesRestOnWallsAndFollowANewGravity) {
    auto& floor = Object::Create("floor").AddComponent<BoxCollider2D>();
    floor.offset = {0, -300};
    floor.size = {2000, 100};
    StepFrames(4);
    // The floor's top is at -300 + 50 = -250, and the circle's radius of 50 puts its center at
    // -200.
    EXPECT_NEAR(egg.Position().y, -200, 2);
    // The shell's edge is 100 - 50 = 50 away, so 60 reaches it and 40 does not.
    EXPECT_EQ(Physics2D::OverlapCircle({0, -100}, 60), std::vector<Collider2D*>{&shell});
    EXPECT_TRUE(Physics2D::OverlapCircle({0, -100}, 40).empty());
    Physics2D::gravity = {0, 2};
    StepFrames(1);
    // Half of 2 m/s² over one second is 1 m, or 100 units up from -200.
    EXPECT_NEAR(egg.Position().y, -100, 5);
    egg.AddForce({50, 0});
    StepFrames(0.1);
    EXPECT_NEAR(egg.Velocity().x, 1, 0.001);
}

TEST_F(Physics2DTest, TriggersCountPerBody) {
    Physics2D::gravity = {};
    std::string trace;
    egg.onTriggerEnter += {&egg, [&](Ref<Collider2D> other) { trace += "+" + other->Name(); }};
    egg.onTriggerExit += {&egg, [&](Ref<Collider2D> other) { trace += other ? "-" : "x"; }};
    auto& finger = Object::Create("finger").AddComponent<CircleCollider2D>();
    finger.isTrigger = true;
    StepFrames(0.1);
    // The chick takes over before the next step, so the finger never stops overlapping the body
    // and nothing is raised.
    shell.GetObject().SetActive(false);
    Object::Create("chick", &egg.GetObject()).AddComponent<CircleCollider2D>();
    StepFrames(0.1);
    EXPECT_EQ(trace, "+finger");
    for (float x : {500, 0}) {
        finger.GetTransform().SetPosition({x, 0, 0});
        StepFrames(0.1);
    }
    finger.GetObject().Destroy();
    StepFrames(0.1);
    EXPECT_EQ(trace, "+finger-+fingerx");
    EXPECT_EQ(egg.Position(), Vector2());
}

}  // namespace
}  // namespace rt
