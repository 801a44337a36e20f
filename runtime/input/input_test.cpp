/*
 * Checks the state that Input offers for polling, without any objects to receive events. The tests
 * queue events, step single frames and compare the touches, the wheel and the keys after each.
 * Touches are compared as a short string, in the order in which they were pressed.
 */
#include "runtime/input/input.h"

#include "runtime/loop/main_loop.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

using D = DeviceEvent;

// Each touch as its id and the first letter of its phase: "0b 1m".
std::string Touches() {
    std::string all;
    // The letters are in the order of TouchPhase, which serves as the index.
    for (auto& t : Input::Touches()) all += std::to_string(t.id) + "bmsec"[int(t.phase)] + " ";
    return all;
}

TEST(InputTest, EveryPhaseLastsAFrame) {
    for (auto& e : std::vector<D>{{D::Press, 0, {10, 10}},
                                  {D::Press, 1},
                                  {D::Move, 0, {15, 10}},
                                  {D::Release, 0, {20, 10}},
                                  {D::Press, 0},
                                  {D::Release, 1}})
        Input::Send(e);
    // The release of touch 0 has to wait, and so does everything queued behind it.
    StepFrame();
    EXPECT_EQ(Touches(), "0b 1b ");
    EXPECT_TRUE(Input::PrimaryDown());
    StepFrame();
    EXPECT_EQ(Touches(), "0e 1s ");
    // The move to 15 counted in the first frame; only the step from 15 to 20 is left.
    EXPECT_EQ(Input::Touches()[0].delta, Vector2(5, 0));
    EXPECT_TRUE(Input::PrimaryReleased());
    StepFrame();
    EXPECT_EQ(Touches(), "1e 0b ");
    Input::Send({D::Move, 0, {1, 0}});
    StepFrame();
    EXPECT_EQ(Touches(), "0m ");
    Input::Send({D::Press, 2});
    Input::CancelTouches();
    StepFrame();
    // Touch 2 began in this frame, so its cancel waits for the next.
    EXPECT_EQ(Touches(), "0c 2b ");
    StepFrame();
    EXPECT_EQ(Touches(), "2c ");
}

TEST(InputTest, IgnoresExtraFingersWithoutMultiTouch) {
    Input::multiTouch = false;
    Input::Send({D::Press, 0});
    Input::Send({D::Press, 1});
    StepFrame();
    EXPECT_EQ(Touches(), "0b ");
}

TEST(InputTest, KeysAndTheWheelLastAFrame) {
    Input::Send({.kind = D::KeyDown, .key = KeyCode::Escape});
    Input::Send({.kind = D::Wheel, .wheel = {0, 1}});
    Input::Send({.kind = D::Wheel, .wheel = {0, 2}});
    StepFrame();
    EXPECT_TRUE(Input::EscapeDown());
    EXPECT_EQ(Input::Wheel(), Vector2(0, 3));
    StepFrame();
    EXPECT_FALSE(Input::EscapeDown());
    EXPECT_EQ(Input::Wheel(), Vector2());
}

}  // namespace
}  // namespace rt
