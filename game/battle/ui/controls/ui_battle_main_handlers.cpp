/*
 * Connects the battle controls to the settings in Game::BattleInfo. Init first copies the stored
 * values into the widgets without raising their events, then subscribes the handlers. A toggle for
 * ultimates passes through CheckAvailable before its handler stores the value and shows a toast.
 * In a tutorial stage the values are still shown and applied, but the controls are disabled and
 * get no handlers. The speed functions stand outside the class and take their widgets as
 * arguments.
 */
#include "game/battle/ui/controls/ui_battle_main_handlers.h"

#include "game/battle/camps/battle_unit_service.h"
#include "game/battle/field/battle_field_manager.h"
#include "game/battle/flow/battle_ui_manager.h"
#include "game/battle/ui/battle_ui_utils.h"
#include "game/battle/ui/ui_battle_main_base.h"

namespace game {

REGISTER(UIBattleMainHandlers)

namespace {

// Whether the parameter names a quest that the player has not cleared.
bool IsLockedByQuest(std::string_view parameter) {
    // A value of 0 means that no quest is required, so nothing is locked.
    int quest = ToInt(Game::GetParameterTableValue(parameter));
    return quest != 0 && !Game::HasQuestClear(quest);
}

// An unavailable toggle keeps the state it has and is shown together with its lock.
void InitSettingToggle(NorvaneToggle& toggle, Object& lock, EBattleFunction function, bool isOn) {
    bool isAvailable = Game::IsBattleFunctionEnable(function);
    lock.SetActive(!isAvailable);
    if (isAvailable) toggle.SetIsOnSilently(isOn);
    toggle.GetObject().SetActive(true);
}

}  // namespace

// Call this after the speed state has changed: it reads the state back for the icon and passes the
// matching speed on to the battle.
void ApplyBattleSpeed(NorvaneMultiStateImage& speedImage) {
    speedImage.SetSpriteState(Game::BattleInfo->BattleSpeedState());
    Game::BattleUI->SpeedUp(Game::BattleInfo->BattleSpeed());
}

// The quest lock is tested first because it is the case that gets an explanation; a function
// disabled for another reason returns silently.
void StepBattleSpeed(NorvaneMultiStateImage& speedImage, BattleSettingMessage& toast) {
    if (IsLockedByQuest("DOUBLE_SPEED_QUEST")) {
        speedImage.SetSpriteState(0);
        toast.Show(EBattleSetting::BattleSpeedUpLock);
        return;
    }
    if (!Game::IsBattleFunctionEnable(EBattleFunction::BattleSpeedUp)) return;
    auto& battle = *Game::BattleInfo;
    battle.SetBattleSpeedState(battle.BattleSpeedState() + 1);
    ApplyBattleSpeed(speedImage);
    // State 1 is announced as on and state 0 as off. From state 2 upwards only the icon tells the
    // speed.
    if (battle.BattleSpeedState() < 2) toast.Show(EBattleSetting::BattleSpeedUp, battle.BattleSpeedState() == 1);
}

void UIBattleMainHandlers::Init() {
    auto& battle = *Game::BattleInfo;
    // A milestone boss starts with the far camera whatever the player has saved, and the saved
    // preference is not overwritten here.
    bool isNear = !IsMilestoneBoss(battle.QuestType()) && Preferences::GetInt(PlayerPrefsKey::BATTLE_ZOOM_IN) == 1;
    cameraAdjustToogle->SetIsOnSilently(isNear);
    Game::BattleFieldManager->SwitchCameraMode(isNear);
    hpResidentVisibleToggle->SetIsOnSilently(battle.HPBarResidentVisible());
    InitSpeed();
    if (IsTutorialStage()) {
        DisableControls();
        return;
    }

    SimpleInit();
    InitSettingToggle(*skilUltimateToggle, *skipUltimateLock, EBattleFunction::SkipUltimate, battle.SkipUltimate());
    InitSettingToggle(*autoUltimateToggle, *autoUltimateLock, EBattleFunction::AutoUltimate, battle.AutoUltimate());
    speedUpButton->OnClick += {this, &UIBattleMainHandlers::UpdateGameSpeed};
    cameraAdjustToogle->OnValueChanged += {this, &UIBattleMainHandlers::AdjustCameraDistance};
    hpResidentVisibleToggle->OnValueChanged += {this, &UIBattleMainHandlers::OnValueChangeHpResidentVisible};
    skilUltimateToggle->OnValueChanged += {this, &UIBattleMainHandlers::UpdateSkipUltimate};
    autoUltimateToggle->OnValueChanged += {this, &UIBattleMainHandlers::UpdateAutoUltimate};
}

// Init calls this as well, so a screen should call one or the other, or both buttons are
// subscribed twice.
void UIBattleMainHandlers::SimpleInit() {
    if (IsTutorialStage()) return;
    surrenderButton->OnClick += {this, &UIBattleMainHandlers::RequestSurrender};
    battlePauseButton->OnClick += {this, &UIBattleMainHandlers::RequestBattlePause};
}

void UIBattleMainHandlers::InitSpeed() {
    bool isAvailable = Game::IsBattleFunctionEnable(EBattleFunction::BattleSpeedUp);
    battleSpeedLock->SetActive(!isAvailable);
    if (isAvailable) ApplyBattleSpeed(*speedUpImage);
    // The button is shown even when locked, so that a tap can still lead to the toast in
    // StepBattleSpeed.
    SetShown(speedUpButton, true);
}

void UIBattleMainHandlers::DisableControls() {
    for (auto& button : {surrenderButton, battlePauseButton, speedUpButton}) button->SetInteractable(false);
    for (auto& toggle : {cameraAdjustToogle, autoUltimateToggle, autoPlayToggle, skilUltimateToggle, hpResidentVisibleToggle})
        toggle->SetInteractable(false);
}

// Time stands still while the box is open, so both answers have to resume it. Confirming resumes
// first and surrenders afterwards.
void UIBattleMainHandlers::RequestSurrender() {
    Action<> resume{this, [] { Game::BattleUI->ResumeSpeed(); }};
    Action<> surrender(this, [resume] {
        resume();
        Game::BattleUnitManager->Surrender();
    });
    Game::ShowMessageBox(MessageBoxDirectly(Game::GetMessage("1454"), surrender, resume));  // give up?
    Game::BattleUI->RequestFreezeTime(0);
}

void UIBattleMainHandlers::RequestBattlePause() {
    // Before the battle has started and after it has ended, the button does nothing.
    if (Game::BattleInfo->BattleStatus() == EBattleStatus::Start) Game::BattleUI->UIBattleMain()->ShowPausePanel();
}

void UIBattleMainHandlers::UpdateGameSpeed() { StepBattleSpeed(*speedUpImage, *settingMessage); }

void UIBattleMainHandlers::AdjustCameraDistance(NorvaneToggle& toggle) {
    Game::BattleFieldManager->SwitchCameraMode(toggle.IsOn());
    // Stored as 1 or 0; Init compares it with 1 when the next battle begins.
    Preferences::SetInt(PlayerPrefsKey::BATTLE_ZOOM_IN, toggle.IsOn());
}

void UIBattleMainHandlers::OnValueChangeHpResidentVisible(NorvaneToggle& toggle) {
    Game::BattleInfo->SetHPBarResidentVisible(toggle.IsOn());
}

bool UIBattleMainHandlers::CheckAvailable(NorvaneToggle& toggle, EBattleFunction function, std::string_view questParameter,
                                          EBattleSetting lockToast) {
    // A quest lock shows its toast and then falls through to the reset below, while a disabled
    // function is reset without a message.
    if (IsLockedByQuest(questParameter)) settingMessage->Show(lockToast);
    else if (Game::IsBattleFunctionEnable(function)) return true;
    // Set silently, otherwise the change would call the toggle's handler again.
    toggle.SetIsOnSilently(false);
    return false;
}

void UIBattleMainHandlers::UpdateAutoUltimate(NorvaneToggle& toggle) {
    if (!CheckAvailable(toggle, EBattleFunction::AutoUltimate, "AUTO_ULT_QUEST", EBattleSetting::AutoUltimateLock)) return;
    // In PVP the toggle snaps back to on, and the stored setting stays as it was for other
    // battles.
    if (Game::IsPVPBattle(BattleQuest().QuestType)) {
        toggle.SetIsOnSilently(true);
        settingMessage->Show(EBattleSetting::ForceAutoUltimate);
        return;
    }
    Game::BattleInfo->SetAutoUltimate(toggle.IsOn());
    settingMessage->Show(EBattleSetting::AutoUltimate, toggle.IsOn());
}

void UIBattleMainHandlers::UpdateSkipUltimate(NorvaneToggle& toggle) {
    if (!CheckAvailable(toggle, EBattleFunction::SkipUltimate, "SKIP_ANIMATION_QUEST", EBattleSetting::SkipUltimateLock)) return;
    Game::BattleInfo->SetSkipUltimate(toggle.IsOn());
    settingMessage->Show(EBattleSetting::SkipUltimate, toggle.IsOn());
}

}  // namespace game
