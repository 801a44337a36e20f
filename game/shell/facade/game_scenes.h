// Main scene switching and restart.
#pragma once
#include "framework/core/scene/scene_argument.h"
#include "game/common.h"

namespace game {

struct GameScenes {
    // Loads behind the scene-switch panel. A second call is ignored until the first has reached the scene manager.
    static void LoadScene(SceneArguments sceneArguments);
    static bool IsLoadingScene();
    static void UpdateLoadingImg();
    static void GotoAreaMap(int questId);

    // Logs out and returns to the start-up scene; settings are kept. Waits for a scene switch in progress, and a second
    // call during a restart does nothing.
    static void ReStart();
    static void ClearPlayerLocalData();
    static void ClearCacheAndRestart();
};

}  // namespace game
