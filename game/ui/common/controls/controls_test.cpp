#include "game/test_game.h"
#include "game/ui/common/controls/scroll_decorations.h"
#include "runtime/layouts/layout_reader.h"

namespace game {
namespace {

class ScrollDecorationsTest : public GameTest {
protected:
    static Object& Make(const std::string& xml) { return Instantiate(*ReadLayout(xml, "test")); }
};

TEST_F(ScrollDecorationsTest, TheMaskCoversTheViewportAndFollowsItsScreensOrder) {
    auto& top = Make(R"(
        <screen class="UICanvasBase">
          <scroll name="list" at="center" x="300" y="-40" size="400 200"><column/></scroll>
          <node name="mask" at="center" size="0"><ParticleScrollMask targetScroll="list"/></node>
        </screen>)");
    StepFrames(0.1);
    auto& mask = *top.GetInChildren<SpriteMask>();
    auto& list = RectTransform::Of(*top.GetInChildren<ScrollView>());
    EXPECT_EQ(mask.GetTransform().Position(), list.ToWorld(list.GetRect().Center()));
    EXPECT_EQ(top.Find("mask")->GetTransform().LocalScale(), Vector3(400, 200, 1));

    top.SetActive(false);
    top.Get<UICanvasBase>()->UpdateOrderInLayer(300);
    top.SetActive(true);
    EXPECT_EQ(mask.BackSortingOrder(), 301);
    EXPECT_EQ(mask.FrontSortingOrder(), 399);
}

}  // namespace
}  // namespace game
