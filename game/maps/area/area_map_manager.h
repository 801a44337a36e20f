// The root of the area scene, which shows the map of one chapter. While it is loaded, Game::AreaMapManager refers to it.
#pragma once
#include "game/maps/area_map_scene_argument.h"
#include "game/maps/forward.h"
#include "game/ui/screen.h"

namespace game {

// Opens the screens of the area scene.
class AreaMapUIManager : public Entity {
public:
    void OpenMainUI(bool hasTutorial, Action<> onCompleted);
    void OpenClearUI(Action<> onClose);

    Ref<UIAreaMapMain> MainUI;
};

class IAreaMapManager {
public:
    virtual AreaMapUIManager& UIManager() = 0;

protected:
    ~IAreaMapManager() = default;
};

class AreaMapManager : public NorvaneSceneBase, public IAreaMapManager {
    COMPONENT(AreaMapManager, NorvaneSceneBase)
    FIELDS()

public:
    void OnEnterScene(SceneArguments arguments, Action<> onSceneReady) override;
    void OnExitScene(Action<> onCompleted) override { onCompleted(); }

    const Shared<const game::MainStoryData>& MainStoryData() const { return sceneArguments->MainStoryData; }
    const Ref<game::QuestContainer>& QuestContainer() const { return questContainer; }
    const Ref<AreaMapAnimatorController>& MapAnimatorController() const { return mapAnimatorController; }
    const Ref<AreaMapCameraController>& CameraController() const { return cameraController; }
    AreaMapUIManager& UIManager() override { return uiManager; }

private:
    Routine StartUp(Action<> onSceneReady);
    void CheckTutorial();

    Shared<AreaMapSceneArgument> sceneArguments;
    Ref<game::QuestContainer> questContainer;
    Ref<AreaMapAnimatorController> mapAnimatorController;
    Ref<AreaMapCameraController> cameraController;
    AreaMapUIManager uiManager;
    ScopedSwitch tutorialWait;  // until the map is ready
};

// The screen of the loaded area scene. Throws in any other scene.
UIAreaMapMain& AreaMainUI();

}  // namespace game
