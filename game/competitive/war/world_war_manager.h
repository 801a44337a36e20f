// The root of the world war scene. It builds the map, opens the camp choice or the lobby, and refreshes the war detail at the end
// of each ten-minute cycle, until the season ends or the daily maintenance begins.
#pragma once
#include "game/competitive/forward.h"
#include "game/competitive/war_map/grid.h"
#include "runtime/draw/stage/lighting.h"

namespace game {

class WorldWarManager : public NorvaneSceneBase, public IUpdateHandler {
    COMPONENT(WorldWarManager, NorvaneSceneBase)
    FIELDS(HexGridBuilder, lighting)

public:
    static constexpr int RefreshInterval = 600;  // the length of a cycle, in seconds
    static constexpr int UpdateDelay = 3;        // requests begin this many seconds before its end
    static inline Ref<WorldWarManager> Ins;

    static void LeaveToWorldMap();

    void OnEnterScene(SceneArguments arguments, Action<> onSceneReady) override;
    void OnExitScene(Action<> onCompleted) override;
    void OnUpdate() override {}

    int UpdateRemainTime() const;  // the seconds left in the cycle

    void CheckTimeCache();  // uses the cached detail if it belongs to this cycle
    void CheckWorldWarTimeStamp(bool force);
    void WorldWarTimer();
    Routine ReGetWarDetail();
    void CheckCampData(bool updateCamp);
    void UpdateData(Shared<DGetWarDetail> detail);
    bool CheckRankChange();
    void CheckCycleResult();
    void PlayTilesWinLoseEffect();
    void CheckTutorial();

protected:
    void Awake() override { Ins = this; }
    void Start() override;
    void OnDestroy() override;

private:
    Routine LoadMap();
    void ReadMaintenanceWindow();
    void UpdateCycleTimes();
    void OnWarDetail(DGetWarDetail& response);
    void Refuse(const char* messageId, const char* reason);
    void StopRefreshing(const char* reason);
    void OpenCampChoice();
    void FetchLobby();
    void ShowLobby(UIWorldWarLobby& lobby);
    void PlaceCamera() const;
    void PlayEntryTutorial() const;

    Ref<Grid> HexGridBuilder;
    Ref<SceneLighting> lighting;

    SceneArguments curArgumentBase;
    Grid::Layout curWorldWarData;
    Shared<WorldWarInfo> curWorldWarInfo;                     // null without a season
    std::int64_t curWarTime = 0, nextWarTime = 0;             // the current cycle, in Unix seconds
    std::int64_t maintainStartTime = 0, maintainEndTime = 0;  // both belong to the window
    int getDataErrorFailTimes = 0;                            // since the last success
    int pendingRequests = 0;
    bool hasStopped = false;  // no further requests are sent
    bool isLobbyOpen = false;
    bool isNewsOpen = false;  // of a new cycle
    bool isCameraClose = false;
    ScopedSwitch tutorialWait;  // until the lobby or the camp choice is open
    EWorldWar_BlockAreaType curArea = EWorldWar_BlockAreaType::A;
    Action<> onLobbyUIComplete, tutorialCb;
    Shared<AppTimer> worldwarTimer;
    std::vector<const Type*> closeClass, keepClass;  // of the screens at a cycle change

public:
    // Unused interface (docs/architecture.md)
    void CheckReward() { CheckCycleResult(); }
    void AfterZoom(bool isCloseCam) { isCameraClose = isCloseCam; }
};

}  // namespace game
