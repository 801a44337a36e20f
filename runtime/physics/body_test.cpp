#include "runtime/physics/body.h"

#include "runtime/frame/clock.h"
#include "runtime/frame/frame.h"
#include "runtime/object/object.h"
#include "runtime/object/transform.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

TEST(BodyTest, SlidesAsFarAtAnyFrameRate) {
    Clock::SetStepped(true);
    for (double frame : {1.0 / 60, 0.25}) {
        auto& body = Object::Create("camera").AddComponent<Body>();
        body.damping = 2;
        body.velocity = {10, 0, -4};
        Clock::SetScale(0);
        StepFrame(frame);
        EXPECT_EQ(body.GetTransform().Position(), Vector3());
        Clock::SetScale(1);
        for (double time = 0; time < 8; time += frame) StepFrame(frame);
        Vector3 place = body.GetTransform().Position();
        EXPECT_NEAR(place.x, 5, 0.01);
        EXPECT_NEAR(place.z, -2, 0.01);
        EXPECT_EQ(body.velocity, Vector3());
        ClearAll();
    }
}

}  // namespace
}  // namespace rt
