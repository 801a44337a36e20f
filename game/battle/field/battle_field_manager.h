// Battle service that loads the field scene, builds the tiles and the camera, and routes the player's gestures to the camera.
#pragma once
#include "game/battle/battle_service.h"
#include "game/battle/field/battle_camera_controller.h"
#include "game/battle/field/battle_tile_controller.h"

namespace game {

class BattleFieldManager : public BattleService<BattleFieldManager>,
                           public IDragGestureHandler,
                           public IPinchGestureHandler,
                           public IUpdateHandler {
    COMPONENT(BattleFieldManager, BattleService<BattleFieldManager>)
    FIELDS()

public:
    static constexpr std::string_view Name = "IBattleFieldManager";

    Routine Init(BattleFieldData battleFieldData, Action<> onCompleted);
    const Shared<BattleTileController>& TileController() const { return tileController; }  // null until the scene has loaded

    void PlayCameraAnimation(Action<> onCompleted) { cameraController.Run(std::move(onCompleted)); }
    void PlayBattleVictoryAnimation(Action<> onComplete = {});  // does nothing in a defense quest
    void SwitchCameraMode(bool nearCameraMode) { cameraController.SwitchCameraMode(nearCameraMode); }
    void UpdateCameraPosition(Vector3 targetPos, float duration) {
        cameraController.UpdateCameraPosition(targetPos, duration, {});
    }

    void ProcessDragGesture(Vector2 dragDelta) override { cameraController.UpdateGestureDelta(dragDelta); }
    void ProcessPinchGesture(float pinchDelta) override { cameraController.ZoomInOutCamera(pinchDelta); }
    void OnUpdate() override;

protected:
    void OnEnable() override { Game::UpdateManager().AddUpdateHandler(this, CacheMethod::CacheUntilSceneExit); }
    void OnDisable() override;

private:
    void SetUpCamera();
    std::optional<BattleCrowd> FindCrowd() const;  // empty without units to watch

    BattleCameraController cameraController;
    Shared<BattleTileController> tileController;

public:
    // Unused interface (docs/architecture.md)
    BattleCameraController& CameraController() { return cameraController; }
};

}  // namespace game
