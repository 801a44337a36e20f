#include "runtime/motion/particles.h"

#include "runtime/base/random.h"
#include "runtime/base/type.h"
#include "runtime/draw/painter.h"
#include "runtime/frame/clock.h"
#include "runtime/object/object.h"

#include <limits>

namespace rt {

REGISTER(ParticleValue)
REGISTER(ParticleSystem)

namespace {

constexpr int mostShown = 200;
constexpr double endless = std::numeric_limits<double>::infinity();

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

ParticleValue::Extremes ParticleValue::Range() const {
    if (mode == Spread::Constant) return {high, high};
    if (mode == Spread::TwoConstants) return {std::min(low, high), std::max(low, high)};
    constexpr float most = std::numeric_limits<float>::max();
    Extremes range{most, -most};
    auto add = [&](const Curve& c) {
        for (int i = 0; i <= 100; ++i) {
            float value = c.At(c.Length() / 100 * float(i)) * multiplier;
            range = {std::min(range.least, value), std::max(range.most, value)};
        }
    };
    add(curve);
    if (mode == Spread::TwoCurves) add(lowCurve);
    return range;
}

template <class F> void ParticleSystem::Each(bool withChildren, F f) {
    if (!withChildren) return f(*this);
    for (auto* system : GetObject().GetAllInChildren<ParticleSystem>()) f(*system);
}

void ParticleSystem::Begin() {
    state = Playing;
    clock = -double(delay.At(0, Random::visuals.Share()));
    clearedAt = 0;
    stoppedAt = loop ? endless : length;
}

void ParticleSystem::Play(bool withChildren) {
    Each(withChildren, [](ParticleSystem& s) {
        if (s.state == Paused) s.state = Playing;
        else if (s.state == Stopped || s.clock > s.stoppedAt) s.Begin();
    });
}

void ParticleSystem::Restart(bool withChildren) {
    Each(withChildren, [](ParticleSystem& s) { s.Begin(); });
}

void ParticleSystem::Stop(bool withChildren) {
    Each(withChildren, [](ParticleSystem& s) { s.stoppedAt = std::min(s.stoppedAt, s.clock); });
}

void ParticleSystem::Clear(bool withChildren) {
    Each(withChildren, [](ParticleSystem& s) {
        s.clearedAt = s.clock;
        if (s.clock >= s.stoppedAt) s.state = Stopped;
        s.Changed();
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
    Changed();
}

void ParticleSystem::OnEnable() {
    if (playOnAwake && state == Stopped) Begin();
}

void ParticleSystem::OnDisable() { state = Stopped; }

void ParticleSystem::Update() {
    if (state != Playing) return;
    clock += (unscaled ? Clock::RealDelta() : Clock::Delta()) * speed;
    double end = stoppedAt + lifetime.Range().most;
    if (clock >= end) {
        clock = end;
        state = Stopped;
    }
    if (visible) Changed();
}

Rect ParticleSystem::PaintedArea() const {
    float life = lifetime.Range().most;
    float reach = radius + velocity.Range().most * life + std::abs(gravity) * life * life / 2 + size.Range().most;
    return Rect().Grown(reach);
}

// A particle's position is a function of its index and the time, so there is no state to store or simulate.
void ParticleSystem::Paint(Painter& painter) {
    if (!visible || state == Stopped) return;
    double life = lifetime.Range().most, last = std::min(clock, stoppedAt);
    int newest = rate > 0 ? int(last * rate) : -1;
    int oldest = std::max({0, int((clock - life) * rate), newest - mostShown});
    for (int i = oldest; i <= newest; ++i) PaintOne(painter, i, i / rate);
    double begun = loop && length > 0 ? std::floor(clock / length) * length : 0;
    if (begun <= stoppedAt)
        for (int i = 0; i < std::min(burst, mostShown); ++i) PaintOne(painter, -1 - i, begun);
}

void ParticleSystem::PaintOne(Painter& painter, int number, double birth) const {
    Random random(std::uint64_t(number) * 7919 + std::uint64_t(Id()));
    float begun = length > 0 ? float(std::fmod(birth, length) / length) : 0;
    float life = lifetime.At(begun, random.Share()), age = float(clock - birth);
    if (birth < clearedAt || age < 0 || age >= life) return;
    float wide = size.At(begun, random.Share());
    Vector2 from = random.InCircle(), way = from * (1 / std::max(from.Length(), 0.001f));
    Vector2 at = from * radius + way * (velocity.At(begun, random.Share()) * age) - Vector2{0, gravity * age * age / 2};
    painter.Shadow({at.x - wide / 4, at.y - wide / 4, wide / 2, wide / 2}, wide / 4, wide / 4, color * colors.At(age / life));
}

}  // namespace rt
