// The camera of the world war map. It slides when pushed, and has a near and a far preset, each with its own bounds.
#pragma once
#include "game/ui/screen.h"
#include "runtime/physics/body.h"

namespace game {

class WorldWarCamera : public SceneMainCamera {
    COMPONENT(WorldWarCamera, SceneMainCamera)
    FIELDS(camRigidbody)

public:
    static inline Ref<WorldWarCamera> Instance;  // null outside the world war scene

    void AddForce(Vector3 force);  // an instant change of velocity
    // The callbacks receive whether the camera has ended close to the ground.
    void ZoomByPreset(bool isFar, Action<bool> onZoomFinish);
    void FixSelfPos();  // clamps the position to the bounds of the preset

    Ref<Body> camRigidbody;
    bool IsFar = false;

protected:
    void Awake() override;
    void LateUpdate() override;

private:
    static constexpr float zoomAmount = 0.4f;
    static constexpr float camera_Y_Min = 10, camera_Y_MidValue = 13, camera_Y_Max = 18;
    static constexpr float camera_X_FarMin = -2.5f, camera_X_FarMax = 2.5f, camera_Z_FarMin = -19, camera_Z_FarMax = -8;
    static constexpr float camera_X_NearMin = -6.5f, camera_X_NearMax = 6.5f, camera_Z_NearMin = -16, camera_Z_NearMax = 0;

    bool IsClose() const { return GetTransform().LocalPosition().y <= camera_Y_MidValue; }
    Vector3 Clamped(Vector3 position) const;

    std::optional<Vector3> slideFrom;  // the previous position, while it is sliding

public:
    // Unused interface (docs/architecture.md)
    void ZoomByDelta(float pinchDelta, Action<bool> onZoomFinish);
};

}  // namespace game
