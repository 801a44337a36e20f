#include "framework/core/utils/graphic_utils.h"
#include "framework/core/utils/placeable_utils.h"
#include "game/shell/rendering/game_font_template_settings.h"
#include "game/shell/rendering/hierarchy_information.h"
#include "game/shell/rendering/image_effects.h"
#include "game/shell/rendering/particle_texture_loader.h"
#include "game/shell/rendering/render_texture_helper.h"
#include "game/shell/rendering/scene_renderer_settings.h"
#include "game/test_game.h"
#include "runtime/draw/device.h"
#include "runtime/draw/stage/line_renderer.h"
#include "runtime/draw/stage/mesh_renderer.h"
#include "runtime/layouts/layout_reader.h"
#include "runtime/object/scene.h"
#include "runtime/physics/collider.h"

namespace game {
namespace {

class RenderingTest : public GameTest {
protected:
    static Object& Make(std::string layout) { return World::Main().root.Add(ReadLayout(std::move(layout), "test")); }
};

TEST_F(RenderingTest, ImageEffectsFilterTheirCamera) {
    ASSERT_TRUE(StartDrawing());
    auto& scene = Make(R"(<object>
      <Camera background="#FF8000"/><ColorOverlayFeature renderMaterial="overlay" colorOverlay="#80FFFF"/><AddColorImageEffect/>
      <object name="ui"><Camera flat="true" layers="2"/><GammaUIFix material="ui_grey"/></object>
      <node at="center" size="400" layer="1"><Image color="#0000FF"/></node></object>)");
    auto& camera = *scene.Get<Camera>();
    camera.overlays = {scene.Find("ui")->Get<Camera>()};
    Texture image(32, 18);
    auto expect = [&](int x, Vector3 expected) {
        camera.Render(image);
        Color c = image.Pixel(x, 9);
        EXPECT_LT(Distance({c.r, c.g, c.b}, expected), 0.02f) << c.r << " " << c.g << " " << c.b;
    };
    expect(2, {0.5f, 0.5f, 0});
    auto& material = scene.Get<AddColorImageEffect>()->material = MakeShared<Material>();
    material->SetKeyword("ADDITIVE", true);
    expect(2, {0.75f, 0.75f, 0.25f});
    expect(16, {0.2f, 0.2f, 0.2f});  // only the canvas is grey
}

TEST_F(RenderingTest, RenderTextureHelperFeedsItsMaterials) {
    ASSERT_TRUE(StartDrawing());
    auto& object = Make(R"(<object><Camera background="#00FF00"/>
      <RenderTextureHelper MainCamera="." Materials="water" CullingMask="4096"/></object>)");
    auto& helper = *object.Get<RenderTextureHelper>();
    StepFrame();
    Ref<Camera> copy = helper.CamCopy;
    EXPECT_EQ(&copy->GetObject(), object.Find("camCopy"));
    EXPECT_EQ(copy->Layers(), 4096u);
    EXPECT_EQ(helper.Materials[0]->GetTexture("_GrabTexture")->Pixel(5, 5), (Color{0, 1, 0}));
    helper.SetCopyCamera(copy);
    EXPECT_TRUE(copy);
    helper.SetCopyCamera({});
    EXPECT_FALSE(copy);
    EXPECT_TRUE(helper.Materials[0]->GetTexture("_GrabTexture"));
}

TEST_F(RenderingTest, SceneFogIsRestored) {
    fogOverride.settings.end = 77;
    auto& unset = Make("<object><SceneRendererSettings/></object>");
    EXPECT_FALSE(fogOverride.active);
    auto& foggy = Make(R"(<object><SceneRendererSettings fogSettings.end="20"/></object>)");
    unset.SetActive(false);
    EXPECT_TRUE(fogOverride.active);
    EXPECT_EQ(fogOverride.settings.end, 20);
    foggy.SetActive(false);
    EXPECT_FALSE(fogOverride.active);
    EXPECT_EQ(fogOverride.settings.end, 77);
}

TEST_F(RenderingTest, ParticlesStayHiddenUntilTheirTextureLoads) {
    log.ExpectError("lost is broken");
    log.ExpectError("找不到addressKey=lost");
    auto& loader = *Make("<object><ParticleRenderer/><ParticleTextureLoader/></object>").Get<ParticleTextureLoader>();
    DeclareBroken("lost");
    for (std::string address : {"lost", "soft_glow"}) {
        StartRoutine(nullptr, "load", IfRunning::Replace, loader.StartSet(address));
        EXPECT_FALSE(loader.psRenderer->Enabled());
        StepFrames(0.1);
        EXPECT_EQ(loader.psRenderer->Enabled(), address != "lost");
    }
    EXPECT_EQ(loader.psRenderer->material->GetTexture("_MainTex")->name, "soft_glow");
}

TEST_F(RenderingTest, DescribesAndMeasuresHierarchies) {
    auto& root = Make(R"(<object name="root"><SpriteRenderer/>
      <object name="arm"><prop name="hand" mesh="tower_red" position="1 2 3" rotate="90" hidden="true"><SpriteRenderer/></prop></object>
      <object name="hat"><SpriteRenderer/></object></object>)");
    auto& hand = *root.Find("arm/hand");
    HierarchyInformation info(hand.GetTransform());
    EXPECT_EQ(info.root.get(), &root.GetTransform());
    EXPECT_EQ(info.hierarchyPath + info.sourceName, "arm/hand");
    EXPECT_EQ(info.localPosition, Vector3(1, 2, 3));
    EXPECT_NEAR(info.localEulerAngles.y, 90, 0.01f);

    auto& box = PlaceableUtils::GenerateBoundingBoxCollider(root, true);
    EXPECT_EQ(box.size, hand.Get<MeshRenderer>()->LocalBounds().size);
    EXPECT_EQ(box.center, Vector3(0, box.size.y / 2, 0));

    GraphicUtils::SetAllSpriteSortingOrder(root.Get<SpriteRenderer>(), 7);
    EXPECT_EQ(root.Find("hat")->Get<SpriteRenderer>()->sortingOrder, 7);
    EXPECT_EQ(hand.Get<SpriteRenderer>()->sortingOrder, 0) << "its parent has no sprite";
    EXPECT_EQ(GameFontTemplateSettings().launguages.size(), 7u);
}

}  // namespace
}  // namespace game
