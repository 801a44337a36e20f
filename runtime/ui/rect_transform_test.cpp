/*
 * Checks that rectangles stay where they should when they are reparented or their pivot shifts,
 * and that canvas points map to local ones. Objects are created through Make, and expected values
 * assume a canvas of 1920 by 1080 centered on the origin.
 */
#include "runtime/ui/rect_transform.h"

#include "runtime/object/object.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

class RectTransformTest : public testing::Test {
protected:
    static RectTransform& Make(std::string name, RectTransform* parent = nullptr) {
        return Object::Create(std::move(name), parent ? &parent->GetObject() : nullptr).AddComponent<RectTransform>();
    }
    static Rect Seen(const RectTransform& rect) { return rect.WorldBox(); }
};

// A background keeps covering the screen while its window shrinks to the safe area.
TEST_F(RectTransformTest, ReparentingKeepsTheWorldRectByDefault) {
    auto &root = Make("root"), &window = Make("window", &root), &back = Make("back", &window);
    root.Fill();
    window.Fill();
    back.Fill();
    // The mirrored x and the z scale of 0 must both survive reparenting.
    back.SetLocalScale({-1, 1, 0});
    back.GetObject().SetParent(&root.GetObject());
    window.SetAnchors({0.1f, 0}, {0.9f, 1});
    back.GetObject().SetParent(&window.GetObject());
    EXPECT_EQ(Seen(back), (Rect{-960, -540, 1920, 1080}));
    EXPECT_EQ(back.LocalScale(), Vector3(-1, 1, 0));
    EXPECT_EQ(back.AnchorMax(), Vector2(1, 1));
    back.GetObject().SetParent(nullptr, false);
    back.GetObject().SetParent(&window.GetObject(), false);
    // The window is 0.8 * 1920 = 1536 wide, so covering 1920 takes a delta of 384. Passing false
    // must leave that delta alone.
    EXPECT_NEAR(back.SizeDelta().x, 384, 0.001f);
}

TEST_F(RectTransformTest, ShiftPivotKeepsTheCorners) {
    auto &parent = Make("parent"), &rect = Make("rect", &parent);
    parent.SetLocalScale({0.5f, 0.5f, 0});
    rect.SetSize({200, 100});
    rect.SetLocalScale({2, 3, 0});
    // Unequal scales with a rotation expose a shift that is rotated before it is scaled.
    rect.SetLocalRotation(Quaternion::Euler({0, 0, 30}));
    rect.SetAnchoredPosition({40, 50});
    Vector3 before[4], after[4];
    rect.GetWorldCorners(before);
    rect.ShiftPivot({0, 1});
    rect.GetWorldCorners(after);
    for (int i = 0; i < 4; ++i) EXPECT_LT(Distance(before[i], after[i]), 0.001f);
    EXPECT_EQ(rect.Pivot(), Vector2(0, 1));
}

TEST_F(RectTransformTest, ProjectsCanvasPoints) {
    auto& rect = Make("rect");
    rect.SetAnchoredPosition({100, 0});
    rect.SetLocalScale({2, 2, 0});  // z scale 0, as on a pressed button
    // The point is (20, 30) from the origin, and halving it undoes the scale.
    EXPECT_EQ(rect.PointAt({120, 30}), Vector2(10, 15));
    rect.SetLocalRotation(Quaternion::Euler({0, 60, 0}));  // foreshortened to half its width
    // The x axis now covers 2 * cos 60° = 1 canvas unit, so x is 20 while y stays 15.
    EXPECT_EQ(rect.PointAt({120, 30}), Vector2(20, 15));
    rect.SetLocalRotation(Quaternion::Euler({0, 90, 0}));
    EXPECT_EQ(rect.PointAt({100, 0}), std::nullopt);
}

}  // namespace
}  // namespace rt
