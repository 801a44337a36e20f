#include "game/maps/world/world_area_selection.h"

#include "game/maps/area_map_scene_argument.h"
#include "game/maps/map_utils.h"
#include "game/maps/world/ui_world.h"
#include "game/ui/common/controls/game_progress_button.h"
#include "game/ui/common/tutorial_manager.h"
#include "game/ui/common/tutorial_tag.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(WorldAreaSelection)

void WorldAreaSelection::Awake() {
    miniGameBtn->OnClick += {this, [this] { Game::OpenMiniGame(stageData->IndexNormal()); }};
}

void WorldAreaSelection::Unlock() {
    isUnlock = true;
    btn->SetInteractable(true);
    canvasGroup->SetAlpha(1);
    lockIcon->SetActive(false);
}

void WorldAreaSelection::Set(Shared<const MainStoryData> chapter) {
    constexpr const char* miniGameTags[] = {"chickenRacing_btn",  "explore_btn",           "archery_field_btn",
                                            "tower_btn",          "stadium_EntryBtn",      "worldBoss_stage07_btn",
                                            "stadium_EntryBtn_2", "worldBoss_stage08_btn", "chickenBurn_btn"};
    GetObject().SetActive(true);
    stageData = std::move(chapter);
    GetObject().name = Format("chapter_{0}", stageData->IndexNormal());
    areaName->SetMessageIndex(stageData->MapName);
    number->SetText(std::to_string(stageData->Index % 100));
    auto variant = std::size_t(stageData->Type);
    bg->SetSprite(bgSprites.at(isUnlock && variant < bgSprites.size() ? variant : 0));
    ShowStars();

    Game::SetMiniGameBtnStatus(stageData->IndexNormal(), *miniGameBtn);
    auto tag = std::size_t(stageData->Index - int(EMiniGame::ChickenRacing));
    if (TutorialManager::CheckExist() && tag < std::size(miniGameTags))
        TutorialUiTag::Attach(miniGameBtn->GetObject(), miniGameTags[tag], miniGameBtn.get());

    SetClickHandler(btn, {this, [this] { Game::LoadScene(MakeShared<AreaMapSceneArgument>(stageData, true, 0)); }});
    ShowPrompts();
    CheckMiniGameComplete();
}

void WorldAreaSelection::ShowRequirement() { PlayerUnlock::UnlockQuest(stageData->RequiredQuest, {}).UnlockCheck(); }

void WorldAreaSelection::ShowStars() {
    int stars = 0, maximum = 0;
    for (auto& quest : GameTable::Quest->GetByGroup(stageData->Index)) {
        stars += Game::GetQuestStar(quest->Index);
        maximum += starsPerQuest;
    }
    starText->SetText(Format("{0} / {1}", stars, maximum));
    starText->SetTextColor(stars < maximum ? ETextColor::White : ETextColor::Yellow);
    perfectPrompt->SetActive(stars >= maximum);
}

void WorldAreaSelection::ShowPrompts() {
    int index = stageData->Index;
    bool normal = stageData->Type == EMainStoryType::Normal;
    auto boss = normal ? Game::PromptMainstoryVipBoss.GetNode(index) : nullptr;
    hasQuestPrompt->Set(normal ? Game::PromptMainstoryHasQuest.GetNode(index) : nullptr);
    starCrumbPrompt->SetActive(normal && Game::PlayerData()->starCrumb->HasStarCrumb(index));
    bossPrompt->SetActive(boss && boss->Status());
    miniGamePrompt->Set(Game::PromptMiniGame.GetNode(stageData->IndexNormal()));
}

void WorldAreaSelection::CheckMiniGameComplete() {
    miniGameCompleteIcon->SetActive(UIWorld::IsMiniGameComplete(stageData->IndexNormal()));
}

}  // namespace game
