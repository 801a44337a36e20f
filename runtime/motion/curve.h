// Lines and colours over time, as drawn in an editor.
#pragma once
#include <vector>
#include "runtime/base/fields.h"
#include "runtime/base/math.h"

namespace rt {

struct CurveKey {
    float time = 0, value = 0;
    float in = 0, out = 0;  // how steeply the line arrives and leaves; from 1e6 on it keeps its value and jumps
    FIELDS(time, value, in, out)
};

// Smooth from key to key, level before the first and after the last. Without keys it is the straight line from 0 to 1.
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
