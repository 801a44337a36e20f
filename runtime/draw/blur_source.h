// Captures a blurred image of the screen at the end of every frame while enabled. Dialogs use it as their dimmed
// background.
#pragma once
#include "runtime/draw/texture.h"
#include "runtime/object/component.h"

namespace rt {

class BlurSource : public Component {
    COMPONENT(BlurSource, Component)
    FIELDS(steps)

public:
    // The latest capture, null before the first. Each capture is a new texture, so callers may keep it.
    const TexturePtr& Image() const { return image; }

private:
    void OnEnable() override;
    void OnDisable() override;
    void Take();

    int steps = 5;  // more steps give a stronger blur
    TexturePtr image;
};

}  // namespace rt
