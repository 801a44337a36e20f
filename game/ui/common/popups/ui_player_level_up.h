// Celebrates a new player level. Opened by Game::ShowPlayerLevelUp.
#pragma once
#include "game/ui/common/popups/ui_combat_power_up.h"
#include "runtime/motion/particles.h"

namespace game {

// Call Init before Open: it sets the texts and starts the fade-in, while Open starts the block and
// the effects.
class UIPlayerLevelUp : public UIPopupBase {
    COMPONENT(UIPlayerLevelUp, UIPopupBase)
    FIELDS(mainCanvasGroup, previousLevelText, currentLevelText, confirmButton, bgEfx, block, levelLimitUnlockEffect)

public:
    static constexpr const char* AssetName = "ui_player_level_up";

    void Init(int prevLevel, int curLevel);
    void Open(Action<> closed = {}) override;
    void Close() override;

protected:
    void AfterOpen() override;

private:
    Routine UnblockWhenReady();
    void FinishClose();

    Ref<CanvasGroup> mainCanvasGroup;
    Ref<Label> previousLevelText, currentLevelText;
    Ref<NorvaneButton> confirmButton;
    Ref<ParticleSystem> bgEfx, levelLimitUnlockEffect;
    Ref<EmptyGraphicSensor> block;
    // Null until the popup has been fetched. UnblockWhenReady waits for it, and Close takes it
    // down at once.
    Ref<UICombatPowerUp> powerUpUI;
    // Holds either the fade-in or the fade-out, so starting one first ends the other.
    Tween fade;
};

}  // namespace game
