// Transforms, colors and deterministic noise for procedural models. Angles are in degrees.
#pragma once
#include <cstdint>
#include <numbers>
#include "runtime/base/math.h"

namespace rt::models {

using Rgb = Vector3;  // a color that can be scaled and added
constexpr Rgb Hex(unsigned rgb) { return {float(rgb >> 16 & 255) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255}; }

inline float Sin(float degrees) { return std::sin(degrees * (std::numbers::pi_v<float> / 180)); }
inline float Cos(float degrees) { return std::cos(degrees * (std::numbers::pi_v<float> / 180)); }
// A point on a horizontal circle.
inline Vector3 Around(float degrees, float radius = 1) { return {Cos(degrees) * radius, 0, Sin(degrees) * radius}; }
inline Vector3 Bezier(Vector3 a, Vector3 b, Vector3 c, float t) { return Lerp(Lerp(a, b, t), Lerp(b, c, t), t); }
// `from` may be greater than `to`.
inline float SmoothStep(float from, float to, float x) {
    float t = std::clamp((x - from) / (to - from), 0.f, 1.f);
    return t * t * (3 - 2 * t);
}

inline AffineTransform Move(Vector3 to) { return {.origin = to}; }
inline AffineTransform Scale(Vector3 s) { return {{s.x, 0, 0}, {0, s.y, 0}, {0, 0, s.z}}; }
inline AffineTransform Scale(float s) { return Scale({s, s, s}); }
inline AffineTransform Pitch(float a) { return {{1, 0, 0}, {0, Cos(a), Sin(a)}, {0, -Sin(a), Cos(a)}}; }
inline AffineTransform Yaw(float a) { return {{Cos(a), 0, -Sin(a)}, {0, 1, 0}, {Sin(a), 0, Cos(a)}}; }
inline AffineTransform Roll(float a) { return {{Cos(a), Sin(a), 0}, {-Sin(a), Cos(a), 0}}; }
inline AffineTransform Stand(Vector3 at, float yaw = 0, float size = 1) { return Move(at) * Yaw(yaw) * Scale(size); }

// A hash of two integers, in [0, 1).
inline float Chance(int a, int b = 0) {
    std::uint32_t h = std::uint32_t(a) * 0x9E3779B9u + std::uint32_t(b) * 0x85EBCA6Bu + 1;
    h = (h ^ h >> 15) * 0x2C1B3C6Du;
    h = (h ^ h >> 12) * 0x297A2D39u;
    return float((h ^ h >> 15) >> 8) / (1 << 24);
}

// Value noise over the ground plane, in [0, 1), with features of about this width.
inline float Noise(Vector3 p, float width) {
    float x = p.x / width + 100, z = p.z / width + 100, s = SmoothStep(0, 1, x - std::floor(x));
    int i = int(std::floor(x)), j = int(std::floor(z));
    return Lerp(Lerp(Chance(i, j), Chance(i + 1, j), s), Lerp(Chance(i, j + 1), Chance(i + 1, j + 1), s),
                SmoothStep(0, 1, z - float(j)));
}

}  // namespace rt::models
