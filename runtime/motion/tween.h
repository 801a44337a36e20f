// Values that move over time: places, colours, the number on a label, whatever can be read and written.
//
//   MoveAnchored(panel, {0, 40}, 0.3).SetEase(Ease::OutBack).OnComplete({this, &UIMart::Opened});
//   NewSequence().Append(FadeTo(group, 1, 0.2)).Join(ScaleTo(icon, 1.2f, 0.2)).AppendGap(1).AppendCall({this, &UIMart::Next});
//
// A tween plays from the moment it is made and is gone after its end, unless it is kept. One whose target is gone ends
// silently; to make one for a target that is gone already is a mistake, and throws. Callbacks may stop, replay or destroy
// anything, this very tween too.
#pragma once
#include "runtime/base/action.h"
#include "runtime/base/math.h"
#include "runtime/base/number.h"
#include "runtime/base/shared.h"
#include "runtime/frame/routine.h"
#include "runtime/motion/ease.h"

namespace rt {

class Curve;
struct TweenRun;

// From the start again; there and back; or on from where the last loop ended.
ENUM(Loops, Restart, BackAndForth, AddUp)

// Whose callbacks run when a tween leaps to its end: nobody's, its own, or those inside a sequence too.
enum class Calls { None, Own, All };

// Up to four numbers: all that one tween moves.
struct Numbers {
    Numbers(double x = 0, double y = 0, double z = 0, double w = 0) : at{x, y, z, w} {}
    Numbers(Vector2 v) : at{v.x, v.y} {}
    Numbers(Vector3 v) : at{v.x, v.y, v.z} {}
    Numbers(Vector4 v) : at{v.x, v.y, v.z, v.w} {}
    Numbers(Quaternion q) : at{q.x, q.y, q.z, q.w} {}
    Numbers(Color c) : at{c.r, c.g, c.b, c.a} {}
    template <class V> V As() const {
        if constexpr (std::is_integral_v<V>) return ToWhole<V>(RoundHalfEven(at[0]));
        else if constexpr (std::is_floating_point_v<V>) return V(at[0]);
        else if constexpr (std::is_same_v<V, Vector2>) return {float(at[0]), float(at[1])};
        else if constexpr (std::is_same_v<V, Vector3>) return {float(at[0]), float(at[1]), float(at[2])};
        else return {float(at[0]), float(at[1]), float(at[2]), float(at[3])};
    }
    double at[4];
};

// A handle; an empty one is harmless, and so is one whose tween is gone. Parts of a sequence obey the sequence alone.
class Tween {
public:
    Tween() = default;
    explicit Tween(TweenRun* run);

    Tween SetEase(Ease ease) const;
    Tween SetEase(Ease ease, const Curve& own) const;  // the curve counts for Ease::Own
    Tween SetEase(const Curve& curve) const;
    Tween SetDelay(double seconds) const;
    Tween SetLoops(int times, Loops kind = Loops::Restart) const;  // -1: without end
    Tween SetLength(double seconds) const;                         // of one loop
    Tween SetSpeed(double speed) const;
    Tween SetUnscaled(bool on = true) const;         // goes on while the game stands still
    Tween SetFixed() const;                          // moves in the game's fixed steps
    Tween SetRelative() const;                       // the end is added to the start
    Tween SetOwner(const Ref<Entity>& owner) const;  // ends with it, and is found by it as by its target
    Tween Keep(bool on = true) const;                // stays after its end, to be played again

    // Without a start it sets out from what it finds at its first step. The target takes a given start at once, or then.
    Tween From(const Numbers& start, bool atOnce = true) const;
    Tween To(const Numbers& end) const;

    // Each replaces the one before; {} removes it.
    Tween OnStart(Action<> call) const;  // it sets out from its start, after the delay
    Tween OnStep(Action<> call) const;
    Tween OnLoop(Action<> call) const;  // a loop is over, the last one too
    Tween OnComplete(Action<> call) const;
    Tween OnRewind(Action<> call) const;  // it is back at its start
    Tween OnKill(Action<> call) const;

    Tween Play() const;  // in the direction that it had
    Tween PlayForward() const;
    Tween PlayBackward() const;
    Tween Pause() const;
    Tween TogglePause() const;
    Tween Restart(bool withDelay = true) const;
    Tween Rewind(bool withDelay = true) const;  // to the start, and rests there
    Tween GoTo(double seconds) const;           // and goes on from there, if it was playing
    // Callbacks run inside the call. One without end stays where it is, and is complete all the same.
    Tween Complete(Calls calls = Calls::Own) const;
    void Kill(bool complete = false) const;

    explicit operator bool() const { return bool(run); }
    bool IsPlaying() const;
    bool IsOver() const;    // at its end, back at its start, or gone
    double Length() const;  // of all loops, without the delay
    double Time() const;
    friend bool operator==(const Tween&, const Tween&) = default;

protected:
    friend struct TweenRun;
    template <class F> Tween With(F change) const;
    Ref<TweenRun> run;
};

// Tweens and calls along one line of time. Its own ease bends the whole line; those of its parts stay.
class Sequence : public Tween {
public:
    using Tween::Tween;
    Sequence Append(const Tween& part) const;                  // after everything
    Sequence Join(const Tween& part) const;                    // together with what was put in last
    Sequence Insert(double seconds, const Tween& part) const;  // at that time
    Sequence AppendGap(double seconds) const;
    Sequence PrependGap(double seconds) const;  // everything so far moves on
    Sequence AppendCall(Action<> call) const;
    Sequence InsertCall(double seconds, Action<> call) const;

private:
    template <class F> Sequence With(F change) const;
};
Sequence NewSequence();

// By target or owner. Only tweens that stand alone count, not the parts of a sequence.
void CompleteTweens(const Ref<Entity>& of, Calls calls = Calls::Own);
void KillTweens(const Ref<Entity>& of, bool complete = false);
bool AnyTween(const Ref<Entity>& of);  // is one playing?

// How a value is read and written. There is one for each kind, not for each tween.
struct TweenProperty {
    void (*read)(void* target, const void* code, Numbers& to);
    void (*write)(void* target, const void* code, const Numbers& from);
};
Tween NewTween(const Ref<Entity>& target, const TweenProperty& property, Shared<const void> code, const Numbers& to,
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
    static void Read(void* target, const void* code, Numbers& to) {
        auto& get = static_cast<const TweenCode*>(code)->get;
        if constexpr (std::is_invocable_v<const Get&, T&>) to = std::invoke(get, *static_cast<T*>(target));
        else to = get();
    }
    static void Write(void* target, const void* code, const Numbers& from) {
        using V = typename LastArgument<Set>::Type;
        auto& set = static_cast<const TweenCode*>(code)->set;
        if constexpr (std::is_invocable_v<const Set&, T&, V>) std::invoke(set, *static_cast<T*>(target), from.As<V>());
        else set(from.As<V>());
    }
};

}  // namespace motion

// Any value of an object, by two methods or lambdas; lambdas may take the object as well.
//   TweenTo(bar, &Bar::Value, &Bar::SetValue, 0.5, 0.3)
template <class T, class Get, class Set> Tween TweenTo(T* target, Get get, Set set, const Numbers& to, double seconds) {
    using Code = motion::TweenCode<T, Get, Set>;
    static constexpr TweenProperty property{&Code::Read, &Code::Write};
    return NewTween(target, property, MakeShared<const Code>(Code{std::move(get), std::move(set)}), to, seconds);
}
// A plain field: TweenTo(camera, &RaceCamera::lookAt, 3, 1.5)
template <class T, class V, class C> Tween TweenTo(T* target, V C::* field, const Numbers& to, double seconds) {
    return TweenTo(target, field, [field](T& t, V value) { t.*field = value; }, to, seconds);
}
// From one number to another, told to a method or lambda at every step.
template <class T, class Set> Tween TweenBetween(T* owner, const Numbers& from, const Numbers& to, double seconds, Set set) {
    return TweenTo(owner, [] { return 0; }, std::move(set), to, seconds).From(from, false);
}

// Once a frame; and once in each fixed step.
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
