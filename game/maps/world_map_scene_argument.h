// Scene arguments for the home scene, including the screen to reopen.
#pragma once
#include "framework/core/scene/scene_argument.h"

namespace game {

class WorldMapSceneArgument : public Norvane::SceneArgumentBase {
public:
    static constexpr const char* SceneName = "world_map_scene";
    static constexpr const char* SceneNameWorldWar = "world_war";  // as the previous scene

    WorldMapSceneArgument(std::string prevScene, std::string lastUIName) {
        prevSceneName = std::move(prevScene);
        nextSceneName = SceneName;
        sceneBaseUIName = std::move(lastUIName);
    }

    bool PlayUnlock = false;  // opens the chapter list, which shows the next chapter being unlocked
};

}  // namespace game
