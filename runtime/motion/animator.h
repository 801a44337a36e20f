// Plays the motions of a figure, a sign or a panel. Asked for a state, it shows it from the next animator pass on; then its
// clip's events call the components of this object.
#pragma once
#include "runtime/motion/motions.h"
#include "runtime/object/component.h"

namespace rt {

// Without motions it is a stand-in: it has every state, trigger and clip that it is asked for, one second long, and rests
// at the end. Who waits for a state that nobody asks for says so with Expect.
class Animator : public Component {
    COMPONENT(Animator, Component)
    FIELDS(motions, speed, unscaled)

public:
    float speed = 1;
    bool unscaled = false;  // goes on while the game stands still
    void SetMotions(MotionsPtr to);
    // In a stand-in the second state follows the first by itself; a first one without a name is where it begins.
    void Expect(MotionId first, MotionId second);

    // A trigger acts in the next animator pass, never inside the call.
    void SetTrigger(MotionId id);
    void ResetTrigger(MotionId id);
    void SetInt(MotionId id, int to) { SetFloat(id, float(to)); }
    void SetFlag(MotionId id, bool on) { SetFloat(id, on); }
    void SetFloat(MotionId id, float to);
    int GetInt(MotionId id) const { return int(GetFloat(id)); }
    bool GetFlag(MotionId id) const { return GetFloat(id) != 0; }
    float GetFloat(MotionId id) const;
    bool Has(MotionId parameter) const;
    bool HasState(MotionId id) const;

    // At once, from that part of its length on: 1 is its last pose.
    void Play(MotionId state, double share = 0);
    void PlayAt(MotionId state, double seconds);
    void Hold(bool on) { held = on; }  // the pose stays as it is
    void Rebind();                     // back to where it began, parameters too

    bool IsIn(MotionId state) const { return current.id == state; }
    double NormalizedTime() const;  // 1 at the end, and more after it
    const std::vector<MotionClip>& Clips() const;
    double ClipLength(std::string_view name) const;  // 0 if there is no such clip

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
        MotionId id;
        const MotionState* state = nullptr;  // none in a stand-in
        const MotionClip* clip = nullptr;
        double time = 0;
        double told = -1;   // events up to here have been called
        double shown = -1;  // the pose that its parts have
        bool entered = false;
        unsigned number = 0;  // grows with every change
    };
    bool StandIn() const { return !motions || motions->value.states.empty(); }
    double Length() const { return current.clip ? current.clip->length : StandIn() ? 1 : 0; }
    double Rate() const;
    MotionId First() const;
    MotionId Next() const;
    void Prepare();  // the first user does it, which may be another component's wake hook
    void Begin();
    void Go(MotionId state, double time = 0);
    bool Still(unsigned number) { return Ref<Animator>(this) && current.number == number; }  // nobody who was called changed it
    void Tell(void (StateBehaviour::*what)(Animator&));
    void Step(double passed);
    void CallEvents();
    void CallEvent(const ClipEvent& event);
    void Show();

    MotionsPtr motions;
    Current current;
    bool prepared = false, held = false, listed = false;
    std::vector<MotionId> triggers;
    std::vector<std::pair<MotionId, float>> values;
    std::vector<std::pair<MotionId, MotionId>> expected;
    std::vector<std::pair<MotionId, Own<StateBehaviour>>> behaviours;
    std::vector<Ref<Object>> parts;  // that the clip's tracks move
};

// Once a frame.
void StepAnimators();

}  // namespace rt
