// All that an animator can show: clips, the states that play them, and the parameters that lead from state to state.
//
//  {"parameters": [{"name": "attack"}, {"name": "attackSpeed", "kind": "Float", "value": 1}],
//   "clips": [{"name": "swing", "length": 0.8, "events": [{"time": 0.4, "method": "InvokeSkill"}],
//              "tracks": [{"path": "body/arm", "moves": "Rotation", "z": {"keys": [{"time": 0}, {"time": 0.4, "value": 90}]}}]}],
//   "states": [{"name": "idle"}, {"name": "attack", "clip": "swing", "next": "idle", "speedBy": "attackSpeed",
//               "behaviours": [{"class": "AttackBehaviour"}]}]}
//
// The first state is where it begins. A state without a clip rests.
#pragma once
#include <string>
#include "runtime/base/class.h"
#include "runtime/base/entity.h"
#include "runtime/base/enumeration.h"
#include "runtime/base/ordered_map.h"
#include "runtime/base/shared.h"
#include "runtime/base/values.h"
#include "runtime/content/record.h"
#include "runtime/motion/curve.h"

namespace rt {

class Animator;

// A parameter or a state, by its name or by the hash of it.
struct MotionId {
    MotionId() = default;
    MotionId(int hash) : hash(hash) {}
    MotionId(std::string_view name) : hash(int(HashOf(name))) {}
    MotionId(const std::string& name) : MotionId(std::string_view(name)) {}
    MotionId(const char* name) : MotionId(std::string_view(name)) {}
    friend bool operator==(MotionId, MotionId) = default;
    int hash = 0;
};

// What stands on a state and hears when an animator enters and leaves it. Each animator has its own.
class StateBehaviour : public Entity {
    CLASS(StateBehaviour, Named)
    FIELDS()

public:
    virtual void OnStateEnter(Animator&) {}
    virtual void OnStateExit(Animator&) {}  // the animator still tells of the state that it leaves
};

// A call to a method that a component of the animator's object lists in METHODS.
struct ClipEvent {
    float time = 0;
    std::string method, constant;
    FIELDS(time, method, constant)
};

// Part: a child by its path, or the object itself. Axes without a curve are left alone; angles without one are 0.
ENUM(Moves, Position, Rotation, Scale, Color, Alpha, Active)
struct ClipTrack {
    std::string path;
    Moves moves = Moves::Position;
    Curve x, y, z, w;  // of a colour: red, green, blue, alpha; Alpha and Active use x
    FIELDS(path, moves, x, y, z, w)
};

struct MotionClip {
    std::string name;
    float length = 1;  // seconds
    bool loop = false;
    std::vector<ClipEvent> events;
    std::vector<ClipTrack> tracks;
    FIELDS(name, length, loop, events, tracks)
};

ENUM(ParameterKind, Trigger, Int, Float, Flag)
struct MotionParameter {
    std::string name;
    ParameterKind kind = ParameterKind::Trigger;
    float value = 0;    // at first
    std::string state;  // where a trigger leads, if the state is not called like it
    FIELDS(name, kind, value, state)
};

struct MotionState {
    std::string name, clip, next;  // next: where it goes on after its end; without one it rests there
    float speed = 1;
    std::string speedBy;  // a parameter that multiplies the speed
    std::vector<Own<StateBehaviour>> behaviours;
    FIELDS(name, clip, next, speed, speedBy, behaviours)
};

class Motions {
public:
    std::vector<MotionParameter> parameters;
    std::vector<MotionClip> clips;
    std::vector<MotionState> states;
    FIELDS(parameters, clips, states)
    void AfterRead();  // throws if something is named that is not there

    const MotionState* FindState(MotionId id) const;
    const MotionParameter* FindParameter(MotionId id) const;
    const MotionClip* FindClip(std::string_view name) const;
};
using MotionsPtr = Shared<Record<Motions>>;

}  // namespace rt
