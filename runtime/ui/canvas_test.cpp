#include "runtime/ui/canvas.h"

#include "runtime/base/type.h"
#include "runtime/layouts/layout_reader.h"
#include "runtime/object/object.h"
#include "runtime/object/scene.h"
#include "runtime/ui/graphic.h"
#include "runtime/ui/rect_transform.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

class Spark : public Graphic {
    COMPONENT(Spark, Graphic)
    FIELDS()

public:
    bool IsEffect() const override { return true; }
};
REGISTER(Spark)

class CanvasTest : public testing::Test {
protected:
    static Object& Open(const char* xml) { return World::Main().root.Add(ReadLayout(xml, "test")); }
    static const CanvasItem* ItemOf(std::string_view name) {
        for (auto& item : ListCanvas().items)
            if (item.graphic->Name() == name) return &item;
        return nullptr;
    }
    static std::string Names() {
        std::string names;
        for (auto& item : ListCanvas().items) names += item.graphic->Name() + " ";
        return names;
    }
};

TEST_F(CanvasTest, SortingOrderOverridesTreeOrder) {
    auto& top = Open(R"(
        <object name="top">
          <CanvasLayer sortingOrder="100"/><Graphic/>
          <object name="low"><CanvasLayer sortingOrder="50" overrideSorting="true"/><Graphic/></object>
          <object name="popup"><CanvasLayer sortingOrder="101" overrideSorting="true"/><Graphic/></object>
          <object name="plain"><CanvasLayer sortingOrder="900"/><Graphic/></object>
          <object name="glow">
            <SortingGroup sortingOrder="200"/><Graphic/><Spark/>
            <object name="inner"><Spark/></object>
          </object>
          <object name="equal"><CanvasLayer sortingOrder="100" overrideSorting="true"/><Graphic/></object>
          <object name="last"><Graphic/></object>
        </object>)");
    EXPECT_EQ(Names(), "low top plain glow last equal popup glow inner ");
    top.Find("popup")->Get<CanvasLayer>()->SetSortingOrder(40);
    EXPECT_EQ(Names(), "popup low top plain glow last equal glow inner ");
    top.Find("low")->Get<CanvasLayer>()->SetEnabled(false);
    top.Find("last")->Get<Graphic>()->Destroy();
    top.Find("glow")->SetActive(false);
    EXPECT_EQ(Names(), "popup top plain equal ");
    top.Get<CanvasLayer>()->SetEnabled(false);
    EXPECT_EQ(Names(), "");
}

TEST_F(CanvasTest, GroupsCombineUnlessIgnoringParents) {
    auto& top = Open(R"(
        <object name="top">
          <CanvasGroup alpha="0.5"/><Graphic/>
          <object name="faint"><CanvasGroup alpha="0.5" interactable="false"/><Graphic/></object>
          <object name="alone"><CanvasGroup ignoreParentGroups="true"/><Graphic/></object>
        </object>)");
    EXPECT_EQ(ItemOf("top")->alpha, 0.5f);
    EXPECT_EQ(ItemOf("faint")->alpha, 0.25f);
    EXPECT_FALSE(ItemOf("faint")->interactable);
    EXPECT_TRUE(ItemOf("faint")->blocksRaycasts);
    top.Get<CanvasGroup>()->SetBlocksRaycasts(false);
    EXPECT_FALSE(ItemOf("faint")->blocksRaycasts);
    EXPECT_TRUE(ItemOf("alone")->blocksRaycasts);
    EXPECT_EQ(ItemOf("alone")->alpha, 1);
    top.Get<CanvasGroup>()->SetEnabled(false);
    EXPECT_TRUE(ItemOf("faint")->blocksRaycasts);
}

TEST_F(CanvasTest, MasksClipDescendants) {
    Open(R"(
        <node name="list" at="center" size="400 200">
          <RectMask padding="10 0 0 20"/><Graphic/>
          <node name="row" at="center" y="100" size="100">
            <Graphic/>
            <node name="cut" at="center" size="50">
              <RectMask/>
              <node name="picture" at="center" size="100"><Graphic/></node>
            </node>
          </node>
          <node name="gone" at="center" y="131" size="100"><Graphic/></node>
        </node>)");
    EXPECT_EQ(Names(), "list row picture ");
    auto& list = ListCanvas();
    EXPECT_EQ(ItemOf("list")->clip, -1);
    EXPECT_EQ(list.clips[std::size_t(ItemOf("row")->clip)], (Rect{-190, -100, 390, 180}));
    EXPECT_EQ(list.clips[std::size_t(ItemOf("picture")->clip)], (Rect{-25, 75, 50, 5}));
}

TEST_F(CanvasTest, SpriteMasksClipEffectsInRange) {
    auto& top = Open(R"(
        <object name="top">
          <node name="in" at="center" x="300" size="100"><SortingGroup sortingOrder="10"/><Spark/></node>
          <object name="out"><SortingGroup sortingOrder="10"/><Spark/></object>
          <object name="other"><SortingGroup sortingOrder="11"/><Spark/></object>
          <object name="mask">
            <Transform localPosition="300 0 0" localScale="200 50 1"/>
            <SpriteMask backSortingOrder="1" frontSortingOrder="10"/>
          </object>
        </object>)");
    EXPECT_EQ(Names(), "in other ");
    EXPECT_EQ(ListCanvas().clips[std::size_t(ItemOf("in")->clip)], (Rect{200, -25, 200, 50}));
    EXPECT_EQ(ItemOf("other")->clip, -1);
    top.Find("mask")->Get<SpriteMask>()->SetSortingRange(20, 30);
    EXPECT_EQ(Names(), "in out other ");
}

TEST_F(CanvasTest, FitsTheDesignSizeOnEveryScreen) {
    auto& full = Object::Create("full").AddComponent<RectTransform>();
    full.Fill();
    struct {
        Vector2 pixels, canvas;
    } cases[] = {
        {{1920, 1080}, {1920, 1080}}, {{2400, 1080}, {2400, 1080}}, {{1024, 768}, {1920, 1440}}, {{960, 540}, {1920, 1080}}};
    for (auto& c : cases) {
        SetScreen(c.pixels);
        EXPECT_EQ(full.Size(), c.canvas);
        EXPECT_EQ(PixelToCanvas({0, 0}), c.canvas / -2);
        EXPECT_EQ(CanvasToPixel(c.canvas / 2), c.pixels);
    }
}

}  // namespace
}  // namespace rt
