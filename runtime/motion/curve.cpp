/*
 * Evaluates keyed curves and color gradients at a given time. Both sort their keys on construction
 * or after reading, then search for the pair of keys around the time and blend them.
 */
#include "runtime/motion/curve.h"

#include "runtime/base/type.h"

namespace rt {

REGISTER(CurveKey)
REGISTER(Curve)
REGISTER(GradientKey)
REGISTER(Gradient)

namespace {

constexpr float jump = 1e6f;

// The first key after the given time.
template <class K> auto After(const std::vector<K>& keys, float time) {
    return std::ranges::upper_bound(keys, time, {}, &K::time);
}
template <class K> void Sort(std::vector<K>& keys) { std::ranges::stable_sort(keys, {}, &K::time); }

}  // namespace

Curve::Curve(std::vector<CurveKey> all) : keys(std::move(all)) { AfterRead(); }
void Curve::AfterRead() { Sort(keys); }

float Curve::At(float time) const {
    if (keys.empty()) return std::clamp(time, 0.f, 1.f);
    auto b = After(keys, time);
    if (b == keys.begin()) return b->value;
    auto a = b - 1;
    if (b == keys.end()) return a->value;
    // A step holds the left value until the next key.
    if (std::abs(a->out) >= jump || std::abs(b->in) >= jump) return a->value;
    // The span is never zero, since a->time <= time < b->time.
    float span = b->time - a->time, t = (time - a->time) / span, rest = 1 - t;
    // Tangents are slopes per unit of time, hence the factor span. Keys (0, 0) and (0.8, 80) with
    // zero tangents give 0.25 * 2 * 80 = 40 at 0.4.
    return rest * rest * ((1 + 2 * t) * a->value + t * span * a->out) + t * t * ((3 - 2 * t) * b->value - rest * span * b->in);
}

Gradient::Gradient(std::vector<GradientKey> all) : keys(std::move(all)) { AfterRead(); }
void Gradient::AfterRead() { Sort(keys); }

Color Gradient::At(float time) const {
    if (keys.empty()) return {};
    auto b = After(keys, time);
    if (b == keys.begin()) return b->color;
    auto a = b - 1;
    return b == keys.end() ? a->color : Lerp(a->color, b->color, (time - a->time) / (b->time - a->time));
}

}  // namespace rt
