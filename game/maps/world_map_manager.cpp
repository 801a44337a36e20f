#include "game/maps/world_map_manager.h"

#include "game/maps/home/ui_world_map_main.h"
#include "game/maps/map_utils.h"
#include "game/maps/world/ui_world.h"
#include "game/platform/accounts/third_party_login.h"
#include "game/shell/daily_marks.h"
#include "game/shell/fatal_errors.h"
#include "game/ui/common/tutorial_manager.h"

namespace game {

REGISTER(WorldMapManager)

void WorldMapManager::OnEnterScene(SceneArguments arguments, Action<> onSceneReady) {
    sceneArguments = DynamicCast<WorldMapSceneArgument>(arguments);
    if (!sceneArguments) sceneArguments = MakeShared<WorldMapSceneArgument>("", "");

    int deckTutorial = GameTable::ParameterDataInt("FIRST_DECK_TUTORIAL");
    if (IsLogin && !Game::PlayerData()->records->IsTutorialDone(deckTutorial)) {
        TutorialManager::instance().Init();
        sceneArguments->TutorialId = deckTutorial;
    } else if (TutorialManager::CheckExist()) {
        TutorialManager::instance().LeaveFocusModeAfterSkip();
    }
    auto arrive = [=, this](UIWorldMapMain& home) { RunOrShowFatalError([&] { Arrive(home, onSceneReady); }); };
    Game::UIManager().GetUICanvas<UIWorldMapMain>(UIWorldMapMain::AssetName, {this, arrive});
}

void WorldMapManager::Arrive(UIWorldMapMain& home, const Action<>& onSceneReady) {
    bool playUnlock = sceneArguments->PlayUnlock;  // the chapter list clears it, possibly inside the fetch
    auto showList = [=](UIWorld& list) {
        list.Open();
        onSceneReady();
    };
    if (playUnlock) home.Open();
    if (!playUnlock || !WithScreen<UIWorld>(showList)) onSceneReady();

    auto openHome = [&] {
        if (!playUnlock) home.Open();
    };
    if (sceneArguments->TutorialId > 0) {
        openHome();
        ReplayUiCommands(*this, *sceneArguments);
        if (StartPendingTutorial(*sceneArguments, {})) home.Lock();
        if (IsLogin) ReportGameStart(true);
    } else if (TutorialManager::IsRunning()) {
        sceneArguments->UiCommands.clear();  // the tutorial goes on from the home screen
        openHome();
        home.Lock();
    } else if (!sceneArguments->UiCommands.empty()) {
        openHome();
        ReplayUiCommands(*this, *sceneArguments);
    } else if (playUnlock) {
        return;  // start-up windows would cover the unlock; they come with the next arrival
    } else if (IsLogin) {
        Welcome(home);
    } else {
        home.Open({EWorldMapAction::LoginReward}, {});
    }
}

void WorldMapManager::Welcome(UIWorldMapMain& home) {
    using enum EWorldMapAction;
    IsLogin = false;
    if (!IsDailyDue(PlayerPrefsKey::SHOW_FIRST_BUY_TIME)) home.Open({LoginReward}, {});
    else home.Open({LoginReward, FirstPackage, FirstBuy, Announcement}, {});
    Game::EventManager().SendEvent(EUIEvent::UpdateDefenseList);
    ReportGameStart(false);
}

void WorldMapManager::ReportGameStart(bool hasTutorial) {
    auto& player = *Game::PlayerData();
    Game::EventLogProcessor().SendEvent(EventLogPoint::GameStart, player.userId, player.accountId, player.stats->level,
                                        player.stats->name, ServerAPI::server_id,
                                        ServerAPI::serverData ? ServerAPI::serverData->name : std::string(),
                                        Preferences::GetText(VaskThirdPartyLogin::THIRD_PARTY_ID), hasTutorial);
}

}  // namespace game
