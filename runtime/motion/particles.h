// Particle effects. Headless, an effect is only a clock that runs and ends; on a canvas it draws soft dots.
#pragma once
#include "runtime/base/enumeration.h"
#include "runtime/motion/curve.h"
#include "runtime/ui/graphic.h"

namespace rt {

// A per-particle value: constant, random between two constants, from a curve, or random between two curves.
ENUM(Spread, Constant, TwoConstants, Curve, TwoCurves)
struct ParticleValue {
    ParticleValue(float value = 0) : low(value), high(value) {}
    ParticleValue(float low, float high) : mode(Spread::TwoConstants), low(low), high(high) {}
    Spread mode = Spread::Constant;
    float low, high;  // Constant uses high
    Curve lowCurve, curve;
    float multiplier = 1;  // scales the curves
    FIELDS(mode, low, high, lowCurve, curve, multiplier)

    float At(float time, float chance) const;  // both in [0, 1]
    struct Extremes {
        float least, most;
    };
    Extremes Range() const;
};

// Draws in the order of the nearest sorting group on its object or an ancestor.
class ParticleSystem : public Graphic {
    COMPONENT(ParticleSystem, Graphic)
    FIELDS(length, loop, delay, lifetime, speed, unscaled, playOnAwake, visible, rate, burst, size, velocity, radius, gravity,
           colors)

public:
    // By default these also apply to the systems in child objects.
    void Play(bool withChildren = true);  // starts, or resumes if paused
    void Stop(bool withChildren = true);  // stops emitting; live particles finish
    void Clear(bool withChildren = true);
    void Pause(bool withChildren = true);
    void Restart(bool withChildren = true);
    bool IsPlaying() const { return state == Playing; }  // true until the last particle has died
    bool IsPaused() const { return state == Paused; }
    bool IsStopped() const { return state == Stopped; }

    double Time() const { return std::max(clock, 0.0); }  // excludes the delay; stops at the end
    float Length() const { return length; }
    bool Loops() const { return loop; }
    const ParticleValue& Delay() const { return delay; }
    const ParticleValue& Lifetime() const { return lifetime; }

    float speed = 1;
    bool unscaled = false;  // ignores the time scale
    bool Visible() const { return visible; }
    void SetVisible(bool on);  // affects drawing only; the clock keeps running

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
    float rate = 22;  // particles per second
    int burst = 10;   // particles emitted at the start
    ParticleValue size{12, 36}, velocity{40, 120};
    float radius = 30;                                                              // of the emitter circle
    float gravity = 0;                                                              // negative values pull upward
    Gradient colors{{{0, {1, 1, 1, 0}}, {0.2f, {1, 1, 1, 1}}, {1, {1, 1, 1, 0}}}};  // over a particle's life

    enum { Stopped, Playing, Paused } state = Stopped;
    double clock = 0, stoppedAt = 0, clearedAt = 0;
};

}  // namespace rt
