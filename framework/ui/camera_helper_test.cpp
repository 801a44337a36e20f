/*
 * Covers two UI helpers: waiting for a rendered frame, and enlarging a picture to suit the shape
 * of the screen.
 */
#include "framework/ui/camera_helper.h"

#include <gtest/gtest.h>

#include "framework/ui/shrink_rect_transform.h"
#include "runtime/base/log.h"
#include "runtime/content/template.h"
#include "runtime/draw/camera.h"
#include "runtime/loop/main_loop.h"
#include "runtime/object/object.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/rect_transform.h"

namespace Norvane {
namespace {

class UIHelpersTest : public testing::Test {
protected:
    LogWatch log;
};

TEST_F(UIHelpersTest, AWaitEndsAfterTheNextFrameIsDrawn) {
    auto& object = Object::Create("camera");
    auto& camera = object.AddComponent<Camera>();
    auto& helper = object.AddComponent<CameraHelper>();
    EXPECT_EQ(helper.uiCamera.get(), &camera);
    auto first = StartRoutine(nullptr, "first", IfRunning::Parallel, helper.WaitPostRender());
    auto second = StartRoutine(nullptr, "second", IfRunning::Parallel, helper.WaitPostRender());
    EXPECT_TRUE(helper.IsRendering);
    // Drawing clears the flag late in the frame, after the waiting routines were polled, so they
    // end one step later. One flag serves both waiters.
    StepFrame();
    EXPECT_FALSE(helper.IsRendering);
    EXPECT_TRUE(first.Alive());
    StepFrame();
    EXPECT_FALSE(first.Alive() || second.Alive());
}

// Both sides are scaled by the ratio of the two aspect ratios. For 1920x1080 on 2400x1080 that is
// 2.222 / 1.778 = 1.25, giving 2400x1350. Equal ratios change nothing, and a zero width is left
// alone.
TEST_F(UIHelpersTest, ImageGrowsByAspectRatioDifference) {
    struct {
        Vector2 screen, size, grown;
    } cases[] = {
        {{2400, 1080}, {1920, 1080}, {2400, 1350}},
        {{2400, 1080}, {1080, 1920}, {4266.667f, 7585.185f}},
        {{1920, 1080}, {1280, 720}, {1280, 720}},
        {{2400, 1080}, {0, 100}, {0, 100}},
    };
    for (auto& [screen, size, grown] : cases) {
        SetScreen(screen);
        auto& object = Object::Create("picture");
        auto& rect = object.AddComponent<RectTransform>();
        rect.SetSizeDelta(size);
        object.AddComponent<ShrinkRectTransform>();
        EXPECT_NEAR(rect.SizeDelta().x, grown.x, 0.01f);
        EXPECT_NEAR(rect.SizeDelta().y, grown.y, 0.01f);
        if (size != Vector2{1920, 1080}) continue;
        SetScreen({1920, 1440});
        StepFrame();
        // The new size is computed from the original 1080, not from the grown 1350: 1.778 / 1.333
        // = 1.333, and 1080 * 1.333 = 1440.
        EXPECT_NEAR(rect.SizeDelta().y, 1440, 0.01f);
    }
    EXPECT_TRUE(log.Has("ShrinkRectTransform: screenRes=(0, 0, 2400, 1080)"));
    Object::Create("nothing to show").AddComponent<ShrinkRectTransform>();
    EXPECT_TRUE(log.Has("需要有target"));
}

}  // namespace
}  // namespace Norvane
