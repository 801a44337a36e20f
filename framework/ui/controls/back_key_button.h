// Marks the button that closes a window inside a screen. While it can be tapped, the back key presses it instead of closing the
// whole screen.
#pragma once
#include "framework/forward.h"
#include "runtime/object/component.h"

namespace Norvane {

class BackKeyButton : public Component {
    COMPONENT(BackKeyButton, Component)
    FIELDS()

public:
    // Presses the frontmost one inside the screen; returns false if none can be tapped.
    static bool PressIn(const Object& screen);
};

}  // namespace Norvane
