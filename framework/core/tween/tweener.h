// What a template says of an animation: one step of the list that a TweenPlayer plays.
#pragma once
#include "runtime/base/class.h"
#include "runtime/base/entity.h"
#include "runtime/base/fields.h"

namespace rt {
class Sequence;
}

namespace Norvane {

using namespace rt;

// The kinds are made by name: {"class": "ImageAlphaTweener", "target": "panel/icon", "start": 0, "end": 1, "duration": 0.3}
class ITweener : public Entity {
    CLASS(ITweener, Entity)
    FIELDS()

public:
    virtual std::string TweenerLabel() const = 0;
    virtual void AddTask(const Sequence& sequence) = 0;
    virtual void BeforePlayBackward() {}
    virtual void BeforePlayForward() {}
    // When its template is loaded: mends what could not be played, and says so.
    virtual void SetUp(const std::string& /*where*/) {}
};

}  // namespace Norvane
