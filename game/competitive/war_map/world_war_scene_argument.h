// Scene arguments for the world war map, including the view to restore after a battle.
#pragma once
#include "framework/core/scene/scene_argument.h"
#include "game/common.h"

namespace game {

class WorldWarSceneArgument : public SceneArgumentBase {
public:
    static constexpr const char* SceneName = "world_war";
    explicit WorldWarSceneArgument(std::string previous) {
        prevSceneName = std::move(previous);
        nextSceneName = SceneName;
        BgIndex = 10;
    }
    // The way back from a battle, which restores the view of the map.
    WorldWarSceneArgument(const SceneArgumentBase& previous, Vector3 position, Vector3 rotation, Vector3 scale, bool zoomIn)
        : CameraPos(position), CameraRotate(rotation), CameraScale(scale), ZoomIn(zoomIn) {
        prevSceneName = previous.PrevSceneName();
        nextSceneName = previous.NextSceneName();
    }

    Vector3 CameraPos, CameraRotate, CameraScale;
    bool ZoomIn = false;
};

}  // namespace game
