// Tweens animate any readable and writable value over time: positions, colors, the number on a label.
//
//   MoveAnchored(panel, {0, 40}, 0.3).SetEase(Ease::OutBack).OnComplete({this, &UIMart::Opened});
//   NewSequence().Append(FadeTo(group, 1, 0.2)).Join(ScaleTo(icon, 1.2f, 0.2)).AppendGap(1).AppendCall({this, &UIMart::Next});
//
// A tween plays as soon as it is created and is freed when it ends, unless Keep is set. It ends silently if its target is
// destroyed; creating one for a null target throws. Callbacks may stop, restart or destroy anything, including their own
// tween.
#pragma once
#include "runtime/base/action.h"
#include "runtime/base/math.h"
#include "runtime/base/number.h"
#include "runtime/base/shared.h"
#include "runtime/forward.h"
#include "runtime/frame/routine.h"
#include "runtime/motion/ease.h"

namespace rt {

// Restart from the beginning, play back and forth, or continue from where the last loop ended.
ENUM(Loops, Restart, PingPong, Incremental)

// Which callbacks run when a tween jumps to its end: none, its own, or also those inside a sequence.
enum class Calls { None, Own, All };

// The value of a tween: up to four components.
struct TweenValue {
    TweenValue(double x = 0, double y = 0, double z = 0, double w = 0) : at{x, y, z, w} {}
    TweenValue(Vector2 v) : at{v.x, v.y} {}
    TweenValue(Vector3 v) : at{v.x, v.y, v.z} {}
    TweenValue(Vector4 v) : at{v.x, v.y, v.z, v.w} {}
    TweenValue(Quaternion q) : at{q.x, q.y, q.z, q.w} {}
    TweenValue(Color c) : at{c.r, c.g, c.b, c.a} {}
    template <class V> V As() const {
        if constexpr (std::is_integral_v<V>) return ToInteger<V>(RoundHalfEven(at[0]));
        else if constexpr (std::is_floating_point_v<V>) return V(at[0]);
        else if constexpr (std::is_same_v<V, Vector2>) return {float(at[0]), float(at[1])};
        else if constexpr (std::is_same_v<V, Vector3>) return {float(at[0]), float(at[1]), float(at[2])};
        else return {float(at[0]), float(at[1]), float(at[2]), float(at[3])};
    }
    double at[4];
};

// A handle. Calls on an empty or expired handle do nothing. Tweens inside a sequence are controlled by the sequence only.
class Tween {
public:
    Tween() = default;
    explicit Tween(TweenRun* run);

    Tween SetEase(Ease ease) const;
    Tween SetEase(Ease ease, const Curve& own) const;  // the curve is used for Ease::Custom
    Tween SetDelay(double seconds) const;
    Tween SetLoops(int times, Loops kind = Loops::Restart) const;  // -1 loops forever
    Tween SetLength(double seconds) const;                         // of one loop
    Tween SetSpeed(double speed) const;
    Tween SetUnscaled(bool on = true) const;         // ignores the time scale
    Tween SetFixed() const;                          // advances in fixed steps
    Tween SetRelative() const;                       // the end value is relative to the start
    Tween SetOwner(const Ref<Entity>& owner) const;  // ends with the owner; can be looked up by it
    Tween Keep(bool on = true) const;                // survives its end, so it can be replayed

    // By default the start value is read at the first step. An explicit one is applied immediately, or at the first step.
    Tween From(const TweenValue& start, bool atOnce = true) const;
    Tween To(const TweenValue& end) const;

    // Each replaces the previous callback; {} removes it.
    Tween OnStart(Action<> call) const;  // after the delay
    Tween OnStep(Action<> call) const;
    Tween OnLoop(Action<> call) const;  // after every loop, including the last
    Tween OnComplete(Action<> call) const;
    Tween OnRewind(Action<> call) const;  // on returning to the start
    Tween OnKill(Action<> call) const;

    Tween Play() const;  // keeps the current direction
    Tween PlayForward() const;
    Tween PlayBackward() const;
    Tween Pause() const;
    Tween Restart(bool withDelay = true) const;
    Tween Rewind(bool withDelay = true) const;  // returns to the start and stops
    Tween GoTo(double seconds) const;           // keeps playing if it was playing
    // Callbacks run inside the call. An endless tween keeps its current value but counts as complete.
    Tween Complete(Calls calls = Calls::Own) const;
    void Kill(bool complete = false) const;

    explicit operator bool() const { return bool(run); }
    bool IsPlaying() const;
    bool IsOver() const;    // completed, rewound or expired
    double Length() const;  // of all loops, without the delay
    friend bool operator==(const Tween&, const Tween&) = default;

protected:
    friend struct TweenRun;
    template <class F> Tween With(F change) const;
    Ref<TweenRun> run;
};

// A timeline of tweens and callbacks. Its ease applies to the whole timeline, on top of the eases of its parts.
class Sequence : public Tween {
public:
    using Tween::Tween;
    Sequence Append(const Tween& part) const;                  // at the end
    Sequence Join(const Tween& part) const;                    // at the start time of the last added part
    Sequence Insert(double seconds, const Tween& part) const;  // at the given time
    Sequence AppendGap(double seconds) const;
    Sequence PrependGap(double seconds) const;  // shifts all existing parts
    Sequence AppendCall(Action<> call) const;
    Sequence InsertCall(double seconds, Action<> call) const;

private:
    template <class F> Sequence With(F change) const;
};
Sequence NewSequence();

// Look up by target or owner. Tweens inside a sequence are ignored.
void CompleteTweens(const Ref<Entity>& of, Calls calls = Calls::Own);
void KillTweens(const Ref<Entity>& of, bool complete = false);

// Accessors of a tweened value, shared by all tweens of the same kind.
struct TweenProperty {
    void (*read)(void* target, const void* code, TweenValue& to);
    void (*write)(void* target, const void* code, const TweenValue& from);
};
Tween NewTween(const Ref<Entity>& target, const TweenProperty& property, Shared<const void> code, const TweenValue& to,
               double seconds);

namespace motion {

template <class F> struct LastArgument : LastArgument<decltype(&F::operator())> {};
template <class R, class... A> struct LastArgument<R (*)(A...)> {
    using Type = std::remove_cvref_t<typename decltype((std::type_identity<A>(), ...))::type>;
};
template <class C, class R, class... A> struct LastArgument<R (C::*)(A...)> : LastArgument<R (*)(A...)> {};
template <class C, class R, class... A> struct LastArgument<R (C::*)(A...) const> : LastArgument<R (C::*)(A...)> {};

template <class T, class Get, class Set> struct TweenCode {
    [[no_unique_address]] Get get;
    [[no_unique_address]] Set set;
    static void Read(void* target, const void* code, TweenValue& to) {
        auto& get = static_cast<const TweenCode*>(code)->get;
        if constexpr (std::is_invocable_v<const Get&, T&>) to = std::invoke(get, *static_cast<T*>(target));
        else to = get();
    }
    static void Write(void* target, const void* code, const TweenValue& from) {
        using V = typename LastArgument<Set>::Type;
        auto& set = static_cast<const TweenCode*>(code)->set;
        if constexpr (std::is_invocable_v<const Set&, T&, V>) std::invoke(set, *static_cast<T*>(target), from.As<V>());
        else set(from.As<V>());
    }
};

}  // namespace motion

// Tweens any value through a getter and a setter: methods, or lambdas that may take the object.
//   TweenTo(bar, &Bar::Value, &Bar::SetValue, 0.5, 0.3)
template <class T, class Get, class Set> Tween TweenTo(T* target, Get get, Set set, const TweenValue& to, double seconds) {
    using Code = motion::TweenCode<T, Get, Set>;
    static constexpr TweenProperty property{&Code::Read, &Code::Write};
    return NewTween(target, property, MakeShared<const Code>(Code{std::move(get), std::move(set)}), to, seconds);
}
// A plain field: TweenTo(camera, &RaceCamera::lookAt, 3, 1.5)
template <class T, class V, class C> Tween TweenTo(T* target, V C::* field, const TweenValue& to, double seconds) {
    return TweenTo(target, field, [field](T& t, V value) { t.*field = value; }, to, seconds);
}
// Interpolates between two values and passes the result to a method or lambda at every step.
template <class T, class Set>
Tween TweenBetween(T* owner, const TweenValue& from, const TweenValue& to, double seconds, Set set) {
    return TweenTo(owner, [] { return 0; }, std::move(set), to, seconds).From(from, false);
}

// Called once per frame, and once per fixed step.
void StepTweens();
void StepFixedTweens();
void ClearTweens();
int CountTweens();

class [[nodiscard]] AwaitTween final : public Wait {
public:
    explicit AwaitTween(Tween tween) : tween(std::move(tween)) {}

private:
    bool Ready() override { return tween.IsOver(); }
    Tween tween;
};
inline AwaitTween operator co_await(Tween tween) { return AwaitTween(std::move(tween)); }

}  // namespace rt
