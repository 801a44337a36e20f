/*
 * Fills the pause panel once in Init and afterwards only shows or hides it. Init subscribes to
 * failed conditions, then writes the conditions and rewards of the current quest, or a text that
 * there are none. The star icons start lit and go out one by one as failures are reported. Showing
 * the panel freezes the battle, and hiding it resumes the speed.
 */
#include "game/battle/ui/controls/ui_battle_pause_panel_controller.h"

#include "game/battle/flow/battle_ui_manager.h"
#include "game/battle/ui/battle_ui_utils.h"

namespace game {

REGISTER(UIBattlePausePanelController)

void UIBattlePausePanelController::Init() {
    LogInfo("UIBattlePausePanelController Init");
    // Conditions on the deck fail while the camps are built, before the screen is shown.
    ListenTo(EBattleInfoEvent::OnQuestConditionFailed, {this, &UIBattlePausePanelController::OnQuestConditionFailed});
    // "Damage with a weapon advantage: {0}"
    counterInfoText->SetText(Game::GetMessage("2559", Format("{0}%", Game::GetParameterTableValue("COUNTER_MULTIPLY_1") * 100)));
    displayObj->SetActive(false);

    auto& quest = BattleQuest();
    // A tutorial, a quest without a condition id and an id missing from the table all end up with
    // the text for no stars.
    auto conditions = IsTutorialStage() || quest.ThreeStarId < 1 ? nullptr : GameTable::QuestCondition->Find(quest.ThreeStarId);
    SetShown(noStarText, !conditions);
    starLayout->SetActive(bool(conditions));
    if (conditions) {
        ShowConditions(*conditions);
        ShowRewards(quest);
    }
    closeButton->OnClick += {this, &UIBattlePausePanelController::HidePausePanel};
}

void UIBattlePausePanelController::ShowConditions(const QuestConditionData& conditions) {
    for (auto& icon : allStarIcons) {
        // Lit by default, as only failures are reported. Running this after a failure would light
        // that star again.
        icon->SetEnabled(true);
        if (Game::BattleInfo->IsReview()) icon->SetSprite(starReviewVariant);
    }
    // The layout needs a text for each condition, since at() throws when the index is out of
    // range.
    for (std::size_t i = 0; i < conditions.QuestConditionList.size(); ++i)
        allStarConditionTexts.at(i)->SetText(ConditionText(conditions.QuestConditionList[i]));
}

void UIBattlePausePanelController::ShowRewards(const QuestData& quest) {
    auto* stars = Game::PlayerData()->records->questMap.Find(quest.Index);
    for (std::size_t i = 0; i < allStarRewards.size(); ++i) {
        auto& slot = allStarRewards[i];
        ItemCount reward = i < quest.questRewards.size() ? quest.questRewards[i] : ItemCount();
        bool hasReward = reward.id != 0 && reward.count != 0 && ItemReward::IsKnown(reward.id);
        SetShown(slot, hasReward);
        if (!hasReward) continue;
        slot->Init(reward.id, reward.count);
        // Slot 0 belongs to star 1. A star already recorded gets a check mark; a missing record
        // counts as not earned.
        if (stars && i < stars->size() && stars->begin()[i]) slot->SetCheckerActive(true);
        else slot->SetStarIconActive(true, int(i) + 1);
    }
}

void UIBattlePausePanelController::ShowPausePanel() {
    if (IsTutorialStage()) inputOn = ScopedInputOn();
    displayObj->SetActive(true);
    Game::BattleUI->RequestFreezeTime(0);
}

// Undoes ShowPausePanel step by step. Outside a tutorial stage inputOn was not set, so there is
// nothing to give back.
void UIBattlePausePanelController::RequestResumeBattle() {
    displayObj->SetActive(false);
    Game::BattleUI->ResumeSpeed();
    inputOn.Release();
}

void UIBattlePausePanelController::HidePausePanel() { RequestResumeBattle(); }

void UIBattlePausePanelController::OnQuestConditionFailed(const EventArguments& arguments) {
    auto* index = arguments.Get<int>(0);
    // The cast turns a negative index into a huge one, so the single comparison rejects both ends.
    if (!index) LogError("OnQuestConditionFailed event param length error");
    else if (std::size_t(*index) < allStarIcons.size()) allStarIcons[std::size_t(*index)]->SetEnabled(false);
}

}  // namespace game
