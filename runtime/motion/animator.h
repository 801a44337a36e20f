// Plays the animations of a figure, sign or panel. A requested state takes effect in the next animator pass; the events of
// its clip call methods of this object's components.
#pragma once
#include "runtime/motion/animator_graph.h"
#include "runtime/object/component.h"

namespace rt {

// Without a graph it is a placeholder: every requested state, trigger and clip exists, lasts one second and holds its last
// pose. Use Expect to declare a state that follows another one automatically.
class Animator : public Component {
    COMPONENT(Animator, Component)
    FIELDS(motions, speed, unscaled)

public:
    float speed = 1;
    bool unscaled = false;  // ignores the time scale
    void SetGraph(AnimatorGraphPtr to);
    // In a placeholder, the second state automatically follows the first. An empty first state means the initial state.
    void Expect(AnimatorId first, AnimatorId second);

    // A trigger acts in the next animator pass, never inside the call.
    void SetTrigger(AnimatorId id);
    void ResetTrigger(AnimatorId id);
    void SetInt(AnimatorId id, int to) { SetFloat(id, float(to)); }
    void SetFlag(AnimatorId id, bool on) { SetFloat(id, on); }
    void SetFloat(AnimatorId id, float to);
    float GetFloat(AnimatorId id) const;
    bool Has(AnimatorId parameter) const;
    bool HasState(AnimatorId id) const;

    // Switches immediately, starting at a normalized time: 1 is the last pose.
    void Play(AnimatorId state, double fraction = 0);
    void PlayAt(AnimatorId state, double seconds);
    void Hold(bool on) { held = on; }  // freezes the current pose
    void Rebind();                     // resets the state and the parameters

    bool IsIn(AnimatorId state) const { return current.id == state; }
    double NormalizedTime() const;  // 1 at the end of the clip; keeps growing afterwards
    const std::vector<AnimationClip>& Clips() const;
    double ClipLength(std::string_view name) const;  // 0 if there is no such clip

    // For skinned meshes, which compute their pose only when they are rendered. The clip is null in a state without one.
    struct ClipPosition {
        const AnimationClip* clip = nullptr;
        float time = 0;  // wrapped or clamped to the clip's length
    };
    ClipPosition CurrentClip() const;
    // Where the last state was interrupted, and its remaining weight in the cross-fade: 1 at first, then down to 0.
    ClipPosition PreviousClip() const { return previous; }
    float PreviousWeight() const;

    template <class T> std::vector<T*> Behaviours() {
        Prepare();
        std::vector<T*> all;
        for (auto& [state, behaviour] : behaviours)
            if (auto* one = dynamic_cast<T*>(behaviour.get())) all.push_back(one);
        return all;
    }

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    friend void StepAnimators();
    struct Current {
        AnimatorId id;
        const AnimatorState* state = nullptr;  // null in a placeholder
        const AnimationClip* clip = nullptr;
        double time = 0;
        double raisedUntil = -1;  // events up to this time have been raised
        double shown = -1;        // time of the pose last applied
        double quietUntil = 0;    // before this time a step has nothing to raise, apply or switch
        double rate = 1;          // of the state and its speed parameter
        bool entered = false;
        unsigned number = 0;  // incremented by every state change
    };
    bool IsPlaceholder() const { return !motions || motions->value.states.empty(); }
    double Length() const { return current.clip ? current.clip->length : IsPlaceholder() ? 1 : 0; }
    void UpdateRate();
    double QuietUntil() const;
    AnimatorId First() const;
    AnimatorId Next() const;
    void Prepare();  // lazy: the first use may come from another component's Awake
    void Begin();
    void Go(AnimatorId state, double time = 0);
    bool Unchanged(unsigned number) { return Ref<Animator>(this) && current.number == number; }  // no callback changed the state
    void Notify(void (StateBehaviour::*what)(Animator&));
    void Step(double passed);
    void ApplyTriggers();
    void Advance(double passed);
    void CallEvents();
    void CallEvent(const ClipEvent& event);
    void Show();

    AnimatorGraphPtr motions;
    Current current;
    ClipPosition previous;
    bool prepared = false, held = false, listed = false;
    std::vector<AnimatorId> triggers;
    std::vector<std::pair<AnimatorId, float>> values;
    std::vector<std::pair<AnimatorId, AnimatorId>> expected;
    std::vector<std::pair<AnimatorId, Polymorphic<StateBehaviour>>> behaviours;
    std::vector<Ref<Object>> parts;  // targets of the clip's tracks
};

// Called once per frame.
void StepAnimators();

}  // namespace rt
