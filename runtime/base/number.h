// Numeric conversions. There are four rounding modes; code names the one it means.
#pragma once
#include <cmath>
#include <concepts>
#include <limits>

namespace rt {

inline double RoundHalfEven(double v) { return std::nearbyint(v); }  // 2.5 is 2, 3.5 is 4
inline double RoundHalfAway(double v) { return std::round(v); }      // 2.5 is 3, -2.5 is -3
inline double RoundDown(double v) { return std::floor(v); }

// Truncates and saturates. NaN becomes 0.
template <std::integral To> constexpr To ToInteger(double v) {
    using Limits = std::numeric_limits<To>;
    if (v != v) return 0;
    if (v <= double(Limits::min())) return Limits::min();
    if (v >= double(Limits::max())) return Limits::max();
    return To(v);
}
constexpr int ToInt(double v) { return ToInteger<int>(v); }

}  // namespace rt
