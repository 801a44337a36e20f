// An animator's data: clips, the states that play them, and the parameters that switch states.
//
//  {"parameters": [{"name": "attack"}, {"name": "attackSpeed", "kind": "Float", "value": 1}],
//   "clips": [{"name": "swing", "length": 0.8, "events": [{"time": 0.4, "method": "InvokeSkill"}],
//              "tracks": [{"path": "body/arm", "moves": "Rotation", "z": {"keys": [{"time": 0}, {"time": 0.4, "value": 90}]}}]}],
//   "states": [{"name": "idle"}, {"name": "attack", "clip": "swing", "next": "idle", "speedBy": "attackSpeed",
//               "behaviours": [{"class": "AttackBehaviour"}]}]}
//
// The first state is the initial one. A state without a clip does not animate.
#pragma once
#include <string>
#include "runtime/base/class.h"
#include "runtime/base/entity.h"
#include "runtime/base/enumeration.h"
#include "runtime/base/ordered_map.h"
#include "runtime/base/shared.h"
#include "runtime/base/values.h"
#include "runtime/content/record.h"
#include "runtime/forward.h"
#include "runtime/motion/curve.h"

namespace rt {

// Identifies a parameter or a state by name or by name hash.
struct AnimatorId {
    AnimatorId() = default;
    AnimatorId(int hash) : hash(hash) {}
    AnimatorId(std::string_view name) : hash(int(HashOf(name))) {}
    AnimatorId(const std::string& name) : AnimatorId(std::string_view(name)) {}
    AnimatorId(const char* name) : AnimatorId(std::string_view(name)) {}
    friend bool operator==(AnimatorId, AnimatorId) = default;
    int hash = 0;
};

// Attached to a state and notified when an animator enters or exits it. Each animator has its own instances.
class StateBehaviour : public Entity {
    CLASS(StateBehaviour, Reflected)
    FIELDS()

public:
    virtual void OnStateEnter(Animator&) {}
    virtual void OnStateExit(Animator&) {}  // the animator still reports the state being exited
};

// Calls a method that a component of the animator's object lists in METHODS.
struct ClipEvent {
    float time = 0;
    std::string method, constant;
    FIELDS(time, method, constant)
};

// A track animates the child at its path, or the object itself. Axes without a curve are unchanged; missing angles are 0.
ENUM(Moves, Position, Rotation, Scale, Color, Alpha, Active)
struct ClipTrack {
    std::string path;
    Moves moves = Moves::Position;
    Curve x, y, z, w;  // red, green, blue, alpha for Color; Alpha and Active use x
    FIELDS(path, moves, x, y, z, w)
};

struct AnimationClip {
    std::string name;
    float length = 1;  // seconds
    bool loop = false;
    std::vector<ClipEvent> events;
    std::vector<ClipTrack> tracks;
    FIELDS(name, length, loop, events, tracks)
};

ENUM(ParameterKind, Trigger, Int, Float, Flag)
struct AnimatorParameter {
    std::string name;
    ParameterKind kind = ParameterKind::Trigger;
    float value = 0;        // initial value
    std::string state;      // target state of a trigger; defaults to the trigger's name
    mutable AnimatorId id;  // cached by AnimatorGraph
    FIELDS(name, kind, value, state)
};

struct AnimatorState {
    std::string name, clip, next;  // next: the state entered at the end; if empty, the last pose is held
    float speed = 1;
    std::string speedBy;  // a parameter that multiplies the speed
    std::vector<Polymorphic<StateBehaviour>> behaviours;
    mutable AnimatorId id;  // cached by AnimatorGraph
    FIELDS(name, clip, next, speed, speedBy, behaviours)
};

class AnimatorGraph {
public:
    std::vector<AnimatorParameter> parameters;
    std::vector<AnimationClip> clips;
    std::vector<AnimatorState> states;
    FIELDS(parameters, clips, states)
    void AfterRead();  // throws on a reference to an unknown clip, state or parameter

    const AnimatorState* FindState(AnimatorId id) const;
    const AnimatorParameter* FindParameter(AnimatorId id) const;
    const AnimationClip* FindClip(std::string_view name) const;
};
using AnimatorGraphPtr = Shared<Record<AnimatorGraph>>;

}  // namespace rt
