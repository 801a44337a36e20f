/*
 * Feeds simulated pointer, wheel and direct calls into a ScrollView and checks the content's
 * offset, the normalized position and the change events that come out. The fixture leaves 1000 -
 * 300 = 700 units to scroll, and most expected numbers follow from that. Input moves the content
 * at once, so offsets are read right after it, while events, inertia and the return to the limits
 * need stepped frames.
 */
#include "runtime/ui/scroll_view.h"

#include "runtime/base/type.h"
#include "runtime/input/event_system.h"
#include "runtime/loop/main_loop.h"
#include "runtime/object/scene.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/graphic.h"
#include "runtime/ui/layout/layout_element.h"
#include "runtime/ui/layout/line_layout_group.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

// Takes drags and forwards them to the list.
class Card : public Graphic, public DragHandler, public BeginDragHandler, public EndDragHandler {
    COMPONENT(Card, Graphic)
    FIELDS()

public:
    void OnBeginDrag(const PointerEvent& e) override { list->OnBeginDrag(e); }
    void OnDrag(const PointerEvent& e) override { list->OnDrag(e); }
    void OnEndDrag(const PointerEvent& e) override { list->OnEndDrag(e); }
    Ref<ScrollView> list;
};
REGISTER(Card)

// A view 300 high with content 1000 high.
class ScrollViewTest : public testing::Test {
protected:
    void SetUp() override {
        auto& object = Object::Create("list");
        object.AddComponent<Graphic>();
        auto& rect = object.AddComponent<RectTransform>();
        rect.SetSize({200, 300});
        auto& inner = Object::Create("content", &object).AddComponent<RectTransform>();
        // With the pivot on the top edge and no inset there, the anchored y is how far the content
        // has moved up: 0 shows its top, 700 its bottom.
        inner.SetPivot({0.5f, 1});
        inner.SetSize({200, 1000});
        inner.SetInset(Edge::Top, 0, 1000);
        view = &object.AddComponent<ScrollView>();
        view->content = &inner;
        // Settles the first layout before the listener is attached, so that received holds only
        // what a test causes.
        StepFrame();
        view->onValueChanged += Action<Vector2>(view.get(), [this](Vector2 at) { received.push_back(at.y); });
    }

    float Y() const { return view->content->AnchoredPosition().y; }
    // Leaves the pointer down, so a Release has to follow. The sideways move starts the drag
    // without using up any height: from -100 to -30 moves the content by the full 70.
    void Drag(float from, float to) {
        EventSystem::Press(0, CanvasToPixel({20, from}));
        EventSystem::Move(0, CanvasToPixel({0, from}));  // far enough to be a drag
        EventSystem::Move(0, CanvasToPixel({0, to}));
    }
    void Release(float at) { EventSystem::Release(0, CanvasToPixel({0, at})); }

    Ref<ScrollView> view;
    std::vector<float> received;
};

TEST_F(ScrollViewTest, FollowsTheDragWithInertia) {
    EXPECT_EQ(view->NormalizedPosition(), Vector2(0, 1));
    Drag(-100, -30);
    EXPECT_EQ(Y(), 70);
    StepFrame();
    // Both moves of the drag add up to one event, with the value 1 - 70 / 700 = 0.9.
    ASSERT_EQ(received.size(), 1u);
    EXPECT_FLOAT_EQ(received[0], 0.9f);
    Release(-30);
    StepFrames(0.1);
    EXPECT_GT(Y(), 75);
    StepFrames(5);
    EXPECT_EQ(view->Velocity(), Vector2());
    // A view at rest must neither touch the world nor notify, or idle frames would cost work. One
    // auto for both variables compiles only while the two counters have the same type.
    auto changes = World::changes, events = received.size();
    StepFrames(1);
    EXPECT_EQ(World::changes, changes);
    EXPECT_EQ(received.size(), events);
}

TEST_F(ScrollViewTest, RespectsItsLimits) {
    struct {
        ScrollView::MovementType movementType;
        float dragged, rested;
    } cases[] = {
        // 100 beyond the end of a view of 300: (1 - 1 / (100 * 0.55 / 300 + 1)) * 300
        {ScrollView::MovementType::Elastic, -46.478874f, 0},
        {ScrollView::MovementType::Clamped, 0, 0},
        {ScrollView::MovementType::Unrestricted, -100, -100},
    };
    // Without inertia the release adds no movement of its own, so the rested offset depends on the
    // movement type alone.
    view->inertia = false;
    // The cases share one view, and each needs it to start at 0. Unrestricted stays at -100 and
    // therefore has to come last.
    for (auto& c : cases) {
        view->movementType = c.movementType;
        Drag(100, 0);
        EXPECT_NEAR(Y(), c.dragged, 0.001f);
        Release(0);
        StepFrames(1);
        EXPECT_NEAR(Y(), c.rested, 0.001f);
    }
}

TEST_F(ScrollViewTest, SetsTheNormalizedPosition) {
    view->SetNormalizedPosition(Axis::Vertical, 0);
    EXPECT_EQ(Y(), 700);
    // Vertically 1 is the top, so 0.25 gives (1 - 0.25) * 700 = 525. The content is as wide as the
    // view, which leaves x at 0 whatever the horizontal value.
    view->SetNormalizedPosition({0.5f, 0.25f});
    EXPECT_EQ(Y(), 525);
    EXPECT_EQ(view->content->AnchoredPosition().x, 0);
    view->movementType = ScrollView::MovementType::Clamped;
    view->content->GetObject().AddComponent<VerticalLayoutGroup>();
    view->content->GetObject().AddComponent<ContentSizeFitter>().SetFit(Axis::Vertical, ContentSizeFitter::Fit::PreferredSize);
    auto& row = Object::Create("row", &view->content->GetObject()).AddComponent<LayoutElement>();
    RectTransform::Of(row);
    row.SetLayoutSize(Axis::Vertical, {400, 400, -1});
    // The content shrinks from 1000 to 400, so the offset of 525 has to drop to 400 - 300 = 100.
    StepFrame();
    EXPECT_EQ(Y(), 100);  // clamped in the same frame
    row.SetLayoutSize(Axis::Vertical, {200, 200, -1});
    EXPECT_EQ(view->NormalizedPosition(Axis::Vertical), 0);
    // At 200 the content is shorter than the view, and the only offset left is 0.
    StepFrame();
    EXPECT_EQ(Y(), 0);

    // No frame is stepped from here on, so 600 - 300 = 300 comes out only if the setter takes up
    // the row's new height itself, even on an inactive object.
    view->GetObject().SetActive(false);
    row.SetLayoutSize(Axis::Vertical, {600, 600, -1});
    view->SetNormalizedPosition(Axis::Vertical, 0);
    EXPECT_EQ(Y(), 300);
}

TEST_F(ScrollViewTest, HandlesTheWheelAndForwardedDrags) {
    EventSystem::Scroll(CanvasToPixel({}), {0, -2});
    EXPECT_EQ(Y(), 200);
    // Two units of the wheel moved 200, so five back would end at -300; the wheel stops at the
    // limit instead.
    EventSystem::Scroll(CanvasToPixel({}), {0, 5});
    EXPECT_EQ(Y(), 0);
    auto& card = Object::Create("card", &view->content->GetObject()).AddComponent<Card>();
    // Lies 100 to 200 below the content's top, around the middle of the view, where the drag below
    // presses.
    card.GetRectTransform().SetInset(Edge::Top, 100, 100);
    card.list = view;
    Drag(0, 20);
    EXPECT_EQ(Y(), 20);
    Release(20);
    EXPECT_FALSE(view->IsDragged());
}

}  // namespace
}  // namespace rt
