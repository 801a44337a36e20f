/*
 * Drives the buttons and the multi-state image with a simulated finger on one small screen.
 * Handlers append a word per event to a shared string, so a test checks both which events came and
 * their order, and TakeEvents empties it between steps. Stepped frames let the scale tween, the
 * long-press timer and the double-click window run.
 */
#include "framework/ui/controls/norvane_button.h"

#include <gtest/gtest.h>

#include "framework/core/audio/audio_manager.h"
#include "framework/ui/controls/norvane_empty_button.h"
#include "framework/ui/controls/norvane_multi_state_image.h"
#include "framework/ui/controls/test_finger.h"
#include "framework/ui/test_interface.h"
#include "runtime/frame/clock.h"
#include "runtime/layouts/layout_reader.h"
#include "runtime/ui/image.h"

namespace Norvane {
namespace {

// The large back button lies behind buy and catches the touches that buy lets through. The state
// image sits 200 above the centre, clear of buy.
constexpr const char* screen = R"(
        <node name="screen" at="center" size="100">
          <node name="back" at="center" size="1000"><Graphic/><NorvaneEmptyButton/></node>
          <node name="buy" at="center" size="200 80">
            <Image/><NorvaneButton onDisabledSprite="off" soundEffectId="click" scaleTweener.duration="0.1"/>
          </node>
          <node name="state" at="center" y="200" size="100">
            <Image sprite="own"/><NorvaneMultiStateImage targetSprites="a b c" isInteractable="true"/>
          </node>
        </node>)";

class NorvaneButtonTest : public InterfaceTest {
protected:
    NorvaneButtonTest() {
        Start({});
        auto tree = ReadLayout(screen, "screen");
        Instantiate(*tree);
        StepFrame();
        buy = World::Find<NorvaneButton>();
        buy->OnClick += {buy.get(), [this] { events += "click "; }};
        buy->OnDown += {buy.get(), [this] { events += "down "; }};
        buy->OnPress += {buy.get(), [this] { events += "press "; }};
        back = World::Find<NorvaneEmptyButton>();
        back->OnClick += {back.get(), [this] { events += "back "; }};
    }
    std::string TakeEvents() { return std::exchange(events, {}); }
    float Scale() const { return buy->GetTransform().LocalScale().x; }
    std::string Shown() const {
        auto& sprite = buy->targetImage->ShownSprite();
        return sprite ? sprite->name : "";
    }

    Ref<NorvaneButton> buy;
    Ref<NorvaneEmptyButton> back;
    Finger finger;
    std::string events;
};

TEST_F(NorvaneButtonTest, GrowsAndClicks) {
    finger.Down("buy");
    // 0.2 seconds outlasts the 0.1 second tween set in the layout, so the final scale can be read.
    StepFrames(0.2);
    EXPECT_FLOAT_EQ(Scale(), 1.15f);
    finger.Up();
    StepFrames(0.2);
    EXPECT_FLOAT_EQ(Scale(), 1);
    EXPECT_EQ(TakeEvents(), "down click ");
    finger.Tap("buy");  // its z scale is 0 now
    EXPECT_EQ(TakeEvents(), "down click ");
}

TEST_F(NorvaneButtonTest, LongPressSwallowsItsClick) {
    buy->UsePress = true;
    // Together the two holds last 1.2 seconds, so a timer carried over from the first would fire
    // during the second.
    finger.Hold("buy", 0.6);
    finger.Hold("buy", 0.6);  // each press restarts the timer
    EXPECT_EQ(TakeEvents(), "click click ");
    finger.Hold("buy", 1.1);
    EXPECT_EQ(TakeEvents(), "press ");
    finger.Tap("buy");
    EXPECT_EQ(TakeEvents(), "click ");

    // The long press fires, then the finger lifts away from the button, so no click arrives to use
    // up isPressed. OnPointerUp has to clear it, or the next tap would be swallowed.
    finger.Down("buy");
    StepFrames(1.1);
    finger.Move({0, 300});
    finger.Up();
    finger.Tap("buy");  // that press ended elsewhere
    EXPECT_EQ(TakeEvents(), "press click ");

    // The long-press timer stands still at a clock scale of 0, so even a two second hold ends in a
    // click.
    Clock::SetScale(0);
    finger.Hold("buy", 2);
    EXPECT_EQ(TakeEvents(), "click ");
}

TEST_F(NorvaneButtonTest, DoubleClickNeedsTwoCloseTaps) {
    buy->UseDoubleClick = true;
    finger.Tap("buy");
    StepFrames(0.5);
    finger.Tap("buy");  // too late: starts a new pair
    EXPECT_EQ(TakeEvents(), "down down ");
    StepFrames(0.1);
    finger.Tap("buy");
    EXPECT_EQ(TakeEvents(), "down click ");
    finger.Tap("buy");  // still close to the first
    EXPECT_EQ(TakeEvents(), "down click ");
}

// A button disabled while pressed must return to its normal scale.
TEST_F(NorvaneButtonTest, ShrinksWhenItIsSwitchedOff) {
    // Each first function switches the button off from inside OnDown, while it is enlarging; the
    // second restores it for the next round. The release then finds the button off and is ignored,
    // so the shrinking has to come from CancelPress.
    std::pair<void (*)(NorvaneButton&), void (*)(NorvaneButton&)> ways[] = {
        {[](NorvaneButton& b) { b.SetInteractable(false); }, [](NorvaneButton& b) { b.SetInteractable(true); }},
        {[](NorvaneButton& b) { b.Freeze(); }, [](NorvaneButton& b) { b.Resume(); }},
        {[](NorvaneButton& b) { b.GetObject().SetActive(false); }, [](NorvaneButton& b) { b.GetObject().SetActive(true); }}};
    for (auto [off, on] : ways) {
        Action<NorvaneButton&> handler(buy.get(), [off](NorvaneButton& b) { off(b); });
        buy->OnDown += handler;
        finger.Hold("buy", 0.3);
        EXPECT_FLOAT_EQ(Scale(), 1);
        EXPECT_EQ(TakeEvents(), "down ");
        buy->OnDown -= handler;
        on(*buy);
    }
}

TEST_F(NorvaneButtonTest, BlocksTouchesUnlessFrozen) {
    auto tap = [&] {
        StepFrames(0.3);  // otherwise it would be the second tap of a double tap
        finger.Tap("buy");
        return TakeEvents();
    };
    // The tap reaches neither button: buy is off, but its graphic still takes the touch. After
    // Freeze the touch goes through to back.
    buy->SetInteractable(false);
    EXPECT_EQ(Shown(), "off");
    EXPECT_EQ(tap(), "");
    buy->Freeze();
    EXPECT_EQ(tap(), "back ");
    buy->SetInteractable(true);
    EXPECT_EQ(tap(), "back ");  // only Resume ends it
    buy->Resume();
    EXPECT_EQ(tap(), "down click ");
    EXPECT_EQ(Shown(), "");

    back->Interactable = false;
    // 300 below the centre is well outside buy, which reaches down only 40, so the press lands on
    // back.
    finger.Down("back", {0, -300});
    finger.Up();
    EXPECT_EQ(TakeEvents(), "");
}

TEST_F(NorvaneButtonTest, StateImageCyclesSprites) {
    auto& state = *World::Find<NorvaneMultiStateImage>();
    auto shown = [&] { return state.baseImage->ShownSprite()->name; };
    state.SetSpriteState(3);
    state.SetSpriteState(-1);
    EXPECT_EQ(shown(), "own");
    state.SetSpriteState(2);
    EXPECT_EQ(shown(), "c");
    // Taps count from currentState, still 0 despite the state 2 set above, so the first one shows
    // b.
    std::string seen;
    for (int i = 0; i < 4; ++i) {
        finger.Tap("state");
        seen += shown();
    }
    EXPECT_EQ(seen, "bcab");
    // With no sprites left a tap changes nothing, and the last override stays.
    state.targetSprites.clear();
    finger.Tap("state");
    EXPECT_EQ(shown(), "b");
}

TEST_F(NorvaneButtonTest, ClickPlaysSound) {
    auto& sounds = *Engine::AudioManager();
    sounds.AddAudioTrack("SFX", 1, 1, /*loopMode=*/false, /*dontStopOnSceneLoad=*/true);
    // The loaded clip has the name in buy's soundEffectId. The SFX track must exist as well, since
    // PlayClickSound does nothing without it.
    auto request = AssetLoader::AssetListRequest<Clip>({"click"}, EMergeMode::Union, CacheMethod::Permanent);
    request->Load();
    StepFrame();
    sounds.AddOneShotAudioCache("clicks", request);
    finger.Tap("buy");
    EXPECT_TRUE(sounds.GetAudioTrack("SFX")->Source().IsPlaying());
}

}  // namespace
}  // namespace Norvane
