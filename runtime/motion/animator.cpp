/*
 * Runs the state machine behind clip playback. StepAnimators calls Step on the listed animators,
 * which either just adds time or hands over to Advance; that applies queued triggers, announces a
 * new state, raises the clip events passed, writes the pose and moves on at the clip's end. States
 * change through Go, which raises current.number; code that has called out to components or
 * behaviours compares that number before going on, since a callback may have switched the state.
 * State and clip pointers lead into the graph, so it must outlive their use.
 */
#include "runtime/motion/animator.h"

#include "runtime/base/log.h"
#include "runtime/base/number.h"
#include "runtime/base/type.h"
#include "runtime/frame/clock.h"
#include "runtime/object/object.h"
#include "runtime/object/transform.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/graphic.h"

#include <utility>

namespace rt {

REGISTER(StateBehaviour)
REGISTER(ClipEvent)
REGISTER(ClipTrack)
REGISTER(AnimationClip)
REGISTER(AnimatorParameter)
REGISTER(AnimatorState)
REGISTER(AnimatorGraph)
REGISTER(Animator)

[[maybe_unused]] static const bool placeholders =
    AddPlaceholders(Record<AnimatorGraph>::rtContent, "*",
                    [](const std::string&, const Type*) -> Shared<Content> { return MakeShared<Record<AnimatorGraph>>(); });

namespace {

constexpr int maxLoops = 100;  // limits the loops whose events one step raises

constexpr double crossFadeSeconds = 0.12;

std::vector<Ref<Animator>> active;

const AnimatorId none("");

// Hashes a name on its first lookup and keeps the result in the mutable id, so names must not
// change afterwards. Of two equal names the first wins.
template <class T> const T* FindById(const std::vector<T>& all, AnimatorId id) {
    for (auto& one : all) {
        if (one.id == AnimatorId()) one.id = one.name;
        if (one.id == id) return &one;
    }
    return nullptr;
}

}  // namespace

const AnimatorState* AnimatorGraph::FindState(AnimatorId id) const { return FindById(states, id); }
const AnimatorParameter* AnimatorGraph::FindParameter(AnimatorId id) const { return FindById(parameters, id); }
const AnimationClip* AnimatorGraph::FindClip(std::string_view name) const {
    auto found = std::ranges::find(clips, name, &AnimationClip::name);
    return found == clips.end() ? nullptr : &*found;
}

void AnimatorGraph::AfterRead() {
    auto check = [](bool exists, const std::string& owner, const char* what, const std::string& name) {
        if (!exists && !name.empty()) throw std::runtime_error(owner + " names " + what + " that does not exist: " + name);
    };
    for (auto& state : states) {
        check(FindClip(state.clip), state.name, "a clip", state.clip);
        check(FindState(state.next), state.name, "a state", state.next);
        check(FindParameter(state.speedBy), state.name, "a parameter", state.speedBy);
    }
    for (auto& p : parameters) {
        // Filled in before the check below, so a trigger without an explicit state needs a state
        // of its own name.
        if (p.kind == ParameterKind::Trigger && p.state.empty()) p.state = p.name;
        check(FindState(p.state), p.name, "a state", p.state);
    }
    // QuietUntil takes the first event not yet raised as the earliest one, which holds only in
    // time order. Events at the same time keep their order from the data.
    for (auto& clip : clips) std::ranges::stable_sort(clip.events, {}, &ClipEvent::time);
}

void Animator::SetGraph(AnimatorGraphPtr to) {
    current.clip = nullptr;  // it belongs to the old motions
    current.state = nullptr;
    motions = std::move(to);
    prepared = false;
    Prepare();
}

void Animator::Expect(AnimatorId first, AnimatorId second) { expected.emplace_back(first, second); }

void Animator::Prepare() {
    if (std::exchange(prepared, true)) return;
    behaviours.clear();
    if (motions)
        for (auto& state : motions->value.states)
            for (auto& behaviour : state.behaviours) behaviours.emplace_back(state.name, behaviour);
    Begin();
}

void Animator::OnEnable() {
    Prepare();
    if (!std::exchange(listed, true)) active.emplace_back(this);
}

// Restarts from the initial state when enabled again, unless another state is requested first. The interrupted state does
// not report its end.
void Animator::OnDisable() {
    // Parameter values are kept here, unlike in Rebind.
    triggers.clear();
    Begin();
}

void Animator::Rebind() {
    triggers.clear();
    // Must precede Begin, whose UpdateRate would otherwise still read the old speed parameter.
    values.clear();
    Begin();
}

void Animator::Begin() {
    // Keeps Go from reporting an exit for the state being dropped. `previous` is cleared after Go,
    // which has just stored the old clip there, so a restart does not cross-fade.
    current.entered = false;
    Go(First());
    previous = {};
}

AnimatorId Animator::First() const { return IsPlaceholder() ? none : AnimatorId(motions->value.states.front().name); }

AnimatorId Animator::Next() const {
    if (current.state) return current.state->next;
    for (auto& [first, second] : expected)
        if (first == current.id) return second;
    return none;
}

void Animator::SetTrigger(AnimatorId id) { triggers.push_back(id); }
void Animator::ResetTrigger(AnimatorId id) { std::erase(triggers, id); }

void Animator::SetFloat(AnimatorId id, float to) {
    auto found = std::ranges::find(values, id, &std::pair<AnimatorId, float>::first);
    if (found == values.end()) values.emplace_back(id, to);
    else if (std::exchange(found->second, to) == to) return;
    UpdateRate();
}

float Animator::GetFloat(AnimatorId id) const {
    for (auto& [known, value] : values)
        if (known == id) return value;
    auto* parameter = motions ? motions->value.FindParameter(id) : nullptr;
    return parameter ? parameter->value : 0;
}

bool Animator::Has(AnimatorId parameter) const { return IsPlaceholder() || motions->value.FindParameter(parameter); }
bool Animator::HasState(AnimatorId id) const { return IsPlaceholder() || motions->value.FindState(id); }

void Animator::Play(AnimatorId state, double fraction) {
    PlayAt(state, 0);
    // The old state's exit callback may have switched elsewhere, hence IsIn. Moving raisedUntil
    // along skips earlier events: fraction 0.25 of a 0.8 s clip starts at 0.2, and an event at 0.1
    // is not raised.
    if (fraction > 0 && IsIn(state)) current.time = current.raisedUntil = fraction * Length();
}

void Animator::PlayAt(AnimatorId state, double seconds) {
    Prepare();
    if (!HasState(state)) {
        LogError(Name() + ": its animator has no state " + std::to_string(state.hash));
        return;
    }
    Go(state);
    if (seconds > 0 && IsIn(state)) current.time = current.raisedUntil = seconds;
}

double Animator::NormalizedTime() const {
    double length = Length();
    return length > 0 ? current.time / length : 1;
}

const std::vector<AnimationClip>& Animator::Clips() const {
    static const std::vector<AnimationClip> empty;
    return motions ? motions->value.clips : empty;
}

double Animator::ClipLength(std::string_view name) const {
    if (IsPlaceholder()) return 1;
    auto* clip = motions->value.FindClip(name);
    return clip ? clip->length : 0;
}

Animator::ClipPosition Animator::CurrentClip() const {
    auto* clip = current.clip;
    if (!clip) return {};
    bool wraps = clip->loop && clip->length > 0;
    return {clip, float(wraps ? std::fmod(current.time, clip->length) : std::min<double>(current.time, clip->length))};
}

float Animator::PreviousWeight() const {
    // At 0.03 s into the new state the weight is 1 - 0.03 / 0.12 = 0.75. A held animator does not
    // blend.
    return previous.clip && !held ? float(std::clamp(1 - current.time / crossFadeSeconds, 0.0, 1.0)) : 0;
}

void Animator::UpdateRate() {
    if (!current.state) return;
    auto& parameter = current.state->speedBy;
    current.rate = double(current.state->speed) * (parameter.empty() ? 1 : GetFloat(parameter));
}

double Animator::QuietUntil() const {
    auto* clip = current.clip;
    if (!clip || !clip->tracks.empty() || (clip->loop && !clip->events.empty())) return 0;
    for (auto& event : clip->events)
        if (event.time > current.raisedUntil) return std::min(event.time, clip->length);
    return clip->loop || current.state->next.empty() ? std::numeric_limits<double>::infinity() : clip->length;
}

void Animator::Notify(void (StateBehaviour::*what)(Animator&)) {
    unsigned now = current.number;
    // Goes by index and checks the number after each call, because a callback may switch the state
    // or set another graph, which rebuilds this vector.
    for (std::size_t i = 0; i < behaviours.size() && Unchanged(now); ++i)
        if (behaviours[i].first == current.id) (behaviours[i].second.get()->*what)(*this);
}

// Leaves the current state and sets up `id`; Advance calls its OnStateEnter later. With a graph,
// `id` must exist in it, as the state is used unchecked: PlayAt tests this, and AfterRead has
// checked the targets of triggers and `next`.
void Animator::Go(AnimatorId id, double time) {
    unsigned before = current.number;
    if (std::exchange(current.entered, false)) Notify(&StateBehaviour::OnStateExit);
    // The exit callback has already requested another state, and that request wins.
    if (current.number != before) return;
    previous = CurrentClip();
    current = {.id = id, .time = time, .number = before + 1};
    parts.clear();
    if (IsPlaceholder()) return;
    current.state = motions->value.FindState(id);
    current.clip = motions->value.FindClip(current.state->clip);
    UpdateRate();
    if (!current.clip) return;
    // parts[i] is the target of tracks[i]. Show depends on this order and skips null targets.
    for (auto& track : current.clip->tracks)
        parts.emplace_back(track.path.empty() ? &GetObject() : GetObject().FindAnywhere(track.path));
}

void Animator::Step(double passed) {
    double time = current.time + passed * speed * current.rate;
    // Go resets quietUntil to 0, so unless time is negative, a new state's first step takes the
    // full path, which calls OnStateEnter.
    if (time < current.quietUntil && triggers.empty() && !held) current.time = time;
    else Advance(passed);
}

// Triggers set by the callbacks wait for the next pass.
void Animator::ApplyTriggers() {
    // Counts only the triggers queued on entry. Each is removed before Go, whose exit callback may
    // add or erase others. With two queued, the first target is passed through without callbacks,
    // as it was never entered.
    for (std::size_t count = triggers.size(); count > 0 && !triggers.empty(); --count) {
        AnimatorId trigger = triggers.front();
        triggers.erase(triggers.begin());
        auto* parameter = IsPlaceholder() ? nullptr : motions->value.FindParameter(trigger);
        if (IsPlaceholder()) Go(trigger);
        else if (parameter && !parameter->state.empty()) Go(parameter->state);
    }
}

void Animator::Advance(double passed) {
    auto keep = motions;  // a callback may replace them
    if (!held) ApplyTriggers();
    if (!std::exchange(current.entered, true)) Notify(&StateBehaviour::OnStateEnter);
    if (held) {
        Show();
        return;
    }
    current.time += passed * speed * current.rate;
    unsigned now = current.number;
    CallEvents();
    if (Unchanged(now)) Show();
    // Show can switch an object off, this one included, and OnDisable then restarts the state.
    if (!Unchanged(now)) return;
    // If OnStateEnter switched the state, the new one is not entered yet; quietUntil stays 0 so
    // that the next step announces it.
    if (current.entered) current.quietUntil = QuietUntil();
    if ((current.clip && current.clip->loop) || current.time < Length()) return;
    // The time past the end carries over: a 1 s state at 1.25 starts the next one at 0.25.
    if (auto next = Next(); next != none) Go(next, current.time - Length());
}

void Animator::CallEvents() {
    if (!current.clip || current.clip->events.empty()) return;
    auto& clip = *current.clip;
    unsigned now = current.number;
    // Stored before the calls, so an event whose method throws is not raised again. The window
    // excludes its start and includes its end; a fresh state begins at -1, which lets an event at
    // 0 through.
    double raisedUntil = std::exchange(current.raisedUntil, current.time), time = current.time;
    int first = 0, last = 0;
    // A 0.5 s loop played from the start to 1.1 covers loops 0 to 2, so an event at 0 is raised at
    // 0, 0.5 and 1.
    if (clip.loop && clip.length > 0) {
        last = ToInt(time / clip.length);
        first = std::max({0, ToInt(raisedUntil / clip.length), last - maxLoops});
    }
    for (int loop = first; loop <= last; ++loop)
        for (auto& event : clip.events) {
            double at = event.time + double(loop) * clip.length;
            if (at <= raisedUntil || at > time) continue;
            CallEvent(event);
            if (!Unchanged(now)) return;
        }
}

void Animator::CallEvent(const ClipEvent& event) {
    // A called method may destroy this animator or change the component list, so both are looked
    // at again on each pass. Every component that lists the method is called, not just the first.
    Ref<Animator> self = this;
    bool known = false;
    for (std::size_t i = 0; self && i < GetObject().Components().size(); ++i) {
        auto& c = *GetObject().Components()[i];
        auto* method = FindMethod(c.GetType(), event.method);
        if (!method) continue;
        known = true;
        method->call(c, {this, event.constant});
    }
    if (!known) LogError(Name() + " has no method " + event.method + ", which its clip calls");
}

void Animator::Show() {
    if (parts.empty()) return;
    float time = CurrentClip().time;
    if (std::exchange(current.shown, time) == time) return;
    unsigned now = current.number;
    // SetActive may run callbacks that change the state and rebuild `parts` for another clip.
    for (std::size_t i = 0; i < parts.size() && current.number == now; ++i) {
        auto& track = current.clip->tracks[i];
        if (!parts[i]) continue;
        auto put = [&](float& value, const Curve& curve) {
            if (!curve.Empty()) value = curve.At(time);
        };
        auto moved = [&](Vector3 v) {
            put(v.x, track.x), put(v.y, track.y), put(v.z, track.z);
            return v;
        };
        auto& t = parts[i]->GetTransform();
        switch (track.moves) {
            case Moves::Position: t.SetLocalPosition(moved(t.LocalPosition())); break;
            case Moves::Rotation: t.SetLocalRotation(Quaternion::Euler(moved({}))); break;
            case Moves::Scale: t.SetLocalScale(moved(t.LocalScale())); break;
            case Moves::Active: parts[i]->SetActive(track.x.At(time) >= 0.5f); break;
            case Moves::Alpha:
                if (auto* group = parts[i]->Get<CanvasGroup>()) group->SetAlpha(track.x.At(time));
                break;
            case Moves::Color:
                if (auto* graphic = parts[i]->Get<Graphic>()) {
                    Color c = graphic->GetColor();
                    put(c.r, track.x), put(c.g, track.y), put(c.b, track.z), put(c.a, track.w);
                    graphic->SetColor(c);
                }
        }
    }
}

void StepAnimators() {
    double scaled = Clock::Delta(), real = Clock::RealDelta();
    bool anyIdle = false;
    // The size is read once, so animators enabled during the pass start in the next frame. Removal
    // waits until after the loop to keep the indices valid.
    for (std::size_t i = 0, n = active.size(); i < n; ++i) {
        auto* animator = active[i].get();
        if (!animator || !animator->IsWorking()) {
            anyIdle = true;
            continue;
        }
        try {
            animator->Step(animator->unscaled ? real : scaled);
        } catch (const std::exception& e) { LogError("the animator of " + animator->Name() + ": " + e.what()); }
    }
    if (!anyIdle) return;
    std::erase_if(active, [](auto& animator) {
        if (animator && animator->IsWorking()) return false;
        if (animator) animator->listed = false;
        return true;
    });
}

}  // namespace rt
