// The home scene. For now it is a view of the land.
#pragma once
#include "framework/core/scene/scene_manager.h"
#include "game/common.h"

namespace game {

class WorldMapManager : public NorvaneSceneBase {
    COMPONENT(WorldMapManager, NorvaneSceneBase)
    FIELDS()

public:
    static inline bool IsLogin = false;  // the player has just come in, and is to be welcomed

    void OnEnterScene(SceneArguments arguments, Action<> onSceneReady) override;
    void OnExitScene(Action<> onCompleted) override { onCompleted(); }
};

}  // namespace game
