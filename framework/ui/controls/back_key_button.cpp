/*
 * Turns a back key press into a tap at the centre of the first marked button that would really
 * receive one.
 */
#include "framework/ui/controls/back_key_button.h"

#include "runtime/base/type.h"
#include "runtime/input/event_system.h"
#include "runtime/object/object.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/rect_transform.h"

namespace Norvane {

REGISTER(BackKeyButton)

bool BackKeyButton::PressIn(const Object& screen) {
    constexpr int backKeyTouch = -2;  // no finger has this id
    for (auto* button : screen.GetAllInChildren<BackKeyButton>(false)) {
        Vector2 pixel = CanvasToPixel(button->GetTransform().AsRect()->WorldBox().Center());
        // A button covered by something else is skipped, so the key cannot press what a finger
        // could not reach.
        if (EventSystem::PressTargetAt(pixel) != &button->GetObject()) continue;
        EventSystem::Press(backKeyTouch, pixel);
        EventSystem::Release(backKeyTouch, pixel);
        return true;
    }
    return false;
}

}  // namespace Norvane
