#include "game/maps/area_ui/area_selection.h"

#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(AreaSelection)
REGISTER(AreaReviewStage)
REGISTER(AreaReview)

void AreaSelection::Set(int bossQuestId, int number, Stars stars, bool isVipBoss, bool isDailyQuest) {
    auto& quest = *GameTable::QuestData(bossQuestId);
    HasStationCleared = stars.won >= stars.maximum;
    areaName->SetMessageIndex(quest.Name);
    starCount->SetText(Format("{0} / {1}", stars.won, stars.maximum));
    if (!HasStationCleared) starCount->SetTextColor(ETextColor::White);
    icon->SetSprite(Game::GetStationIcon(quest.Icon));
    newSelectionEfx2->SetActive(!HasStationCleared);
    starCrumbPrompt->Set(Game::PromptMainstoryStarCrumb.GetNode(Format("{0}_{1:00}", bossQuestId / 100, number)));
    ShowVipBoss(isDailyQuest || isVipBoss);
}

void AreaReviewStage::Set(int questId, int battleUnitId, bool isBoss) {
    auto quest = GameTable::QuestData(questId);
    bg->SetSprite(Game::GetBgItemBSprite(isBoss ? EItemColor::Orange : EItemColor::Grey));
    icon->SetSprite(Game::GetRaceIcon(GameTable::BattleUnitData(battleUnitId)->Race));
    nameText->SetText(quest->NameMsg());
    bool cleared = Game::HasQuestClear(questId);
    SetShown(battleBtn, cleared);
    SetShown(lockBtn, !cleared);
    SetClickHandler(battleBtn, {this, [quest] { Game::OpenQuestInfoUI(quest, true, 0); }});
}

void AreaReview::Awake() {
    for (auto& button : closeButtons) button->OnClick += {this, &AreaReview::Close};
}

void AreaReview::Open(const StationQuests& quests) {
    GetObject().SetActive(true);
    for (std::size_t i = 0; i < stages.size(); ++i)
        stages[i]->Set(quests.at(i).questId, quests.at(i).battleUnitId, i + 1 == stages.size());
}

void AreaReview::Close() {
    OnClose();
    GetObject().SetActive(false);
}

}  // namespace game
