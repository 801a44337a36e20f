/*
 * Steps whole frames to check that a Body slides equally far at different frame lengths and
 * follows a wall instead of crossing it.
 */
#include "runtime/physics/body.h"

#include "runtime/frame/clock.h"
#include "runtime/loop/main_loop.h"
#include "runtime/object/object.h"
#include "runtime/object/transform.h"
#include "runtime/physics/collider.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

TEST(BodyTest, SlidesAsFarAtAnyFrameRate) {
    for (double frame : {1.0 / 60, 0.25}) {
        auto& body = Object::Create("camera").AddComponent<Body>();
        body.damping = 2;
        body.velocity = {10, 0, -4};
        // With time standing still, the body must neither move nor lose velocity.
        Clock::SetScale(0);
        StepFrame(frame);
        EXPECT_EQ(body.GetTransform().Position(), Vector3());
        Clock::SetScale(1);
        for (double time = 0; time < 8; time += frame) StepFrame(frame);
        Vector3 place = body.GetTransform().Position();
        // The total distance is velocity / damping: 10 / 2 = 5 and -4 / 2 = -2.
        EXPECT_NEAR(place.x, 5, 0.01);
        EXPECT_NEAR(place.z, -2, 0.01);
        EXPECT_EQ(body.velocity, Vector3());
        ClearAll();
    }
}

TEST(BodyTest, SlidesAlongWalls) {
    auto& wall = Object::Create("wall").AddComponent<BoxCollider>();
    wall.center = {3, 0, 0};
    wall.size = {0.2f, 10, 100};
    auto& body = Object::Create("camera").AddComponent<Body>();
    body.walls = 1;
    body.velocity = {300, 0, 4};
    StepFrames(12);
    // The wall's near face is at 3 - 0.1 = 2.9, and the radius of 0.5 keeps the center at 2.4.
    EXPECT_NEAR(body.GetTransform().Position().x, 2.4f, 0.01);
    EXPECT_NEAR(body.GetTransform().Position().z, 4, 0.02);
}

}  // namespace
}  // namespace rt
