/*
 * Drives a group of three toggles with simulated taps and compares the events it raises, in order,
 * with an expected string. The fixture appends a short token per event, and Tapped returns and
 * clears what one tap produced. The cases cover the selection modes, blocking, changes to the
 * list, long presses and reuse.
 */
#include "framework/ui/controls/norvane_toggle.h"

#include <gtest/gtest.h>

#include "framework/ui/controls/norvane_toggle_group.h"
#include "framework/ui/controls/test_finger.h"
#include "runtime/base/log.h"
#include "runtime/layouts/layout_reader.h"

namespace Norvane {
namespace {

constexpr const char* tabs = R"(
        <node name="tabs" at="center" size="100">
          <NorvaneToggleGroup toggles="a b c" toggleMouldcast="sample"/>
          <node name="a" at="center" x="-200" size="100"><Image/><NorvaneToggle/></node>
          <node name="b" at="center" size="100"><Image/><NorvaneToggle/></node>
          <node name="c" at="center" x="200" size="100"><Image/><NorvaneToggle/></node>
          <node name="sample" hidden="true" at="center" size="100"><Image/><NorvaneToggle/></node>
        </node>)";

// In the event string, "group:b" is the group's first event, "b+" or "b-" a toggle's change, "1+"
// or "1-" the group's second event with the index, and "b#" or "b_" a block set or lifted. Toggles
// added later are not watched unless a test does so.
class NorvaneToggleTest : public testing::Test {
protected:
    NorvaneToggleTest() {
        auto tree = ReadLayout(tabs, "tabs");
        group = Instantiate(*tree).Get<NorvaneToggleGroup>();
        StepFrame();
        for (auto& toggle : group->Toggles()) Watch(*toggle);
        group->OnValueChanged += {group.get(), [this](NorvaneToggle& t) { events += "group:" + t.Name() + " "; }};
        group->OnToggleValueChanged +=
            {group.get(), [this](int i, bool on) { events += std::to_string(i) + (on ? "+ " : "- "); }};
    }
    void Watch(NorvaneToggle& toggle) {
        toggle.OnValueChanged += {&toggle, [this](NorvaneToggle& t) { events += t.Name() + (t.IsOn() ? "+ " : "- "); }};
        toggle.OnBlocked += {&toggle, [this](NorvaneToggle& t) { events += t.Name() + (t.IsBlocked() ? "# " : "_ "); }};
    }
    std::string TakeEvents() { return std::exchange(events, {}); }
    std::string Tapped(std::string_view name) {
        finger.Tap(name);
        return TakeEvents();
    }

    LogWatch log;
    Ref<NorvaneToggleGroup> group;
    Finger finger;
    std::string events;
};

TEST_F(NorvaneToggleTest, OneTabIsOn) {
    EXPECT_EQ(Tapped("b"), "group:b b+ 1+ ");
    // The group sets its toggles in index order, so a goes on before b goes off.
    EXPECT_EQ(Tapped("a"), "group:a a+ b- 0+ ");
    // Tapping the tab that is on changes no toggle, but both group events are still raised.
    EXPECT_EQ(Tapped("a"), "group:a 0+ ");
    group->NotifyToggles(3);
    EXPECT_TRUE(log.Has("toggleIndex=3 超過 toggles.Count()=3"));
    group->NotifyToggles(-1);
    EXPECT_EQ(TakeEvents(), "");
    group->ResetAllToggle();
    EXPECT_EQ(TakeEvents(), "a- ");
}

TEST_F(NorvaneToggleTest, AllMayBeOff) {
    group->AllowSwitchOff = true;
    EXPECT_EQ(Tapped("a"), "group:a a+ 0+ ");
    EXPECT_EQ(Tapped("a"), "group:a a- 0- ");
    (*group)[0].SetIsOnSilently(true);
    (*group)[1].SetIsOnSilently(true);
    EXPECT_EQ(TakeEvents(), "");
    // Two toggles are on, so the tap keeps a and switches off b. As a does not change, it raises
    // nothing itself.
    EXPECT_EQ(Tapped("a"), "group:a b- 0+ ");
}

TEST_F(NorvaneToggleTest, MultiSelectIsLimited) {
    group->AllowMultiSelect = group->AllowSwitchOff = true;
    group->MultiSelectMax = 2;
    Tapped("a");
    // The second selection reaches the limit, and c is blocked after both group events.
    EXPECT_EQ(Tapped("b"), "group:b b+ 1+ c# ");
    EXPECT_EQ(Tapped("c"), "");
    EXPECT_EQ(Tapped("a"), "group:a a- 0- c_ ");
    Tapped("c");
    EXPECT_TRUE((*group)[0].IsBlocked());
    (*group)[1].GetObject().Destroy();  // frees a selection
    EXPECT_EQ(group->Count(), 2);
    // By the end of this frame the destroyed toggle has called Remove, which finds one selection
    // out of two and unblocks a.
    StepFrame();
    EXPECT_FALSE((*group)[0].IsBlocked());

    group->SetManualBlock(true);
    // The first token comes from the freed selection, the second from the manual block. The other
    // remaining toggle is on, so it is not blocked.
    EXPECT_EQ(TakeEvents(), "a_ a# ");
    EXPECT_EQ(Tapped("a"), "");
}

TEST_F(NorvaneToggleTest, GroupsMakeToggles) {
    auto& fresh = group->Add();
    EXPECT_EQ(fresh.Index(), 3);
    EXPECT_EQ(fresh.Name(), "sample");
    group->Add(fresh);
    EXPECT_EQ(group->Count(), 4);
    group->NotifyToggles(fresh);
    EXPECT_TRUE(fresh.IsOn());

    group->Remove(fresh);
    // The removed toggle was on, so flipping it alone switches it off.
    group->NotifyToggles(fresh);
    EXPECT_FALSE(fresh.IsOn());
    EXPECT_TRUE(log.Has("::NorvaneToggleGroup:: toggle=sample isn't included."));

    Ref<NorvaneToggle> gone = &(*group)[0];
    group->RemoveAllToggle();
    EXPECT_EQ(group->Count(), 0);
    EXPECT_FALSE(gone);
}

TEST_F(NorvaneToggleTest, HandlersMayChangeTheList) {
    auto& a = (*group)[0];
    a.SetIsOn(true);
    // The handler destroys the toggles while ResetAllToggle is still looping. The loop must go on
    // over its copy and skip the references that have become null.
    a.OnValueChanged += {&a, [this] { group->RemoveAllToggle(); }};
    group->ResetAllToggle();
    EXPECT_EQ(group->Count(), 0);
}

TEST_F(NorvaneToggleTest, LongPressSwallowsTheNextClick) {
    auto& a = (*group)[0];
    a.UsePress = true;
    a.OnPress += {&a, [this] { events += "press "; }};
    finger.Down("a");
    StepFrames(1.1);
    EXPECT_GT(a.GetTransform().LocalScale().x, 1.1f);
    // The finger leaves the toggle, which is 100 wide, before it is lifted, so no click follows
    // and the ignore flag stays set for the next tap.
    finger.Move({0, 300});
    finger.Up();
    EXPECT_EQ(TakeEvents(), "press ");
    EXPECT_EQ(Tapped("a"), "");
    EXPECT_EQ(Tapped("a"), "group:a a+ 0+ ");

    // A toggle blocked while pressed must return to its normal scale.
    finger.Down("a");
    StepFrames(0.3);
    a.SetIsBlocked(true);
    StepFrames(0.3);
    EXPECT_FLOAT_EQ(a.GetTransform().LocalScale().x, 1);
    finger.Up();
}

TEST_F(NorvaneToggleTest, InitClearsStateAndHandlers) {
    auto& a = (*group)[0];
    a.SetIsOn(true);
    a.SetInteractable(false);
    // Drops the event from switching a on, so the check below sees just what happens after Init.
    TakeEvents();
    a.Init();
    a.SetIsOn(true);
    EXPECT_EQ(TakeEvents(), "");
    EXPECT_TRUE(a.Interactable());
}

}  // namespace
}  // namespace Norvane
