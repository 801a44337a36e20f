#include "framework/ui/controls/norvane_toggle.h"

#include <gtest/gtest.h>

#include "framework/ui/controls/norvane_toggle_group.h"
#include "framework/ui/controls/test_finger.h"
#include "runtime/base/log.h"
#include "runtime/frame/clock.h"

namespace Norvane {
namespace {

constexpr const char* tabs = R"({"name": "tabs", "RectTransform": {},
    "NorvaneToggleGroup": {"toggles": ["a", "b", "c"], "toggleMouldcast": "sample"}, "children": [
    {"name": "a", "RectTransform": {"anchoredPosition": [-200, 0]}, "Image": {}, "NorvaneToggle": {}},
    {"name": "b", "RectTransform": {}, "Image": {}, "NorvaneToggle": {}},
    {"name": "c", "RectTransform": {"anchoredPosition": [200, 0]}, "Image": {}, "NorvaneToggle": {}},
    {"name": "sample", "active": false, "RectTransform": {}, "Image": {}, "NorvaneToggle": {}}]})";

class NorvaneToggleTest : public testing::Test {
protected:
    NorvaneToggleTest() {
        Clock::SetStepped(true);
        auto tree = ReadTemplate(tabs, "tabs");
        group = Instantiate(*tree).Get<NorvaneToggleGroup>();
        StepFrame();
        for (auto& toggle : group->Toggles()) Watch(*toggle);
        group->OnValueChanged += {group.get(), [this](NorvaneToggle& t) { told += "group:" + t.Name() + " "; }};
        group->OnToggleValueChanged += {group.get(), [this](int i, bool on) { told += std::to_string(i) + (on ? "+ " : "- "); }};
    }
    ~NorvaneToggleTest() override { ClearAll(); }
    void Watch(NorvaneToggle& toggle) {
        toggle.OnValueChanged += {&toggle, [this](NorvaneToggle& t) { told += t.Name() + (t.IsOn() ? "+ " : "- "); }};
        toggle.OnBlocked += {&toggle, [this](NorvaneToggle& t) { told += t.Name() + (t.IsBlocked() ? "# " : "_ "); }};
    }
    std::string Told() { return std::exchange(told, {}); }
    std::string Tapped(std::string_view name) {
        finger.Tap(name);
        return Told();
    }

    LogWatch log;
    Ref<NorvaneToggleGroup> group;
    Finger finger;
    std::string told;
};

TEST_F(NorvaneToggleTest, OneTabIsOn) {
    EXPECT_EQ(Tapped("b"), "group:b b+ 1+ ");
    EXPECT_EQ(Tapped("a"), "group:a a+ b- 0+ ");
    EXPECT_EQ(Tapped("a"), "group:a 0+ ");
    group->NotifyToggles(3);
    EXPECT_TRUE(log.Has("toggleIndex=3 超過 toggles.Count()=3"));
    group->NotifyToggles(-1);
    EXPECT_EQ(Told(), "");
    group->ResetAllToggle();
    EXPECT_EQ(Told(), "a- ");
}

TEST_F(NorvaneToggleTest, AllMayBeOff) {
    group->AllowSwitchOff = true;
    EXPECT_EQ(Tapped("a"), "group:a a+ 0+ ");
    EXPECT_EQ(Tapped("a"), "group:a a- 0- ");
    (*group)[0].SetIsOn(true, false);
    (*group)[1].SetIsOn(true, false);
    EXPECT_EQ(Told(), "");
    EXPECT_EQ(Tapped("a"), "group:a b- 0+ ");
}

TEST_F(NorvaneToggleTest, SoManyMayBeOnAtOnce) {
    group->AllowMultiSelect = group->AllowSwitchOff = true;
    group->MultiSelectMax = 2;
    Tapped("a");
    EXPECT_EQ(Tapped("b"), "group:b b+ 1+ c# ");
    EXPECT_EQ(Tapped("c"), "");
    EXPECT_EQ(Tapped("a"), "group:a a- 0- c_ ");
    Tapped("c");
    EXPECT_TRUE((*group)[0].IsBlocked());
    (*group)[1].GetObject().Destroy();  // makes room
    EXPECT_EQ(group->Count(), 2);
    StepFrame();
    EXPECT_FALSE((*group)[0].IsBlocked());

    group->SetManualBlock(true);
    EXPECT_EQ(Told(), "a_ a# ");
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
    a.OnValueChanged += {&a, [this] { group->RemoveAllToggle(); }};
    group->ResetAllToggle();
    EXPECT_EQ(group->Count(), 0);
}

TEST_F(NorvaneToggleTest, LongPressSwallowsTheNextClick) {
    auto& a = (*group)[0];
    a.UsePress = true;
    a.OnPress += {&a, [this] { told += "press "; }};
    finger.Down("a");
    StepFrames(1.1);
    EXPECT_GT(a.GetTransform().LocalScale().x, 1.1f);
    finger.Move({0, 300});
    finger.Up();
    EXPECT_EQ(Told(), "press ");
    EXPECT_EQ(Tapped("a"), "");
    EXPECT_EQ(Tapped("a"), "group:a a+ 0+ ");

    // Blocked under the finger it must not stay large.
    finger.Down("a");
    StepFrames(0.3);
    a.SetIsBlocked(true);
    StepFrames(0.3);
    EXPECT_FLOAT_EQ(a.GetTransform().LocalScale().x, 1);
    finger.Up();
}

TEST_F(NorvaneToggleTest, StartsAnewWithoutItsHandlers) {
    auto& a = (*group)[0];
    a.SetIsOn(true);
    a.SetInteractable(false);
    Told();
    a.Init();
    a.SetIsOn(true);
    EXPECT_EQ(Told(), "");
    EXPECT_TRUE(a.Interactable());
}

}  // namespace
}  // namespace Norvane
