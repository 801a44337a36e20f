// The root of the home scene. It opens the home screen and decides what follows the arrival: a chapter unlock, a tutorial,
// screens to reopen, or the start-up windows.
#pragma once
#include "game/maps/forward.h"
#include "game/maps/world_map_scene_argument.h"
#include "game/ui/screen.h"

namespace game {

class WorldMapManager : public NorvaneSceneBase {
    COMPONENT(WorldMapManager, NorvaneSceneBase)
    FIELDS()

public:
    static inline bool IsLogin = false;  // set right after login, until the start-up windows have been queued

    void OnEnterScene(SceneArguments arguments, Action<> onSceneReady) override;
    void OnExitScene(Action<> onCompleted) override { onCompleted(); }

private:
    void Arrive(UIWorldMapMain& home, const Action<>& onSceneReady);
    static void Welcome(UIWorldMapMain& home);
    static void ReportGameStart(bool hasTutorial);

    Shared<WorldMapSceneArgument> sceneArguments;
};

}  // namespace game
