// The scroll bar, the recycling list, text overflow and the text entry.
#include "runtime/input/input.h"
#include "runtime/layouts/layout_reader.h"
#include "runtime/loop/main_loop.h"
#include "runtime/object/scene.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/label.h"
#include "runtime/ui/recycling_list.h"
#include "runtime/ui/scrollbar.h"
#include "runtime/ui/text_entry.h"
#include "runtime/ui/text_overflow.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

class KitControlsTest : public testing::Test {
protected:
    static Object& Show(const char* xml) {
        auto& top = Instantiate(*ReadLayout(xml, "test"));
        StepFrame();
        return top;
    }
    static void Send(DeviceEvent event) {
        Input::Send(std::move(event));
        StepFrame();
    }
};

TEST_F(KitControlsTest, ScrollbarJumpsToAPressAndFollowsADrag) {
    auto& bar = *Show(R"(<scrollbar at="center" w="1000" Scrollbar.size="0.2"/>)").Get<Scrollbar>();
    Send({DeviceEvent::Press, 0, CanvasToPixel({0, 0})});
    EXPECT_FLOAT_EQ(bar.Value(), 0.5f);
    Send({DeviceEvent::Release, 0, CanvasToPixel({0, 0})});
    Send({DeviceEvent::Press, 0, CanvasToPixel({50, 0})});
    EXPECT_FLOAT_EQ(bar.Value(), 0.5f) << "a press on the handle does not move it";
    Send({DeviceEvent::Move, 0, CanvasToPixel({250, 0})});
    EXPECT_FLOAT_EQ(bar.Value(), 0.75f);
    Send({DeviceEvent::Move, 0, CanvasToPixel({900, 0})});
    EXPECT_EQ(bar.Value(), 1);
}

TEST_F(KitControlsTest, RecyclingListAsksOnlyForVisibleRows) {
    auto& top = Show(R"(<provider_list at="center" size="400 350" gap="0"><text h="100"/></provider_list>)");
    auto& list = *top.Get<RecyclingList>();
    std::vector<int> requested;
    list.Init(1000, [&](RecyclingList& list, int index) {
        requested.push_back(index);
        return &list.NewItem();
    });
    EXPECT_EQ(std::exchange(requested, {}), (std::vector{0, 1, 2, 3}));
    list.MoveToItem(2);
    EXPECT_EQ(std::exchange(requested, {}), (std::vector{4, 5}));
    list.MoveToItem(999);
    StepFrame();
    EXPECT_EQ(list.ShownItem(999)->GetTransform().AsRect()->BoxIn(top.GetTransform()).y, -175);
    EXPECT_EQ(top.GetInChildren<Scrollbar>()->Value(), 0);
    EXPECT_EQ(top.Find("rows")->Children().size(), 5u);  // the template and four rows
    requested.clear();
    list.SetItemCount(1);
    EXPECT_EQ(requested, std::vector{0});
    EXPECT_EQ(top.GetAllInChildren<Label>(false).size(), 1u);
}

TEST_F(KitControlsTest, OverflowingTextKeepsItsMarkup) {
    auto& box = *Show(R"(<text size="150 10" shrink="false"/>)").Get<Label>();
    auto rest = FillWithText(box, "aaaa <b>bbbb cccc</b> dddd eeee");
    EXPECT_EQ(box.Text(), "aaaa <b>bbbb");
    EXPECT_EQ(rest, "<b>cccc</b> dddd eeee");
    EXPECT_EQ(FillWithText(box, "short"), "");
    EXPECT_EQ(box.Text(), "short");
}

TEST_F(KitControlsTest, TextEntryEndsWithEnterOrEscape) {
    auto entry = OpenTextEntry("old");
    Send({.kind = DeviceEvent::KeyDown, .key = KeyCode::SelectAll});
    Send({.kind = DeviceEvent::Text, .text = "new"});
    EXPECT_EQ(entry->status, TextEntry::Open);
    Send({.kind = DeviceEvent::KeyDown, .key = KeyCode::Enter});
    EXPECT_EQ(entry->status, TextEntry::Done);
    EXPECT_EQ(entry->text, "new");

    entry = OpenTextEntry("old");
    for (int i = 0; i < 2; ++i) Send({.kind = DeviceEvent::KeyDown, .key = KeyCode::Escape});  // the first ends editing
    EXPECT_EQ(entry->status, TextEntry::Cancelled);
}

}  // namespace
}  // namespace rt
