// From one main scene to the next, and back to the very beginning.
#pragma once
#include "framework/core/scene/scene_argument.h"
#include "game/common.h"

namespace game {

struct GameScenes {
    // Behind the scene-switch panel. One at a time: a second call is ignored while the first still waits for its picture.
    static void LoadScene(SceneArguments sceneArguments);
    static bool IsLoadingScene();
    static void UpdateLoadingImg();
    static void GotoAreaMap(int questId);
    static void EnterFirstTutorialQuest();  // the battle of a new player, which leads back to the start-up

    // Back to the start-up, with nobody logged in. Settings stay. While a scene is on its way it waits for that, and a second
    // call during a restart does nothing.
    static void ReStart();
    static void ClearPlayerLocalData();
    static void ClearCacheAndRestart();
};

}  // namespace game
