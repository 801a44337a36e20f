// How the device is held: its tilt and orientation, and the orientation that the game asks of the screen.
#pragma once
#include "runtime/base/math.h"

namespace rt {

enum class DeviceOrientation { Unknown, Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight, FaceUp, FaceDown };
enum class ScreenOrientation { Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight, AutoRotation };

struct OrientationState {
    // Gravity in units of g: x is to the right of the screen, y up, z out of it. At rest the device is upright.
    Vector3 acceleration{0, -1, 0};
    DeviceOrientation device = DeviceOrientation::LandscapeLeft;
    ScreenOrientation screen = ScreenOrientation::AutoRotation;  // a desktop window keeps its shape

    // Leans the device in a direction, as the arrow keys do on a desktop; (0, 0) returns to the rest position.
    void Tilt(Vector2 direction);
};

OrientationState& DeviceOrientationState();

}  // namespace rt
