/*
 * Tests the layout by building small trees from markup, stepping a frame or rebuilding directly,
 * and comparing the resulting rectangles with expected ones. Words stands in for wrapped text,
 * ChatLine starts a nested layout from inside a measurement, and Watcher records callbacks.
 * Words::asked counts measurements across all instances, which shows whether an idle frame did any
 * layout work.
 */
#include "runtime/ui/layout/layout.h"

#include "runtime/base/format.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/layouts/layout_reader.h"
#include "runtime/loop/main_loop.h"
#include "runtime/object/scene.h"
#include "runtime/ui/layout/grid_layout_group.h"
#include "runtime/ui/layout/layout_element.h"
#include "runtime/ui/layout/line_layout_group.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

// A fake label whose characters are 10 x 20 units.
class Words : public Component, public LayoutPart {
    COMPONENT(Words, Component)
    FIELDS(letters)

public:
    void SetLetters(int count) {
        letters = count;
        MarkLayout(*this);
    }
    LayoutSize GetLayoutSize(Axis axis) override {
        ++asked;
        // The width is already final when heights are asked for: 40 letters make 400 units, which
        // in a width of 100 take 4 lines, so 80 high.
        float line = float(letters) * 10, width = GetTransform().AsRect()->Size().x;
        return {0, axis == Axis::Horizontal ? line : 20 * std::ceil(line / width), -1};
    }
    int letters = 10;
    static inline int asked = 0;
};
REGISTER(Words)

// A chat row: the height of its text block plus a margin.
class ChatLine : public Component, public LayoutPart {
    COMPONENT(ChatLine, Component)
    FIELDS(block)

public:
    LayoutSize GetLayoutSize(Axis axis) override {
        if (axis == Axis::Horizontal) return {};
        // Brings the block's height up to date before the next line reads it. This waits for the
        // height pass, when the line has its final width, which the block's anchors follow in the
        // chat layout below.
        RebuildLayoutNow(*block);
        return {-1, block->Size().y + 50, -1};
    }
    Ref<RectTransform> block;
};
REGISTER(ChatLine)

class Watcher : public Component {
    COMPONENT(Watcher, Component)
    FIELDS()

public:
    void OnRectChanged() override { sizes.push_back(GetTransform().AsRect()->Size()); }
    void OnLayoutDone() override { ++layouts; }
    std::vector<Vector2> sizes;
    int layouts = 0;
};
REGISTER(Watcher)

class LayoutTest : public testing::Test {
protected:
    static std::unique_ptr<Object> Read(const std::string& xml) {
        LogWatch log;
        auto top = ReadLayout(xml, "test");
        // Anything logged while reading fails the test, so a mistake in the markup is not taken
        // for a layout error.
        for (auto& line : log.lines) ADD_FAILURE() << line.text;
        return top;
    }
    static Object& Open(const std::string& xml) { return World::Main().root.Add(Read(xml)); }
    static RectTransform& RectOf(Object& top, std::string_view path) { return *top.Find(path)->GetTransform().AsRect(); }
    // Relative to the upper left corner of the parent.
    static Rect PlaceOf(const RectTransform& rect) {
        Rect around = rect.ParentRect()->GetRect(), box = rect.BoxIn(*rect.ParentRect());
        // The y axis points up, so the distance from the top is the difference of the upper edges.
        return {box.x - around.x, around.Max().y - box.Max().y, box.width, box.height};
    }
    static std::string PlacesIn(Object& top) {
        std::string all;
        for (auto& child : top.Children()) {
            Rect r = PlaceOf(*child->GetTransform().AsRect());
            char text[80];
            std::snprintf(text, sizeof text, "%g,%g %gx%g; ", r.x, r.y, r.width, r.height);
            all += text;
        }
        return all;
    }
};

TEST_F(LayoutTest, RowsDistributeSpace) {
    constexpr auto layout = R"(
        <node size="{0}">
          <HorizontalLayoutGroup {1}/>
          <object RectTransform.sizeDelta="50 40"><LayoutElement width.min="20" width.preferred="100"/></object>
          <object RectTransform.sizeDelta="50 40">
            <LayoutElement width.min="40" width.preferred="60" width.flexible="1" height.preferred="30"/>
          </object>
        </node>)";
    // With room to spare, 300 - 10 - 160 = 130 units are left and go to the flexible second child:
    // 60 + 130 = 190. With too little, 120 units cover the minimums of 60 and leave 60 of the 100
    // wanted beyond them, so each child gets 60% of its range: 20 + 48 = 68 and 40 + 12 = 52.
    struct {
        const char *what, *size, *group, *places;
    } cases[] = {
        {"room to spare", "300 100", R"(spacing="10")", "0,0 100x0; 110,0 190x30; "},
        {"too little room", "130 100", R"(spacing="10")", "0,0 68x0; 78,0 52x30; "},
        {"none at all", "10 100", R"(spacing="10")", "0,0 20x0; 30,0 40x30; "},
        {"padding", "300 100", R"(padding="10 20 30 40" expand="false true")", "10,40 100x40; 110,40 160x40; "},
        {"own sizes", "300 100", R"(controlSize="false false" childAlignment="MiddleRight")", "200,30 50x40; 250,30 50x40; "},
        {"own sizes, spread", "300 100", R"(controlSize="false false" expand="true false" childAlignment="UpperCenter")",
         "50,0 50x40; 200,0 50x40; "},
        {"backwards", "160 100", R"(reverse="true")", "60,0 100x0; 0,0 60x30; "},
    };
    for (auto& c : cases) {
        auto& row = Open(Format(layout, c.size, c.group));
        StepFrame();
        EXPECT_EQ(PlacesIn(row), c.places) << c.what;
    }
}

TEST_F(LayoutTest, GridsFillTheirCells) {
    // Cells of 50 with gaps of 10 fit three times into 180. Two columns take 110, so right
    // alignment starts them at 70, and counting from the lower right leaves the fifth child alone
    // in the top row, at 130,0.
    struct {
        const char *what, *group, *places;
    } cases[] = {
        {"as many columns as fit", "", "0,0 50x20; 60,0 50x20; 120,0 50x20; 0,25 50x20; 60,25 50x20; "},
        {"two columns from below", R"(constraint="FixedColumnCount" startCorner="LowerRight" childAlignment="UpperRight")",
         "130,50 50x20; 70,50 50x20; 130,25 50x20; 70,25 50x20; 130,0 50x20; "},
        {"two rows, column by column", R"(constraint="FixedRowCount" startAxis="Vertical")",
         "0,0 50x20; 0,25 50x20; 60,0 50x20; 60,25 50x20; 120,0 50x20; "},
    };
    for (auto& c : cases) {
        auto& grid = Open(Format(
            R"(<node size="180 fit"><GridLayoutGroup cellSize="50 20" spacing="10 5" {0}/><node repeat="5"/></node>)", c.group));
        StepFrame();
        EXPECT_EQ(PlacesIn(grid), c.places) << c.what;
        // Two columns need three rows, 3 * 20 + 2 * 5 = 70; the other cases need two, 2 * 20 + 5 =
        // 45.
        EXPECT_EQ(grid.GetTransform().AsRect()->Size().y, std::string_view(c.what).starts_with("two columns") ? 70 : 45)
            << c.what;
    }
}

// The title wraps 300 units into 200, giving 2 lines or 40. The block is 100 narrower than the
// list, so its words wrap 400 units into 100 and take 80, plus 6 of padding and the line's margin
// of 50. With the gap of 5 the list is 181 high.
const char* chat =
    R"(
        <node name="list" at="center" size="200 0">
          <VerticalLayoutGroup spacing="5" expand="true false"/><ContentSizeFitter verticalFit="PreferredSize"/>
          <object name="title"><RectTransform/><Words letters="30"/></object>
          <object name="line">
            <RectTransform/><ChatLine block="block"/>
            <object name="block">
              <RectTransform anchorMin="0 1" anchorMax="1 1" sizeDelta="-100 0"/>
              <VerticalLayoutGroup padding="0 3 0 3"/><ContentSizeFitter verticalFit="PreferredSize"/>
              <object name="words"><RectTransform/><Words letters="40"/></object>
            </object>
          </object>
        </node>)";

TEST_F(LayoutTest, RebuildsImmediatelyWhileInactive) {
    auto sample = Read(chat);
    auto& hidden = *sample->GetTransform().AsRect();
    RebuildLayoutNow(hidden);
    EXPECT_EQ(hidden.Size(), Vector2(200, 40 + 5 + 80 + 6 + 50));
    // Set directly, without a mark: RebuildLayoutNow does not depend on the queue. 5 letters fit
    // on one line, so 80 becomes 20.
    RectOf(*sample, "line/block/words").Get<Words>()->letters = 5;
    RebuildLayoutNow(hidden);
    EXPECT_EQ(hidden.Size(), Vector2(200, 40 + 5 + 20 + 6 + 50));
}

TEST_F(LayoutTest, RelayoutsOnlyAfterAChange) {
    auto& list = Open(chat);
    auto& rect = *list.GetTransform().AsRect();
    auto step = [&] {
        Words::asked = 0;
        StepFrame();
        return rect.Size().y;
    };
    EXPECT_EQ(step(), 181);
    EXPECT_EQ(step(), 181);
    EXPECT_EQ(Words::asked, 0);
    RectOf(list, "line/block/words").Get<Words>()->SetLetters(10);
    EXPECT_EQ(step(), 121);
    // Hiding the title removes its 40 and the gap of 5: 121 - 45 = 76.
    list.Find("title")->SetActive(false);
    EXPECT_EQ(step(), 76);
    list.Find("line")->Get<ChatLine>()->SetEnabled(false);
    EXPECT_EQ(step(), 0);
    list.Find("line")->Destroy();
    list.Find("title")->SetActive(true);
    EXPECT_EQ(step(), 40);
    // The title's 300 units take 3 lines in a width of 100, so 60.
    rect.SetSize(Axis::Horizontal, 100);
    EXPECT_EQ(step(), 60);
    // From here the title keeps its own height, so resizing it has to reach the group through
    // LayoutResized.
    list.Get<VerticalLayoutGroup>()->SetControlsSize({true, false});
    RectOf(list, "title").SetSize(Axis::Vertical, 70);
    EXPECT_EQ(step(), 70);
    RectOf(list, "title").SetSize(Axis::Vertical, 80);
    EXPECT_EQ(step(), 80);
    // Moving is no resize, so nothing is measured.
    RectOf(list, "title").SetAnchoredPosition({3, 3});
    step();
    EXPECT_EQ(Words::asked, 0);
}

TEST_F(LayoutTest, NotifiesOfSizeChanges) {
    auto& panel = Object::Create("panel").AddComponent<RectTransform>();
    auto& inner = Object::Create("inner", &panel.GetObject()).AddComponent<RectTransform>();
    inner.Fill();
    auto& watcher = inner.GetObject().AddComponent<Watcher>();
    StepFrame();
    panel.SetAnchoredPosition({5, 5});
    StepFrame();
    panel.SetSize({200, 50});
    StepFrame();
    // The first entry is the initial size; the move in between adds none.
    EXPECT_EQ(watcher.sizes, (std::vector<Vector2>{{100, 100}, {200, 50}}));
    // OnLayoutDone follows only when a round did work, and so far there is no layout part.
    EXPECT_EQ(watcher.layouts, 0);
    panel.GetObject().AddComponent<VerticalLayoutGroup>();
    StepFrame();
    EXPECT_EQ(watcher.layouts, 1);
}

TEST_F(LayoutTest, ContinuesAfterAPartThrows) {
    LogWatch log;
    auto& list = Open(R"(
        <node name="list" at="center" size="100">
          <VerticalLayoutGroup/>
          <object name="line"><RectTransform/><ChatLine block="line"/></object>
          <object name="words"><RectTransform/><Words letters="7"/></object>
        </node>)");
    StepFrame();
    // The line names itself as its block, so measuring its height recurses to the depth limit. The
    // nested levels pass the exception on and the outermost logs it, hence one error; the next
    // child is still laid out.
    EXPECT_EQ(log.Count(LogLevel::Error), 1);
    EXPECT_TRUE(log.Has("ChatLine of line: the layout of line is nested too deeply"));
    EXPECT_EQ(RectOf(list, "words").Size(), Vector2(70, 20));
}

}  // namespace
}  // namespace rt
