#include "runtime/device/orientation.h"

namespace rt {

void OrientationState::Tilt(Vector2 direction) {
    acceleration =
        direction == Vector2() ? OrientationState().acceleration : Vector3(direction.x, direction.y, -0.5f).Normalized();
}

OrientationState& DeviceOrientationState() {
    static OrientationState state;
    return state;
}

}  // namespace rt
