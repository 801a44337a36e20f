// One step of the animation that a TweenPlayer plays, as declared in a template.
#pragma once
#include "framework/forward.h"
#include "runtime/base/class.h"
#include "runtime/base/entity.h"
#include "runtime/base/fields.h"

namespace Norvane {

// Created by class name: {"class": "ImageAlphaTweener", "target": "panel/icon", "start": 0, "end": 1, "duration": 0.3}
class ITweener : public Entity {
    CLASS(ITweener, Entity)
    FIELDS()

public:
    virtual std::string TweenerLabel() const = 0;
    virtual void AddTask(const Sequence& sequence) = 0;
    virtual void BeforePlayBackward() {}
    virtual void BeforePlayForward() {}
    // Called when the template is loaded: logs and repairs invalid settings.
    virtual void SetUp(const std::string& /*where*/) {}
};

}  // namespace Norvane
