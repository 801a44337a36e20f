/*
 * Sends device events through Input's queue and checks which objects are called, and in what
 * order. Three components append their object's name and the event to one shared string. Play
 * sends a list of events, steps frames until no touch is left, then returns the string and empties
 * it. Tests that need control over single frames call Input::Send and StepFrame themselves, with
 * positions in real pixels.
 */
#include "runtime/input/event_system.h"

#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/input/double_tap.h"
#include "runtime/layouts/layout_reader.h"
#include "runtime/loop/main_loop.h"
#include "runtime/object/scene.h"
#include "runtime/object/transform.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/graphic.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

// The log of handler calls, in order. Each entry ends in a space, so the expected strings do too.
std::string received;

class Tapped : public Component, public PointerDownHandler, public PointerUpHandler, public PointerClickHandler {
    COMPONENT(Tapped, Component)
    FIELDS(closes)

public:
    void OnPointerDown(const PointerEvent&) override { received += Name() + ":down "; }
    void OnPointerUp(const PointerEvent&) override { received += Name() + ":up "; }
    // The entry is written first because closes may be this component's own object or an ancestor
    // of it. The dragging flag tells a click that ends a drag from a plain one.
    void OnPointerClick(const PointerEvent& e) override {
        received += Name() + (e.dragging ? ":dragclick " : ":click ");
        if (closes) closes->Destroy();
    }
    // Set from the layout by node name; null where the attribute is absent, and then a click
    // destroys nothing.
    Ref<Object> closes;
};
class Dragged : public Component,
                public PotentialDragHandler,
                public BeginDragHandler,
                public DragHandler,
                public EndDragHandler {
    COMPONENT(Dragged, Component)
    FIELDS()

public:
    void OnPotentialDrag(const PointerEvent&) override { received += Name() + ":maybe "; }
    void OnBeginDrag(const PointerEvent&) override { received += Name() + ":begin "; }
    // The delta is cut to a whole number: a move from x = 5 to x = 25 logs "drag20".
    void OnDrag(const PointerEvent& e) override { received += Name() + ":drag" + std::to_string(int(e.delta.x)) + " "; }
    void OnEndDrag(const PointerEvent&) override { received += Name() + ":end "; }
};
class Entered : public Component, public PointerEnterHandler, public PointerExitHandler, public ScrollHandler {
    COMPONENT(Entered, Component)
    FIELDS()

public:
    void OnPointerEnter(const PointerEvent&) override { received += Name() + ":enter "; }
    void OnPointerExit(const PointerEvent&) override { received += Name() + ":exit "; }
    void OnScroll(const PointerEvent& e) override { received += Name() + ":scroll" + std::to_string(int(e.scroll.y)) + " "; }
};
REGISTER(Tapped)
REGISTER(Dragged)
REGISTER(Entered)

using D = DeviceEvent;

class EventSystemTest : public testing::Test {
protected:
    void SetUp() override { received.clear(); }
    // A layout opened later lies in front of the earlier ones, which the tests with two windows
    // rely on.
    static Object& Open(const char* xml) { return World::Main().root.Add(ReadLayout(xml, "test")); }
    // Positions are relative to the screen center, at one pixel per unit.
    static std::string Play(std::vector<DeviceEvent> events) {
        for (auto& e : events) {
            e.position += Vector2{960, 540};
            Input::Send(e);
        }
        // A tap takes three frames: the press, the release, which must wait for the second frame,
        // and one more that drops the ended touch. Clearing the events after the first step makes
        // the loop depend on touches alone, so a lone wheel event still gets its frame. A press
        // that is never released or cancelled would keep this loop running forever.
        while (Input::TouchCount() || !events.empty()) {
            StepFrame();
            events.clear();
        }
        return std::exchange(received, {});
    }
    // There is no pause before the press, so it can count as the second half of a double tap.
    static std::string TapAtOnce(float x, float y) { return Play({{D::Press, 0, {x, y}}, {D::Release, 0, {x, y}}}); }
    static std::string Tap(float x, float y) {
        StepFrames(0.3);  // otherwise it may be the second half of a double tap
        return TapAtOnce(x, y);
    }
};

// A list with a button and a card that handles both clicks and drags.
constexpr const char* list =
    R"(
        <node name="list" at="center" size="400 200">
          <Graphic/><Dragged/>
          <node name="button" at="center" size="100"><Graphic/><Tapped/></node>
          <node name="card" at="center" x="150" size="100"><Graphic/><Tapped/><Dragged/></node>
        </node>)";

TEST_F(EventSystemTest, TouchesBecomeClicksAndDrags) {
    Open(list);
    // Around the center, the list covers x from -200 to 200, the button -50 to 50 and the card 100
    // to 200. Moves of 4 or 7 pixels stay below the drag threshold of 10, and moves of 20 exceed
    // it. So a release at 52 after a press at 45 is no drag, but it has left the button and gives
    // no click.
    struct {
        const char* name;
        std::vector<DeviceEvent> events;
        const char* received;
    } cases[] = {
        {"a click with a small movement",
         {{D::Press, 0, {5, 5}}, {D::Move, 0, {9, 5}}, {D::Release, 0, {9, 5}}},
         "button:down list:maybe button:up button:click "},
        {"the list is dragged by its button",
         {{D::Press, 0, {5, 5}}, {D::Move, 0, {25, 5}}, {D::Release, 0, {30, 5}}},
         "button:down list:maybe button:up list:begin list:drag20 list:end "},
        {"a card's own drag still ends in a click",
         {{D::Press, 0, {150, 5}}, {D::Move, 0, {170, 5}}, {D::Release, 0, {170, 5}}},
         "card:down card:maybe card:begin card:drag20 card:up card:dragclick card:end "},
        {"released elsewhere", {{D::Press, 0, {45, 5}}, {D::Release, 0, {52, 5}}}, "button:down list:maybe button:up "},
        {"the window lost the pointer",
         {{D::Press, 0, {150, 5}}, {D::Move, 0, {170, 5}}, {D::Cancel, 0}},
         "card:down card:maybe card:begin card:drag20 card:up card:end "},
        {"a mouse moves without its button", {{D::Move, 0, {5, 5}}, {D::Release, 0, {5, 5}}}, ""},
        {"beside everything", {{D::Press, 0, {500, 5}}, {D::Release, 0, {5, 5}}}, ""},
    };
    // The cases share one list. Play returns only when no touch is held, so a case can't leave a
    // touch to the next one.
    for (auto& c : cases) EXPECT_EQ(Play(c.events), c.received) << c.name;
}

// The front window has no graphic of its own: its child, the sensor, is hit, and the event bubbles
// up to the window's handler. The sensor's zero z scale must not prevent a hit.
TEST_F(EventSystemTest, FrontmostRaycastTargetGetsTheTouch) {
    auto& back = Open(R"(<node name="back" at="center" size="400"><Graphic/><Tapped/></node>)");
    auto& front = Open(R"(
        <node name="front" at="center" size="200">
          <CanvasGroup/><Tapped/>
          <object name="sensor"><RectTransform sizeDelta="200 200" localScale="1 1 0"/><Graphic/></object>
        </node>)");
    auto& group = *front.Get<CanvasGroup>();
    EXPECT_EQ(Tap(0, 0), "front:down front:up front:click ");
    EXPECT_EQ(Tap(150, 0), "back:down back:up back:click ");
    // A group that isn't interactable still blocks the touch, so neither window gets it. Only when
    // it stops blocking raycasts does the touch reach the window behind.
    group.SetInteractable(false);
    EXPECT_EQ(Tap(0, 0), "");
    group.SetBlocksRaycasts(false);
    EXPECT_EQ(Tap(0, 0), "back:down back:up back:click ");
    group.SetInteractable(true);
    group.SetBlocksRaycasts(true);
    // Turned by 60 degrees, the half width of 100 shrinks to 100 * cos(60) = 50, so x = 40 hits
    // and x = 60 misses.
    front.Find("sensor")->GetTransform().SetLocalRotation(Quaternion::Euler({0, 60, 0}));
    EXPECT_EQ(Tap(40, 0), "front:down front:up front:click ");
    EXPECT_EQ(Tap(60, 0), "back:down back:up back:click ") << "turned, it is half as wide";
    // With no width left, the sensor can't be hit even at its center.
    front.Find("sensor")->GetTransform().SetLocalScale({0, 1, 1});
    EXPECT_EQ(Tap(0, 0), "back:down back:up back:click ");
    // A disabled handler receives nothing, though its graphic is still there.
    back.Get<Tapped>()->SetEnabled(false);
    EXPECT_EQ(Tap(0, 0), "");
}

// The "ok" window closes on its click and uncovers "buy", which the second half of a double tap
// would then press by accident.
TEST_F(EventSystemTest, ADoubleTapPressesOneControl) {
    Open(R"(<node name="buy" at="center" size="400"><Graphic/><Tapped/></node>)");
    Open(R"(<node name="ok" at="center" size="100"><Graphic/><Tapped closes="ok"/></node>)");
    EXPECT_EQ(Tap(0, 0), "ok:down ok:up ok:click ");
    // This lands on "buy", 5 pixels from the last tap and without a pause, so it is dropped.
    EXPECT_EQ(TapAtOnce(5, 0), "");
    EXPECT_EQ(TapAtOnce(150, 0), "buy:down buy:up buy:click ") << "another place";
    EXPECT_EQ(TapAtOnce(150, 0), "buy:down buy:up buy:click ") << "the same control";
    // Once the control is forgotten, a quick tap at the same place is dropped, although the same
    // control was accepted just before.
    DoubleTap::ForgetControl();
    EXPECT_EQ(TapAtOnce(150, 0), "");
    EXPECT_EQ(Tap(150, 0), "buy:down buy:up buy:click ");
    // The new control covers x from 160 to 180, so a tap at 170 is close to the last one at 150
    // but on another control.
    Open(R"(<node name="next" at="center" x="170" size="20"><Graphic/><Tapped/></node>)");
    EXPECT_EQ(TapAtOnce(170, 0), "next:down next:up next:click ") << "a neighbor";
}

// Opening a window may take longer than the pause between the two taps.
TEST_F(EventSystemTest, ADoubleTapDuringASlowFramePressesOneControl) {
    Open(R"(<node name="buy" at="center" size="400"><Graphic/><Tapped/></node>)");
    Open(R"(<node name="ok" at="center" size="100"><Graphic/><Tapped closes="ok"/></node>)");
    // Both taps are queued before the first frame. The first two frames take one press and one
    // release, and the second press has to wait for the third, long frame.
    for (auto kind : {D::Press, D::Release, D::Press, D::Release}) Input::Send({kind, 0, {960, 540}});
    StepFrame();
    StepFrame();
    StepFrame(1);
    // Nothing new is sent; this runs the frames that the second tap still needs and returns the
    // whole log.
    EXPECT_EQ(Play({}), "ok:down ok:up ok:click ");
}

TEST_F(EventSystemTest, AHandlerMayDestroyItsWindow) {
    // "ok" gets a second Tapped, whose closes is null. The first one destroys the parent window
    // during the click, and the second must still receive that click.
    Open(R"(
        <node name="window" at="center" size="100">
          <Graphic/>
          <node name="ok" at="center" size="100"><Graphic/><Tapped closes="window"/></node>
        </node>)")
        .Find("ok")
        ->AddComponent<Tapped>();
    EXPECT_EQ(Tap(0, 0), "ok:down ok:down ok:up ok:up ok:click ok:click ");
    EXPECT_EQ(Tap(0, 0), "");
}

TEST_F(EventSystemTest, DispatchesEnterExitAndScroll) {
    Open(R"(
        <node name="board" at="center" size="400 100">
          <Graphic/><Entered/>
          <node name="a" at="center" x="-100" size="100"><Graphic/><Entered/></node>
          <node name="b" at="center" x="100" size="100"><Graphic/><Entered/></node>
        </node>)");
    // Enter and exit go from the hit object upwards. The board is an ancestor of both "a" and "b",
    // so moving between them neither exits nor enters it again.
    EXPECT_EQ(Play({{D::Press, 0, {-100, 0}}, {D::Move, 0, {100, 0}}, {D::Release, 0, {0, 0}}}),
              "a:enter board:enter a:exit b:enter b:exit board:exit ");
    // Scrolling needs no touch, and only the nearest handler gets it: "b", not the board.
    EXPECT_EQ(Play({{D::Wheel, 0, {100, 0}, {0, -3}}}), "b:scroll-3 ");
}

TEST_F(EventSystemTest, DisablingReleasesTouches) {
    Open(list);
    Input::Send({D::Press, 0, {960, 540}});
    StepFrame();
    EventSystem::enabled = false;
    // This frame ends the press with "up" and no click.
    StepFrame();
    EXPECT_EQ(std::exchange(received, {}), "button:down list:maybe button:up ");
    // Input still lists the touch, since only the dispatch to objects has ended.
    EXPECT_EQ(Input::TouchCount(), 1);
    // Touches are tracked while dispatch is off, so Play can finish, but no handler is called.
    EXPECT_EQ(Play({{D::Release, 0, {0, 0}}, {D::Press, 1, {0, 0}}, {D::Release, 1, {0, 0}}}), "");
    // The flag is static and must be set back, or later tests would receive nothing.
    EventSystem::enabled = true;
    EXPECT_EQ(Tap(0, 0), "button:down list:maybe button:up button:click ");
}

TEST_F(EventSystemTest, HitSourcesAreBehindTheCanvas) {
    Open(list);
    struct Field : HitSource {
        // Reports the unit at every pixel, so only the canvas being in front can keep a touch from
        // it.
        Hit HitAt(Vector2) override { return {unit}; }
        Object* unit;
    } field;
    field.unit = &Object::Create("unit");
    field.unit->AddComponent<Tapped>();
    EventSystem::AddSource(field);
    EXPECT_EQ(Tap(0, 0), "button:down list:maybe button:up button:click ");
    // The list reaches only 100 units above the center, so the touch at 300 falls through to the
    // source.
    EXPECT_EQ(Tap(0, 300), "unit:down unit:up unit:click ");
    // The source is a local variable that was added by reference, so it must be removed before the
    // test returns.
    EventSystem::RemoveSource(field);
}

}  // namespace
}  // namespace rt
