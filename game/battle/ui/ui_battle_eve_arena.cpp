/*
 * Shows a match the player watches, with the bet, a timer, a speed button and a way to surrender.
 * Surrendering goes through a prompt that stops the clock after a short delay, and freezeLock ties
 * that delayed routine to the prompt still being open. The battle's start connects the timer to
 * its panel, and its end disables the buttons and plays the outcome of the bet.
 */
#include "game/battle/ui/ui_battle_eve_arena.h"

#include "game/battle/camps/battle_unit_service.h"
#include "game/battle/field/battle_field_manager.h"
#include "game/battle/flow/battle_ui_manager.h"
#include "game/battle/records/battle_result_data.h"
#include "game/battle/ui/banners/ui_battle_message_popup_controller.h"
#include "game/battle/ui/battle_ui_utils.h"
#include "game/battle/ui/cards/ui_battle_unit_controller.h"
#include "game/battle/ui/controls/ui_battle_main_handlers.h"
#include "game/battle/ui/info/ui_battle_timer_panel.h"

namespace game {

REGISTER_SCREEN(UIBattleEvEArena, UIBattleEvEArena::AssetName)

void UIBattleEvEArena::Init(const Cards& battleCards, Action<> opened) {
    UIBattleMainBase::Init(battleCards, std::move(opened));
    uiBattleUnitController->Init();
    SetShown(uiBattleUnitController, true);
    // Fractions of a second are dropped, so a limit of 90.7 is passed on as 90.
    battleTimerPanel->Init(ToInt(RoundDown(BattleQuest().TimeLimit)), true);
    ShowBet();
    Game::BattleFieldManager->SwitchCameraMode(/*nearCameraMode=*/false);  // the match is spread over the whole field

    bool canSpeedUp = Game::IsBattleFunctionEnable(EBattleFunction::BattleSpeedUp);
    SetShown(speedUpButton, canSpeedUp);
    if (canSpeedUp) ApplyBattleSpeed(*speedUpImage);
    speedUpButton->OnClick += {this, &UIBattleEvEArena::UpdateGameSpeed};
    surrenderButton->OnClick += {this, &UIBattleEvEArena::RequestSurrender};
}

void UIBattleEvEArena::ShowBet() {
    auto& start = Game::BattleInfo->TryGetBattleStartData();
    // Without start data or a bet the text is left untouched.
    if (!start || start->BetType == EBetType::None) return;
    // "Blue team", "Red team", "Draw"
    auto* side = start->BetType == EBetType::Camp1 ? "2688" : start->BetType == EBetType::Camp2 ? "2687" : "2689";
    // The side is itself a message and is looked up first, then inserted: a bet on Camp1 puts the
    // text of 2688 into the placeholder of 2698.
    betText->SetText(Game::GetMessage("2698", Game::GetMessage(side)));  // your bet: {0}
}

void UIBattleEvEArena::GetBackButtonClick() {
    // The back button takes the same path as the surrender button, so it asks before anything is
    // lost.
    if (Closeable()) RequestSurrender();
}

void UIBattleEvEArena::UpdateGameSpeed() { StepBattleSpeed(*speedUpImage, *settingMessage); }

void UIBattleEvEArena::RequestSurrender() {
    // Set before the routine starts, since the routine reads it half a second later to learn
    // whether the prompt is still open.
    freezeLock = true;
    Action<> surrender(this, [this] {
        // Clears the lock and resumes the clock before surrendering, so a freeze still waiting in
        // the routine no longer takes effect.
        ClosePrompt();
        Game::BattleUnitManager->Surrender();
    });
    // "Leave the match? Your bet will be lost"
    Game::ShowMessageBox(MessageBoxDirectly(Game::GetMessage("2694"), surrender, {this, &UIBattleEvEArena::ClosePrompt}));
    // Replacing restarts the wait. If the prompt opens at 0 s, closes at 0.2 s and opens again at
    // 0.3 s, the freeze comes at 0.8 s; the first routine would otherwise have found the lock set
    // and frozen at 0.5 s.
    StartRoutine(this, "freeze", IfRunning::Replace, StopWhen::Destroyed, FreezeWhilePrompting());
}

Routine UIBattleEvEArena::FreezeWhilePrompting() {
    co_await Seconds(0.5);
    // After the end nothing would resume the clock, because leaving the scene destroys the prompt.
    if (freezeLock && Game::BattleInfo->BattleStatus() != EBattleStatus::End) Game::BattleUI->RequestFreezeTime(0);
}

// Both answers of the prompt end here. Dropping the lock covers a prompt closed within the half
// second, and resuming covers one closed after the freeze.
void UIBattleEvEArena::ClosePrompt() {
    freezeLock = false;
    Game::BattleUI->ResumeSpeed();
}

void UIBattleEvEArena::OnBattleStart() {
    auto& timer = *Game::BattleUnitManager->BattleTimer();
    // Bound to the panel itself, so the ticks do not pass through this screen.
    timer.AddUpdateEvent({battleTimerPanel.get(), &UIBattleTimerPanel::OnBattleTimerUpdate});
    timer.AddCompleteEvent({battleTimerPanel.get(), &UIBattleTimerPanel::OnBattleTimerEnd});
}

void UIBattleEvEArena::OnBattleEnd() {
    speedUpButton->SetInteractable(false);
    surrenderButton->SetInteractable(false);
    UIBattleMainBase::OnBattleEnd();
    auto& result = Game::BattleInfo->TryGetBattleResultData();
    // A surrendered match plays no bet effect, and neither does one without a result.
    if (result && result->Status != BattleResultData::Surrendered)
        messagePopupController->PlayBattleResultEffect(result->BetResult);
}

}  // namespace game
