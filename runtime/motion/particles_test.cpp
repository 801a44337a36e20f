/*
 * Checks a system's clock through pausing, speed changes and its end, the calls that reach child
 * systems, and the ranges of particle values. Frames are stepped by hand, so the expected times
 * follow from the default length of 2 and the longest life of 1.2.
 */
#include "runtime/motion/particles.h"

#include "runtime/base/json.h"
#include "runtime/base/type.h"
#include "runtime/loop/main_loop.h"
#include "runtime/object/object.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

class ParticleTest : public testing::Test {
protected:
    std::size_t Drawn() { return effect.Particles().size(); }
    ParticleSystem& effect = Object::Create("effect").AddComponent<ParticleSystem>();
};

TEST_F(ParticleTest, IsAClockThatRunsAndEnds) {
    EXPECT_TRUE(effect.IsPlaying());  // plays on awake
    StepFrame(1.3);
    EXPECT_EQ(effect.Time(), 1.3);
    EXPECT_GT(Drawn(), 5u);
    effect.Pause();
    StepFrame(1);
    EXPECT_EQ(effect.Time(), 1.3);
    EXPECT_GT(Drawn(), 5u);
    effect.Play();
    effect.speed = 2;
    StepFrame(0.5);
    // Half a second at speed 2 adds 1 to 1.3. Emission ended at 2, but particles may live until
    // 3.2.
    EXPECT_EQ(effect.Time(), 2.3);
    EXPECT_TRUE(effect.IsPlaying());  // the last particles are still alive
    StepFrame(1);
    EXPECT_FALSE(effect.IsPlaying());
    EXPECT_EQ(Drawn(), 0u);
    effect.Play();
    EXPECT_EQ(effect.Time(), 0);
    EXPECT_TRUE(effect.IsPlaying());
}

TEST_F(ParticleTest, ControlsChildSystems) {
    auto& child = Object::Create("child", &effect.GetObject()).AddComponent<ParticleSystem>();
    FromJson(R"({"loop": true, "delay": {"high": 0.5}})", child);
    effect.Restart();
    StepFrame(9);
    // Nine seconds less the delay of 0.5.
    EXPECT_EQ(child.Time(), 8.5);
    EXPECT_FALSE(effect.IsPlaying());
    effect.Stop(false);
    EXPECT_TRUE(child.IsPlaying());
    effect.Stop();
    // Stop has set the end of emission to the current clock, so Clear can end the looping child at
    // once.
    effect.Clear();
    EXPECT_FALSE(child.IsPlaying());
}

TEST_F(ParticleTest, ValuesReportTheirRange) {
    ParticleValue along;
    along.mode = Spread::TwoCurves;
    along.multiplier = 2;
    along.curve = Curve({{0, 1}, {2, 3}});
    along.lowCurve = Curve({{0, -1}, {1, 0}});
    EXPECT_EQ(along.Range().least, -2);
    // The highest key, 3, times the multiplier of 2.
    EXPECT_EQ(along.Range().most, 6);
    EXPECT_EQ(ParticleValue(3, 1).Range().most, 3);
    // Halfway between -1 and 1, the starts of the two curves.
    EXPECT_EQ(along.At(0, 0.5f), 0);
}

}  // namespace
}  // namespace rt
