/*
 * Tests the animator through whole frames: a test requests states or triggers on a figure, steps
 * time and compares the text that callbacks have added to `trace`. The fixture's animator is a
 * placeholder until UseFighter gives it the graph below. Reading the trace through After also
 * empties it, so each comparison covers what happened since the last one.
 */
#include "runtime/motion/animator.h"

#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/content/test_content.h"
#include "runtime/frame/clock.h"
#include "runtime/loop/main_loop.h"
#include "runtime/object/object.h"
#include "runtime/object/transform.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

std::string trace;

class ClipListener : public Component {
    COMPONENT(ClipListener, Component)
    FIELDS()
    METHODS(Hit, Say, Leave)

public:
    void Hit() { trace += "hit "; }
    void Say(std::string text) { trace += text + " "; }
    // Switches state from inside a clip event, so the later events of the same clip must not
    // follow.
    void Leave() { GetObject().Get<Animator>()->Play("idle"); }
};
REGISTER(ClipListener)

class TracingState : public StateBehaviour {
    CLASS(TracingState, StateBehaviour)
    FIELDS(word)

public:
    void OnStateEnter(Animator&) override { trace += word + "< "; }
    // `>` marks a state that ran to its end, `!` an interrupted one. A state without a clip has
    // length 0 and thus counts as ended.
    void OnStateExit(Animator& a) override { trace += word + (a.NormalizedTime() >= 1 ? "> " : "! "); }
    std::string word;
};
REGISTER(TracingState)

constexpr const char* fighter = R"({
    "parameters": [{"name": "attack"}, {"name": "go", "state": "walk"}, {"name": "rate", "kind": "Float", "value": 1}],
    "clips": [
        {"name": "swing", "length": 0.8, "events": [{"time": 0.6, "method": "Say", "constant": "whoosh"}, {"time": 0.4, "method": "Hit"}],
         "tracks": [{"path": "arm", "moves": "Rotation", "z": {"keys": [{"time": 0}, {"time": 0.8, "value": 80}]}}]},
        {"name": "steps", "length": 0.5, "loop": true, "events": [{"time": 0, "method": "Hit"}]},
        {"name": "flee", "events": [{"time": 0.1, "method": "Leave"}, {"time": 0.2, "method": "Hit"}]},
        {"name": "odd", "events": [{"time": 0, "method": "Nothing"}]}],
    "states": [{"name": "idle", "behaviours": [{"class": "TracingState", "word": "idle"}]},
               {"name": "attack", "clip": "swing", "next": "idle", "speedBy": "rate",
                "behaviours": [{"class": "TracingState", "word": "attack"}]},
               {"name": "walk", "clip": "steps"}, {"name": "flee", "clip": "flee"}, {"name": "odd", "clip": "odd"}]})";

class AnimatorTest : public testing::Test {
protected:
    void SetUp() override {
        trace.clear();
        Object::Create("arm", &object);
        object.AddComponent<ClipListener>();
    }
    void UseFighter() {
        auto record = MakeShared<Record<AnimatorGraph>>();
        FromJson(fighter, record->value);
        animator.SetGraph(record);
    }
    std::string After(double seconds) {
        StepFrame(seconds);
        return std::exchange(trace, {});
    }
    Object& object = Object::Create("fighter");
    Animator& animator = object.AddComponent<Animator>();
};

TEST_F(AnimatorTest, TriggersApplyInTheNextPassAndClipsRaiseEvents) {
    UseFighter();
    EXPECT_EQ(After(0.1), "idle< ");
    animator.SetTrigger("attack");
    EXPECT_TRUE(animator.IsIn("idle"));
    // Hit at 0.4 s is passed and whoosh at 0.6 s is not, although the JSON lists them in the other
    // order.
    EXPECT_EQ(After(0.5), "idle> attack< hit ");
    EXPECT_NEAR(animator.NormalizedTime(), 0.625, 1e-6);
    // Zero tangents ease the arm: at 0.625 of the way, 0.625 * 0.625 * (3 - 1.25) * 80 is about
    // 54.7 degrees.
    EXPECT_GT(object.Find("arm")->GetTransform().LocalRotation().Degrees().z, 40);
    animator.SetFloat("rate", 2);
    // At rate 2, 0.2 s moves the clip from 0.5 to 0.9, past whoosh and the end. The idle state is
    // announced only in the next frame.
    EXPECT_EQ(After(0.2), "whoosh attack> ");
    EXPECT_TRUE(animator.IsIn("idle"));
    After(0.1);
    animator.SetTrigger("attack");
    After(0.1);
    animator.SetTrigger("go");
    // The looping clip raises its event at 0, 0.5 and 1 s.
    EXPECT_EQ(After(1.1), "attack! hit hit hit ");
    animator.Play("flee");
    // Leave at 0.1 s switches to idle, so Hit at 0.2 s is dropped, and idle's enter callback waits
    // for the next frame.
    EXPECT_EQ(After(0.5), "");
    EXPECT_TRUE(animator.IsIn("idle"));
    EXPECT_TRUE(animator.Has("go"));
    EXPECT_FALSE(animator.Has("walk"));
    EXPECT_EQ(animator.ClipLength("swing"), 0.8f);
}

TEST_F(AnimatorTest, DisablingRestartsWithoutExitCallback) {
    UseFighter();
    animator.SetTrigger("attack");
    After(0.1);
    EXPECT_EQ(animator.Behaviours<TracingState>().size(), 2u);
    object.SetActive(false);
    EXPECT_EQ(After(1), "");
    object.SetActive(true);
    EXPECT_EQ(After(0.1), "idle< ");
    object.SetActive(false);
    animator.Play("attack", 0.25);  // while inactive
    object.SetActive(true);
    // Play starts at 0.25 * 0.8 = 0.2 s and the frame reaches 0.7 s, passing both events.
    EXPECT_EQ(After(0.5), "attack< hit whoosh ");
}

TEST_F(AnimatorTest, HoldsAPose) {
    UseFighter();
    animator.PlayAt("attack", 0.1);
    animator.Hold(true);
    animator.SetTrigger("go");
    After(9);
    // Still 0.1 / 0.8: neither time nor the queued trigger acts while held.
    EXPECT_NEAR(animator.NormalizedTime(), 0.125, 1e-6);
    animator.Hold(false);
    After(0.1);
    EXPECT_TRUE(animator.IsIn("walk"));
    Clock::SetScale(0);
    animator.unscaled = true;
    // Unscaled time runs on from 0.1 to 0.6 s and passes the loop start at 0.5.
    EXPECT_EQ(After(0.5), "hit ");
    // The clock is global, so later tests need the scale back.
    Clock::SetScale(1);
}

TEST_F(AnimatorTest, PlaceholderHasEveryRequestedState) {
    animator.Expect("flip", "rotation");
    EXPECT_TRUE(animator.Has("flip"));
    animator.SetTrigger("flip");
    After(0.75);
    EXPECT_TRUE(animator.IsIn("flip"));
    After(0.5);
    EXPECT_TRUE(animator.IsIn("rotation"));
    // 1.25 s in total, less the 1 s of flip. These fractions are exact in binary, so equality
    // holds.
    EXPECT_EQ(animator.NormalizedTime(), 0.25);
    After(5);
    EXPECT_TRUE(animator.IsIn("rotation"));
    EXPECT_GE(animator.NormalizedTime(), 1);
    animator.Play("win", 1);
    EXPECT_TRUE(animator.IsIn("win"));
    EXPECT_EQ(animator.NormalizedTime(), 1);
}

TEST_F(AnimatorTest, DamagedMotions) {
    // The last case fails because a trigger without a state defaults to one of its own name.
    for (auto* bad : {R"({"states": [{"name": "a", "clip": "none"}]})", R"({"states": [{"name": "a", "next": "b"}]})",
                      R"({"parameters": [{"name": "go"}]})"}) {
        AnimatorGraph motions;
        EXPECT_THROW(FromJson(bad, motions), std::runtime_error) << bad;
    }
    LogWatch log;
    SetTestContent({{"broken.json", R"({"states": [{"name": "a", "clip": "none"}]})"}});
    animator.SetGraph(GetContent<Record<AnimatorGraph>>("broken"));
    EXPECT_TRUE(log.Has("broken: a names a clip that does not exist: none"));
    // The failed load leaves the animator a placeholder, which accepts any name.
    EXPECT_TRUE(animator.Has("anything"));
    UseFighter();
    animator.Play("odd");
    After(0.1);
    EXPECT_TRUE(log.Has("fighter has no method Nothing"));
}

}  // namespace
}  // namespace rt
