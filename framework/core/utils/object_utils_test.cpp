/*
 * Exercises the helpers for hierarchies, layers, rectangles, effects and textures, mostly on small
 * object trees built from inline layout text. Tests that depend on time or on component updates
 * advance the loop themselves with StepFrames or StepFrame, so the state is checked at chosen
 * moments.
 */
#include "framework/core/utils/common_func.h"
#include "framework/core/utils/graphic_utils.h"
#include "framework/core/utils/particle_custom_culling.h"
#include "framework/core/utils/particle_utils.h"
#include "framework/core/utils/placeable_utils.h"
#include "framework/core/utils/transform_utils.h"
#include "framework/core/utils/ui_utils.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/content/template.h"
#include "runtime/draw/camera.h"
#include "runtime/layouts/layout_reader.h"
#include "runtime/loop/main_loop.h"
#include "runtime/ui/canvas.h"

#include <gtest/gtest.h>

namespace Norvane {
namespace {

// The names matter here, not the values: the enumeration overload of SetLayerRecursively looks the
// layer up by member name. UI ends up as layer 5, and Nowhere matches no layer.
ENUM(ETestLayer, UI = 32, Nowhere = 64)

class ObjectUtilsTest : public testing::Test {
protected:
    Object& Make(const char* xml) { return Instantiate(*ReadLayout(xml, "top")); }
    // Joins the names of the direct children in sibling order, so one string comparison checks the
    // whole order.
    static std::string Names(const Object& parent) {
        std::string all;
        for (auto& child : parent.Children()) all += child->name;
        return all;
    }
};

TEST_F(ObjectUtilsTest, HierarchyHelpers) {
    auto& top = Make(R"+(
        <object name="Root">
          <object name="A"><object name="B"><object name="Item (2)"/></object><object name="C"/></object>
          <object name="C"/>
          <object name="D"/>
        </object>)+");
    auto& item = top.FindAnywhere("Item (2)")->GetTransform();
    // The path lists the ancestors and ends with a slash. The item's own name is left out, and the
    // root appears only on request.
    EXPECT_EQ(TransformUtils::GetFullHierarchyPath(item), "A/B/");
    EXPECT_EQ(TransformUtils::GetFullHierarchyPath(item, true), "Root/A/B/");
    // Searching for "Item" finds "Item (2)", so the name need not match in full.
    EXPECT_EQ(TransformUtils::GetTypeInChildren<Transform>(top.GetTransform(), "Item"), &item);
    // Two objects are named C, and the one nested in A is met before the root's own child.
    EXPECT_EQ(CommonFunc::GetGObjChildByName(top, "C")->Parent()->name, "A");  // depth first
    EXPECT_EQ(CommonFunc::GetGObjChildByName(top, "nobody"), nullptr);
    auto at = [&](const char* name) -> Transform& { return top.Find(name)->GetTransform(); };
    TransformUtils::SetSiblingIndexAfter(at("A"), at("C"));
    EXPECT_EQ(Names(top), "CAD");
    TransformUtils::SetSiblingIndexBefore(at("D"), at("C"));
    EXPECT_EQ(Names(top), "DCA");
    // The item leaves B and becomes a child of the root, so the helper changes the parent as well
    // as the order.
    TransformUtils::SetSiblingIndexBefore(item, at("A"));
    EXPECT_EQ(Names(top), "DCItem (2)A");
    PlaceableUtils::SetLayerRecursively(top, ETestLayer::UI);
    EXPECT_EQ(item.GetObject().layer, 5);
    LogWatch log;
    // The unknown layer is refused at the top object, before the recursion reaches the children.
    // That is why the old layer stays and only one error is logged.
    PlaceableUtils::SetLayerRecursively(top, ETestLayer::Nowhere);
    EXPECT_EQ(item.GetObject().layer, 5);
    EXPECT_EQ(log.Count(LogLevel::Error), 1);
    TransformUtils::RemoveAllChild(&top.GetTransform());
    EXPECT_TRUE(top.Children().empty());
    // A null transform must be accepted.
    TransformUtils::RemoveAllChild({});
}

TEST_F(ObjectUtilsTest, LayersByName) {
    // Default is bit 0 and UI is bit 5: 1 + 32 = 33.
    EXPECT_EQ(LayerMaskUtils::GetLayerMask({"Default", "UI"}), 33u);
    // The unknown name selects bit 31, so the complement keeps the lower 31 bits.
    EXPECT_EQ(LayerMaskUtils::GetLayerMaskExclude(std::vector<std::string>{"nobody"}), 0x7fffffffu);
}

TEST_F(ObjectUtilsTest, Rectangles) {
    auto& parent = Make(R"(<node at="center" size="400 200"><node name="r"/></node>)");
    auto& rect = *parent.Find("r")->Get<RectTransform>();
    UIUtils::SetLeft(rect, 10);
    UIUtils::SetTop(rect, 20);
    // The insets come off the parent's size: 400 - 10 = 390 and 200 - 20 = 180.
    EXPECT_EQ(rect.Size(), Vector2(390, 180));
    UIUtils::SetAnchor(rect, {0, 0}, {0, 0});
    // Both anchors now sit at one point, yet the size has to survive the change.
    EXPECT_EQ(rect.Size(), Vector2(390, 180));
    auto& camera = Object::Create("camera").AddComponent<Camera>();
    camera.flat = true;
    UIUtils::ProjectorFromWorldPosition(rect, camera, {30, 40, 500}, camera);
    // The depth of 500 does not carry over to the rectangle's position.
    EXPECT_EQ(rect.Position(), Vector3(30, 40));
}

TEST_F(ObjectUtilsTest, RewardsFlyAndAreGone) {
    auto& parent = Object::Create("goal");
    // The Ref turns false once the object is destroyed, which is how the last check sees that the
    // item is gone.
    Ref<Object> item = &Object::Create("item", &parent);
    item->GetTransform().SetLocalPosition({500, 300});
    UIUtils::PlayRewardFlyTween(*item, 3);
    // One above the order passed in.
    EXPECT_EQ(item->Get<SortingGroup>()->SortingOrder(), 4);
    // After 0.65 seconds the item still exists but is more than half faded; 0.1 seconds later it
    // is gone.
    StepFrames(0.65);
    ASSERT_TRUE(item);
    EXPECT_LT(item->Get<CanvasGroup>()->Alpha(), 0.5f);
    StepFrames(0.1);
    EXPECT_FALSE(item);
}

TEST_F(ObjectUtilsTest, EffectsAboveScreens) {
    auto& effect = Make(
        R"(
        <object hidden="true">
          <ParticleSystem length="2" delay.high="0.5" lifetime.mode="1" lifetime.low="1" lifetime.high="3"/>
          <object name="c"><ParticleSystem length="1" visible="false"/></object>
        </object>)");
    auto& system = *effect.Get<ParticleSystem>();
    // Latest start 0.5, plus length 2, plus longest lifetime 3. The invisible child adds nothing.
    EXPECT_EQ(ParticleUtils::GetDuration(system), 5.5f);
    ParticleUtils::SetUIEffect(system, 100, {2, 2, 2});
    EXPECT_TRUE(system.IsPlaying());
    // The base order of 100 plus the fixed offset of 10.
    EXPECT_EQ(effect.Get<SortingGroup>()->SortingOrder(), 110);
    // By default only the children are scaled, and the effect's own object keeps its scale.
    EXPECT_EQ(effect.GetTransform().LocalScale(), Vector3(1, 1, 1));
    EXPECT_EQ(effect.Child(0)->GetTransform().LocalScale(), Vector3(2, 2, 2));
}

TEST_F(ObjectUtilsTest, EffectsPauseOutsideTheView) {
    auto& camera = Object::Create("camera").AddComponent<Camera>();
    // The culling component finds its camera by this tag; without it the effect would count as
    // seen.
    camera.GetObject().tag = "MainCamera";
    // The effect starts 5 units behind a camera at the origin. Moving the camera to z = -10 brings
    // it into view.
    auto& effect = Make(R"(<object><Transform localPosition="0 0 -5"/><ParticleCustomCulling/><ParticleSystem/></object>)");
    auto& system = *effect.Get<ParticleSystem>();
    StepFrame();
    EXPECT_TRUE(system.IsPaused() && !system.Visible());
    camera.GetTransform().SetPosition({0, 0, -10});
    StepFrame();
    EXPECT_TRUE(system.IsPlaying() && system.Visible());
    effect.GetTransform().SetPosition({0, 0, -50});  // culling uses the initial position
    StepFrame();
    EXPECT_TRUE(system.IsPlaying());
    // The stored sphere is still at z = -5, so it is behind the camera again.
    camera.GetTransform().SetPosition({});
    StepFrame();
    EXPECT_TRUE(system.IsPaused());
    // Disabling has to hand back a playing, visible effect, although it was paused a moment ago.
    effect.Get<ParticleCustomCulling>()->SetEnabled(false);
    EXPECT_TRUE(system.IsPlaying() && system.Visible());
}

TEST_F(ObjectUtilsTest, Textures) {
    // A row with one bright pixel. The center sample is weighted twice.
    Texture row(4, 1, {0, 0, 0, 9, 240, 0, 0, 9, 0, 0, 0, 9, 0, 0, 0, 9});
    auto blurred = GraphicUtils::GenerateBlurredTexture(row, 2, 1);
    std::vector<int> reds;
    for (std::size_t x = 0; x < 4; ++x) reds.push_back(blurred->Pixels()[x * 4]);
    // At x = 2 the pixel itself counts twice and each neighbour once, so one bright sample in four
    // gives 240 / 4 = 60.
    EXPECT_EQ(reds, (std::vector{120, 160, 60, 0}));
    // The source alpha of 9 is not kept; the result is opaque.
    EXPECT_EQ(blurred->Pixels()[3], 255);
    auto wide = GraphicUtils::GenerateNewSize(row, 8, 1);
    // At double width, pixel 1 falls halfway between source pixels 0 and 1, giving 120, while
    // pixel 2 falls on the bright one.
    EXPECT_EQ(wide->Pixels()[1 * 4], 120);
    EXPECT_EQ(wide->Pixels()[2 * 4], 240);
    EXPECT_EQ(GraphicUtils::CreateSolidColorTexture({0, 1, 0, 1}, 2, 2)->Pixel(1, 1), Color(0, 1, 0, 1));
    EXPECT_FALSE(GraphicUtils::GenerateSprite(nullptr));
}

}  // namespace
}  // namespace Norvane
