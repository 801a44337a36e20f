/*
 * Brings up the area scene in a fixed order. OnEnterScene checks the arguments, publishes the
 * manager in Game::AreaMapManager and loads the chapter's map on top. StartUp then finds the map's
 * controllers, opens the main screen, builds the quests and replays UI commands, waiting for each
 * slow step through a Completion or a tied routine. CheckTutorial ends the start-up by unlocking
 * the screen and starting a tutorial or sending a shop event. tutorialWait is held from entry
 * until that point or until an error.
 */
#include "game/maps/area/area_map_manager.h"

#include "game/battle/ui/clear/ui_area_clear.h"
#include "game/maps/area/area_map_animator_controller.h"
#include "game/maps/area/area_map_camera_controller.h"
#include "game/maps/area/quest_container.h"
#include "game/maps/area_ui/ui_area_map_main_collab.h"
#include "game/maps/map_utils.h"
#include "game/ui/common/tutorial_manager.h"
#include "game/ui/shop/offers/mall_pop_up_manager.h"

namespace game {

REGISTER(AreaMapManager)

UIAreaMapMain& AreaMainUI() { return *Game::AreaMapManager->UIManager().MainUI; }

void AreaMapUIManager::OpenMainUI(bool hasTutorial, Action<> onCompleted) {
    auto show = [=, this](UIAreaMapMain& screen) {
        // Set before Init and the callback, because AreaMainUI() reads it.
        MainUI = &screen;
        screen.Init();
        // A screen shown locked stays so until CheckTutorial unlocks it.
        if (hasTutorial) screen.ShowLocked();
        else screen.Open();
        onCompleted();
    };
    bool isCollab = Game::AreaMapManager->MainStoryData()->Type == EMainStoryType::Collab;
    Game::UIManager().GetUICanvas<UIAreaMapMain>(isCollab ? UIAreaMapMainCollab::AssetName : UIAreaMapMain::AssetName,
                                                 {this, show});
}

void AreaMapUIManager::OpenClearUI(Action<> onClose) {
    // Shared because the screen's callback can outlive this call. Input returns when the screen
    // arrives.
    auto inputOff = MakeShared<ScopedInputOff>();
    auto show = [=](UIAreaClear& screen) {
        inputOff->Release();
        screen.Init();
        screen.Open(onClose);
    };
    // Without a screen nothing would ever close, so the caller is told at once and can go on.
    if (!WithScreen<UIAreaClear>(show)) onClose();
}

void AreaMapManager::OnEnterScene(SceneArguments arguments, Action<> onSceneReady) {
    sceneArguments = DynamicCast<AreaMapSceneArgument>(arguments);
    // Leaves before the global reference changes; onSceneReady is not called in this case.
    if (!sceneArguments) {
        LogError("::AreaMapManager:: 傳入的arguments無法轉型成AreaMapSceneArgument。");  // wrong type of arguments
        return;
    }
    tutorialWait = ScopedTutorialWait();
    Preferences::SetInt("RemainTutorial", 0);
    // Must be set before StartUp runs, since OpenMainUI reads the chapter through it.
    Game::AreaMapManager = this;
    auto startUp = [=, this] { StartRoutine(this, "start-up", IfRunning::Refuse, StopWhen::Destroyed, StartUp(onSceneReady)); };
    Game::SceneManager().LoadAdditiveScene(MainStoryData()->SceneIndex, {this, startUp});
    Game::PlayBGM(MainStoryData()->BGM, 1);
}

// Input goes off only here, so that the error box of a map that fails to load can be pressed. The loading screen covers
// the time before.
Routine AreaMapManager::StartUp(Action<> onSceneReady) {
    auto onError = [this] {
        tutorialWait.Release();
        Game::ShowFatalError();
    };
    // Installed before the steps that can fail, so the exception thrown further down also ends in
    // onError.
    co_await OnError({this, onError});
    ScopedInputOff inputOff;
    co_await NextFrame();  // the map's Start hooks lock the zones first

    questContainer = World::Find<game::QuestContainer>();
    mapAnimatorController = World::Find<AreaMapAnimatorController>();
    cameraController = World::Find<AreaMapCameraController>();

    Completion opened;
    uiManager.OpenMainUI(sceneArguments->TutorialId > 0, opened.Callback());
    co_await opened.Wait();

    Completion ready;
    // Captures by reference work here because the locals live in the coroutine's frame while it is
    // suspended.
    auto reportReady = [&] {
        ready.Set();
        onSceneReady();
    };
    co_await RunTied(this, questContainer->Init(sceneArguments, {&ready, reportReady}));
    // Init can end without reporting ready. Going on would leave a half-built map, so this takes
    // the error path.
    if (!ready.IsSet()) throw std::runtime_error("the map could not be built: " + MainStoryData()->SceneIndex);

    // Commands may need the screen and the quests, so they wait until both exist.
    ReplayUiCommands(*this, *sceneArguments);
    CheckTutorial();
}

void AreaMapManager::CheckTutorial() {
    EnableInput();
    uiManager.MainUI->Unlock();
    // Released before the pending tutorial is started below, so the wait does not hold it up.
    tutorialWait.Release();

    // A tutorial takes precedence over the shop event. With TutorialId 0 and cleared 12, the event
    // carries 12 unless that quest ends its chapter; with cleared 0 nothing is sent.
    int cleared = sceneArguments->ClearQuestIndex;
    if (sceneArguments->TutorialId > 0) {
        StartPendingTutorial(*sceneArguments, {uiManager.MainUI.get(), &UIAreaMapMain::Unlock});
    } else if (cleared >= 1 && !IsLastQuestOfChapter(cleared)) {  // the chapter list reports a chapter's last quest
        MallPopUpManager::instance().SendEvent(EmallEventType::QuestClear, {cleared});
    }
}

}  // namespace game
