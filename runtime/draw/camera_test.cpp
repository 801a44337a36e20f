/*
 * Checks cameras from their projection to the frames that a window presents. The tests build small
 * scenes out of objects, then compare points, read single pixels or ask whether a frame is new.
 * Those that render into a texture call StartDrawing first, since it would stay empty without a GL
 * context. One more test covers a graphic that throws while it is painted.
 */
#include "runtime/draw/camera.h"

#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/device/window.h"
#include "runtime/draw/blur_source.h"
#include "runtime/draw/device.h"
#include "runtime/draw/draw_frame.h"
#include "runtime/draw/painter.h"
#include "runtime/draw/texture.h"
#include "runtime/files/files.h"
#include "runtime/loop/main_loop.h"
#include "runtime/object/object.h"
#include "runtime/object/transform.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/image.h"
#include "runtime/ui/label.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

// Throws on every paint, which shows how PaintCanvases deals with a failing graphic.
class BrokenGraphic : public Graphic {
    COMPONENT(BrokenGraphic, Graphic)
    FIELDS()

public:
    void Paint(Painter&) override { throw std::runtime_error("no paint"); }
};
REGISTER(BrokenGraphic)

TEST(CameraTest, ProjectsAndUnprojectsPoints) {
    auto& camera = Object::Create("camera").AddComponent<Camera>();
    camera.fieldOfView = 90;
    camera.GetTransform().SetPosition({10, 0, 0});
    camera.GetTransform().SetRotation(Quaternion::Euler({0, 90, 0}));  // towards positive x
    SetScreen({1600, 800});
    // The camera is at x 10 and looks along x, so depth is x - 10. At 90 degrees and 1600 by 800
    // pixels, depth 5 shows 5 units upwards and 10 to each side: z -5 is halfway to the right
    // edge, at 800 + 400 = 1200.
    struct {
        Vector3 world, screen;
    } cases[] = {{{15, 0, 0}, {800, 400, 5}}, {{15, 5, 0}, {800, 800, 5}}, {{15, 0, -5}, {1200, 400, 5}}};
    for (auto& c : cases) {
        EXPECT_LT(Distance(camera.WorldToScreen(c.world), c.screen), 0.01f) << c.world.y;
        EXPECT_LT(Distance(camera.ScreenToWorld(c.screen), c.world), 0.01f) << c.world.y;
        auto ray = camera.RayThrough(c.screen.XY());
        // The ray starts on the near plane, so the distance has to be measured from there and not
        // from the camera.
        float along = Dot(c.world - ray.origin, ray.direction);
        EXPECT_LT(Distance(ray.Point(along), c.world), 0.01f);
    }
    // The frustum widens by 1 per unit vertically and by 2 horizontally.
    EXPECT_TRUE(camera.Sees({20, 10.9f, 0}, 1));
    // At depth 10 the limit for radius 1 is 10 + 1.41, between 10.9 and 11.5.
    EXPECT_FALSE(camera.Sees({20, 11.5f, 0}, 1));
    EXPECT_TRUE(camera.Sees({20, 0, 22}, 1));
    // This sphere ends at depth -1, short of the near plane.
    EXPECT_FALSE(camera.Sees({8, 0, 0}, 1));
    EXPECT_LT(camera.WorldToViewport({5, 0, 0}).z, 0);
    camera.flat = true;
    // The camera still has its position and rotation, yet the origin must appear in the middle.
    EXPECT_EQ(camera.WorldToScreen({0, 0, 3}).XY(), (Vector2{800, 400}));
    EXPECT_EQ(camera.ViewportToWorld({1, 0.5f, 0}).XY(), (Vector2{1080, 0}));
}

TEST(CameraTest, RendersItsLayersIntoATexture) {
    auto paint = [](const char* name, float x, int layer, Color color) {
        auto& object = Object::Create(name);
        object.layer = layer;
        auto& image = object.AddComponent<Image>();
        image.SetColor(color);
        image.GetRectTransform().SetAnchoredPosition({x, 0});
    };
    paint("left", -300, 5, {1, 0, 0});
    paint("right", 300, 11, {0, 1, 0});
    auto &scene = Object::Create("scene").AddComponent<Camera>(), &ui = Object::Create("ui").AddComponent<Camera>();
    ui.flat = true;
    // Layer 11 is left out, so the right image must not appear and pixel 126 shows the blue of the
    // scene.
    ui.SetLayers(1 << 5);
    scene.background = {0, 0, 1, 1};
    scene.overlays = {&ui};
    ASSERT_TRUE(StartDrawing());
    Texture picture(192, 108);
    scene.Render(picture);
    EXPECT_EQ(picture.Pixel(66, 54), (Color{1, 0, 0}));
    EXPECT_EQ(picture.Pixel(126, 54), (Color{0, 0, 1}));
}

TEST(CameraTest, RendersNoSceneBelowACover) {
    auto& cover = Object::Create("cover").AddComponent<Image>();
    cover.SetColor({0, 1, 0});
    // No camera is flat, so all canvases are shown, with or without the cover.
    Object::Create("scene").AddComponent<Camera>().background = {0, 0, 1, 1};
    ASSERT_TRUE(StartDrawing());
    Texture picture(192, 108);
    auto beside = [&] {
        RenderScreen(picture);
        EXPECT_EQ(picture.Pixel(96, 54), (Color{0, 1, 0}));
        return picture.Pixel(10, 54);
    };
    EXPECT_EQ(beside(), (Color{0, 0, 1}));
    isStageCovered = true;
    // The cover drops the scene's camera and its blue background, which leaves black.
    EXPECT_EQ(beside(), (Color{0, 0, 0}));
}

TEST(CameraTest, SavesAScreenshot) {
    SetScreen({320, 180});
    auto& image = Object::Create("all").AddComponent<Image>();
    image.GetRectTransform().Fill();
    image.SetColor({0, 1, 0});
    SaveScreenshot(DataFolder() + "/screen.png");
    auto picture = DecodeImage(ReadFile(DataFolder() + "/screen.png").value(), "screen");
    EXPECT_EQ(picture->width, 320);
    EXPECT_EQ(picture->Pixel(0, 179), (Color{0, 1, 0}));
}

TEST(CameraTest, BlursItsImage) {
    ASSERT_TRUE(StartDrawing());
    SetScreen({320, 180});
    auto& image = Object::Create("left half").AddComponent<Image>();
    image.GetRectTransform().SetAnchors({0, 0}, {0.5f, 1});
    image.GetRectTransform().SetOffsets({}, {});
    auto& camera = Object::Create("camera").AddComponent<Camera>();
    camera.flat = true;
    auto& blur = camera.GetObject().AddComponent<BlurSource>();
    EXPECT_FALSE(blur.Image());
    StepFrame();
    auto picture = blur.Image();
    ASSERT_TRUE(picture);
    // Takes x as a fraction of the width, as three halvings shrink the image from 320 to 40
    // pixels.
    auto at = [&](float x) { return picture->Pixel(int(x * float(picture->width)), picture->height / 2).r; };
    EXPECT_GT(at(0.2f), 0.95f);
    EXPECT_NEAR(at(0.5f), 0.5f, 0.15f);
    EXPECT_LT(at(0.8f), 0.05f);
    blur.SetEnabled(false);
    StepFrame();
    // Each capture makes a new texture, so the same pointer proves that none was taken.
    EXPECT_EQ(blur.Image(), picture);
}

TEST(CameraTest, RaisesFinishedEveryFrame) {
    // The handler may outlive this function, so the counter has to be static; it is zeroed in case
    // the test runs again.
    static int finished;
    finished = 0;
    cameraFinished += [] { ++finished; };
    StepFrames(0.1);
    // A tenth of a second makes 6 frames at 60 per second.
    EXPECT_EQ(finished, 6);
    EXPECT_FALSE(FrameIsNew());  // there is no window
}

TEST(CameraTest, PresentsOnlyNewImages) {
    // The 0 keeps a driver that the environment already sets.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    {
        Window window("test", {320, 180});
        auto& label = Object::Create("label").AddComponent<Label>();
        label.SetText("text");
        auto isNew = [] {
            StepFrame();
            return FrameIsNew();
        };
        EXPECT_TRUE(isNew());
        EXPECT_FALSE(isNew());
        // Changes the world but no pixel, so the frame must not count as new.
        Object::Create("nothing visible").GetTransform().SetLocalPosition({1, 0, 0});
        EXPECT_FALSE(isNew());
        label.SetColor({1, 0, 0});
        EXPECT_TRUE(isNew());
        EXPECT_FALSE(isNew());
        // Scaled text needs one more frame after the scale settles.
        label.GetTransform().SetLocalScale({1.5f, 1.5f, 1});
        EXPECT_TRUE(isNew());
        EXPECT_TRUE(isNew());
        EXPECT_FALSE(isNew());
    }
    // The window closed at the end of the block and drawing ended with it, but it can start again
    // without a window.
    EXPECT_FALSE(CanDraw());
    EXPECT_TRUE(StartDrawing());
    EXPECT_FALSE(DrawsOnWindow());
}

TEST(CameraTest, DisablesAGraphicThatThrows) {
    LogWatch log;
    auto& broken = Object::Create("it").AddComponent<BrokenGraphic>();
    Painter painter;
    PaintCanvases(painter);
    // The first pass disabled the graphic, so the second must skip it and add no line to the log.
    PaintCanvases(painter);
    EXPECT_FALSE(broken.Enabled());
    ASSERT_EQ(log.lines.size(), 1u);
    EXPECT_EQ(log.lines[0].text, "BrokenGraphic.Paint of it: no paint");
}

}  // namespace
}  // namespace rt
