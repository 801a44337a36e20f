/*
 * Builds small scenes out of flat squares, renders them with GL and checks single pixels whose
 * colors can be worked out by hand. The fixture provides a camera and a 100 x 100 image; the
 * window tests step the main loop and read framebuffer 0 instead. Within a test the steps build on
 * each other, because objects and camera settings stay from one render to the next, so their order
 * matters.
 */
#include <gtest/gtest.h>

#include "runtime/device/window.h"
#include "runtime/draw/camera.h"
#include "runtime/draw/device.h"
#include "runtime/draw/draw_frame.h"
#include "runtime/draw/gl.h"
#include "runtime/draw/stage/line_renderer.h"
#include "runtime/draw/stage/stage_gl.h"
#include "runtime/draw/stage/stage_renderer.h"
#include "runtime/loop/main_loop.h"
#include "runtime/motion/animator.h"
#include "runtime/motion/skinned_mesh_renderer.h"
#include "runtime/object/object.h"
#include "runtime/ui/camera_view.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/image.h"
#include "runtime/ui/rect_transform.h"

namespace rt {
namespace {

constexpr Color red{1, 0, 0}, green{0, 1, 0}, blue{0, 0, 1}, black{0, 0, 0};

// Moves its one joint right by a unit per second of the clip "slide".
struct SlidingRig : Rig {
    std::size_t JointCount() const override { return 1; }
    void Pose(std::string_view clip, float seconds, std::span<AffineTransform> joints) const override {
        ++poses;
        joints[0] = {.origin = {clip == "slide" ? seconds : 0, 0, 0}};
    }
    mutable int poses = 0;
};

// The camera is at the origin. At z = 5, the image covers x and y from -5 to 5.
class StageTest : public testing::Test {
protected:
    void SetUp() override {
        ASSERT_TRUE(StartDrawing());
        // Layer mask 1 has only bit 0 set, which is the layer that AddSquare uses by default.
        camera = &AddCamera(1);
    }

    static Camera& AddCamera(std::uint32_t layers) {
        auto& made = Object::Create("camera").AddComponent<Camera>();
        // At 90 degrees the view reaches as far sideways as it is deep, so a point at depth z
        // appears at 5x / z in the units of z = 5.
        made.fieldOfView = 90;
        made.SetLayers(layers);
        return made;
    }
    // A square of 2 x 2 units that faces the camera.
    template <class T = MeshRenderer>
    static T& AddSquare(Vector3 at, Color color, Shading shading = Shading::Unlit, int layer = 0) {
        auto& renderer = Object::Create("square").AddComponent<T>();
        renderer.GetObject().layer = layer;
        renderer.GetTransform().SetPosition(at);
        renderer.shading = shading;
        renderer.mesh = MakeShared<Mesh>();
        for (Vector3 corner : {Vector3(-1, -1), {-1, 1}, {1, 1}, {1, -1}})
            renderer.mesh->vertices.push_back({.position = corner, .normal = {0, 0, -127}});
        renderer.mesh->triangles = {0, 1, 2, 0, 2, 3};
        renderer.OwnMaterial().SetColor("_Color", color);
        return renderer;
    }
    Color Render(float x = 0, float y = 0, bool continuous = false) {
        RenderScreen(image, continuous);
        // Ten pixels to a unit at z = 5, from the middle: Render(3, 2) reads pixel (80, 70).
        return image.Pixel(int(50 + x * 10), int(50 + y * 10));
    }

    Ref<Camera> camera;
    Texture image{100, 100};
};

TEST_F(StageTest, OrdersMeshesOverlaysAndCanvases) {
    AddSquare({0, 0, 5}, red);
    AddSquare({0, 0, 6}, green);
    AddSquare({3, 2, 5}, green);
    auto& behind = AddSquare({0, 0, 8}, blue, Shading::Unlit, 10);
    EXPECT_EQ(Render(), red);
    EXPECT_EQ(Render(3, 2), green);
    EXPECT_EQ(Render(-3, 2), black);

    camera->overlays = {&AddCamera(1 << 10)};
    EXPECT_EQ(Render(), blue) << "an overlay ignores the base's depth";
    behind.GetTransform().SetLocalScale({-1, 1, 1});
    EXPECT_EQ(Render(), blue) << "a mirrored mesh keeps its front";
    behind.GetObject().Destroy();
    EXPECT_EQ(Render(), red);

    // At 1920 canvas units across the image, 300 units are about 16 pixels: enough to cover the
    // centre but not pixel (80, 70).
    Object::Create("panel").AddComponent<Image>().GetRectTransform().SetSize({300, 300});
    EXPECT_EQ(Render(), Color());
    EXPECT_EQ(Render(3, 2), green);
}

TEST_F(StageTest, AppliesMaterials) {
    auto& square = AddSquare({0, 0, 5}, red);
    auto& twin = AddSquare({3, 0, 5}, red);
    twin.materials = square.materials;
    // Both squares share their materials up to here. OwnMaterial must give the twin its own, or
    // the first square would turn green too.
    twin.OwnMaterial().SetColor("_Color", green);
    EXPECT_EQ(Render(), red);
    EXPECT_EQ(Render(3), green);

    auto& material = square.OwnMaterial();
    material.SetColor("_Color", red.Faded(0.5f));
    EXPECT_NEAR(Render().r, 0.5f, 0.01f);
    material.SetColor("_Color", {});
    material.SetTexture("_MainTex", MakeShared<Texture>(1, 1, std::vector<std::uint8_t>{0, 0, 255, 255}));
    EXPECT_EQ(Render(), blue);
    material.SetNumber("_GreyScale", 1);
    EXPECT_NEAR(Render().r, 0.2f, 0.01f);
    material.SetNumber("_Dissolve", 1);
    EXPECT_EQ(Render(), black);
}

TEST_F(StageTest, CastsShadowsAndCachesSceneryUntilItChanges) {
    auto& lighting = Object::Create("light").AddComponent<SceneLighting>();
    // The light travels along (1, 0, 1). From the caster at (-4, 0, 6) it reaches the wall at z =
    // 10 after 4 units, at x = 0, so the shadow lies in the middle of the image.
    lighting.custom.toSun = {-1, 0, -1};
    lighting.shadowRadius = 12;
    AddSquare({0, 0, 10}, {}, Shading::Scenery).GetTransform().SetLocalScale({9, 9, 1});
    auto& caster = AddSquare({-4, 0, 6}, {}, Shading::Scenery);
    auto& figure = AddSquare({0, -3, 5}, red, Shading::Toon);
    // These are running totals, so only their increase from here on is compared.
    int shadowMaps = stage::shadowMapsRendered, backdrops = stage::backdropsRendered;
    for (int frame = 0; frame < 8; ++frame) {
        figure.GetTransform().SetPosition({float(frame) / 2, -3, 5});
        EXPECT_LT(Render(0, 0, true).r, 0.65f) << frame;
    }
    EXPECT_LT(Render(3.5f, -3, true).g, 0.2f);
    EXPECT_GT(Render(0, -3, true).g, 0.8f) << "the figure leaves no trace";
    EXPECT_EQ(stage::shadowMapsRendered - shadowMaps, 1);
    EXPECT_EQ(stage::backdropsRendered - backdrops, stage::IsSoftwareGl() ? 1 : 0);

    camera->renderer = Camera::dimmedRenderer;
    for (int frame = 0; frame < 8; ++frame) Render(0, 0, true);
    EXPECT_EQ(stage::backdropsRendered - backdrops, stage::IsSoftwareGl() ? 2 : 0) << "dimmed scenery is cached too";
    camera->renderer = 0;

    // Raising the caster by 5 moves its shadow up as well, to y = 5 on the wall. The middle gets
    // light only if the cached shadow is renewed.
    caster.GetTransform().SetPosition({-4, 5, 6});
    EXPECT_GT(Render(0, 0, true).r, 0.8f);
}

TEST_F(StageTest, EvaluatesPosesOnlyWhenRendering) {
    auto rig = MakeShared<SlidingRig>();
    auto& figure = AddSquare<SkinnedMeshRenderer>({0, 0, 5}, red);
    figure.mesh->rig = rig;
    auto motions = MakeShared<Record<AnimatorGraph>>();
    motions->value.clips = {{.name = "slide", .length = 4}};
    auto& state = motions->value.states.emplace_back();
    state.name = state.clip = "slide";
    figure.GetObject().AddComponent<Animator>().SetGraph(motions);
    // Three seconds pass without an image, so no pose may be evaluated. The first render then has
    // to use the pose at 3 seconds, which moves the square from x = 0 to 3.
    StepFrames(3);
    EXPECT_EQ(rig->poses, 0);
    EXPECT_EQ(Render(3), red);
    EXPECT_EQ(Render(0), black);
}

TEST_F(StageTest, DrawsLinesBehindMeshes) {
    auto& line = Object::Create("line").AddComponent<LineRenderer>();
    line.points = {{-5, 0, 6}, {5, 0, 6}};
    line.startWidth = line.endWidth = 1;
    line.startColor = line.endColor = green;
    AddSquare({0, 0, 5}, red);
    EXPECT_GT(Render(3).g, 0.9f);
    EXPECT_EQ(Render(3, 1), black);
    EXPECT_EQ(Render(), red);
}

TEST_F(StageTest, ShowsAnOffscreenCameraOnACanvas) {
    AddSquare({0, 0, 5}, green, Shading::Unlit, 12);
    auto& view = Object::Create("view").AddComponent<CameraView>();
    view.GetRectTransform().SetSize({400, 400});
    // With 1920 canvas units across, 576 units are 30 pixels, so the view is centred on pixel 80
    // and about 21 pixels wide. The green square fills its middle fifth; at pixel 87 the view's
    // transparent background lets the blue through.
    view.GetRectTransform().SetAnchoredPosition({576, 0});
    view.camera = &AddCamera(1 << 12);
    view.camera->offscreen = true;
    view.camera->background = {0, 0, 0, 0};
    camera->background = blue;
    EXPECT_EQ(Render(3), green);
    EXPECT_EQ(Render(3.7f), blue);
    EXPECT_EQ(Render(0), blue);
}

TEST_F(StageTest, RendersToTheWindowEveryFrame) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    {
        Window window("test", {100, 100});
        AddSquare({0, 2, 5}, red);
        for (int frame = 0; frame < 5; ++frame) {
            // A slightly different position makes each frame a new one, while a shift of at most
            // 0.4 pixels keeps the square over the pixel that is read.
            camera->GetTransform().SetPosition({0, float(frame) / 100, 0});
            StepFrame();
            EXPECT_TRUE(FrameIsNew());
            std::uint8_t pixel[4];
            gl::Read(0, {50, 70, 1, 1}, pixel);
            EXPECT_EQ(pixel[0] - pixel[1], 255) << frame;
        }
    }
    SetScreen({1920, 1080});
}

// Resting scenery is not rendered again below the canvases, which are rendered only where they have changed.
TEST_F(StageTest, UpdatesTheWindowOverRestingScenery) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    {
        Window window("test", {200, 200});
        auto& square = AddSquare({0, 0, 5}, red, Shading::Scenery);
        auto& image = Object::Create("image").AddComponent<Image>();
        image.GetRectTransform().SetSize({200, 200});
        image.SetColor(blue);
        auto look = [](int x, int y) {
            std::uint8_t pixel[4];
            gl::Read(0, {x, y, 1, 1}, pixel);
            return pixel[0] > 100 ? 'r' : pixel[2] > 100 ? 'b' : '.';
        };
        auto show = [&](float x) {
            image.GetRectTransform().SetAnchoredPosition({x, 0});
            StepFrames(0.5);
            return std::string{look(100, 100), look(190, 100), look(100, 115)};
        };
        // The image is about 21 pixels wide and the square 40, so 15 pixels above the centre the
        // square shows.
        EXPECT_EQ(show(0), "b.r");
        EXPECT_FALSE(FrameIsNew());
        // 860 units are about 90 pixels, which moves the image from the first probe to the second.
        EXPECT_EQ(show(860), "rbr");
        auto& figure = AddSquare({-4, 0, 5}, red);
        for (int x = -4; x <= 0; ++x) {
            // At z = 4 the figure is 50 pixels wide. It covers pixel 15 in the first step and ends
            // at 75 to 125, beyond the square's edge at 80.
            figure.GetTransform().SetPosition({float(x), 0, 4});
            StepFrame();
        }
        EXPECT_EQ(look(15, 100), '.') << "the figure leaves no trace";
        EXPECT_EQ(look(80, 100), 'r') << "it is nearer than the square";
        figure.GetObject().SetActive(false);
        StepFrames(0.1);
        EXPECT_EQ(look(78, 100), '.');
        square.GetTransform().SetPosition({90, 0, 5});
        EXPECT_EQ(show(860), ".b.");
        EXPECT_EQ(show(0), "b..");
    }
    SetScreen({1920, 1080});
}

}  // namespace
}  // namespace rt
