// The implementation behind Tween. Include it only to add a new kind of tween.
#pragma once
#include "runtime/base/shared.h"
#include "runtime/motion/curve.h"
#include "runtime/motion/tween.h"

namespace rt {

enum class On { Start, Step, Loop, Complete, Rewind, Kill };
enum class TweenClock { Game, Real, Fixed };

// One move from the current time to a target time. It is over as soon as a callback starts another one.
struct Traversal {
    TweenRun& root;
    unsigned number;
    Calls calls;
    bool Over() const;
};

struct TweenRun : Entity {
    explicit TweenRun(double length) : length(length) {}

    // Settings.
    double length, delay = 0, speed = 1;
    int loops = 1;
    Loops kind = Loops::Restart;
    Ease ease = Ease::Linear;
    TweenClock clock = TweenClock::Game;
    bool keep = false, relative = false, owned = false;
    Shared<const Curve> curve;
    AnyRef target, owner;
    struct Callback {
        On on;
        Action<> call;
    };
    std::vector<Callback> callbacks;

    // Playback state.
    enum { Playing, Paused, Over } state = Playing;
    enum Place { AtStart, Between, AtEnd } place = AtStart;
    bool backward = false, prepared = false, ended = false;
    int loop = 0;
    unsigned traversals = 0;
    double time = 0, waited = 0;  // time across all loops; elapsed delay
    double lastClock = 0;         // clock value at the last step
    TweenRun* sequence = nullptr;

    static TweenRun& Of(const Tween& tween) { return *tween.run; }
    TweenRun& TopLevel();  // throws if it is part of a sequence
    void SetClock(TweenClock to);
    void SetCall(On what, Action<> call);
    virtual void SetStart(const TweenValue&, bool /*atOnce*/) {}
    virtual void SetEnd(const TweenValue&) {}

    void Play(bool back);
    void Pause();
    void Rewind(bool withDelay, Calls calls);
    void GoTo(double seconds);
    void Complete(Calls calls);
    void Kill(bool complete);

    double Total() const;
    void Seek(double to, bool forward, Calls calls);
    void Travel(double to, bool forward, const Traversal& traversal);
    bool BeginTraversal(bool forward, const Traversal& traversal);
    bool PassLoops(int to, bool forward, const Traversal& traversal);
    bool ShowLoop(double fraction, bool forward, const Traversal& traversal);
    void Raise(On what, const Traversal& traversal);
    void Log(const std::exception& error) const;
    virtual void End(bool notify);
    // True if it has no target left to change and no callback left to call.
    virtual bool IsOrphaned() const;
    bool HasNoCallbacks() const;

    virtual void Prepare() {}  // before the first step
    // Applies the progress within one loop: 0 to 1, plus overshoot. "up" is true if the progress is increasing.
    virtual void Show(double, bool /*up*/, const Traversal&) {}
    virtual void NextLoop(bool /*forward*/, const Traversal&) {}
};

// Interpolates one value linearly. Derive from it for other interpolations.
struct ValueRun : TweenRun {
    ValueRun(const Ref<Entity>& target, const TweenProperty& property, Shared<const void> code, const TweenValue& to,
             double seconds);
    const TweenProperty& property;
    Shared<const void> code;
    TweenValue from, to;
    bool fromGiven = false;

    virtual TweenValue Read() const;
    virtual TweenValue At(double fraction) const;  // exceeds 1 in additive loops
    virtual void AddStart();                       // resolves a relative end value
    void Write(double fraction) const;
    void SetStart(const TweenValue& start, bool atOnce) override;
    void SetEnd(const TweenValue& end) override;
    bool IsOrphaned() const override { return !target.Get() || TweenRun::IsOrphaned(); }
    void Prepare() override;
    void Show(double fraction, bool up, const Traversal& traversal) override;
};
Tween AddTween(std::unique_ptr<TweenRun> run);

// Makes a property from a getter and a setter method.
template <class> struct Getter;
template <class C, class V> struct Getter<V (C::*)() const> {
    using Type = C;
    using Value = V;
};
template <auto get, auto set> constexpr TweenProperty MethodsProperty() {
    using Of = Getter<decltype(get)>;
    using T = typename Of::Type;
    return {[](void* target, const void*, TweenValue& to) { to = (static_cast<T*>(target)->*get)(); },
            [](void* target, const void*, const TweenValue& from) {
                (static_cast<T*>(target)->*set)(from.As<typename Of::Value>());
            }};
}
template <auto get, auto set> Tween MethodsTween(const Ref<Entity>& what, const TweenValue& to, double seconds) {
    static constexpr TweenProperty property = MethodsProperty<get, set>();
    return NewTween(what, property, nullptr, to, seconds);
}

}  // namespace rt
