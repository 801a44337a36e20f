// Chance. The battle draws from a stream of its own, so that a replay is the same whatever the screen shows.
#pragma once
#include <cstdint>
#include "runtime/base/math.h"

namespace rt {

class Random {
public:
    constexpr explicit Random(std::uint64_t seed) : state(seed) {}
    void Seed(std::uint64_t seed) { state = seed; }

    // From the first bound on, up to the second or down to it, but never the second itself. Equal bounds answer the first.
    int Range(int first, int second) { return int(Range(std::int64_t(first), std::int64_t(second))); }
    std::int64_t Range(std::int64_t first, std::int64_t second);
    float Range(float first, float second) { return Lerp(first, second, Share()); }
    float Share();       // from 0 to below 1
    Vector2 InCircle();  // anywhere in the circle of radius 1 around 0, 0

    static Random battle, looks;

private:
    std::uint64_t Next();
    std::uint64_t state;
};

}  // namespace rt
