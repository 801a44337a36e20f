// On a flat camera: takes a blurred picture of the screen at the end of every frame while it is enabled. What opens above a
// dimmed background asks it for one.
#pragma once
#include "runtime/draw/texture.h"
#include "runtime/object/component.h"

namespace rt {

class BlurSource : public Component {
    COMPONENT(BlurSource, Component)
    FIELDS(steps)

public:
    // The last one, none before the first. A new texture each time, so whoever shows it keeps it.
    const TexturePtr& Picture() const { return picture; }

private:
    void OnEnable() override;
    void OnDisable() override;
    void Take();

    int steps = 5;  // the more, the softer
    TexturePtr picture;
};

}  // namespace rt
