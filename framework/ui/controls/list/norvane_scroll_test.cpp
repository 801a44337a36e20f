/*
 * Tests which records have cells, where the cells sit and how often they are refilled. The fixture
 * builds one list, Fill gives it numbered records, ScrollTo moves it by a distance from the top,
 * and Cells describes the result as text, such as "0 1 2 at 20". Frames are stepped after each
 * change, because cells get their final places during layout.
 */
#include "framework/ui/controls/list/norvane_scroll.h"

#include <gtest/gtest.h>

#include "framework/ui/controls/test_finger.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/content/template.h"
#include "runtime/layouts/layout_reader.h"
#include "runtime/ui/layout/line_layout_group.h"
#include "runtime/ui/scroll_view.h"

namespace Norvane {
namespace {

// Remembers the record it shows and counts refills over all cells, so a test can tell reuse from
// needless updates.
class TestCell : public NorvaneScrollCell {
    COMPONENT(TestCell, NorvaneScrollCell)
    FIELDS()

public:
    void SetData(const Shared<NorvaneScrollCellData>& data) override {
        shown = data->Index;
        ++calls;
    }
    int shown = -1;
    // Shared by all tests, so a test that checks it must reset it first.
    static inline int calls = 0;
};
REGISTER(TestCell)

// The view holds three cells and a half.
constexpr const char* list = R"(
        <node name="list" at="center" size="300 400">
          <Graphic/><ScrollView content="content" horizontal="false"/>
          <NorvaneScroll axis="Vertical" scroll="." layoutGroup="content" cellMouldcast="sample"/>
          <object name="content">
            <RectTransform anchorMin="0 1" anchorMax="1 1" pivot="0.5 1" sizeDelta="0 0"/>
            <VerticalLayoutGroup padding="0 30 0 20" spacing="10"/>
            <object name="sample" hidden="true"><RectTransform sizeDelta="300 100"/><TestCell/></object>
          </object>
        </node>)";

class NorvaneScrollTest : public testing::Test {
protected:
    NorvaneScrollTest() {
        auto tree = ReadLayout(list, "list");
        scroll = Instantiate(*tree).Get<NorvaneScroll>();
    }
    void Fill(int records, int first = 0) {
        ScrollRecords all;
        for (int i = 0; i < records; ++i) {
            // Each record carries its own position, which Cells later compares with the name of
            // the cell's object.
            all.push_back(MakeShared<NorvaneScrollCellData>());
            all.back()->Index = i;
        }
        scroll->SetData(std::move(all), first);
        StepFrames(0.1);
    }
    // The records that have cells, and the first one's offset from the top of the view.
    std::string Cells() {
        std::string all;
        float top = 0;
        for (auto& child : scroll->layoutGroup->GetObject().Children()) {
            auto* cell = child->Get<TestCell>();
            // Skips the spacers, which have no cell, and the hidden template.
            if (!cell || !child->ActiveSelf()) continue;
            EXPECT_EQ(child->name, std::to_string(cell->shown));
            Rect box = child->GetTransform().AsRect()->BoxIn(scroll->GetTransform());
            // The view is 400 high and centred, so its top is at 200. A negative result means that
            // the first cell begins above the view.
            if (all.empty()) top = 200 - box.Max().y;
            else all += ' ';
            all += child->name;
        }
        return all + " at " + std::to_string(int(std::round(top)));
    }
    void ScrollTo(float fromTop) {
        // Turns a distance from the top into a normalized position, where 1 is the top. The
        // content must be higher than the view, or the range is not positive.
        float range = scroll->scroll->content->Size().y - 400;
        scroll->scroll->SetNormalizedPosition(Axis::Vertical, 1 - fromTop / range);
        StepFrame();
    }

    LogWatch log;
    Ref<NorvaneScroll> scroll;
};

TEST_F(NorvaneScrollTest, FewCellsShowManyRecords) {
    Fill(1000);
    EXPECT_EQ(Cells(), "0 1 2 3 4 5 at 20");
    EXPECT_FLOAT_EQ(scroll->scroll->content->Size().y, 1000 * 110 - 10 + 50);
    TestCell::calls = 0;
    ScrollTo(300);
    // The view now ends at 700 and the six cells at 670, so a single cell moves. Record 1 lies at
    // 20 + 110 - 300 = -170.
    EXPECT_EQ(Cells(), "1 2 3 4 5 6 at -170");
    EXPECT_EQ(TestCell::calls, 1);
    ScrollTo(520);
    EXPECT_EQ(Cells(), "3 4 5 6 7 8 at -170");
    ScrollTo(1000 * 110 + 40 - 400);
    // At the very end the cells stop at the last six records: 20 + 994 * 110 - 109640 = -280.
    EXPECT_EQ(Cells(), "994 995 996 997 998 999 at -280");
    ScrollTo(0);
    EXPECT_EQ(Cells(), "0 1 2 3 4 5 at 20");
    // One and then two refills for the short moves, and at most six for each jump across the list.
    EXPECT_LE(TestCell::calls, 3 + 6 + 6);
}

TEST_F(NorvaneScrollTest, FollowsAFinger) {
    Fill(50);
    Finger finger;
    finger.Down("list");
    for (int i = 0; i < 20; ++i) finger.Move({0, 50});
    finger.Up();
    // The finger moves about 1000 in small steps, roughly nine rows of 110.
    EXPECT_NE(Cells().find("9 10 11"), std::string::npos) << Cells();
    StepFrames(3);  // inertia keeps recycling cells
    EXPECT_EQ(log.lines.size(), 0u);
}

TEST_F(NorvaneScrollTest, OpensAtARecord) {
    Fill(50, 20);
    EXPECT_EQ(Cells(), "20 21 22 23 24 25 at 0");
    scroll->initPositonAdjust = -30;
    Fill(50, 20);
    // The view starts at 2220 - 30 = 2190, above record 20, so one cell moves to record 19 at 2110
    // - 2190 = -80.
    EXPECT_EQ(Cells(), "19 20 21 22 23 24 at -80");  // plus the record now visible above
    Fill(50, 0);
    EXPECT_EQ(Cells(), "0 1 2 3 4 5 at 20");
    scroll->initPositonAdjust = 0;
    Fill(50, 49);
    EXPECT_EQ(Cells(), "44 45 46 47 48 49 at -220");  // the view starts at the third cell
}

TEST_F(NorvaneScrollTest, ShortListsHaveACellForEachRecord) {
    Fill(2);
    EXPECT_EQ(Cells(), "0 1 at 20");
    Fill(5, 3);
    // All five records have cells, so the first one with a cell is 0 and the list opens at the top
    // despite the index 3.
    EXPECT_EQ(Cells(), "0 1 2 3 4 at 20");
    ScrollTo(150);
    EXPECT_EQ(Cells(), "0 1 2 3 4 at -130");
    Fill(0);
    EXPECT_EQ(Cells(), " at 0");

    // A height of -10 plus the spacing of 10 makes a step of exactly 0.
    RectTransform::Of(*scroll->cellMouldcast).SetSizeDelta({300, -10});
    Fill(5);
    EXPECT_TRUE(log.Has("list: the cells of this list have no size"));
}

TEST_F(NorvaneScrollTest, FilledWhileHiddenItStillFills) {
    auto& rect = RectTransform::Of(*scroll);
    // Without height the list makes just two cells. Once it has its size it needs six, so it
    // refills itself and still opens at record 10.
    rect.SetSizeDelta({300, 0});
    scroll->GetObject().SetActive(false);
    Fill(50, 10);
    rect.SetSizeDelta({300, 400});
    scroll->GetObject().SetActive(true);
    StepFrames(0.1);
    EXPECT_EQ(Cells(), "10 11 12 13 14 15 at 0");
}

}  // namespace
}  // namespace Norvane
