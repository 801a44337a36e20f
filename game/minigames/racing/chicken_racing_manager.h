// The root of the race scene. It plays back a paid race at double speed, requests the result when the first chicken reaches the
// goal, shows the server's ranking, and returns to the scene that the race was started from.
#pragma once
#include "game/minigames/forward.h"
#include "game/ui/screen.h"

namespace game {

class ChickenRacingSceneArguments : public SceneArgumentBase {
public:
    ChickenRacingSceneArguments(SceneArguments prevSceneArg, int raceClass)
        : PrevSceneArgs(std::move(prevSceneArg)), RaceClass(raceClass) {
        nextSceneName = "chicken_racing_scene";
        BgIndex = 14;
    }

    const SceneArguments PrevSceneArgs;  // the scene to return to, with the screens to reopen there
    const int RaceClass;
};

class ChickenRacingManager : public NorvaneSceneBase {
    COMPONENT(ChickenRacingManager, NorvaneSceneBase)
    FIELDS(raceChickenManager, cameraManager)

public:
    static constexpr int QUEST_INDEX = 620;

    void OnEnterScene(SceneArguments arguments, Action<> onSceneReady) override;
    void OnExitScene(Action<> onCompleted) override;

private:
    Shared<ChickenRacingData> data() const;  // each response replaces it
    void Init();
    void OnReady();
    void OnBegin();
    Routine AnnounceStart();
    void StartRace();
    void OnFirstChickenGoal();
    void RequestRacingResult(Action<> onCompleted = {});
    void OnRaceFinish(float finishTime);
    Routine StartWaitForResult();
    void ShowRaceResult();
    void ExitScene();

    Ref<RaceChickenManager> raceChickenManager;
    Ref<ChickenRacingCameraManager> cameraManager;

    Ref<UIChickenRacingMain> uiChickenRacingMain;
    int raceClass = 0;
    SceneArguments prevSceneArgs;
    bool waitForFinish = true;  // until the camera has pulled back
    ScopedSwitch raceSpeed;
};

}  // namespace game
