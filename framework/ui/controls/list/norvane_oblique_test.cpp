/*
 * Checks the slanted layout groups and the slanted scroll view on small trees built from XML. The
 * layout tests step a frame so that the layout runs, then compare child corners as text along with
 * the preferred sizes. The scroll tests drag with a simulated finger or set normalized positions,
 * then compare the content's anchored position with the one the slope predicts.
 */
#include <gtest/gtest.h>

#include "framework/ui/controls/list/norvane_oblique_layout_groups.h"
#include "framework/ui/controls/list/norvane_oblique_scroll_rect.h"
#include "framework/ui/controls/test_finger.h"
#include "runtime/base/format.h"
#include "runtime/content/template.h"
#include "runtime/layouts/layout_reader.h"
#include "runtime/ui/layout/layout_element.h"

namespace Norvane {
namespace {

class ObliqueTest : public testing::Test {
protected:
    static Object& Make(const std::string& xml) { return Instantiate(*ReadLayout(xml, "test")); }
    // The children's top-left corners, relative to that of the group.
    static std::string Places(const Object& group) {
        // Each child adds "x,y " with y counted downwards from the group's top edge. Rounding
        // hides small float errors, and the trailing space is part of the expected strings.
        std::string all;
        Rect around = group.GetTransform().AsRect()->GetRect();
        for (auto& child : group.Children()) {
            Rect box = child->GetTransform().AsRect()->BoxIn(group.GetTransform());
            all += std::to_string(int(std::round(box.x - around.x))) + "," +
                   std::to_string(int(std::round(around.Max().y - box.Max().y))) + " ";
        }
        return all;
    }
};

TEST_F(ObliqueTest, RowsAreIndented) {
    auto make = [&](std::string fields) -> Object& {
        return Make(R"(<node at="center" size="400"><NorvaneObliqueVerticalLayoutGroup padding="10 5 20 7" spacing="4" )" +
                    fields + R"(/>
                         <object repeat="a b" name="$item" RectTransform.sizeDelta="100 50"/>
                         <object name="c" RectTransform.sizeDelta="100"/>
                       </node>)");
    };
    // The padding reads left, bottom, right, top. The second group starts at the bottom right, so
    // its first row is at x = 400 - 20 - 100 = 280 and y = 400 - 5 - 50 = 345.
    auto &right = make(""), &left = make(R"(Indent="-30" Direction="DownToUp")");
    StepFrame();
    EXPECT_EQ(Places(right), "10,7 40,61 55,115 ");  // the last is twice as high
    EXPECT_EQ(Places(left), "280,345 250,291 235,187 ");
    auto& group = *right.Get<NorvaneObliqueVerticalLayoutGroup>();
    // Both paddings, the last row's indent of 30 + 15, and the row width of 100.
    EXPECT_EQ(group.Wanted(Axis::Horizontal).preferred, 10 + 20 + 45 + 100);
    EXPECT_EQ(group.Wanted(Axis::Vertical).preferred, 7 + 5 + 200 + 8);

    // Rows that size themselves have their heights only after the first pass.
    right.AddComponent<ContentSizeFitter>().SetFit(Axis::Horizontal, ContentSizeFitter::Fit::PreferredSize);
    auto& last = *right.Find("c");
    last.AddComponent<LayoutElement>().SetLayoutSize(Axis::Vertical, {-1, 50, -1});
    last.AddComponent<ContentSizeFitter>().SetFit(Axis::Vertical, ContentSizeFitter::Fit::PreferredSize);
    StepFrame();
    // The last row has shrunk from 100 to 50, so its step grows from 15 to a full 30 and its
    // indent to 60. The group's own width has to follow, which needs the second layout that
    // placing requests.
    EXPECT_EQ(Places(right), "10,7 40,61 70,115 ");
    EXPECT_EQ(right.GetTransform().AsRect()->Size().x, 10 + 20 + 60 + 100);
}

TEST_F(ObliqueTest, GridCellsAreIndented) {
    auto grid = [&](std::string fields, int cells) {
        auto& made = Make(Format(R"(<node size="500" NorvaneObliqueGridLayoutGroup.constraint="FixedColumnCount">
                                      <NorvaneObliqueGridLayoutGroup constraintCount="2" {0}/>
                                      <node repeat="{1}"/>
                                    </node>)",
                                 fields, cells));
        StepFrame();
        // The preferred width is appended to the places, so one string checks both: two columns of
        // 100 plus two indents of 30 give the 260 below.
        return Places(made) + std::to_string(int(made.Get<NorvaneObliqueGridLayoutGroup>()->Wanted(Axis::Horizontal).preferred));
    };
    EXPECT_EQ(grid("", 5), "0,0 100,0 30,100 130,100 60,200 260");
    EXPECT_EQ(grid(R"(Indent="-30")", 5), "60,0 160,0 30,100 130,100 0,200 260");
    // The second column moves down by 30 while the rows stay unshifted.
    EXPECT_EQ(grid(R"(IndentAxis="Vertical")", 3), "0,0 100,30 0,100 230");
    // Without cells the indent term is skipped, so no places are listed and the width stays 0.
    EXPECT_EQ(grid(R"(constraint="FixedRowCount")", 0), "0");
    EXPECT_EQ(grid(R"(constraint="Flexible")", 0), "0");
}

class ObliqueScrollTest : public ObliqueTest {
protected:
    // The content exceeds the view by 500 across and 1000 down, which gives the end positions used
    // in the tests.
    void Scroll(const std::string& slope) {
        scroll = Make(Format(R"(<node name="list" size="1000">
                            <Graphic/><NorvaneObliqueScrollRect content="content" slope="{0}"/>
                            <node name="content" at="top-left" size="1500 2000"/>
                          </node>)",
                             slope))
                     .Get<NorvaneObliqueScrollRect>();
    }
    void ExpectAt(Vector2 position) const {
        EXPECT_NEAR(scroll->content->AnchoredPosition().x, position.x, 0.01f);
        EXPECT_NEAR(scroll->content->AnchoredPosition().y, position.y, 0.01f);
    }
    Ref<NorvaneObliqueScrollRect> scroll;
    Finger finger;
};

TEST_F(ObliqueScrollTest, MovesAlongItsLine) {
    // The finger's 60 sideways is ignored. The 100 upwards gives x = -100 / slope, so -50 for 2
    // and 100 for -1, while slope 0 leaves x alone.
    for (auto [slope, aside] : {std::pair("2", -50.f), {"0", 0.f}, {"-1", 100.f}}) {
        Scroll(slope);
        finger.Down("list");
        finger.Move({0, 20});  // from here on it is a drag
        finger.Move({60, 100});
        ExpectAt({aside, 100});
        finger.Up();
        // Removed at once, so that the next pass finds its own "list" under the finger.
        scroll->GetObject().DestroyNow();
    }
}

TEST_F(ObliqueScrollTest, SpringsBackAfterOverscroll) {
    Scroll("2");
    finger.Down("list");
    finger.Move({0, -20});
    finger.Move({0, -200});
    // Dragging 200 past the edge of a view of 1000 is damped to about 99.1. The sideways part is
    // half of that, so the content stays on its line even out of range.
    float beyond = (1 - 1 / (200 * 0.55f / 1000 + 1)) * 1000;
    ExpectAt({beyond / 2, -beyond});
    finger.Up();
    StepFrames(2);
    ExpectAt({0, 0});

    scroll->SetNormalizedPosition(Axis::Vertical, 0);
    ExpectAt({-500, 1000});
    // A horizontal position set explicitly leaves the line and keeps the vertical offset.
    scroll->SetNormalizedPosition(Axis::Horizontal, 0);
    ExpectAt({0, 1000});
    scroll->SetNormalizedPosition(Axis::Vertical, 1);  // back on its line
    ExpectAt({0, 0});
    scroll->slope = -2;
    scroll->SetNormalizedPosition(Axis::Vertical, 1);
    // A negative slope starts at the right edge, where x is 1000 - 1500 = -500.
    ExpectAt({-500, 0});
}

}  // namespace
}  // namespace Norvane
