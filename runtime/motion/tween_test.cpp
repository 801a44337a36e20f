/*
 * Drives tweens by stepping the frame loop by chosen amounts of time, then compares the animated
 * value and the order of callbacks with the expected ones. The fixture animates one float of a
 * component, whose tracers append words to a string. Taking that string empties it, so a check
 * covers just the callbacks since the previous one. Other cases animate transforms, or evaluate
 * eases, curves and gradients without a tween. By default a tween reads its start value at its
 * first step, so the order of assignments and steps matters.
 */
#include "runtime/motion/tween.h"

#include "runtime/base/json.h"
#include "runtime/base/type.h"
#include "runtime/frame/clock.h"
#include "runtime/loop/main_loop.h"
#include "runtime/motion/curve.h"
#include "runtime/motion/path_tween.h"
#include "runtime/motion/shake_tween.h"
#include "runtime/object/object.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

class Gauge : public Component {
    COMPONENT(Gauge, Component)
    FIELDS()

public:
    float Value() const { return value; }
    void SetValue(float to) { value = to; }
    // The word is copied into the callback, so a temporary string may be passed. The callback is
    // bound to this gauge and must not be used to trace the gauge's own destruction.
    Action<> Tracer(std::string word) {
        return {this, [=, this] { trace += word + " "; }};
    }
    std::string TakeTrace() { return std::exchange(trace, {}); }
    float value = 0;
    std::string trace;
};
REGISTER(Gauge)

class TweenTest : public testing::Test {
protected:
    Tween Move(float to, double seconds) { return TweenTo(&gauge, &Gauge::value, to, seconds); }
    // Its traces read "a<" for start, "a>" for completion and "a|" for return to the start. Every
    // such tween moves the same float to 1, so parts of one sequence share their target.
    Tween Named(std::string name, double seconds = 1) {
        return Move(1, seconds)
            .OnStart(gauge.Tracer(name + "<"))
            .OnComplete(gauge.Tracer(name + ">"))
            .OnRewind(gauge.Tracer(name + "|"));
    }
    Gauge& gauge = Object::Create("gauge").AddComponent<Gauge>();
    // Must stay declared after gauge, because members are initialized in order of declaration and
    // this reference is taken from it.
    float& value = gauge.value;
};

TEST_F(TweenTest, RunsFromCurrentValueToEnd) {
    auto tween = TweenTo(&gauge, &Gauge::Value, &Gauge::SetValue, 10, 0.5).OnComplete(gauge.Tracer("end"));
    value = 2;  // the start value is read at the first step
    // A step without elapsed time is enough to read the start value, here 2. A quarter second of
    // the half then gives 2 + 8 * 0.5 = 6.
    StepFrame(0);
    StepFrame(0.25);
    EXPECT_FLOAT_EQ(value, 6);
    StepFrames(0.25);
    EXPECT_EQ(value, 10);
    EXPECT_EQ(gauge.TakeTrace(), "end ");
    EXPECT_FALSE(tween);
    EXPECT_EQ(CountTweens(), 0);
}

TEST_F(TweenTest, Loops) {
    // After 1.25 s each tween is a quarter into its second loop. Restart gives 10 * 0.25 = 2.5,
    // PingPong is on its way back at 10 - 2.5 = 7.5, and Incremental adds to the first loop's end,
    // 10 + 2.5 = 12.5. An even number of PingPong loops ends at the start value, hence 0. The long
    // step that follows must still raise one OnLoop for each remaining loop.
    struct {
        int times;
        Loops kind;
        float middle, end;  // values after 1.25 s and at the end
        const char* trace;
    } cases[] = {{3, Loops::Restart, 2.5, 10, "loop loop loop end "},
                 {2, Loops::PingPong, 7.5, 0, "loop loop end "},
                 {3, Loops::Incremental, 12.5, 30, "loop loop loop end "}};
    for (auto& c : cases) {
        value = 0;
        Move(10, 1).SetLoops(c.times, c.kind).OnLoop(gauge.Tracer("loop")).OnComplete(gauge.Tracer("end"));
        StepFrame(1.25);
        EXPECT_FLOAT_EQ(value, c.middle);
        StepFrame(5);
        EXPECT_FLOAT_EQ(value, c.end);
        EXPECT_EQ(gauge.TakeTrace(), c.trace);
    }
    auto endless = Move(10, 1).SetLoops(-1).OnComplete(gauge.Tracer("end"));
    // However many loops one step passes, an endless tween must not complete. Killing it with
    // completion still raises OnComplete, but as it has no last loop the value stays where it was.
    StepFrame(1e6);
    EXPECT_TRUE(endless.IsPlaying());
    StepFrame(0.5);
    float where = value;
    endless.Kill(true);
    EXPECT_EQ(gauge.TakeTrace(), "end ");
    EXPECT_EQ(value, where);
}

TEST_F(TweenTest, PauseRewindRestartAndKill) {
    auto tween = Move(8, 1).SetDelay(1).Keep().OnComplete(gauge.Tracer("end")).OnRewind(gauge.Tracer("start"));
    // The delay takes the first second, so half a second of movement remains: 8 * 0.5 = 4.
    StepFrame(1.5);
    EXPECT_EQ(value, 4);
    tween.Pause();
    StepFrame(1);
    EXPECT_EQ(value, 4);
    tween.PlayBackward();
    StepFrame(0.25);
    EXPECT_EQ(value, 2);
    StepFrame(1);
    EXPECT_EQ(value, 0);
    EXPECT_EQ(gauge.TakeTrace(), "start ");
    EXPECT_TRUE(tween.IsOver());
    tween.Restart();
    StepFrame(1.5);
    EXPECT_EQ(value, 4);
    // Restarting from the middle does not raise OnRewind: the trace taken below holds only "end ".
    // Without the delay, 0.25 s gives 8 * 0.25 = 2.
    tween.Restart(false);
    StepFrame(0.25);
    EXPECT_EQ(value, 2);
    tween.GoTo(0.5);
    StepFrame(0.25);
    EXPECT_EQ(value, 6);
    tween.Complete();
    // Completing a tween that is already at its end does nothing, so "end " appears once.
    tween.Complete();
    EXPECT_EQ(value, 8);
    EXPECT_EQ(gauge.TakeTrace(), "end ");
    // Keep lets the finished tween be given new settings and replayed. Halfway through 2 s, InQuad
    // gives 0.25, and 8 + (20 - 8) * 0.25 = 11.
    tween.From(value).To(20).SetLength(2).SetEase(Ease::InQuad).Restart(false);
    StepFrame(1);
    EXPECT_EQ(value, 11);
    tween.SetRelative().To(1);
    tween.Kill();
    EXPECT_FALSE(tween);
    // The handle has expired, so the whole chain is ignored and the value stays at 11.
    tween.Restart().SetEase(Ease::InSine).Kill(true);
    StepFrame(9);
    EXPECT_EQ(value, 11);
}

TEST_F(TweenTest, StartsAndRelativeEnds) {
    value = 5;
    auto later = Move(10, 1).From(1, false);
    EXPECT_EQ(value, 5);
    StepFrame(0.5);
    EXPECT_EQ(value, 5.5f);
    later.Kill();
    // The relative end is resolved against the explicit start: 1 + 2 = 3, not against the 5.5 that
    // was there before.
    auto atOnce = Move(2, 1).SetRelative().From(1);
    EXPECT_EQ(value, 1);
    atOnce.Complete();
    EXPECT_EQ(value, 3);
    std::int64_t shown = 0;
    // This is the largest integer below 2 to the power of 53, which a double holds exactly and a
    // float does not. It would change if the value passed through a float on its way to the
    // setter.
    TweenBetween(&gauge, 1, 9007199254740991, 1, [&](std::int64_t v) { shown = v; });
    StepFrame(1);
    EXPECT_EQ(shown, 9007199254740991);
}

// Many short steps and one long step must raise the same callbacks.
TEST_F(TweenTest, SequencesKeepTheirOrder) {
    auto build = [&] {
        value = 0;
        // Before the final PrependGap, a runs from 0 to 1, b from 0 to 2, and the call comes at 2.
        // The gap ends at 3, where the nested sequence starts with c, which takes no time; d waits
        // until 4 and ends at 5. Insert and InsertCall use absolute times and leave the other
        // parts in place. PrependGap then shifts everything by 1, for a length of 6.
        return NewSequence()
            .Append(Named("a"))
            .Join(Named("b", 2))
            .AppendCall(gauge.Tracer("call"))
            .AppendGap(1)
            .Append(NewSequence().Append(Named("c", 0)).Append(Named("d").SetDelay(1)))
            .Insert(0.5, Named("e", 0.1))
            .InsertCall(5, gauge.Tracer("last"))
            .PrependGap(1)
            .OnComplete(gauge.Tracer("end"));
    };
    // At equal times the order of adding decides: a starts before b, b ends before the call, and d
    // ends before "last". The sequence's own OnComplete comes after those of its parts.
    const char* story = "a< b< e< e> a> b> call c< c> d< d> last end ";
    EXPECT_DOUBLE_EQ(build().Length(), 6);
    StepFrame(20);
    EXPECT_EQ(gauge.TakeTrace(), story);
    build();
    StepFrames(6);
    EXPECT_EQ(gauge.TakeTrace(), story);
    EXPECT_EQ(CountTweens(), 0);
}

TEST_F(TweenTest, CompleteSelectsCallbacks) {
    struct {
        Calls calls;
        const char* trace;
    } cases[] = {{Calls::All, "a< a> call b< b> end "}, {Calls::Own, "end "}, {Calls::None, ""}};
    for (auto& c : cases) {
        value = 0;
        auto sequence = NewSequence().Append(Named("a")).AppendCall(gauge.Tracer("call")).Append(Named("b").From(0, false));
        sequence.OnComplete(gauge.Tracer("end")).Complete(c.calls);
        EXPECT_EQ(gauge.TakeTrace(), c.trace);
        EXPECT_EQ(value, 1);
    }
}

// The pattern used to show and hide screens.
TEST_F(TweenTest, KeptSequencesPlayBothWays) {
    auto inner = Move(10, 1).From(2);
    auto show = NewSequence().Append(inner).AppendGap(1).Keep();
    show.SetEase(Ease::InQuad).Rewind();
    StepFrame(5);
    EXPECT_EQ(value, 2);
    for (int i = 0; i < 2; ++i) {
        // Callbacks of a part may still be replaced while it is in a sequence, unlike its delay,
        // which throws.
        inner.OnComplete(gauge.Tracer("shown")).OnRewind({});
        show.OnRewind({}).Rewind().OnComplete(gauge.Tracer("open")).PlayForward();
        // One of two seconds is half, which InQuad turns into 0.25 of the timeline, or 0.5 s. The
        // inner tween is then half done: 2 + 8 * 0.5 = 6.
        StepFrame(1);  // quarter progress: the sequence's ease applies to the whole timeline
        EXPECT_EQ(value, 6);
        StepFrame(1);
        EXPECT_EQ(gauge.TakeTrace(), "shown open ");
        inner.OnComplete({}).OnRewind(gauge.Tracer("hidden"));
        show.OnComplete({}).Complete(Calls::None).OnRewind(gauge.Tracer("closed")).PlayBackward();
        StepFrame(0);  // when started by input, it is stepped once with no elapsed time
        EXPECT_EQ(value, 10);
        StepFrame(1);
        EXPECT_EQ(value, 6);
        StepFrame(2);
        EXPECT_EQ(value, 2);
        EXPECT_EQ(gauge.TakeTrace(), "hidden closed ");
    }
    // A direct Rewind raises the sequence's own callback but not the "hidden" of its part, whereas
    // playing backward to the start raised both.
    show.Complete(Calls::None).Rewind();
    EXPECT_EQ(gauge.TakeTrace(), "closed ");
}

TEST_F(TweenTest, LoopingSequencesRepeatTheirParts) {
    auto sequence = NewSequence().Append(Named("a")).Append(Move(5, 1)).SetLoops(2);
    StepFrame(9);
    // Jumping back for the next Restart loop raises no OnRewind in the parts.
    EXPECT_EQ(gauge.TakeTrace(), "a< a> a< a> ");
    NewSequence().Append(Named("a")).Append(Named("b")).SetLoops(2, Loops::PingPong);
    StepFrame(9);
    // The second loop plays backward, so the parts return to their starts in reverse order and
    // raise OnRewind instead of OnStart and OnComplete.
    EXPECT_EQ(gauge.TakeTrace(), "a< a> b< b> b| a| ");
    value = 0;
    NewSequence().Append(Move(10, 1).From(0)).SetLoops(3, Loops::Incremental);
    StepFrame(2.5);
    // Two full loops add 20, and half of the third adds 5.
    EXPECT_EQ(value, 25);
}

TEST_F(TweenTest, CallbacksMayDoAnything) {
    // The lambda captures the variable being initialized. This works because no callback runs
    // before the first step, when the handle has been assigned. The step passes the end, yet after
    // the kill only OnKill follows.
    Tween tween =
        Move(1, 1).OnStep({&gauge, [&] { tween.Kill(); }}).OnComplete(gauge.Tracer("never")).OnKill(gauge.Tracer("killed"));
    StepFrame(2);
    EXPECT_EQ(gauge.TakeTrace(), "killed ");

    int rounds = 0;
    // Restarting from its own OnComplete keeps the tween alive although Keep is not set. The third
    // completion does not restart it, so it is freed.
    Tween again = Move(1, 1).OnComplete({&gauge, [&] {
                                             if (++rounds < 3) again.Restart();
                                         }});
    StepFrames(5);
    EXPECT_EQ(rounds, 3);
    EXPECT_FALSE(again);

    // Both calls are due at the same time. The pause must hold back the second one, and Play must
    // continue after the first without repeating it.
    Sequence paused = NewSequence().AppendCall({&gauge, [&] { paused.Pause(); }}).AppendCall(gauge.Tracer("next"));
    StepFrame();
    EXPECT_EQ(gauge.TakeTrace(), "");
    paused.Play();
    StepFrame();
    EXPECT_EQ(gauge.TakeTrace(), "next ");

    // Destroys the gauge in the middle of a step, while part b still targets it. Keep this case
    // last, since gauge and value refer to the destroyed component.
    NewSequence().Append(Named("a").OnComplete({&gauge, [&] { gauge.GetObject().DestroyNow(); }})).Append(Named("b"));
    StepFrame(9);
    StepFrame();
    EXPECT_EQ(CountTweens(), 0);
}

TEST_F(TweenTest, EndsSilentlyWithItsTarget) {
    auto& other = Object::Create("other").AddComponent<Gauge>();
    auto alone = TweenTo(&other, &Gauge::value, 1, 1).OnComplete(gauge.Tracer("alone"));
    // This sequence has a callback of its own, so it runs to its end after losing its part's
    // target; the part stays silent. The endless one has no callback left to call and ends, or it
    // would run forever. The last tween's target is still alive, but its owner is not.
    auto sequence = NewSequence().Append(TweenTo(&other, &Gauge::value, 1, 1).OnComplete(gauge.Tracer("part")));
    sequence.OnComplete(gauge.Tracer("sequence"));
    auto endless = NewSequence().Append(TweenTo(&other, &Gauge::value, 1, 1)).SetLoops(-1);
    auto owned = Move(1, 9).SetOwner(&other);
    other.GetObject().Destroy();
    StepFrame(0.5);
    EXPECT_FALSE(alone);
    EXPECT_FALSE(endless);
    EXPECT_FALSE(owned);
    StepFrame(1);
    EXPECT_EQ(gauge.TakeTrace(), "sequence ");
}

TEST_F(TweenTest, AreFoundByTargetAndOwner) {
    auto& other = Object::Create("other").AddComponent<Gauge>();
    auto owned = Named("a").SetOwner(&other);
    auto part = Named("part");
    NewSequence().Append(part);
    EXPECT_TRUE(owned);
    // Finds the first tween by its target, although it has another owner. The part has the same
    // target but is skipped because it belongs to a sequence.
    CompleteTweens(&gauge, Calls::None);
    EXPECT_FALSE(owned);
    EXPECT_TRUE(part);
    Named("b").SetOwner(&other);
    KillTweens(&other, true);
    EXPECT_EQ(gauge.TakeTrace(), "b< b> ");
    // The sequence counts as one; its part is not counted separately.
    EXPECT_EQ(CountTweens(), 1);
    EXPECT_THROW(part.SetDelay(1), std::logic_error);
}

TEST_F(TweenTest, FollowsItsClock) {
    auto& other = Object::Create("other").AddComponent<Gauge>();
    Move(1, 1).SetUnscaled();
    TweenTo(&other, &Gauge::value, 1, 1).SetFixed();
    Clock::SetScale(0);
    // With the time scale at 0 only the unscaled tween advances. At scale 2, a step of 0.25 s
    // gives it 0.25 but the fixed one 0.5.
    StepFrame(0.5);
    EXPECT_EQ(value, 0.5f);
    EXPECT_EQ(other.value, 0);
    Clock::SetScale(2);
    StepFrame(0.25);
    EXPECT_EQ(value, 0.75f);
    EXPECT_FLOAT_EQ(other.value, 0.5f);
}

TEST_F(TweenTest, CanBeAwaited) {
    // The tween and the gauge are parameters, not captures, so the coroutine keeps its own copies
    // across suspensions.
    auto wait = [](Tween tween, Gauge* gauge) -> Routine {
        co_await tween;
        gauge->trace += "on ";
    };
    auto kept = NewSequence().Append(Move(1, 1)).Keep();
    StartRoutine(&gauge, "", IfRunning::Parallel, StopWhen::Destroyed, wait(kept, &gauge));
    // An empty handle counts as over, so this routine finishes inside StartRoutine and leaves the
    // first "on ".
    StartRoutine(&gauge, "", IfRunning::Parallel, StopWhen::Destroyed, wait({}, &gauge));
    EXPECT_EQ(gauge.TakeTrace(), "on ");
    StepFrame(0.5);
    EXPECT_EQ(gauge.TakeTrace(), "");
    StepFrame(0.5);
    // The routine polls IsOver instead of being called back, so it gets one more frame to notice
    // the end.
    StepFrame();
    EXPECT_EQ(gauge.TakeTrace(), "on ");
}

TEST_F(TweenTest, RotationModes) {
    auto& t = gauge.GetTransform();
    struct {
        RotateMode mode;
        Vector3 start, to, middle;
    } cases[] = {{RotateMode::Shortest, {0, 0, 350}, {0, 0, 10}, {0, 0, 0}},
                 {RotateMode::Full, {0, 0, 0}, {0, 0, 720}, {0, 0, 0}},
                 {RotateMode::Full, {0, 0, 350}, {0, 0, 10}, {0, 0, 180}},
                 {RotateMode::AddLocal, {0, 90, 0}, {0, 0, 90}, {0, 90, 45}},
                 {RotateMode::AddInWorld, {0, 90, 0}, {0, 0, 90}, {315, 90, 0}}};
    for (auto& c : cases) {
        t.SetLocalRotation(Quaternion::Euler(c.start));
        RotateLocal(&t, c.to, 1, c.mode);
        StepFrame(0.5);
        EXPECT_EQ(t.LocalRotation(), Quaternion::Euler(c.middle)) << NameOf(c.mode) << t.LocalRotation().Degrees().x;
        KillTweens(&t);
    }
}

TEST_F(TweenTest, SingleAxes) {
    auto& t = gauge.GetTransform();
    // Two tweens of one position run together, and neither may undo the other's axis.
    MoveLocalX(&t, 10, 1);
    MoveLocalY(&t, 10, 1);
    StepFrame(1);
    EXPECT_EQ(t.LocalPosition(), Vector3(10, 10));
    auto& rect = Object::Create("rect").AddComponent<RectTransform>();
    rect.SetAnchoredPosition({1, 2});
    MoveAnchoredX(&rect, 10, 1);
    // The expected y is 2, the one at the tween's creation, not the 50 assigned before the first
    // step.
    rect.SetAnchoredPosition({1, 50});
    StepFrame(1);
    EXPECT_EQ(rect.AnchoredPosition(), (Vector2{10, 2}));
}

TEST_F(TweenTest, PathsHaveConstantSpeed) {
    auto& t = gauge.GetTransform();
    auto after = [&](PathKind kind, double seconds) {
        t.SetLocalPosition({0, 0, 0});
        // The path is 10 + 30 = 40 long and takes 4 s, so 10 units a second: the corner after 1 s
        // and {10, 10} after 2. Equal time for each segment would still be at the corner after 2
        // s.
        MoveLocalAlong(&t, {{0, 0, 0}, {10, 0, 0}, {10, 30, 0}}, 4, kind);
        StepFrame(seconds);
        KillTweens(&t);
        return t.LocalPosition();
    };
    EXPECT_EQ(after(PathKind::Straight, 1), Vector3(10, 0));
    EXPECT_EQ(after(PathKind::Straight, 2), Vector3(10, 10));
    EXPECT_EQ(after(PathKind::Smooth, 4), Vector3(10, 30));
    Vector3 middle = after(PathKind::Smooth, 2);
    EXPECT_GT(middle.x, 10);  // the spline overshoots the corner
    EXPECT_NEAR(middle.y, 10, 2);
}

TEST(EaseTest, EndpointsAndMidpoints) {
    for (auto& entry : EnumerationOf<Ease>().Entries()) {
        auto ease = Ease(entry.value);
        EXPECT_EQ(Eased(ease, 0), 0);
        EXPECT_EQ(Eased(ease, 1), 1);
        // Close to the ends the tolerance catches an ease that is exact at 0 and 1 but jumps next
        // to them.
        EXPECT_NEAR(Eased(ease, 0.001), 0, 0.05) << entry.name;
        EXPECT_NEAR(Eased(ease, 0.999), 1, 0.05) << entry.name;
    }
    struct {
        Ease ease;
        double half;
    } cases[] = {{Ease::InQuad, 0.25}, {Ease::OutCubic, 0.875}, {Ease::InOutSine, 0.5}, {Ease::OutBack, 1.0877}};
    for (auto& c : cases) EXPECT_NEAR(Eased(c.ease, 0.5), c.half, 1e-4);
}

TEST(CurveTest, InterpolatesKeys) {
    Curve curve;
    // The keys are given out of order and must be sorted by time. At 1.5 the average of 2 and 4 is
    // raised by the first key's outgoing slope: 3 + 0.125 * 2 = 3.25. Outside the keys the nearest
    // value holds.
    FromJson(R"({"keys": [{"time": 2, "value": 4}, {"time": 1, "value": 2, "out": 2}]})", curve);
    EXPECT_EQ(curve.At(0), 2);
    EXPECT_EQ(curve.At(1.5f), 3.25f);
    EXPECT_EQ(curve.At(9), 4);
    // An outgoing slope this steep holds the key's value until the next key instead of
    // interpolating.
    EXPECT_EQ(Curve({{0, 1, 0, 1e9f}, {1, 5}}).At(0.9f), 1);
    // A curve without keys returns its argument.
    EXPECT_EQ(Curve().At(0.25f), 0.25f);
    Gradient gradient({{0, {1, 0, 0, 1}}, {1, {0, 0, 1, 0}}});
    EXPECT_EQ(gradient.At(0.5f), (Color{0.5f, 0, 0.5f, 0.5f}));
}

TEST_F(TweenTest, ShakeStaysWithinItsStrengthAndReturns) {
    auto& t = gauge.GetTransform();
    t.SetLocalPosition({5, 6, 7});
    ShakePosition(&t, 0.8, {-1, 0, 0}, 20);
    float left = 0, right = 0;
    for (int i = 0; i < 50; ++i) {
        StepFrame();
        Vector3 offset = t.LocalPosition() - Vector3(5, 6, 7);
        // Clamping x and zeroing y and z leaves the offset unchanged only if it is within the
        // strength, whose sign does not matter.
        EXPECT_EQ(offset, Vector3(std::clamp(offset.x, -1.f, 1.f), 0, 0));
        left = std::min(left, offset.x);
        right = std::max(right, offset.x);
    }
    // Ensures that the value really moved, as a shake that does nothing would pass the other
    // checks.
    EXPECT_GT(right - left, 0.3f);
    EXPECT_EQ(t.LocalPosition(), Vector3(5, 6, 7));
}

}  // namespace
}  // namespace rt
