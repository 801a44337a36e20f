#include "runtime/physics/collider.h"

#include "runtime/frame/frame.h"
#include "runtime/object/object.h"
#include "runtime/object/transform.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

TEST(ColliderTest, RaysHitTheNearestBox) {
    auto make = [](const char* name, Vector3 at, Vector3 degrees, int layer) -> BoxCollider& {
        auto& object = Object::Create(name);
        object.layer = layer;
        object.GetTransform().SetLocalPosition(at);
        object.GetTransform().SetLocalRotation(Quaternion::Euler(degrees));
        return object.AddComponent<BoxCollider>();
    };
    auto& wall = make("wall", {0, 0, 20}, {}, 0);
    wall.size = {100, 100, 2};
    make("turned", {1.2f, 0, 10}, {0, 45, 0}, 8).size = {2, 2, 2};
    auto hit = [](Vector3 from, std::uint32_t layers = ~0u) {
        auto hit = CastRay({from, {0, 0, 1}}, layers, 50);
        return hit.collider ? hit.collider->Name() + " " + std::to_string(int(hit.distance * 10)) : "";
    };
    EXPECT_EQ(hit({0, 0, 0}), "turned 97");  // hits the rotated box near a corner
    EXPECT_EQ(hit({-0.3f, 0, 0}), "wall 190");
    EXPECT_EQ(hit({0, 0, 0}, 1), "wall 190");
    EXPECT_EQ(hit({0, 0, 20}), "wall 0");
    EXPECT_EQ(hit({0, 0, 30}), "");
    EXPECT_EQ(hit({0, 0, -45}), "");  // out of range
    wall.SetEnabled(false);
    EXPECT_EQ(hit({-5, 0, 0}), "");
    ClearAll();
}

}  // namespace
}  // namespace rt
