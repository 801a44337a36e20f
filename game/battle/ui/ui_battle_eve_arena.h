// The screen of a watched battle between two computer camps, on whose outcome the player has bet.
#pragma once
#include "game/battle/forward.h"
#include "game/battle/ui/ui_battle_main_base.h"

namespace game {

class UIBattleEvEArena : public UIBattleMainBase {
    COMPONENT(UIBattleEvEArena, UIBattleMainBase)
    FIELDS(betText, uiBattleUnitController, battleTimerPanel, speedUpButton, speedUpImage, settingMessage, surrenderButton)

public:
    static constexpr const char* AssetName = "ui_battle_eve_arena";

    void Init(const Cards& battleCards, Action<> opened) override;
    void GetBackButtonClick() override;
    void UpdateGameSpeed();
    void RequestSurrender();

protected:
    void OnBattleStart() override;
    void OnBattleEnd() override;

private:
    void ShowBet();
    Routine FreezeWhilePrompting();
    void ClosePrompt();

    Ref<NorvaneText> betText;
    Ref<UIBattleUnitController> uiBattleUnitController;
    Ref<UIBattleTimerPanel> battleTimerPanel;
    Ref<NorvaneButton> speedUpButton, surrenderButton;
    Ref<NorvaneMultiStateImage> speedUpImage;
    Ref<BattleSettingMessage> settingMessage;
    bool freezeLock = false;  // the surrender prompt is open
};

}  // namespace game
