// The home scene. Currently a stub that only shows the landscape.
#pragma once
#include "framework/core/scene/scene_manager.h"
#include "game/common.h"

namespace game {

class WorldMapManager : public NorvaneSceneBase {
    COMPONENT(WorldMapManager, NorvaneSceneBase)
    FIELDS()

public:
    static inline bool IsLogin = false;  // set right after login, until the welcome sequence runs

    void OnEnterScene(SceneArguments arguments, Action<> onSceneReady) override;
    void OnExitScene(Action<> onCompleted) override { onCompleted(); }
};

}  // namespace game
