// Helpers for the lobbies of the mini-games: class tabs, the way back from a game's own scene, and the reward popup.
#pragma once
#include "game/maps/area_map_scene_argument.h"
#include "game/maps/world/ui_world.h"
#include "game/ui/common/request_utils.h"
#include "game/ui/screen.h"

namespace game {

// Runs the tab's handler even if that tab is already on. Classes are numbered from 1.
inline void SelectClassTab(NorvaneToggleGroup& tabs, int classNumber) {
    tabs.ResetAllToggle();
    tabs.NotifyToggles(classNumber - 1);
}

// The arguments of the current scene. A chapter map gets new ones, so that it does not celebrate its last cleared quest again.
inline SceneArguments SceneToReturnTo() {
    auto& current = Game::SceneManager().SceneArgument();
    auto area = DynamicCast<AreaMapSceneArgument>(current);
    if (!area) return current;
    return MakeShared<AreaMapSceneArgument>(area->MainStoryData, area->UseIntro, 0);
}

// When the scene is entered, it opens the chapter list and then passes the command to the lobby.
template <class Lobby> void ReopenLobbyIn(SceneArgumentBase& scene, const std::string& command) {
    scene.UiCommands.push_back(MakeShared<UICanvasCommand<UIWorld>>(UIWorld::AssetName, std::vector<std::string>{"open"}));
    scene.UiCommands.push_back(MakeShared<UICanvasCommand<Lobby>>(Lobby::AssetName, std::vector{command}));
}

// Only displays the reward: the server has granted it with the game's result.
inline void ShowMiniGameReward(int itemId, int amount) {
    constexpr auto notice = "1648", addedToInventory = "2026";
    OpenRewardPopup(notice, addedToInventory, {{itemId, amount}}, true);
}

}  // namespace game
