// What stands behind a Tween; only kinds of movement include this.
#pragma once
#include "runtime/base/shared.h"
#include "runtime/motion/curve.h"
#include "runtime/motion/tween.h"

namespace rt {

enum class On { Start, Step, Loop, Complete, Rewind, Kill };
enum class TweenClock { Game, Real, Fixed };

// One way from where a tween is to where it is sent. A callback may send it elsewhere, which ends this way.
struct Way {
    TweenRun& root;
    unsigned number;
    Calls calls;
    bool Over() const;
};

struct TweenRun : Entity {
    explicit TweenRun(double length) : length(length) {}

    // How it runs.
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

    // Where it is.
    enum { Playing, Paused, Over } state = Playing;
    enum Place { AtStart, Between, AtEnd } place = AtStart;
    bool backward = false, prepared = false, gone = false;
    int loop = 0;
    unsigned ways = 0;
    double time = 0, waited = 0;  // in all loops; and of the delay
    double seen = 0;              // when its clock was last looked at
    TweenRun* sequence = nullptr;

    static TweenRun& Of(const Tween& tween) { return *tween.run; }
    TweenRun& Alone();  // throws if it is part of a sequence
    void SetClock(TweenClock to);
    void SetCall(On what, Action<> call);
    virtual void SetStart(const Numbers&, bool /*atOnce*/) {}
    virtual void SetEnd(const Numbers&) {}

    void Play(bool back);
    void Pause();
    void Rewind(bool withDelay, Calls calls);
    void GoTo(double seconds);
    void Complete(Calls calls);
    void Kill(bool complete);

    double Total() const;
    void Send(double to, bool forward, Calls calls);
    void Travel(double to, bool forward, const Way& way);
    bool SetOut(bool forward, const Way& way);
    bool PassLoops(int to, bool forward, const Way& way);
    bool ShowLoop(double share, bool forward, const Way& way);
    void Raise(On what, const Way& way);
    void Log(const std::exception& error) const;
    virtual void End(bool tell);
    // Whether nothing is left that it could change, or tell.
    virtual bool Gone() const;
    bool Deaf() const;

    virtual void Prepare() {}  // before its first step
    // Shows that much of one loop, 0 to 1 or a little beyond. "up": it came there from below.
    virtual void Show(double, bool /*up*/, const Way&) {}
    virtual void NextLoop(bool /*forward*/, const Way&) {}
};

// One value that goes from here to there. What goes another way derives from it.
struct ValueRun : TweenRun {
    ValueRun(const Ref<Entity>& target, const TweenProperty& property, Shared<const void> code, const Numbers& to,
             double seconds);
    const TweenProperty& property;
    Shared<const void> code;
    Numbers from, to;
    bool fromGiven = false;

    virtual Numbers Read() const;
    virtual Numbers At(double share) const;  // beyond 1 in loops that add up
    virtual void AddStart();                 // to a relative end
    void Write(double share) const;
    void SetStart(const Numbers& start, bool atOnce) override;
    void SetEnd(const Numbers& end) override;
    bool Gone() const override { return !target.Get() || TweenRun::Gone(); }
    void Prepare() override;
    void Show(double share, bool up, const Way& way) override;
};
Tween AddTween(std::unique_ptr<TweenRun> run);

// Two methods of a class as a property.
template <class> struct Getter;
template <class C, class V> struct Getter<V (C::*)() const> {
    using Type = C;
    using Value = V;
};
template <auto get, auto set> constexpr TweenProperty MethodsProperty() {
    using Of = Getter<decltype(get)>;
    using T = typename Of::Type;
    return {
        [](void* target, const void*, Numbers& to) { to = (static_cast<T*>(target)->*get)(); },
        [](void* target, const void*, const Numbers& from) { (static_cast<T*>(target)->*set)(from.As<typename Of::Value>()); }};
}
template <auto get, auto set> Tween MethodsTween(const Ref<Entity>& what, const Numbers& to, double seconds) {
    static constexpr TweenProperty property = MethodsProperty<get, set>();
    return NewTween(what, property, nullptr, to, seconds);
}

}  // namespace rt
