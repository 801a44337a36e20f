/*
 * Checks which motion names a graphic accepts and how its time wraps, stops and resets.
 */
#include "runtime/motion/skeleton.h"

#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/content/test_content.h"
#include "runtime/loop/main_loop.h"
#include "runtime/object/object.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

TEST(SkeletonTest, PlaysKnownAnimationsOnly) {
    // The second clip gives no length and so keeps the default of 2.
    SetTestContent({{"knight_SkeletonData.json", R"({"motions": [{"name": "stand01", "length": 2}, {"name": "wave"}]})"}});
    auto& graphic = Object::Create("portrait").AddComponent<SkeletonGraphic>();
    LogWatch log;
    graphic.Play("stand01");
    EXPECT_TRUE(log.Has("portrait has no motion stand01"));
    graphic.SetData(GetContent<Record<SkeletonData>>("knight_SkeletonData"));
    EXPECT_FALSE(graphic.Has("sit"));
    graphic.Play("stand01", true, 2);
    StepFrame(1.25);
    // 1.25 seconds at rate 2 are 2.5, which wraps at length 2 to 0.5.
    EXPECT_EQ(graphic.Time(), 0.5);
    graphic.Play("wave", false);
    StepFrame(9);
    // Without looping, 9 seconds stop at the length.
    EXPECT_EQ(graphic.Time(), 2);
    // No such content exists, so a placeholder with an empty motion list takes its place.
    graphic.SetData(GetContent<Record<SkeletonData>>("nobody_SkeletonData"));
    EXPECT_EQ(graphic.Time(), 0);
    EXPECT_TRUE(graphic.Has("sit"));
}

}  // namespace
}  // namespace rt
