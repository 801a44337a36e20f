/*
 * Advances the clock of a particle system and computes its particles from that clock. Begin sets
 * the clock and the time when emission ends, Update runs on until the last particle must be dead,
 * and Stop and Clear move time marks that Particles applies. No particle is kept between calls:
 * AddParticle derives each one from its number and time of birth.
 */
#include "runtime/motion/particles.h"

#include "runtime/base/random.h"
#include "runtime/base/type.h"
#include "runtime/draw/draw_frame.h"
#include "runtime/frame/clock.h"
#include "runtime/motion/particle_graphic.h"
#include "runtime/object/object.h"
#include "runtime/object/scene.h"
#include "runtime/object/transform.h"

#include <limits>

namespace rt {

REGISTER(ParticleValue)
REGISTER(ParticleSystem)

namespace {

constexpr int maxParticles = 200;
// As the end of emission, this keeps a looping system running until Stop lowers it to the clock.
constexpr double endless = std::numeric_limits<double>::infinity();

// For an emitter of radius 1.
Vector3 StartPoint(EmitterShape shape, Random& random) {
    Vector2 point = random.InCircle();
    Vector3 flat{point.x, 0, point.y};
    switch (shape) {
        case EmitterShape::Circle: return point;
        case EmitterShape::Disc: return flat;
        // Normalizing moves the random point from inside the disc out to its edge.
        case EmitterShape::Rim: return flat.Normalized();
        case EmitterShape::Sphere: break;
    }
    // An even choice of height spreads points evenly over a sphere's surface. The ring at height
    // 0.6 has radius 0.8.
    float height = random.Range(-1.f, 1.f);
    return flat.Normalized() * std::sqrt(1 - height * height) + Vector3(0, height, 0);
}

}  // namespace

float ParticleValue::At(float time, float chance) const {
    switch (mode) {
        case Spread::Constant: return high;
        case Spread::TwoConstants: return Lerp(low, high, chance);
        case Spread::Curve: return curve.At(time) * multiplier;
        case Spread::TwoCurves: return Lerp(lowCurve.At(time), curve.At(time), chance) * multiplier;
    }
    return 0;
}

// Not inlined: ParticleSystem::Update seldom needs it, and is faster without its code.
[[gnu::noinline]] ParticleValue::Extremes ParticleValue::Range() const {
    if (mode == Spread::Constant) return {high, high};
    if (mode == Spread::TwoConstants) return {std::min(low, high), std::max(low, high)};
    constexpr float most = std::numeric_limits<float>::max();
    // Starts inside out, so that the first sample replaces both ends.
    Extremes range{most, -most};
    auto add = [&](const Curve& c) {
        for (int i = 0; i <= 100; ++i) {
            // The multiplier is applied before comparing, so a negative one still gives least and
            // most in the right order.
            float value = c.At(c.Length() / 100 * float(i)) * multiplier;
            range = {std::min(range.least, value), std::max(range.most, value)};
        }
    };
    add(curve);
    if (mode == Spread::TwoCurves) add(lowCurve);
    return range;
}

template <class F> void ParticleSystem::Each(bool withChildren, F f) {
    if (!withChildren) {
        f(*this);
        return;
    }
    for (auto* system : GetObject().GetAllInChildren<ParticleSystem>()) f(*system);
}

void ParticleSystem::Begin() {
    state = Playing;
    // The delay is a negative clock: with a delay of 0.5 it starts at -0.5, and nothing is drawn
    // before it reaches 0.
    clock = -double(delay.At(0, Random::visuals.Fraction()));
    clearedAt = 0;
    stoppedAt = loop ? endless : length;
    ++World::changes;
}

void ParticleSystem::Play(bool withChildren) {
    Each(withChildren, [](ParticleSystem& s) {
        // A paused system goes on from where it was. One whose last particles are dying starts
        // over, and one that still emits is left alone.
        if (s.state == Paused) {
            s.state = Playing;
            ++World::changes;
        } else if (s.state == Stopped || s.clock > s.stoppedAt) {
            s.Begin();
        }
    });
}

void ParticleSystem::Restart(bool withChildren) {
    Each(withChildren, [](ParticleSystem& s) { s.Begin(); });
}

void ParticleSystem::Stop(bool withChildren) {
    // The minimum keeps an earlier end, so a second Stop cannot prolong emission.
    Each(withChildren, [](ParticleSystem& s) { s.stoppedAt = std::min(s.stoppedAt, s.clock); });
}

void ParticleSystem::Clear(bool withChildren) {
    Each(withChildren, [](ParticleSystem& s) {
        // Hides particles born before this moment; later ones still appear. If emission is over,
        // nothing more can come, so the system ends at once.
        s.clearedAt = s.clock;
        if (s.clock >= s.stoppedAt) s.state = Stopped;
        ++World::changes;
    });
}

void ParticleSystem::Pause(bool withChildren) {
    Each(withChildren, [](ParticleSystem& s) {
        if (s.state == Playing) s.state = Paused;
    });
}

void ParticleSystem::SetVisible(bool on) {
    if (visible == on) return;
    visible = on;
    ++World::changes;
}

void ParticleSystem::Awake() {
    if (GetTransform().AsRect()) GetObject().GetOrAdd<ParticleGraphic>();
}

void ParticleSystem::OnEnable() {
    if (playOnAwake && state == Stopped) Begin();
}

// OnEnable begins only a stopped system, so this lets playOnAwake start it afresh after the object
// is enabled again.
void ParticleSystem::OnDisable() { state = Stopped; }

void ParticleSystem::Update() {
    if (state != Playing) return;
    clock += (unscaled ? Clock::RealDelta() : Clock::Delta()) * speed;
    if (clock < stoppedAt) return;
    // Allows for the longest life: with the default length of 2 and lives up to 1.2, the clock
    // ends at 3.2.
    double end = stoppedAt + lifetime.Range().most;
    if (clock >= end) {
        clock = end;
        state = Stopped;
    }
}

float ParticleSystem::BoundingRadius() const {
    // Adds up the extremes, as if one particle had them all. The defaults give 30 + 120 * 1.2 + 36
    // = 210. Drag is left out because it only shortens the way.
    float life = lifetime.Range().most, travel = (velocity.Range().most + drift.Length()) * life;
    return radius + travel + std::abs(gravity) * life * life / 2 + size.Range().most * std::max(growth, 1.f);
}

std::span<const Particle> ParticleSystem::Particles() const {
    static std::vector<Particle> particles;
    particles.clear();
    if (!visible || state == Stopped) return {};
    if (state == Playing) RequestRedraw();  // not in Update: on a covered screen they need none
    if (clock < 0) return {};
    double life = lifetime.Range().most, last = std::min(clock, stoppedAt);
    // Particle i is born at i / rate. At rate 22, clock 1.3 and a longest life of 1.2, numbers 2
    // to 28 may be alive. A rate of 0 gives -1, so the loop is skipped and nothing is divided by
    // it.
    int newest = rate > 0 ? int(last * rate) : -1;
    int oldest = std::max({0, int((clock - life) * rate), newest - maxParticles});
    for (int i = oldest; i <= newest; ++i) AddParticle(particles, i, double(i) / rate);
    // A looping system repeats its burst each round: at clock 5 with length 2, the current one
    // began at 4. Burst particles have negative numbers, so they share none with the steady ones.
    double begun = loop && length > 0 ? std::floor(clock / length) * length : 0;
    if (begun <= stoppedAt)
        for (int i = 0; i < std::min(burst, maxParticles); ++i) AddParticle(particles, -1 - i, begun);
    return particles;
}

void ParticleSystem::AddParticle(std::vector<Particle>& to, int number, double birth) const {
    // The same seed gives the same draws on every call, which keeps a particle's look and path
    // steady from frame to frame. Adding or reordering draws below changes the later ones.
    Random random(std::uint64_t(number) * 7919 + std::uint64_t(Id()));
    float begun = length > 0 ? float(std::fmod(birth, length) / length) : 0;
    auto pick = [&](const ParticleValue& value) { return value.At(begun, random.Fraction()); };
    float life = pick(lifetime), age = float(clock - birth), left = 1 - age / life;
    if (birth < clearedAt || age < 0 || age >= life) return;
    // Size changes fast at first, then slowly: with growth 3, a particle is already 2.5 times its
    // start size at half its life.
    float diameter = pick(size) * Lerp(growth, 1, left * left);
    Vector3 start = StartPoint(emitter, random), outward = start.Normalized() * pick(velocity), fall{0, -gravity * age, 0};
    // The distance covered at a speed that decays by e^(-drag * age). Without drag the formula
    // would divide by zero, so the age itself is used.
    float slowed = std::exp(-drag * age), travel = drag > 0 ? (1 - slowed) / drag : age;
    // fall is the speed gained from gravity, and half of it times the age is the distance fallen.
    Vector3 position = start * radius + outward * travel + (drift + fall / 2) * age;
    if (orbit != 0) position = Quaternion::AxisAngle({0, 1, 0}, orbit * age) * position;
    float degrees = pick(rotation);
    degrees += pick(spin) * age;
    to.push_back({position, outward * slowed + drift + fall, diameter, degrees, age, color * colors.At(age / life)});
}

}  // namespace rt
