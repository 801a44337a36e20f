// The controls of a battle: surrender, pause, speed, automatic and skipped ultimates, the camera and the HP bars.
#pragma once
#include "game/battle/ui/controls/battle_setting_message.h"

namespace game {

class UIBattleMainHandlers : public Component {
    COMPONENT(UIBattleMainHandlers, Component)
    FIELDS(surrenderButton, battlePauseButton, speedUpButton, cameraAdjustToogle, autoUltimateToggle, autoPlayToggle,
           skilUltimateToggle, hpResidentVisibleToggle, settingMessage, speedUpImage, autoUltimateLock, autoPlayLock,
           skipUltimateLock, battleSpeedLock)

public:
    void Init();
    void SimpleInit();  // surrender and pause only

    void RequestSurrender();
    void RequestBattlePause();
    void UpdateGameSpeed();
    void AdjustCameraDistance(NorvaneToggle& toggle);
    void UpdateAutoUltimate(NorvaneToggle& toggle);
    void UpdateSkipUltimate(NorvaneToggle& toggle);
    void OnValueChangeHpResidentVisible(NorvaneToggle& toggle);

private:
    void InitSpeed();
    void DisableControls();
    // Switches the toggle off again, and returns false, if its function is not available.
    bool CheckAvailable(NorvaneToggle& toggle, EBattleFunction function, std::string_view questParameter,
                        EBattleSetting lockToast);

    Ref<NorvaneButton> surrenderButton, battlePauseButton, speedUpButton;
    Ref<NorvaneToggle> cameraAdjustToogle, autoUltimateToggle, autoPlayToggle, skilUltimateToggle,
        hpResidentVisibleToggle;  // i.e. toggle
    Ref<BattleSettingMessage> settingMessage;
    Ref<NorvaneMultiStateImage> speedUpImage;
    Ref<Object> autoUltimateLock, autoPlayLock, skipUltimateLock, battleSpeedLock;
};

// The speed button, which a watched battle has too.
void ApplyBattleSpeed(NorvaneMultiStateImage& speedImage);
void StepBattleSpeed(NorvaneMultiStateImage& speedImage, BattleSettingMessage& toast);

}  // namespace game
