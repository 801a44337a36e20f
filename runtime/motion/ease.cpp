/*
 * Turns linear progress into eased progress by splitting an Ease value into a shape and a
 * direction.
 */
#include "runtime/motion/ease.h"

#include <cmath>
#include <numbers>

namespace rt {
namespace {

// Order matters: Eased computes the shape as kind / 3 + 1, so it must match the groups of three in
// Ease.
enum Shape { Sine = 1, Quadratic, Cubic, Quart, Quint, Expo, Circ, Back };

// The ease-in form of each shape; the out and in-out forms are derived from it.
double In(Shape shape, double t, double overshoot) {
    switch (shape) {
        case Sine: return 1 - std::cos(t * std::numbers::pi / 2);
        case Quadratic: return t * t;
        case Cubic: return t * t * t;
        case Quart: return t * t * t * t;
        case Quint: return t * t * t * t * t;
        case Expo: return std::exp2(10 * (t - 1));
        case Circ: return 1 - std::sqrt(1 - t * t);
        case Back: return t * t * ((overshoot + 1) * t - overshoot);
    }
    return t;
}

}  // namespace

double Eased(Ease ease, double t) {
    // The formulas do not all meet the ends exactly: Expo gives 1/1024 at 0.
    if (t <= 0) return 0;
    if (t >= 1) return 1;
    int kind = int(ease) - int(Ease::InSine);
    if (kind < 0 || ease > Ease::InOutBack) return t;
    constexpr double overshoot = 1.70158;
    auto shape = Shape(kind / 3 + 1);
    switch (kind % 3) {
        case 0: return In(shape, t, overshoot);
        case 1: return 1 - In(shape, 1 - t, overshoot);
        // Quadratic at 0.25 gives 0.5 * 0.5 / 2 = 0.125, and at 0.75 the mirrored half gives
        // 0.875.
        default: return t < 0.5 ? In(shape, 2 * t, overshoot * 1.525) / 2 : 1 - In(shape, 2 - 2 * t, overshoot * 1.525) / 2;
    }
}

}  // namespace rt
