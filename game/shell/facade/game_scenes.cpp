/*
 * Moves the player between main scenes and back to the start-up scene. A load runs as a named
 * routine on the Game object: it raises the switch panel, waits for the background image, then
 * hands the arguments to the scene manager. A restart is a second named routine that waits for a
 * running switch, drops a load still waiting for its image, clears the session and then takes the
 * same load path. The routine names, the leaving flag and the scene manager's state together tell
 * whether a switch or restart is under way.
 */
#include "game/shell/facade/game_scenes.h"

#include "framework/core/scene/scene_main_camera.h"
#include "framework/core/scene/scene_manager.h"
#include "framework/core/time/time_manager.h"
#include "framework/net/web_request_utils.h"
#include "framework/ui/ui_manager.h"
#include "game/maps/area_map_scene_argument.h"
#include "game/maps/area_ui/ui_area_map_main.h"
#include "game/player/records/server_general_data.h"
#include "game/server/server_api.h"
#include "game/shell/bootup_scene_argument.h"
#include "game/shell/game.h"
#include "game/shell/per_session.h"
#include "game/shell/ui_root.h"
#include "game/tables/battle/quest_table.h"
#include "game/tables/game_table.h"
#include "game/tables/story/main_story_table.h"
#include "game/ui/common/controls/ui_player_touch_handler.h"
#include "game/ui/common/tutorial_manager.h"
#include "game/ui/common/ui_switch_scene.h"
#include "runtime/base/format.h"
#include "runtime/base/log.h"
#include "runtime/content/bundles.h"
#include "runtime/draw/camera.h"
#include "runtime/files/files.h"
#include "runtime/files/preferences.h"
#include "runtime/frame/clock.h"
#include "runtime/frame/routine.h"
#include "runtime/object/scene.h"

namespace game {

// The previous scene is the one the current argument was heading for; with no argument yet, it
// counts as bootup. Coming from castle gives BgIndex 1, coming from bootup gives -1.
BootupSceneArgument::BootupSceneArgument(bool isBackFromTutorialStage) : IsBackFromTutorialStage(isBackFromTutorialStage) {
    constexpr const char* bootup = "bootup";
    auto& current = Game::SceneManager().SceneArgument();
    prevSceneName = current ? current->NextSceneName() : bootup;
    nextSceneName = bootup;
    BgIndex = prevSceneName == bootup ? -1 : 1;
    LogInfo(Format("prevSceneName={0}, nextSceneName={1}, bgIndex={2}", prevSceneName, nextSceneName, BgIndex));
}

namespace {

constexpr const char *loading = "load scene", *restarting = "restart";
PerSession<bool> leaving;  // a restart is waiting for a scene switch; that scene must stay covered

// The arguments are taken by value because the routine outlives the call that started it.
Routine StartLoadScene(SceneArguments arguments) {
    auto& panel = UIRoot::Instance()->SwitchScene();
    panel.SetActive(true);
    auto frame = Clock::Frame();
    co_await panel.LoadImg(arguments->BgIndex);
    if (Clock::Frame() == frame) co_await NextFrame();  // a cached image must not let a second call in this frame through
    Game::SceneManager().LoadMainScene(arguments);
}

// Resets the global switches that an interrupted flow may have left on.
void ReleaseControls() {
    if (auto* camera = SceneMainCamera::Instance()) camera->Cam().SetLayers(0);
    EnableInput();
    auto& time = *Engine::TimeManager();
    time.Resume();  // while paused, the new time scale would not apply
    time.SetGlobalTimeScale(1);
    Game::Connecting(false);
}

void LeaveSession() {
    LogWarning("ReStart 檢查是否有資源要釋放");  // checks for resources to free
    if (TutorialManager::CheckExist()) TutorialManager::instance().Abort();
    ReleaseControls();
    Game::SaveCacheData();
    ServerAPI::EndChatSystem();
    // The scene lives a few frames longer, and its coroutines must not run without player data.
    if (auto* scene = World::Find<Norvane::NorvaneSceneBase>()) StopRoutines(scene);
    Engine::Restart();
    Game::ClearData();
    Game::InitAudioTracks();
    UIRoot::Instance()->InitEvent();
    if (auto* touchHandler = Game::TouchHandler()) touchHandler->SetUpdateHandler();
    Game::SetClickEffectVisible(true);
}

// Covers the last phase of a restart, when its routine has ended and the scene manager is
// switching to bootup. A return from the tutorial stage uses the same argument type but does not
// count, so ReStart still works during it.
bool IsRestarting() {
    auto* next = dynamic_cast<BootupSceneArgument*>(Game::SceneManager().SceneArgument().get());
    return Game::SceneManager().IsSwitching() && next && !next->IsBackFromTutorialStage;
}

Routine RunReStart() {
    leaving = true;
    co_await Until([] { return !Game::SceneManager().IsSwitching(); });
    // A load still waiting for its image would otherwise go on to its old destination, and its
    // name would make LoadScene refuse the load of bootup.
    StopRoutines(Game::Instance(), loading);
    LeaveSession();
    // LeaveSession must have put leaving back to false by now, or LoadScene would return at once.
    Game::LoadScene(MakeShared<BootupSceneArgument>(false));
    co_await Until([] { return !FindRoutine(Game::Instance(), loading).Alive(); });  // the loading image loads first
}

}  // namespace

void GameScenes::LoadScene(SceneArguments sceneArguments) {
    if (*leaving) return;
    StartRoutine(Game::Instance(), loading, IfRunning::Refuse, StopWhen::Destroyed, StartLoadScene(std::move(sceneArguments)));
}
bool GameScenes::IsLoadingScene() {
    // The three cases follow one another: a restart waiting its turn, a load waiting for its
    // image, and the scene manager's own switch.
    return *leaving || FindRoutine(Game::Instance(), loading).Alive() || Game::SceneManager().IsSwitching();
}
void GameScenes::ReStart() {
    if (!IsRestarting()) StartRoutine(Game::Instance(), restarting, IfRunning::Refuse, StopWhen::Destroyed, RunReStart());
}

void GameScenes::UpdateLoadingImg() { UIRoot::Instance()->SwitchScene().UpdateLoadingImg(); }

void GameScenes::GotoAreaMap(int questId) {
    auto quest = GameTable::Quest->Find(questId);
    if (!quest || quest->QuestType != EQuestType::AreaMapStage) {
        LogError(Format("任務ID[{0}]任務不屬於主線任務無法跳轉。", questId));  // not a story quest
        return;
    }
    auto area = DynamicCast<AreaMapSceneArgument>(Game::SceneManager().SceneArgument());
    // The story index is the quest ID without its last two digits, so quest 1203 belongs to story
    // 12. If that story's map is already open, it only zooms to the quest; otherwise the map scene
    // is loaded.
    auto* screen = area && area->MainStoryData->Index == questId / 100 ? World::Find<UIAreaMapMain>() : nullptr;
    if (screen) screen->ZoomInAndOpenQuest(questId);
    else LoadScene(MakeShared<AreaMapSceneArgument>(GameTable::MainStory->Get(questId / 100), questId));
}

void GameScenes::ClearPlayerLocalData() {
    if (TutorialManager::CheckExist()) TutorialManager::instance().ClearCache();
    Preferences::DeleteAll();
    if (auto& general = Game::ServerGeneralData()) general->ClearLeaderboardCdnTime();
}

void GameScenes::ClearCacheAndRestart() {
    // The logged result is that of the bundles alone, and the restart follows whether or not they
    // were cleared.
    bool cleared = Bundles::Clear();
    for (auto* folder : {"gacha", "video", "table"}) DeleteTree(WebRequestUtils::CachePath(folder));
    DeleteTree(DataFolder() + "/" + game::ServerGeneralData::CACHE_FILE);
    LogInfo(Format("ClearCache is success: {0}", cleared));
    ReStart();
}

}  // namespace game
