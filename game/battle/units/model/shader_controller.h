// A hurt flash and a rim pulse for all materials under an object.
#pragma once
#include "game/common.h"
#include "runtime/motion/tween.h"
#include "runtime/object/object.h"

namespace game {

// Unused interface (docs/architecture.md)
class ShaderController {
public:
    explicit ShaderController(const Object& model);
    ShaderController(const ShaderController&) = delete;
    ~ShaderController() { Dispose(); }

    void PlayHurtEffect() { hurtEffect.Restart(); }
    void ShowRimEffect(bool show);  // only interrupts the hurt flash; the argument is unused
    void Dispose();

private:
    Sequence hurtEffect = NewSequence(), rimEffect = NewSequence();
};

}  // namespace game
