/*
 * The start and result banners share one text and one canvas group. A Play method first starts a
 * particle effect and sets the text, then PlayBanner fades the group in, holds it and hides it
 * again. The summon reminder has its own group and doesn't depend on the banner.
 */
#include "game/battle/ui/banners/ui_battle_message_popup_controller.h"

#include "game/battle/ui/battle_ui_utils.h"

namespace game {

REGISTER(UIBattleMessagePopupController)

void UIBattleMessagePopupController::Init(EQuestType questType) {
    // Both groups are hidden through their alpha, so their objects stay active.
    SummonReminderCanvasGroup->SetAlpha(0);
    battleStatusCanvasGroup->SetAlpha(0);
    // The blue effect is needed in every battle, because the start banner plays it too.
    SetShown(blueBgEffect, true);
    SetShown(redBgEffect, Game::IsEvEBattle(questType));
    SetShown(purpleBgEffect, Game::IsEvEBattle(questType));
}

void UIBattleMessagePopupController::PlayBattleStartEffect() {
    blueBgEffect->Play();
    battleStatusText->SetText(Game::GetMessage("1345"));  // battle start
    PlayBanner();
}

void UIBattleMessagePopupController::PlayBattleResultEffect(EBetType winCamp) {
    if (winCamp == EBetType::Camp1) SetWinner(*blueBgEffect, "2691", 0);      // "Blue team wins"
    else if (winCamp == EBetType::Camp2) SetWinner(*redBgEffect, "2690", 1);  // "Red team wins"
    else if (winCamp == EBetType::Draw) SetWinner(*purpleBgEffect, "2689", 2);
    PlayBanner();
}

// The material index follows the order of battlStatusTextMaterials, and at() throws if the list is
// too short.
void UIBattleMessagePopupController::SetWinner(ParticleSystem& effect, std::string_view messageId, std::size_t material) {
    effect.Play();
    battleStatusText->SetText(Game::GetMessage(messageId));
    battleStatusText->SetMaterial(battlStatusTextMaterials.at(material));
}

// The banner takes one second to appear and stays for another, then vanishes without a fade.
void UIBattleMessagePopupController::PlayBanner() {
    auto sequence = NewSequence().Append(FadeTo(battleStatusCanvasGroup, 1, 1).SetEase(Ease::InQuart)).AppendGap(1);
    auto onCompleted = [this] {
        blueBgEffect->Stop();
        blueBgEffect->Clear();
        battleStatusCanvasGroup->SetAlpha(0);
    };
    sequence.OnComplete({this, onCompleted});
}

void UIBattleMessagePopupController::ShowSummonReminder() {
    // HideSummonReminder leaves the alpha at 0, so it is restored before the tween plays.
    SummonReminderCanvasGroup->SetAlpha(1);
    tweenPlayer->PlayForward();
}

void UIBattleMessagePopupController::SetReminderText(bool isAutoPlay) {
    reminderText1->SetText(Game::GetMessage(isAutoPlay ? "304" : "2174"));  // "Auto play is on", "Deploy your units"
    // "Your units deploy by themselves", "Tap a card to summon it"
    reminderText2->SetText(Game::GetMessage(isAutoPlay ? "305" : "2175"));
}

}  // namespace game
