// The base of the three battle screens, which the battle calls through BattleUIManager. It holds what all of them show: the
// units' status boards, the target lines and the banners.
#pragma once
#include "game/battle/forward.h"
#include "game/ui/screen.h"

namespace game {

class UIBattleMainBase : public UICanvasBase {
    COMPONENT(UIBattleMainBase, UICanvasBase)
    FIELDS(panels, battleUnitStatusController, messagePopupController, searchTargetLineController)

public:
    using Cards = std::vector<Shared<PlayerCardData>>;

    virtual void Init(const Cards& battleCards, Action<> opened);
    virtual void Dispose() {}
    void Open(Action<> closed = {}) override;  // without music, and the scene keeps rendering

    void AppendStatusBoard(BattleUnitBase& unit);
    void ShowSearchTargetLine(int invokerId, Vector3 from, Vector3 to, bool isFromPlayer);
    void PlayBattleStartEffect();
    virtual void UpdateBuffInfo(BattleUnitBase&) {}
    virtual void SetAllPanelsVisible(bool isVisible);
    void SetUnitStatusVisible(bool isVisible);
    void SetAllHPBarVisible(bool isVisible);
    virtual VJHandler* Joystick() const { return nullptr; }

    // A watched battle does not support these: they only log an error.
    virtual game::CutSceneSkillCGPlayer* CutSceneSkillCGPlayer() const;  // null until it has loaded
    virtual const Cards& CurBattleCard() const;
    virtual void AddSkillButton(HeroBattleUnit&) { LogUnsupported("AddSkillButton"); }
    virtual void ShowPausePanel() { LogUnsupported("ShowPausePanel"); }
    virtual void RequestResumeBattle() { LogUnsupported("RequestResumeBattle"); }
    virtual void OpenSkipSkill() { LogUnsupported("OpenSkipSkill"); }
    virtual void CloseSkipSkill() { LogUnsupported("CloseSkipSkill"); }
    virtual void StartCutSceneUI(const BattleUnitData&, int /*skillId*/, Action<> /*skipAction*/) {
        LogUnsupported("StartCutSceneUI");
    }
    virtual void EndCutScneUI() { LogUnsupported("EndCutScneUI"); }  // i.e. scene

protected:
    virtual void PlayEntrance() { AfterOpen(); }
    void AfterOpen() override;
    virtual void OnBattleStart() {}
    virtual void OnBattleEnd();

    Ref<UIBattleMessagePopupController> messagePopupController;

private:
    void OnBattleStatusChanged(EBattleStatus status);
    void LogUnsupported(std::string_view operation) const;

    std::vector<Ref<Object>> panels;  // hidden when the battle ends
    Ref<UIBattleUnitStatusBoardController> battleUnitStatusController;
    Ref<UIBattleSearchTargetLineController> searchTargetLineController;
    Action<> onOpened;

public:
    // Unused interface (docs/architecture.md)
    UIBattleUnitStatusBoardController& StatusBarController() const { return *battleUnitStatusController; }
    UIBattleOutputPopup* GetOutputPopup();
};

}  // namespace game
