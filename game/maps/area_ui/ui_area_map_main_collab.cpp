#include "game/maps/area_ui/ui_area_map_main_collab.h"

#include "game/maps/area/area_map_manager.h"
#include "game/maps/area/quest_container_collab.h"
#include "game/maps/world_map_scene_argument.h"
#include "game/ui/common/tutorial_manager.h"
#include "game/ui/shop/offers/ui_collab.h"

namespace game {

REGISTER_SCREEN(UIAreaMapMainCollab, UIAreaMapMainCollab::AssetName)

void UIAreaMapMainCollab::Init() {
    InitNavigation();
    auto event = Game::GetCollabData(*Game::AreaMapManager->MainStoryData());
    if (!event) return;
    auto deadline = ToText(DateTimeUtils::UnixToDataTimeLocal(event->endTime), "yyyy/MM/dd HH:mm");
    collabDeadlineText->SetText(Game::GetMessage("3532", deadline));  // "Until {0}"
}

bool UIAreaMapMainCollab::WantsStationTag() const { return TutorialManager::CheckExist(); }

void UIAreaMapMainCollab::ZoomOut() {
    UIAreaMapMain::ZoomOut();
    if (auto* container = dynamic_cast<QuestContainerCollab*>(questContainer.get())) container->HideDailyQuests();
}

void UIAreaMapMainCollab::OnBackButtonClick() {
    Lock();
    auto home = MakeShared<WorldMapSceneArgument>("ui_area_map", "");
    home->UiCommands.push_back(
        MakeShared<UICanvasCommand<UICollab>>(UICollab::AssetName, std::vector<std::string>{"open_collab"}));
    Game::LoadScene(home);
}

}  // namespace game
