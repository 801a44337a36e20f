/*
 * Moves the war map camera by pushes and zooms. AddForce hands the motion to the body and notes
 * where the slide began; LateUpdate then limits each frame's position until the body rests. Zooms
 * move the transform directly and are not held to the horizontal bounds.
 */
#include "game/competitive/war_map/world_war_camera.h"

namespace game {

REGISTER(WorldWarCamera)

void WorldWarCamera::Awake() {
    SceneMainCamera::Awake();
    Instance = this;
}

void WorldWarCamera::AddForce(Vector3 force) {
    camRigidbody->velocity += force;
    // A push during a slide keeps the earlier position, which LateUpdate still needs as its limit.
    if (!slideFrom) slideFrom = GetTransform().Position();
}

// The bounds only stop a slide outwards. They do not pull back a camera that a zoom has left outside, so that zooming out and
// in again returns to the same position.
void WorldWarCamera::LateUpdate() {
    if (!slideFrom) return;
    Vector3 position = GetTransform().Position(), inside = Clamped(position);
    for (auto axis : {&Vector3::x, &Vector3::z}) {
        // The allowed range reaches from the bound to the previous position. With a far bound of
        // 2.5 and a camera at 6.5 it is 2.5 to 6.5; after a move to 5.5 it shrinks to 2.5 to 5.5.
        auto [low, high] = std::minmax(inside.*axis, *slideFrom.*axis);
        position.*axis = std::clamp(position.*axis, low, high);
    }
    GetTransform().SetPosition(position);
    slideFrom = position;
    if (camRigidbody->velocity == Vector3()) slideFrom.reset();
}

void WorldWarCamera::ZoomByPreset(bool isFar, Action<bool> onZoomFinish) {
    auto& eye = GetTransform();
    // Rotation().x is a quaternion component, not an angle. A pure pitch of 49.5 degrees gives
    // sin(24.75°) = 0.419, acos 1.139 and a distance of about 9.1. The clamp keeps rounding errors
    // out of acos.
    float distance = 8 * std::acos(std::clamp(eye.Rotation().x, -1.f, 1.f));
    Vector3 target = eye.Position() + eye.Rotation() * Vector3(0, 0, isFar ? -distance : distance);
    MoveWorld(&eye, target, 0.4).OnComplete({this, [=, this] { onZoomFinish(IsClose()); }});
    // The bounds switch at once, while the move still runs for 0.4 seconds.
    IsFar = isFar;
}

void WorldWarCamera::ZoomByDelta(float pinchDelta, Action<bool> onZoomFinish) {
    if (pinchDelta == 0) return;
    Vector3 position = GetTransform().LocalPosition();
    // Only the sign of the pinch counts, as each call moves by zoomAmount. At a height limit the
    // camera stays put, but the callback still runs.
    double pinch = pinchDelta * Clock::Delta();
    if (pinch > 0 && position.y <= camera_Y_Max - zoomAmount) position.y += zoomAmount;
    if (pinch < 0 && position.y >= camera_Y_Min + zoomAmount) position.y -= zoomAmount;
    GetTransform().SetLocalPosition(position);
    onZoomFinish(IsClose());
}

void WorldWarCamera::FixSelfPos() { GetTransform().SetPosition(Clamped(GetTransform().Position())); }

Vector3 WorldWarCamera::Clamped(Vector3 p) const {
    if (IsFar) return {std::clamp(p.x, camera_X_FarMin, camera_X_FarMax), p.y, std::clamp(p.z, camera_Z_FarMin, camera_Z_FarMax)};
    return {std::clamp(p.x, camera_X_NearMin, camera_X_NearMax), p.y, std::clamp(p.z, camera_Z_NearMin, camera_Z_NearMax)};
}

}  // namespace game
