// The base of the three battle screens. The battle calls it through BattleUIManager; every operation does nothing by default.
#pragma once
#include "game/battle/forward.h"
#include "game/ui/screen.h"

namespace game {

class UIBattleOutputPopup;

class UIBattleMainBase : public UICanvasBase {
    COMPONENT(UIBattleMainBase, UICanvasBase)
    FIELDS()

public:
    virtual void Init(const std::vector<Shared<PlayerCardData>>& battleCards, Action<> onOpened);
    virtual void Dispose() {}
    virtual void ShowPausePanel() {}
    virtual void PlayBattleStartEffect() {}
    virtual void AppendStatusBoard(BattleUnitBase&) {}
    virtual void AddSkillButton(HeroBattleUnit&) {}
    virtual void UpdateBuffInfo(BattleUnitBase&) {}
    virtual UIBattleOutputPopup* GetOutputPopup() { return nullptr; }
    virtual void ShowSearchTargetLine(int /*invokerId*/, Vector3 /*from*/, Vector3 /*to*/, bool /*isFromPlayer*/) {}
    virtual void StartCutSceneUI(const BattleUnitData&, int /*skillId*/, Action<> /*skipAction*/) {}
    virtual void OpenSkipSkill() {}
    virtual void CloseSkipSkill() {}
    virtual VJHandler* Joystick() const { return nullptr; }

protected:
    void AfterOpen() override;

private:
    Action<> onOpened;
};

}  // namespace game
