#include "runtime/device/posture.h"

namespace rt {

void Posture::Tilt(Vector2 direction) {
    acceleration = direction == Vector2() ? Posture().acceleration : Vector3(direction.x, direction.y, -0.5f).Normalized();
}

Posture& DevicePosture() {
    static Posture posture;
    return posture;
}

}  // namespace rt
