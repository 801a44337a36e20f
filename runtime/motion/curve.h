// Keyframed curves and color gradients.
#pragma once
#include <vector>
#include "runtime/base/fields.h"
#include "runtime/base/math.h"

namespace rt {

struct CurveKey {
    float time = 0, value = 0;
    float in = 0, out = 0;  // incoming and outgoing tangents; 1e6 or more makes a step
    FIELDS(time, value, in, out)
};

// Hermite interpolation between keys, clamped outside them. Without keys it is the identity on [0, 1].
class Curve {
public:
    Curve() = default;
    Curve(std::vector<CurveKey> all);
    float At(float time) const;
    bool Empty() const { return keys.empty(); }
    float Length() const { return keys.empty() ? 1 : keys.back().time; }

    FIELDS(keys)
    void AfterRead();

private:
    std::vector<CurveKey> keys;
};

struct GradientKey {
    float time = 0;
    Color color;
    FIELDS(time, color)
};

class Gradient {
public:
    Gradient() = default;
    Gradient(std::vector<GradientKey> all);
    Color At(float time) const;

    FIELDS(keys)
    void AfterRead();

private:
    std::vector<GradientKey> keys;
};

}  // namespace rt
