// Announces a rise of the player's total combat power in the notice line, at once. It takes no input and closes itself.
#pragma once
#include "game/ui/common/popups/ui_popup_base.h"

namespace game {

class UICombatPowerUp : public UIPopupBase {
    COMPONENT(UICombatPowerUp, UIPopupBase)
    FIELDS(lifeTime, numberDuration, numberScaleSize, numberEaseMode, combatPowerText)

public:
    static constexpr const char* AssetName = "ui_combat_power_up";

    // Shows nothing, and never calls back, unless the total rose since the last call.
    void Open(Action<> closed = {}) override;
    void SpecialOpen() { Open(); }
    void Close() override;
    void CloseImmediately();

private:
    Routine RunLifeCycle();
    void FinishClose();

    float lifeTime = 3, numberDuration = 0.5f;
    Vector2 numberScaleSize{1, 1};
    Ease numberEaseMode = Ease::InOutCubic;
    Ref<NorvaneText> combatPowerText;

    static inline int prevCombatPower = 0;
    bool isClosed = true;
    Tween rolling;
};

}  // namespace game
