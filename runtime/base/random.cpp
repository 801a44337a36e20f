#include "runtime/base/random.h"

#include <numbers>

namespace rt {

constinit Random Random::battle(1), Random::visuals(2);

// SplitMix64: small, fast, and works with any seed.
std::uint64_t Random::Next() {
    std::uint64_t x = state += 0x9E3779B97F4A7C15u;
    x = (x ^ x >> 30) * 0xBF58476D1CE4E5B9u;
    x = (x ^ x >> 27) * 0x94D049BB133111EBu;
    return x ^ x >> 31;
}

std::int64_t Random::Range(std::int64_t first, std::int64_t second) {
    bool up = second >= first;
    std::uint64_t a = std::uint64_t(first), b = std::uint64_t(second), count = up ? b - a : a - b;
    auto step = std::uint64_t(static_cast<unsigned __int128>(Next()) * count >> 64);
    return std::int64_t(up ? a + step : a - step);
}

float Random::Fraction() { return float(Next() >> 40) * 0x1p-24f; }

Vector2 Random::InCircle() {
    float radius = std::sqrt(Fraction()), angle = Fraction() * 2 * std::numbers::pi_v<float>;
    return {radius * std::cos(angle), radius * std::sin(angle)};
}

}  // namespace rt
