// Sparks, smoke and glitter. Without a display an effect is a clock that runs and ends; on a canvas it draws soft dots.
#pragma once
#include "runtime/base/enumeration.h"
#include "runtime/motion/curve.h"
#include "runtime/ui/graphic.h"

namespace rt {

// A number that each particle draws for itself: fixed, between two, along a curve, or between two curves.
ENUM(Spread, Constant, TwoConstants, Curve, TwoCurves)
struct ParticleValue {
    ParticleValue(float value = 0) : low(value), high(value) {}
    ParticleValue(float low, float high) : mode(Spread::TwoConstants), low(low), high(high) {}
    Spread mode = Spread::Constant;
    float low, high;  // a constant is the high one
    Curve lowCurve, curve;
    float multiplier = 1;  // of the curves
    FIELDS(mode, low, high, lowCurve, curve, multiplier)

    float At(float time, float chance) const;  // both from 0 to 1
    struct Extremes {
        float least, most;
    };
    Extremes Range() const;
};

// Its order is that of the sorting group on it or above it.
class ParticleSystem : public Graphic {
    COMPONENT(ParticleSystem, Graphic)
    FIELDS(length, loop, delay, lifetime, speed, unscaled, playOnAwake, visible, rate, burst, size, velocity, radius, gravity,
           colors)

public:
    // Each for everything below it as well, unless told otherwise.
    void Play(bool withChildren = true);  // from the start, or on if it was paused
    void Stop(bool withChildren = true);  // no new particles; the others live out their time
    void Clear(bool withChildren = true);
    void Pause(bool withChildren = true);
    void Restart(bool withChildren = true);
    bool IsPlaying() const { return state == Playing; }  // until its last particle is gone
    bool IsPaused() const { return state == Paused; }
    bool IsStopped() const { return state == Stopped; }

    double Time() const { return std::max(clock, 0.0); }  // since it began, without the delay; stands still at the end
    float Length() const { return length; }
    bool Loops() const { return loop; }
    const ParticleValue& Delay() const { return delay; }
    const ParticleValue& Lifetime() const { return lifetime; }

    float speed = 1;
    bool unscaled = false;  // goes on while the game stands still
    bool Visible() const { return visible; }
    void SetVisible(bool on);  // only the drawing; the clock runs on

    void Paint(Painter& painter) override;
    Rect PaintedArea() const override;
    bool IsEffect() const override { return true; }
    bool Hits(Vector2) const override { return false; }

protected:
    void OnEnable() override;
    void Update() override;
    void OnDisable() override;

private:
    template <class F> void Each(bool withChildren, F f);
    void Begin();
    void PaintOne(Painter& painter, int number, double birth) const;

    float length = 2;
    bool loop = false, playOnAwake = true, visible = true;
    ParticleValue delay, lifetime{0.6f, 1.2f};
    float rate = 22;  // particles a second
    int burst = 10;   // and so many at once when it begins
    ParticleValue size{12, 36}, velocity{40, 120};
    float radius = 30;                                                              // of the circle that they come from
    float gravity = 0;                                                              // upwards if it is negative
    Gradient colors{{{0, {1, 1, 1, 0}}, {0.2f, {1, 1, 1, 1}}, {1, {1, 1, 1, 0}}}};  // of each one's life

    enum { Stopped, Playing, Paused } state = Stopped;
    double clock = 0, stoppedAt = 0, clearedAt = 0;
};

}  // namespace rt
