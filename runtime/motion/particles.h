// Particle effects. A system is only a clock that runs and ends: its particles are a function of that clock, computed when a
// ParticleGraphic (on a canvas) or a ParticleRenderer (in space) draws them.
#pragma once
#include <span>
#include "runtime/base/enumeration.h"
#include "runtime/motion/curve.h"
#include "runtime/object/component.h"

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

// Where particles start; they move away from the center. Circle lies in the xy plane, Disc and Rim flat on the ground.
ENUM(EmitterShape, Circle, Sphere, Disc, Rim)

struct Particle {
    Vector3 position, velocity;  // in local space
    float size, degrees, age;
    Color color;
};

class ParticleSystem : public Component {
    COMPONENT(ParticleSystem, Component)
    FIELDS(length, loop, delay, lifetime, speed, unscaled, playOnAwake, visible, rate, burst, size, velocity, radius, gravity,
           color, colors, emitter, drift, drag, orbit, growth, rotation, spin)

public:
    // By default these also apply to the systems in child objects.
    void Play(bool withChildren = true);  // starts, or resumes if paused
    void Stop(bool withChildren = true);  // stops emitting; live particles finish
    void Clear(bool withChildren = true);
    void Pause(bool withChildren = true);
    void Restart(bool withChildren = true);
    bool IsPlaying() const { return state == Playing; }  // true until the last particle has died
    bool IsPaused() const { return state == Paused; }

    double Time() const { return std::max(clock, 0.0); }  // excludes the delay; stops at the end
    float Length() const { return length; }
    const ParticleValue& Delay() const { return delay; }
    const ParticleValue& Lifetime() const { return lifetime; }

    float speed = 1;
    bool unscaled = false;  // ignores the time scale
    bool Visible() const { return visible; }
    void SetVisible(bool on);  // affects drawing only; the clock keeps running

    // The visible particles. The buffer is shared: the next call on any system overwrites it.
    std::span<const Particle> Particles() const;
    float BoundingRadius() const;  // no particle gets farther from the origin
    Color color;                   // multiplies `colors`

    float length = 2;
    bool loop = false, playOnAwake = true;
    ParticleValue delay, lifetime{0.6f, 1.2f};
    float rate = 22;  // particles per second
    int burst = 10;   // particles emitted at the start
    ParticleValue size{12, 36}, velocity{40, 120};
    float radius = 30;                                                              // of the emitter circle
    float gravity = 0;                                                              // negative values pull upward
    Gradient colors{{{0, {1, 1, 1, 0}}, {0.2f, {1, 1, 1, 1}}, {1, {1, 1, 1, 0}}}};  // over a particle's life
    EmitterShape emitter = EmitterShape::Circle;
    Vector3 drift;                 // a velocity added to every particle
    float drag = 0;                // slows the outward velocity
    float orbit = 0;               // degrees per second around the y axis
    float growth = 1;              // the size at the end of a life, relative to the start
    ParticleValue rotation, spin;  // degrees, and degrees per second

protected:
    void Awake() override;
    void OnEnable() override;
    void Update() override;
    void OnDisable() override;

private:
    template <class F> void Each(bool withChildren, F f);
    void Begin();
    void AddParticle(std::vector<Particle>& to, int number, double birth) const;

    bool visible = true;
    enum { Stopped, Playing, Paused } state = Stopped;
    double clock = 0, stoppedAt = 0, clearedAt = 0;
};

}  // namespace rt
