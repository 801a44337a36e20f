/*
 * Runs the race scene from entry to exit as a chain of callbacks: the opening shot leads to the
 * announcement, the announcement to StartRace, and the runners' goal events to the request and the
 * result view. The ranking appears only when the camera has pulled back, which clears
 * waitForFinish, and the player data holds a filled rankDic. The race speed is held in raceSpeed
 * and has to be released on each way out of the race. Leaving goes through ExitScene, which does
 * nothing while a scene is already loading.
 */
#include "game/minigames/racing/chicken_racing_manager.h"

#include "game/battle/records/battle_result_data.h"
#include "game/competitive/war_map/world_war_scene_argument.h"
#include "game/maps/area_map_scene_argument.h"
#include "game/maps/world_map_scene_argument.h"
#include "game/minigames/racing/chicken_racing_camera_manager.h"
#include "game/minigames/racing/chicken_racing_event.h"
#include "game/minigames/racing/race_chicken_manager.h"
#include "game/minigames/racing/ui/ui_chicken_racing_main.h"
#include "game/shell/fatal_errors.h"
#include "game/ui/common/tutorial_manager.h"

namespace game {

REGISTER(ChickenRacingManager)

namespace {

// Null if the previous scene is not a map.
SceneArguments BackToMap(const SceneArguments& previous) {
    // The area map takes over only its story data, while the war map is copied together with its
    // camera position, rotation, scale and zoom.
    if (auto area = DynamicCast<AreaMapSceneArgument>(previous))
        return MakeShared<AreaMapSceneArgument>(area->MainStoryData, false, 0);
    if (DynamicCast<WorldMapSceneArgument>(previous)) return MakeShared<WorldMapSceneArgument>("", "");
    if (auto war = DynamicCast<WorldWarSceneArgument>(previous))
        return MakeShared<WorldWarSceneArgument>(*war, war->CameraPos, war->CameraRotate, war->CameraScale, war->ZoomIn);
    return nullptr;
}

}  // namespace

// Looked up at each call. StartWaitForResult polls through it, and a pointer kept from before the
// response would not show the new ranking.
Shared<ChickenRacingData> ChickenRacingManager::data() const {
    return Game::PlayerData()->chickenRacing->GetChickenRacingData(raceClass);
}

void ChickenRacingManager::OnEnterScene(SceneArguments arguments, Action<> onSceneReady) {
    using enum EChickenRacingEvent;
    if (TutorialManager::CheckExist() && !TutorialManager::IsRunning()) TutorialManager::ForceWait = false;
    OnRaceEvent(CHICKENRACING_FIRST_CHICKEN_GOAL, {this, &ChickenRacingManager::OnFirstChickenGoal});
    OnRaceEvent(CHICKENRACING_RACE_FINISH, {this, [this](const EventArguments& finish) { OnRaceFinish(*finish.Get<float>(0)); }});
    OnRaceEvent(CHICKENRACING_EXIT, {this, &ChickenRacingManager::ExitScene});
    OnRaceEvent(CHICKENRACING_INTERRUPT, {this, &ChickenRacingManager::ExitScene});

    RunOrShowFatalError([&] {
        auto race = DynamicCast<ChickenRacingSceneArguments>(arguments);
        raceClass = race->RaceClass;
        prevSceneArgs = race->PrevSceneArgs;
        // raceClass must be set by now, because Init reads data() through it. OnReady comes last,
        // since the opening shot that it plays leads on to the start of the race.
        Init();
        onSceneReady();
        OnReady();
    });
}

void ChickenRacingManager::OnExitScene(Action<> onCompleted) {
    // The scene lives a few frames longer, and must not start the race or show its result in that time.
    StopRoutines(this);
    // The player can leave in the middle of the race, before ShowRaceResult has released the
    // speed.
    raceSpeed.Release();
    Game::StopLoopSFX(0);
    onCompleted();
}

void ChickenRacingManager::Init() {
    waitForFinish = true;
    cameraManager->Init();
    raceChickenManager->Init(data());
    // uiChickenRacingMain stays null until this callback has run, which is why AnnounceStart waits
    // for it.
    WithScreen<UIChickenRacingMain>([self = Ref<ChickenRacingManager>(this)](UIChickenRacingMain& screen) {
        self->uiChickenRacingMain = &screen;
        screen.Open();
    });
}

void ChickenRacingManager::OnReady() { cameraManager->OnReady({this, &ChickenRacingManager::OnBegin}); }

void ChickenRacingManager::OnBegin() {
    cameraManager->OnBegin();
    StartRoutine(this, "start", IfRunning::Refuse, StopWhen::Destroyed, AnnounceStart());
}

Routine ChickenRacingManager::AnnounceStart() {
    co_await OnError({this, &ChickenRacingManager::ExitScene});
    // The opening shot can end before the models are loaded, and OnRaceStart reaches only the
    // runners that exist at that moment.
    co_await Until([this] { return uiChickenRacingMain && raceChickenManager->IsLoaded(); });
    uiChickenRacingMain->OnBegin(*data(), {this, &ChickenRacingManager::StartRace});
}

void ChickenRacingManager::StartRace() {
    // The announcement may end after the player has left, and the time scale must not be raised
    // while another scene loads.
    if (Game::IsLoadingScene()) return;
    raceSpeed = ScopedTimeScale(2);
    raceChickenManager->OnRaceStart();
    uiChickenRacingMain->OnRaceStart();
}

void ChickenRacingManager::OnFirstChickenGoal() {
    // Sent while the other runners are still on the track, so the response can arrive during the
    // rest of the race.
    RequestRacingResult();
    cameraManager->OnFirstChickenGoal({this, [this] { waitForFinish = false; }});
}

void ChickenRacingManager::RequestRacingResult(Action<> onCompleted) {
    UQuestResult request(*BattleResultData::GenerateChickenRacingData(QUEST_INDEX, raceClass));
    auto onResponse = [=, this](DQuestResult& response) {
        // OnFirstChickenGoal passes no callback. The waiting routine learns of success by polling
        // the player data instead.
        if (response.Succeeded()) onCompleted();
        else raceSpeed.Release();
    };
    ServerAPI::RequestQuestResult(request, {this, onResponse});
}

void ChickenRacingManager::OnRaceFinish(float finishTime) {
    uiChickenRacingMain->OnRaceFinish(finishTime);
    StartRoutine(this, "result", IfRunning::Refuse, StopWhen::Destroyed, StartWaitForResult());
}

// After a refused result this waits until the player leaves with the back key.
Routine ChickenRacingManager::StartWaitForResult() {
    co_await Seconds(3);
    // The camera or the server may be the later one. Both waits test a state and not an event, so
    // nothing is missed if it came about during the pause.
    co_await Until([this] { return !waitForFinish; });
    co_await Until([this] { return !data()->rankDic.empty(); });
    ShowRaceResult();
}

void ChickenRacingManager::ShowRaceResult() {
    Game::PlayLoopSFX("sou_064", 1);
    raceSpeed.Release();
    cameraManager->ShowRaceResult();
    raceChickenManager->ShowRaceResult(data());
    uiChickenRacingMain->ShowResultUI(data());
}

void ChickenRacingManager::ExitScene() {
    if (Game::IsLoadingScene()) return;  // a scene switch or a restart closes the reward popup, which reports an exit
    auto next = BackToMap(prevSceneArgs);
    if (next) {
        // The quest number under which the result was requested also finds the tutorial that
        // follows it.
        next->TutorialId = GameTable::Tutorial->FindAfterBattleTutorial(QUEST_INDEX);
        next->UiCommands = prevSceneArgs->UiCommands;
    }
    Game::LoadScene(next ? next : prevSceneArgs);
}

}  // namespace game
