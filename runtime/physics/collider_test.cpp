/*
 * Places a few shapes by hand and compares casts, overlaps and closest points with distances that
 * can be worked out on paper. The box test writes a hit as the collider's name and the distance in
 * tenths, cut to an integer.
 */
#include "runtime/physics/collider.h"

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
    // The turned box has a half diagonal of 1.414 around x = 1.2, so at x = 0 its surface is at 10
    // - (1.414 - 1.2) = 9.786.
    EXPECT_EQ(hit({0, 0, 0}), "turned 97");  // hits the rotated box near a corner
    // The turned box ends at x = -0.214, so the ray passes it and meets the wall at 20 - 1 = 19.
    EXPECT_EQ(hit({-0.3f, 0, 0}), "wall 190");
    EXPECT_EQ(hit({0, 0, 0}, 1), "wall 190");
    EXPECT_EQ(hit({0, 0, 20}), "wall 0");
    EXPECT_EQ(hit({0, 0, 30}), "");
    EXPECT_EQ(hit({0, 0, -45}), "");  // out of range
    wall.SetEnabled(false);
    EXPECT_EQ(hit({-5, 0, 0}), "");
}

TEST(ColliderTest, SpheresOverlapAndStopSweeps) {
    std::vector<SphereCollider*> spheres;
    for (float x : {4, 0, 8}) {
        auto& object = Object::Create(std::to_string(int(x)));
        object.GetTransform().SetLocalPosition({x, 0, 0});
        object.GetTransform().SetLocalScale({2, 2, 2});
        spheres.push_back(&object.AddComponent<SphereCollider>());
    }
    spheres[0]->SetEnabled(false);
    spheres[0]->SetEnabled(true);
    // Radius 0.5 at scale 2 gives a world radius of 1, so the sphere begins at x = 3.
    EXPECT_TRUE(spheres[0]->Overlaps({2, 0, 0}, 1.1f));
    EXPECT_FALSE(spheres[0]->Overlaps({2, 0, 0}, 0.9f));
    EXPECT_FALSE(spheres[0]->Overlaps(OrientedBox{{6, 0, 0}, {0.1f, 1, 1.5f}, {}}));
    // The turn lays the half extent of 1.5 along x, so the box begins at 4.5 instead of 5.9, and
    // the sphere ends at 5.
    EXPECT_TRUE(spheres[0]->Overlaps(OrientedBox{{6, 0, 0}, {0.1f, 1, 1.5f}, Quaternion::Euler({0, 90, 0})}));
    EXPECT_EQ(CastRay({{2, 0, 0}, {1, 0, 0}}).collider, spheres[0]);
    EXPECT_EQ(spheres[0]->ClosestPoint({4, 0, 9}), Vector3(4, 0, 1));

    Ray beside{{5.2f, 0, -10}, {0, 0, 1}};
    EXPECT_FALSE(CastRay(beside).collider);
    auto hit = CastSphere(beside, 0.5f);
    EXPECT_EQ(hit.collider, spheres[0]);
    // The centers pass 1.2 apart and the radii add up to 1.5, so contact is at 10 - sqrt(2.25 -
    // 1.44) = 9.1.
    EXPECT_NEAR(hit.distance, 9.1f, 0.01);
}

TEST(ColliderTest, RaysHitMeshTriangles) {
    auto& mesh = Object::Create("slope").AddComponent<MeshCollider>();
    mesh.vertices = {{0, 0, 0}, {0, 0, 4}, {4, 4, 0}};
    mesh.triangles = {0, 1, 2};
    EXPECT_EQ(CastRay({{1, 9, 1}, {0, -1, 0}}).point, Vector3(1, 1, 1));
    // Here u + v = 0.75 + 0.75 exceeds 1, so the ray passes outside the slanted edge.
    EXPECT_FALSE(CastRay({{3, 9, 3}, {0, -1, 0}}).collider);
}

}  // namespace
}  // namespace rt
