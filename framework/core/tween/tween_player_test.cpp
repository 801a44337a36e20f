/*
 * Loads a small panel from layout text, plays its tweens frame by frame and compares the values on
 * screen and the recorded events with those worked out by hand. Events come from two sources that
 * share one string: the actions passed to the player, and the Ring handler that tweeners call by
 * name. Further tests cover fast and empty players, destruction during playback, faulty steps in a
 * layout, and the growth of pressed controls.
 */
#include "framework/core/tween/tween_player.h"

#include "framework/core/tween/ui_scale_tweener.h"
#include "runtime/base/format.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/content/template.h"
#include "runtime/frame/clock.h"
#include "runtime/layouts/layout_reader.h"
#include "runtime/loop/main_loop.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/image.h"

#include <gtest/gtest.h>

namespace Norvane {
namespace {

std::string events;

// Gives the tweeners a handler to call by name from the layout; its argument is the text after the
// name.
class Bell : public Component {
    COMPONENT(Bell, Component)
    FIELDS()
    METHODS(Ring)
    void Ring(std::string word) { events += word + " "; }
};
REGISTER(Bell)

class TweenPlayerTest : public testing::Test {
protected:
    // A panel with an icon and a TweenPlayer with the given tweeners.
    TweenPlayer& Make(const std::string& tweeners, const std::string& more = "") {
        auto read = ReadLayout(Format(R"(<node name="panel" class="Bell" omit="Ring" size="100">
                                             <CanvasGroup/><TweenPlayer {0}>{1}</TweenPlayer>
                                             <node name="icon" at="center" x="7" y="8" size="100"><Image/></node>
                                           </node>)",
                                      more, tweeners),
                               "panel");
        panel = &Instantiate(*read);
        icon = panel->Find("icon");
        return *panel->Get<TweenPlayer>();
    }
    Action<> RecordEvent(const char* word) {
        // Bound to the fixture's own entity and not to the panel, so that the action does not
        // depend on the panel being destroyed.
        return {&owner, [=] { events += std::string(word) + " "; }};
    }
    std::string TakeEvents() { return std::exchange(events, {}); }
    float Alpha() const { return panel->Get<CanvasGroup>()->Alpha(); }
    float IconAlpha() const { return icon->Get<Image>()->GetColor().a; }

    Ref<Object> panel, icon;
    Entity owner;
};

const char* fade = R"(<tweeners class="CanvasGroupAlphaTweener" target="." start="0" end="1" duration="1"/>)";

TEST_F(TweenPlayerTest, ListsArePlayedBothWays) {
    auto& player = Make(std::string(fade) + R"(
        <tweeners class="AppendIntervalTweener" duration="1"/>
        <tweeners class="ImageAlphaTweener" target="icon" start="0.5" end="0" duration="2" easeMode="InQuad"
                  onComplete="Ring gone" onRewind="Ring back"/>
        <tweeners class="RectTransformAnchorPosXTweener" target="icon" tweenMode="Join" end="40" duration="1"/>
        <tweeners class="TransformScaleTweener" target="icon" tweenMode="Insert" insertSec="1" start="1" end="3" duration="1"
                  loopTimes="2" fromImmediately="true"/>)");
    auto sequence = player.PlayForward(RecordEvent("shown"));
    // The fade takes 0 to 1, the interval 1 to 2 and the icon's alpha 2 to 4. The move joins the
    // alpha at 2, and the scale is inserted at 1 and runs twice, to 3.
    EXPECT_EQ(sequence.Length(), 4);
    EXPECT_EQ(Alpha(), 0);
    StepFrame(1.5);
    EXPECT_EQ(Alpha(), 1);
    // The icon's alpha step begins at 2, so its start value of 0.5 does not show yet.
    EXPECT_EQ(IconAlpha(), 1);
    // Half of the first scale round from 1 to 3 has passed.
    EXPECT_EQ(icon->GetTransform().LocalScale(), Vector3(2, 2, 2));
    EXPECT_FALSE(player.PlayForwardSolid(RecordEvent("refused")));
    EXPECT_EQ(TakeEvents(), "refused ");
    StepFrame(1.5);
    // At 3 seconds half of the alpha step is done. InQuad turns 0.5 into 0.25, so the value is 0.5
    // - 0.5 * 0.25.
    EXPECT_EQ(IconAlpha(), 0.375f);
    EXPECT_EQ(icon->Get<RectTransform>()->AnchoredPosition(), Vector2(40, 8));
    player.PlayBackward(RecordEvent("hidden"));
    StepFrame(1);
    // Playing backward starts from the end at 4, so one second brings it to 3 again, with the same
    // value.
    EXPECT_EQ(IconAlpha(), 0.375f);
    StepFrame(3);
    EXPECT_EQ(Alpha(), 0);
    // The jump to the end does not ring "gone"; only the way back rings.
    EXPECT_EQ(TakeEvents(), "back hidden ");
    player.PlayForwardSolid(RecordEvent("again"));
    StepFrame(4);
    EXPECT_EQ(TakeEvents(), "gone again ");
    EXPECT_EQ(IconAlpha(), 0);
}

TEST_F(TweenPlayerTest, FastAndEmptyOnesEndInsideTheCall) {
    auto& player = Make(fade, R"(isFastMode="true")");
    player.PlayForward(RecordEvent("shown"));
    // No frame has been stepped: fast playback has ended inside the call.
    EXPECT_EQ(Alpha(), 1);
    player.PlayBackward(RecordEvent("hidden"));
    EXPECT_EQ(Alpha(), 0);
    EXPECT_EQ(TakeEvents(), "shown hidden ");
    auto& empty = Make("");
    // Without tweeners the returned sequence is empty and tests as false, yet the action has run.
    EXPECT_FALSE(empty.PlayForward(RecordEvent("1")));
    EXPECT_FALSE(empty.PlayBackwardSolid(RecordEvent("2")));
    EXPECT_EQ(TakeEvents(), "1 2 ");
}

// The callback runs even if the screen is destroyed during playback.
TEST_F(TweenPlayerTest, DestroyingCompletesPlayback) {
    for (bool forward : {true, false}) {
        auto& player = Make(fade);
        auto end = RecordEvent("end");
        // In both directions the action must run exactly once, although playback is cut off
        // halfway.
        forward ? player.PlayForward(end) : player.PlayBackward(end);
        StepFrame(0.5);
        panel->Destroy();
        StepFrame();
        EXPECT_EQ(TakeEvents(), "end ");
    }
    // This playback finishes first, so destroying the panel must not run the action a second time.
    Make(fade).PlayForward(RecordEvent("end"));
    StepFrame(1);
    TakeEvents();
    panel->Destroy();
    StepFrame();
    EXPECT_EQ(TakeEvents(), "");
    EXPECT_EQ(CountTweens(), 0);
}

TEST_F(TweenPlayerTest, InvalidStepsAreRepairedAtLoad) {
    LogWatch log;
    auto& player = Make(R"(<tweeners class="ImageAlphaTweener" target="icon" end="0" duration="1" loopTimes="-1"/>
                           <tweeners class="ImageAlphaTweener" end="0" duration="1"/>
                           <tweeners class="ImageAlphaTweener" target="icon" onRewind="Fly"/>)");
    EXPECT_TRUE(log.Has("panel.TweenPlayer.tweeners, row 1: icon loops endlessly"));
    EXPECT_TRUE(log.Has("panel.TweenPlayer.tweeners, row 2: the target is missing"));
    EXPECT_TRUE(log.Has("unknown handler Fly"));
    player.PlayForward(RecordEvent("end"));
    // One second is the length of the first row played once: it no longer loops endlessly, and the
    // other rows add no time.
    StepFrame(1);
    EXPECT_EQ(TakeEvents(), "end ");
}

TEST_F(TweenPlayerTest, PressedControlsGrow) {
    Make("");
    auto& transform = panel->GetTransform();
    UIScaleTweener tweener;
    // Game time stands still, so the growing and shrinking must run on real time.
    Clock::SetScale(0);
    tweener.OnPointerDown(transform);
    StepFrame(0.05);
    tweener.OnPointerUp(transform);
    // The control has its full pressed size when the release begins to shrink it; z is 0
    // throughout.
    EXPECT_EQ(transform.LocalScale(), Vector3(1.15f, 1.15f, 0));
    StepFrame(0.2);
    EXPECT_EQ(transform.LocalScale(), Vector3(1, 1, 0));
    // The clock is shared by all tests, so its scale is put back.
    Clock::SetScale(1);
}

}  // namespace
}  // namespace Norvane
