// Random numbers. The battle has its own stream, so visual effects cannot change a replay.
#pragma once
#include <cstdint>
#include "runtime/base/math.h"

namespace rt {

class Random {
public:
    constexpr explicit Random(std::uint64_t seed) : state(seed) {}
    void Seed(std::uint64_t seed) { state = seed; }

    // Includes `first` and excludes `second`, in either order. Equal bounds return `first`.
    int Range(int first, int second) { return int(Range(std::int64_t(first), std::int64_t(second))); }
    std::int64_t Range(std::int64_t first, std::int64_t second);
    float Range(float first, float second) { return Lerp(first, second, Fraction()); }
    float Fraction();    // uniform in [0, 1)
    Vector2 InCircle();  // uniform in the unit disc

    static Random battle, visuals;

private:
    std::uint64_t Next();
    std::uint64_t state;
};

}  // namespace rt
