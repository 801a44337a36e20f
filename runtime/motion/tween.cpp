/*
 * Plays tweens and sequences on the game, real or fixed clock. StepTweens and StepFixedTweens turn
 * the clock's progress into a new position; Seek opens a numbered traversal, and Travel passes the
 * loops, shows the value and raises callbacks. A value run writes to its target, while a sequence
 * moves its parts with the same Travel. The list owns top-level runs, and handles only refer to
 * them. Callbacks may change or end tweens at any point, so each stage checks whether its
 * traversal is still current, and ended runs stay allocated until stepping is over.
 */
#include "runtime/motion/tween.h"

#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/frame/clock.h"
#include "runtime/motion/tween_run.h"

#include <limits>

namespace rt {
namespace {

constexpr double instant = 1e-6;     // tolerance: frame times do not sum exactly
constexpr int maxTweenLoops = 1000;  // a longer jump skips the excess loops' callbacks

// A slot becomes null when its run moves into a sequence, so loops over the list must check for
// it.
std::vector<std::unique_ptr<TweenRun>> runs;  // top-level tweens only
// While stepping is set, the list may grow but not shrink. anyFixed stays set until ClearTweens.
bool stepping = false, anyFixed = false;
double fixedNow = 0;

double Now(TweenClock clock) {
    return clock == TweenClock::Game ? Clock::Game() : clock == TweenClock::Real ? Clock::Real() : fixedNow;
}

// Speed scales the delay as well as the motion. A clock that has gone back counts as no time
// passed.
void Advance(TweenRun& run) {
    double now = Now(run.clock), passed = std::max(now - run.lastClock, 0.0) * run.speed;
    run.lastClock = now;
    // Reverse playback skips the delay. Until it is over nothing is sought, so the start value is
    // not yet read and OnStart not yet raised.
    if (!run.backward && run.waited < run.delay) {
        run.waited += passed;
        if (run.waited < run.delay - instant) return;
        // What is left of the step goes to the motion: with a delay of 0.5 and steps of 0.2, the
        // third step reaches 0.6 and moves the tween by 0.1.
        passed = std::max(run.waited - run.delay, 0.0);
        run.waited = run.delay;
    }
    run.Seek(run.time + (run.backward ? -passed : passed), !run.backward, Calls::All);
}

void Step(bool (*due)(TweenClock)) {
    // A callback that steps the tweens again gets no nested pass.
    if (stepping) return;
    stepping = true;
    bool anyEnded = false;
    for (std::size_t i = 0, n = runs.size(); i < n; ++i) {  // tweens created during the loop start next frame
        // The pointer stays valid if a callback adds tweens and the vector reallocates, because
        // the runs are allocated separately.
        auto* run = runs[i].get();
        if (run && run->state == TweenRun::Playing && due(run->clock)) {
            try {
                if (run->IsOrphaned()) run->End(false);
                else Advance(*run);
            } catch (const std::exception& e) {
                run->Log(e);
                // Ending the run keeps a failing property from being tried and logged again each
                // frame.
                run->End(false);
            }
        }
        anyEnded |= !runs[i] || runs[i]->ended;
    }
    stepping = false;
    if (!anyEnded) return;
    // Destructors of captured state may call back into this module.
    std::vector<std::unique_ptr<TweenRun>> over;
    for (auto& run : runs)
        if (run && run->ended) over.push_back(std::move(run));
    // This also drops the slots emptied by Take. The ended runs are destroyed on return, when the
    // list is consistent again.
    std::erase(runs, nullptr);
}

// Matches by target or by owner. Parts of a sequence are not in the list, so a sequence is found
// by its own owner, not by the targets of its parts.
template <class F> void EachOf(const Ref<Entity>& of, F f) {
    for (std::size_t i = 0, n = runs.size(); i < n; ++i)
        if (auto* run = runs[i].get(); run && !run->ended && (run->target.Same(of) || (run->owned && run->owner.Same(of))))
            f(*run);
}

}  // namespace

// A newer Seek, Complete or Pause raises the root's number, so an older traversal still on the
// stack sees that it must stop.
bool Traversal::Over() const { return root.ended || root.traversals != number; }

double TweenRun::Total() const {
    // An endless tween of no length would never advance, so it counts as a single loop of length
    // 0.
    if (loops < 0 && length > instant) return std::numeric_limits<double>::infinity();
    return length * std::max(loops, 1);
}

bool TweenRun::HasNoCallbacks() const {
    return std::ranges::none_of(callbacks, [](auto& c) { return bool(c.call); });
}

bool TweenRun::IsOrphaned() const { return owned && !owner.Get(); }

void TweenRun::End(bool notify) {
    // Marking the run first makes a second End, even one from the Kill callback, do nothing. The
    // memory is freed later, by Step or ClearTweens.
    if (std::exchange(ended, true)) return;
    state = Over;
    InvalidateRefs();
    if (notify) Raise(On::Kill, {*this, traversals, Calls::Own});
}

void TweenRun::Raise(On what, const Traversal& traversal) {
    // Own limits the calls to the run on which the traversal began, which leaves out the parts of
    // a sequence.
    if (traversal.calls == Calls::None || (traversal.calls == Calls::Own && &traversal.root != this)) return;
    for (auto& callback : callbacks)
        if (callback.on == what) {
            try {
                callback.call();
            } catch (const std::exception& e) { Log(e); }
            // There is one callback per event, and the call may have changed the vector, so the
            // loop must not go on.
            return;
        }
}

void TweenRun::Log(const std::exception& e) const {
    auto* of = static_cast<Entity*>(target.Get());
    LogError(std::string("in a tween of ") + (of ? of->GetType().name : "null") + ": " + e.what());
}

void TweenRun::Seek(double to, bool forward, Calls calls) {
    Traversal traversal{*this, ++traversals, calls};
    Travel(to, forward, traversal);
    // Only the root of the traversal ends here; parts stay alive so that the sequence can loop or
    // go back.
    if (!traversal.Over() && place == AtEnd && !keep) End(calls != Calls::None);
}

void TweenRun::Travel(double to, bool forward, const Traversal& traversal) {
    double total = Total();
    // Snaps to the borders and clamps beyond them; a sequence passes parts negative positions and
    // ones past their end.
    to = to > total - instant ? total : to < instant ? 0 : to;
    bool atEnd = forward && to == total, atStart = !forward && to == 0;
    if (IsOrphaned()) {
        // The place is set even without a target, so that a sequence treats the part as passed.
        place = forward ? AtEnd : AtStart;
        return;
    }
    if (!BeginTraversal(forward, traversal)) return;
    double loopsDone = length > instant ? to / length : 0;
    // With 3 loops of length 1, position 2.25 is loop 2 at 0.25, but position 3 must be loop 2 at
    // 1 and not loop 3 at 0. The test for total > 0 lets a tween of no length show its start when
    // going back.
    bool atTop = atEnd || (to == total && total > 0);  // reverse playback starts at the end
    if (!PassLoops(atTop ? std::max(loops, 1) - 1 : int(std::min(loopsDone, 2e9)), forward, traversal)) return;
    // Set only now, because PassLoops moves the time to each loop border on the way.
    time = to;
    if (!ShowLoop(atTop ? 1 : loopsDone - loop, forward, traversal)) return;
    Raise(On::Step, traversal);
    if (traversal.Over() || (!atEnd && !atStart)) return;

    // The state is final before the callbacks run, so one of them can restart the tween; the check
    // before Complete or Rewind then stops this traversal.
    place = atEnd ? AtEnd : AtStart;
    state = Over;
    // PassLoops raises Loop between loops only, so the last loop is reported here.
    if (atEnd) Raise(On::Loop, traversal);
    if (!traversal.Over()) Raise(atEnd ? On::Complete : On::Rewind, traversal);
}

// This and the next two return false if the traversal must stop.
bool TweenRun::BeginTraversal(bool forward, const Traversal& traversal) {
    // The start value is read at the first movement, not at creation. It is kept after a rewind,
    // while OnStart is raised again.
    if (!std::exchange(prepared, true)) Prepare();
    bool first = std::exchange(place, Between) == AtStart;
    if (first && forward) Raise(On::Start, traversal);
    return !traversal.Over();
}

bool TweenRun::PassLoops(int to, bool forward, const Traversal& traversal) {
    // With callbacks, a jump from loop 0 to 5000 continues from loop 4000.
    if (traversal.calls != Calls::All) loop = to;  // no callbacks for intermediate loops
    else if (std::abs(to - loop) > maxTweenLoops) loop = to + (forward ? -maxTweenLoops : maxTweenLoops);
    while (loop != to) {
        // The border being crossed: going forward from loop 1 it is 2 * length, going backward 1 *
        // length.
        time = (loop + forward) * length;
        if (!ShowLoop(forward, forward, traversal)) return false;
        loop += forward ? 1 : -1;
        // A ping-pong loop begins where the last one ended; the other kinds have to return to the
        // opposite end first.
        if (kind != Loops::PingPong) NextLoop(forward, traversal);
        if (forward) Raise(On::Loop, traversal);
        if (traversal.Over()) return false;
    }
    return true;
}

bool TweenRun::ShowLoop(double fraction, bool forward, const Traversal& traversal) {
    // Odd loops run back: loop 1 at 0.25 shows 0.75. Easing is applied after the mirroring, so the
    // way back passes through the same values.
    bool reversed = kind == Loops::PingPong && loop % 2;
    double passed = reversed ? 1 - fraction : fraction;
    Show(ease == Ease::Custom && curve ? curve->At(float(passed)) : Eased(ease, passed), forward != reversed, traversal);
    return !traversal.Over() && !IsOrphaned();
}

TweenRun& TweenRun::TopLevel() {
    // Put has already worked the delay, loops and length into the sequence's timeline.
    if (sequence) throw std::logic_error("the times of a tween are fixed once it is part of a sequence");
    return *this;
}

void TweenRun::SetClock(TweenClock to) {
    clock = to;
    // Clocks have different readings, so the old one would count as a jump in time.
    lastClock = Now(clock);
}

void TweenRun::SetCall(On what, Action<> call) {
    // Keeps one entry per event; a second call replaces the first.
    auto found = std::ranges::find(callbacks, what, &Callback::on);
    if (found != callbacks.end()) found->call = std::move(call);
    else if (call) callbacks.push_back({what, std::move(call)});
}

void TweenRun::Play(bool back) {
    if (sequence) return;
    backward = back;
    // Time spent paused must not count as progress. A tween that is already playing keeps its
    // reading and loses nothing.
    if (state != Playing) lastClock = Now(clock);
    state = Playing;  // if already at the end, it completes again next frame and calls back
}

void TweenRun::Pause() {
    if (sequence || state != Playing) return;
    state = Paused;
    // Cancels the traversal in progress, so pausing from a callback also stops the calls that
    // would follow.
    ++traversals;
}

void TweenRun::Rewind(bool withDelay, Calls calls) {
    if (sequence) return;
    backward = false;
    // Without the delay, it is marked as already waited out.
    waited = withDelay ? 0 : delay;
    state = Over;
    // A tween that has not moved is left alone; seeking would read its start value too early.
    if (place != AtStart) Seek(0, false, calls);
}

void TweenRun::GoTo(double seconds) {
    if (sequence) return;
    if (seconds >= Total()) {
        Complete(Calls::Own);
        return;
    }
    // Going to 0 makes Travel set the state to Over, so a playing tween needs its state back to go
    // on.
    auto before = state;
    waited = delay;
    Seek(seconds, seconds >= time, Calls::None);
    if (!ended) state = before;
}

void TweenRun::Complete(Calls calls) {
    // A kept tween that is already complete does not call back again.
    if (sequence || (state == Over && place == AtEnd)) return;
    waited = delay;
    if (IsOrphaned()) {
        End(false);
        return;
    }
    if (Total() < std::numeric_limits<double>::infinity()) {
        Seek(Total(), true, calls);
        return;
    }
    // An endless tween has no final value: the target stays as it is, and only the state and
    // callbacks follow.
    Traversal traversal{*this, ++traversals, calls};
    place = AtEnd;
    state = Over;
    Raise(On::Complete, traversal);
    if (!traversal.Over() && !keep) End(calls != Calls::None);
}

void TweenRun::Kill(bool complete) {
    if (sequence) return;
    if (complete) Complete(Calls::Own);
    // Complete has already ended a tween that is not kept, and this second End then does nothing,
    // so OnKill is raised once.
    End(true);
}

ValueRun::ValueRun(const Ref<Entity>& of, const TweenProperty& property, Shared<const void> code, const TweenValue& to,
                   double seconds)
    : TweenRun(std::max(seconds, 0.0)), property(property), code(std::move(code)), to(to) {
    target = AnyRef(&*of, &*of);  // throws on null
}

TweenValue ValueRun::Read() const {
    TweenValue now;
    property.read(target.Get(), code.get(), now);
    return now;
}

TweenValue ValueRun::At(double fraction) const {
    // Returns the exact end, free of rounding. Other fractions may lie outside 0 to 1: from 10 to
    // 20, a fraction of 1.5 gives 25.
    if (fraction == 1) return to;
    TweenValue v = from;
    for (int i = 0; i < 4; ++i) v.at[i] += (to.at[i] - from.at[i]) * fraction;
    return v;
}

void ValueRun::Write(double fraction) const {
    if (void* object = target.Get()) property.write(object, code.get(), At(fraction));
}

void ValueRun::SetStart(const TweenValue& start, bool atOnce) {
    from = start;
    // Keeps Prepare from replacing the given start with the current value.
    fromGiven = true;
    if (atOnce) Write(0);
}

void ValueRun::SetEnd(const TweenValue& end) {
    to = end;
    // After Prepare nobody else would add the start to the new end; before it, Prepare still will.
    if (relative && prepared) AddStart();
}

void ValueRun::AddStart() {
    for (int i = 0; i < 4; ++i) to.at[i] += from.at[i];
}

void ValueRun::Prepare() {
    // The start must be known before it can be added to a relative end.
    if (!fromGiven) from = Read();
    if (relative) AddStart();
}

void ValueRun::Show(double fraction, bool, const Traversal&) {
    int whole = 0;  // completed additive loops, including those of enclosing sequences
    int each = 1;
    // Counts like digits: loop 1 of an additive tween with 3 loops, inside loop 2 of an additive
    // sequence, has 1 + 2 * 3 = 7 whole steps behind it.
    for (TweenRun* run = this; run; run = run->sequence) {
        if (run->kind != Loops::Incremental) continue;
        whole += run->loop * each;
        each *= std::max(run->loops, 1);
    }
    Write(fraction + whole);
}

namespace {

// A callback at a point in a sequence.
struct CallRun : TweenRun {
    // Having no length, it completes as soon as the sequence passes it going forward. It is not
    // the root, so Calls::Own skips it.
    explicit CallRun(Action<> call) : TweenRun(0) { callbacks.push_back({On::Complete, std::move(call)}); }
    // A pending call keeps the sequence going after the targets of the other parts are gone.
    bool IsOrphaned() const override { return HasNoCallbacks(); }
};

struct SequenceRun : TweenRun {
    SequenceRun() : TweenRun(0) {}

    struct Part {
        double start;
        std::unique_ptr<TweenRun> run;
        double End() const { return start + run->Total(); }
    };
    std::vector<Part> parts;  // sorted by start time
    double cursor = 0;        // current position on the timeline
    double latest = 0;        // start of the last added part

    void Put(double at, std::unique_ptr<TweenRun> run) {
        if (run->loops < 0) {
            LogWarning("an endless tween cannot be part of a sequence: it runs once");
            run->loops = 1;
        }
        // Stored without the delay, so that Join lines up with the requested time. Appending a
        // tween of length 1 and delay 0.5 at length 2 gives latest 2, start 2.5 and length 3.5.
        latest = at;
        at += run->delay;
        run->sequence = this;
        length = std::max(length, at + run->Total());
        // Parts with equal starts stay in the order they were added.
        parts.insert(std::ranges::upper_bound(parts, at, {}, &Part::start), {at, std::move(run)});
    }
    void End(bool notify) override {
        if (ended) return;
        for (auto& part : parts) part.run->End(false);
        TweenRun::End(notify);
    }
    bool IsOrphaned() const override {
        if (TweenRun::IsOrphaned()) return true;
        // An empty sequence would pass all_of, hence the first check. Callbacks of its own also
        // keep a sequence alive.
        return !parts.empty() && std::ranges::all_of(parts, [](auto& part) { return part.run->IsOrphaned(); }) &&
               HasNoCallbacks();
    }
    void Show(double fraction, bool up, const Traversal& traversal) override {
        // Easing may overshoot, but the timeline has no positions outside its length.
        double to = std::clamp(fraction, 0.0, 1.0) * length;
        // Easing can also run against the playback direction, so the actual movement decides.
        if (to != cursor) up = to > cursor;
        // A long step stops at every start and end of a part, so that callbacks run in order.
        while (traversal.calls == Calls::All) {
            double stop = NextStop(to, up);
            if (stop == to) break;
            Scroll(stop, up, traversal);
            if (traversal.Over()) return;
        }
        Scroll(to, up, traversal);
    }
    void NextLoop(bool forward, const Traversal& traversal) override {
        // Winds the parts back to the other end without callbacks, so that they play again in the
        // next loop. It keeps the root and number, so cancelling still works.
        Scroll(forward ? 0 : length, !forward, {traversal.root, traversal.number, Calls::None});
    }
    // Finds the nearest border strictly between the cursor and the goal, or the goal itself. With
    // parts at 0 to 1 and 1 to 2, moving from 0.5 to 1.8 stops at 1.
    double NextStop(double to, bool up) const {
        double stop = to;
        for (auto& part : parts)
            for (double at : {part.start, part.End()})
                if (up ? at > cursor && at < stop : at < cursor && at > stop) stop = at;
        return stop;
    }
    void Scroll(double to, bool up, const Traversal& traversal) {
        cursor = to;
        if (up) {
            for (std::size_t i = 0; i < parts.size() && parts[i].start <= to && !traversal.Over(); ++i)
                if (parts[i].run->place != AtEnd) parts[i].run->Travel(to - parts[i].start, true, traversal);
        } else {
            // Goes from the last part to the first, so that where parts share a target, the
            // earliest writes last. The test against the start catches parts of no length, whose
            // end is not above it.
            for (std::size_t i = parts.size(); i-- > 0 && !traversal.Over();)
                if (parts[i].run->place != AtStart && (to < parts[i].End() || to <= parts[i].start))
                    parts[i].run->Travel(to - parts[i].start, false, traversal);
        }
    }
};

// Removes the tween from the top-level list.
std::unique_ptr<TweenRun> Take(TweenRun& run) {
    // Leaves a null slot instead of erasing, because Step or EachOf may be going through the list
    // by index.
    for (std::size_t i = runs.size(); i-- > 0;)
        if (runs[i].get() == &run) return std::move(runs[i]);
    throw std::logic_error("a tween can be part of one sequence only");
}

}  // namespace

Tween AddTween(std::unique_ptr<TweenRun> run) {
    // SetClock replaces this reading when another clock is chosen.
    run->lastClock = Clock::Game();
    // Nothing else frees kept tweens whose target has been destroyed.
    if (runs.size() == runs.capacity())
        for (auto& old : runs)
            if (old && old->state != TweenRun::Playing && old->IsOrphaned()) old->End(false);
    return Tween(runs.emplace_back(std::move(run)).get());
}

Tween NewTween(const Ref<Entity>& target, const TweenProperty& property, Shared<const void> code, const TweenValue& to,
               double seconds) {
    return AddTween(std::make_unique<ValueRun>(target, property, std::move(code), to, seconds));
}

Sequence NewSequence() {
    auto run = std::make_unique<SequenceRun>();
    // The handle has to be made before the move empties the pointer.
    Sequence sequence(run.get());
    AddTween(std::move(run));
    return sequence;
}

template <class F> Sequence Sequence::With(F change) const {
    // The cast relies on a Sequence handle holding a SequenceRun, as NewSequence makes it.
    if (run) change(static_cast<SequenceRun&>(*run));
    return *this;
}

Sequence Sequence::Insert(double seconds, const Tween& part) const {
    return With([&](SequenceRun& line) {
        if (part) line.Put(seconds, Take(TweenRun::Of(part)));
    });
}
Sequence Sequence::Append(const Tween& part) const {
    return With([&](SequenceRun& line) { Insert(line.length, part); });
}
Sequence Sequence::Join(const Tween& part) const {
    return With([&](SequenceRun& line) { Insert(line.latest, part); });
}
Sequence Sequence::InsertCall(double seconds, Action<> call) const {
    return With([&](SequenceRun& line) { line.Put(seconds, std::make_unique<CallRun>(std::move(call))); });
}
Sequence Sequence::AppendCall(Action<> call) const {
    return With([&](SequenceRun& line) { InsertCall(line.length, std::move(call)); });
}
Sequence Sequence::AppendGap(double seconds) const {
    return With([&](SequenceRun& line) {
        // A Join after the gap starts together with it: at length 2, a gap of 1 gives latest 2 and
        // length 3.
        line.latest = line.length;
        line.length += seconds;
    });
}
Sequence Sequence::PrependGap(double seconds) const {
    return With([&](SequenceRun& line) {
        // Shifting the parts by one amount keeps them sorted.
        for (auto& part : line.parts) part.start += seconds;
        line.latest = 0;
        line.length += seconds;
    });
}

Tween::Tween(TweenRun* run) : run(run) {}

template <class F> Tween Tween::With(F change) const {
    // An empty handle is ignored, so a chain of settings needs no checks.
    if (run) change(*run);
    return *this;
}

Tween Tween::SetEase(Ease ease) const {
    return With([&](TweenRun& r) { r.ease = ease; });
}
Tween Tween::SetEase(Ease ease, const Curve& own) const {
    return With([&](TweenRun& r) {
        r.ease = ease;
        if (ease == Ease::Custom) r.curve = MakeShared<const Curve>(own);
    });
}
Tween Tween::SetDelay(double seconds) const {
    return With([&](TweenRun& r) { r.TopLevel().delay = seconds; });
}
Tween Tween::SetLoops(int times, Loops kind) const {
    return With([&](TweenRun& r) {
        r.TopLevel().loops = times;
        r.kind = kind;
    });
}
Tween Tween::SetLength(double seconds) const {
    return With([&](TweenRun& r) { r.TopLevel().length = seconds; });
}
Tween Tween::SetSpeed(double speed) const {
    // Read only by Advance, so it has no effect on a part of a sequence.
    return With([&](TweenRun& r) { r.speed = std::max(speed, 0.0); });
}
Tween Tween::SetUnscaled(bool on) const {
    return With([&](TweenRun& r) { r.SetClock(on ? TweenClock::Real : TweenClock::Game); });
}
Tween Tween::SetFixed() const {
    anyFixed = true;
    return With([&](TweenRun& r) { r.SetClock(TweenClock::Fixed); });
}
Tween Tween::SetRelative() const {
    // Prepare applies this once, so set it before the tween first moves.
    return With([&](TweenRun& r) { r.relative = true; });
}
Tween Tween::SetOwner(const Ref<Entity>& owner) const {
    return With([&](TweenRun& r) {
        r.owner = owner;
        // The flag tells an owner that has been destroyed, which ends the tween, from one that was
        // never given.
        r.owned = true;
    });
}
Tween Tween::Keep(bool on) const {
    return With([&](TweenRun& r) { r.keep = on; });
}

Tween Tween::From(const TweenValue& start, bool atOnce) const {
    return With([&](TweenRun& r) { r.SetStart(start, atOnce); });
}
Tween Tween::To(const TweenValue& end) const {
    return With([&](TweenRun& r) { r.SetEnd(end); });
}

Tween Tween::OnStart(Action<> call) const {
    return With([&](TweenRun& r) { r.SetCall(On::Start, std::move(call)); });
}
Tween Tween::OnStep(Action<> call) const {
    return With([&](TweenRun& r) { r.SetCall(On::Step, std::move(call)); });
}
Tween Tween::OnLoop(Action<> call) const {
    return With([&](TweenRun& r) { r.SetCall(On::Loop, std::move(call)); });
}
Tween Tween::OnComplete(Action<> call) const {
    return With([&](TweenRun& r) { r.SetCall(On::Complete, std::move(call)); });
}
Tween Tween::OnRewind(Action<> call) const {
    return With([&](TweenRun& r) { r.SetCall(On::Rewind, std::move(call)); });
}
Tween Tween::OnKill(Action<> call) const {
    return With([&](TweenRun& r) { r.SetCall(On::Kill, std::move(call)); });
}

Tween Tween::Play() const {
    return With([](TweenRun& r) { r.Play(r.backward); });
}
Tween Tween::PlayForward() const {
    return With([](TweenRun& r) { r.Play(false); });
}
Tween Tween::PlayBackward() const {
    return With([](TweenRun& r) { r.Play(true); });
}
Tween Tween::Pause() const {
    return With([](TweenRun& r) { r.Pause(); });
}
Tween Tween::Restart(bool withDelay) const {
    return With([&](TweenRun& r) {
        // Rewind leaves the state Over, so Play must follow; without the rewind, a finished tween
        // would complete again at once.
        r.Rewind(withDelay, Calls::None);
        r.Play(false);
    });
}
Tween Tween::Rewind(bool withDelay) const {
    return With([&](TweenRun& r) { r.Rewind(withDelay, Calls::Own); });
}
Tween Tween::GoTo(double seconds) const {
    return With([&](TweenRun& r) { r.GoTo(seconds); });
}
Tween Tween::Complete(Calls calls) const {
    return With([&](TweenRun& r) { r.Complete(calls); });
}
void Tween::Kill(bool complete) const {
    With([&](TweenRun& r) { r.Kill(complete); });
}

bool Tween::IsPlaying() const { return run && run->state == TweenRun::Playing; }
bool Tween::IsOver() const { return !run || run->state == TweenRun::Over; }
// Includes the loops but not the delay, and is infinite for an endless tween.
double Tween::Length() const { return run ? run->Total() : 0; }

void CompleteTweens(const Ref<Entity>& of, Calls calls) {
    EachOf(of, [&](TweenRun& run) { run.Complete(calls); });
}
void KillTweens(const Ref<Entity>& of, bool complete) {
    EachOf(of, [&](TweenRun& run) { run.Kill(complete); });
}

void StepTweens() {
    // When game time stands still, only tweens on the real clock are stepped, so the others raise
    // no OnStep.
    bool still = Clock::Delta() == 0;
    Step(still ? [](TweenClock clock) { return clock == TweenClock::Real; }
               : [](TweenClock clock) { return clock != TweenClock::Fixed; });
}

void StepFixedTweens() {
    // Advances even without fixed tweens, and before the step, so that they see the time of this
    // one.
    fixedNow += Clock::fixedStep;
    if (anyFixed) Step([](TweenClock clock) { return clock == TweenClock::Fixed; });
}

void ClearTweens() {
    for (auto& run : runs)
        if (run) run->End(false);
    // Step still indexes the list while stepping and removes the ended runs itself. Otherwise the
    // list is emptied before the runs are destroyed, so destructors that call back find it empty.
    if (!stepping) std::exchange(runs, {}).clear();
    anyFixed = false;
}

int CountTweens() {
    return int(std::ranges::count_if(runs, [](auto& run) { return run && !run->ended; }));
}

}  // namespace rt
