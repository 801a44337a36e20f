/*
 * Builds the tweens that move, turn, scale and resize transforms. Each public function picks a
 * getter and setter pair and hands it, with the target, end value and duration, to a shared
 * builder; the value is written later, when the tween is stepped. Vectors are interpolated by
 * component. Rotations have their own run types, because a blend of quaternion components is not a
 * steady turn and a quaternion alone cannot express several whole turns.
 */
#include "runtime/motion/transform_tweens.h"

#include "runtime/motion/tween_run.h"

namespace rt {
namespace {

// The accessors are template arguments, so the two lambdas capture nothing and the tween needs no
// extra code object; null is passed in its place.
template <auto get, auto set, float Vector3::* axis> Tween SingleAxis(const TransformRef& what, float to, double seconds) {
    static constexpr TweenProperty property{
        [](void* target, const void*, TweenValue& to) { to = (static_cast<Transform*>(target)->*get)().*axis; },
        [](void* target, const void*, const TweenValue& from) {
            auto& t = *static_cast<Transform*>(target);
            // Reads the vector anew for each write and replaces one component. A cached vector
            // would undo what a tween on another axis wrote in the meantime.
            Vector3 all = (t.*get)();
            all.*axis = float(from.at[0]);
            (t.*set)(all);
        }};
    return NewTween(what, property, nullptr, to, seconds);
}

// Unlike SingleAxis, this fixes the other component when the tween is created. With a start of
// (10, 20), a tween of x to 50 writes y = 20 at every step, even if something else has changed y
// since. Two such tweens on x and y of one property therefore overwrite each other; use the
// Vector2 version to move both.
template <auto get, auto set, float Vector2::* axis> Tween PinnedAxis(const RectRef& what, float to, double seconds) {
    auto getAxis = [](RectTransform& r) { return (r.*get)().*axis; };
    // This dereferences the target right away, so it must exist when the tween is created.
    auto setAxis = [all = (*what.*get)()](RectTransform& r, float value) {
        Vector2 moved = all;
        moved.*axis = value;
        (r.*set)(moved);
    };
    return TweenTo(&*what, getAxis, setAxis, to, seconds);
}

constexpr auto position = &Transform::Position, localPosition = &Transform::LocalPosition, scale = &Transform::LocalScale;
constexpr auto setPosition = &Transform::SetPosition, setLocalPosition = &Transform::SetLocalPosition,
               setScale = &Transform::SetLocalScale;
constexpr auto anchored = &RectTransform::AnchoredPosition, size = &RectTransform::SizeDelta, pivot = &RectTransform::Pivot;
constexpr auto setAnchored = &RectTransform::SetAnchoredPosition, setSize = &RectTransform::SetSizeDelta,
               setPivot = &RectTransform::SetPivot;

constexpr TweenProperty worldRotation = MethodsProperty<&Transform::Rotation, &Transform::SetRotation>();
constexpr TweenProperty localRotation = MethodsProperty<&Transform::LocalRotation, &Transform::SetLocalRotation>();

// Turns along the arc between two quaternions, where the componentwise blend of ValueRun would
// leave the unit sphere.
struct QuaternionRun final : ValueRun {
    using ValueRun::ValueRun;
    TweenValue At(double fraction) const override { return Slerp(from.As<Quaternion>(), to.As<Quaternion>(), float(fraction)); }
    // Rotations combine by multiplication, not addition. The start stands on the left, so a
    // relative end is a turn about the local axes.
    void AddStart() override { to = from.As<Quaternion>() * to.As<Quaternion>(); }
};

// Start and end are Euler angles; the property is a quaternion.
struct AnglesRun final : ValueRun {
    using ValueRun::ValueRun;
    RotateMode mode = RotateMode::Shortest;

    // The start must be in degrees like the end, or At could not subtract the two.
    TweenValue Read() const override { return ValueRun::Read().As<Quaternion>().Degrees(); }
    // Takes degrees from both ends but returns the quaternion that the property's setter expects.
    TweenValue At(double fraction) const override {
        Vector3 start = from.As<Vector3>(), end = to.As<Vector3>();
        auto part = [&](Vector3 angles) { return angles * float(fraction); };
        switch (mode) {
            // From 350 to 10 the difference is -340, which Short turns into 20, so the angle runs
            // from 350 to 370.
            case RotateMode::Shortest: return Quaternion::Euler(start + part(Short(end - start)));
            // The same pair turns back by 340 degrees here, and an end 720 above the start makes
            // two turns.
            case RotateMode::Full: return Quaternion::Euler(start + part(end - start));
            // The end is an amount to add, not a target. Scaling the angles before building the
            // quaternion keeps whole turns. The added turn stands on the left for world axes and
            // on the right, in the next case, for local ones.
            case RotateMode::AddInWorld: return Quaternion::Euler(part(end)) * Quaternion::Euler(start);
            case RotateMode::AddLocal: return Quaternion::Euler(start) * Quaternion::Euler(part(end));
        }
        return Quaternion();
    }
    void AddStart() override {
        // The two adding modes already build on the start in At, so adding it to the end as well
        // would count it twice. A relative Shortest turn is still shortened: 270 becomes -90.
        if (mode == RotateMode::Shortest || mode == RotateMode::Full) ValueRun::AddStart();
    }
    static Vector3 Short(Vector3 angles) {
        // The remainder to the nearest multiple of 360 lies between -180 and 180.
        auto one = [](float degrees) { return std::remainder(degrees, 360.f); };
        return {one(angles.x), one(angles.y), one(angles.z)};
    }
};

Tween Rotate(const TransformRef& what, const TweenProperty& property, Vector3 degrees, double seconds, RotateMode mode) {
    auto run = std::make_unique<AnglesRun>(what, property, nullptr, degrees, seconds);
    // The mode has to be set before the run is handed over, since the move leaves this pointer
    // empty.
    run->mode = mode;
    return AddTween(std::move(run));
}

}  // namespace

Tween MoveWorld(const TransformRef& what, Vector3 to, double seconds) {
    return MethodsTween<position, setPosition>(what, to, seconds);
}
Tween MoveLocal(const TransformRef& what, Vector3 to, double seconds) {
    return MethodsTween<localPosition, setLocalPosition>(what, to, seconds);
}
Tween ScaleTo(const TransformRef& what, Vector3 to, double seconds) { return MethodsTween<scale, setScale>(what, to, seconds); }
Tween ScaleTo(const TransformRef& what, float to, double seconds) { return ScaleTo(what, Vector3(to, to, to), seconds); }
// The single axis versions leave the other components to whoever else writes them, so X and Y
// tweens of one transform can overlap.
Tween MoveWorldX(const TransformRef& what, float to, double seconds) {
    return SingleAxis<position, setPosition, &Vector3::x>(what, to, seconds);
}
Tween MoveWorldY(const TransformRef& what, float to, double seconds) {
    return SingleAxis<position, setPosition, &Vector3::y>(what, to, seconds);
}
Tween MoveWorldZ(const TransformRef& what, float to, double seconds) {
    return SingleAxis<position, setPosition, &Vector3::z>(what, to, seconds);
}
Tween MoveLocalX(const TransformRef& what, float to, double seconds) {
    return SingleAxis<localPosition, setLocalPosition, &Vector3::x>(what, to, seconds);
}
Tween MoveLocalY(const TransformRef& what, float to, double seconds) {
    return SingleAxis<localPosition, setLocalPosition, &Vector3::y>(what, to, seconds);
}
Tween MoveLocalZ(const TransformRef& what, float to, double seconds) {
    return SingleAxis<localPosition, setLocalPosition, &Vector3::z>(what, to, seconds);
}
Tween ScaleToX(const TransformRef& what, float to, double seconds) {
    return SingleAxis<scale, setScale, &Vector3::x>(what, to, seconds);
}
Tween ScaleToY(const TransformRef& what, float to, double seconds) {
    return SingleAxis<scale, setScale, &Vector3::y>(what, to, seconds);
}
Tween ScaleToZ(const TransformRef& what, float to, double seconds) {
    return SingleAxis<scale, setScale, &Vector3::z>(what, to, seconds);
}

// Angles can ask for more than half a turn or for an added one; the overload that takes a
// quaternion interpolates between two orientations.
Tween RotateWorld(const TransformRef& what, Vector3 degrees, double seconds, RotateMode mode) {
    return Rotate(what, worldRotation, degrees, seconds, mode);
}
Tween RotateWorld(const TransformRef& what, Quaternion to, double seconds) {
    return AddTween(std::make_unique<QuaternionRun>(what, worldRotation, nullptr, to, seconds));
}
Tween RotateLocal(const TransformRef& what, Vector3 degrees, double seconds, RotateMode mode) {
    return Rotate(what, localRotation, degrees, seconds, mode);
}
Tween RotateLocal(const TransformRef& what, Quaternion to, double seconds) {
    return AddTween(std::make_unique<QuaternionRun>(what, localRotation, nullptr, to, seconds));
}

Tween MoveAnchored(const RectRef& what, Vector2 to, double seconds) {
    return MethodsTween<anchored, setAnchored>(what, to, seconds);
}
// The anchored, size and pivot versions for one axis share the pinning of PinnedAxis, so y goes
// back to its value at creation with every step.
Tween MoveAnchoredX(const RectRef& what, float to, double seconds) {
    return PinnedAxis<anchored, setAnchored, &Vector2::x>(what, to, seconds);
}
Tween MoveAnchoredY(const RectRef& what, float to, double seconds) {
    return PinnedAxis<anchored, setAnchored, &Vector2::y>(what, to, seconds);
}
Tween Resize(const RectRef& what, Vector2 to, double seconds) { return MethodsTween<size, setSize>(what, to, seconds); }
Tween ResizeX(const RectRef& what, float to, double seconds) { return PinnedAxis<size, setSize, &Vector2::x>(what, to, seconds); }
Tween ResizeY(const RectRef& what, float to, double seconds) { return PinnedAxis<size, setSize, &Vector2::y>(what, to, seconds); }
Tween MovePivot(const RectRef& what, Vector2 to, double seconds) { return MethodsTween<pivot, setPivot>(what, to, seconds); }
Tween MovePivotX(const RectRef& what, float to, double seconds) {
    return PinnedAxis<pivot, setPivot, &Vector2::x>(what, to, seconds);
}
Tween MovePivotY(const RectRef& what, float to, double seconds) {
    return PinnedAxis<pivot, setPivot, &Vector2::y>(what, to, seconds);
}

}  // namespace rt
