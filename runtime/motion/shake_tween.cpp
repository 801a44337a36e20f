/*
 * Shakes a transform's local position around its start and brings it back there. At blends between
 * turning points, which Offset computes anew from a seed taken from the start position, so any
 * fraction can be asked for in any order.
 */
#include "runtime/motion/shake_tween.h"

#include "runtime/base/random.h"
#include "runtime/motion/tween_run.h"

#include <bit>

namespace rt {
namespace {

struct ShakeRun final : ValueRun {
    using ValueRun::ValueRun;
    Vector3 strength;
    int swings = 2;
    float randomness = 90;
    bool fadeOut = true;

    TweenValue At(double fraction) const override {
        Vector3 start = from.As<Vector3>();
        if (fraction <= 0 || fraction >= 1) return start;
        // With 5 swings, fraction 0.3 gives 1.5: halfway between turning points 1 and 2.
        float progress = float(fraction) * float(swings);
        int swing = int(progress);
        return start + Lerp(Offset(swing), Offset(swing + 1), progress - float(swing));
    }

    // The turning points; the first and the last are the start position.
    Vector3 Offset(int index) const {
        if (index <= 0 || index >= swings) return {};
        Random random(std::bit_cast<std::uint64_t>(from.at[0] + 31 * from.at[2]));
        float angle = random.Range(0.f, 360.f), tilt = 0;
        // Replays the turns up to this index, since each angle builds on the last: about half a
        // circle on, give or take the randomness.
        for (int i = 0; i < index; ++i) {
            angle += 180 + random.Range(-randomness, randomness);
            tilt = random.Range(-randomness, randomness);
        }
        // With 5 swings the amplitudes are 1, 0.8, 0.6 and 0.4.
        float amplitude = fadeOut ? 1 - float(index - 1) / float(swings) : 1;
        return Quaternion::Euler({0, tilt, angle}) * Vector3(amplitude, 0, 0) * strength;
    }
};

}  // namespace

Tween ShakePosition(const TransformRef& what, double seconds, Vector3 strength, int vibrato, float randomness, bool fadeOut) {
    static constexpr TweenProperty property = MethodsProperty<&Transform::LocalPosition, &Transform::SetLocalPosition>();
    auto run = std::make_unique<ShakeRun>(what, property, nullptr, TweenValue(), seconds);
    run->strength = strength;
    // Two swings are the least that leave a turning point between start and end.
    run->swings = std::max(2, int(vibrato * seconds));
    run->randomness = randomness;
    run->fadeOut = fadeOut;
    return AddTween(std::move(run));
}

}  // namespace rt
