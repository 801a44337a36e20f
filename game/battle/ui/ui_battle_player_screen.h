// The base of the two screens on which the player's own heroes fight. It adds the top panel, the controls, the pause panel and
// the cut-in of ultimates.
#pragma once
#include "game/battle/forward.h"
#include "game/battle/ui/ui_battle_main_base.h"

namespace game {

class UIBattlePlayerScreen : public UIBattleMainBase {
    COMPONENT(UIBattlePlayerScreen, UIBattleMainBase)
    FIELDS(info, handlers, pausePanelController)

public:
    void Init(const Cards& battleCards, Action<> opened) override;
    const Cards& CurBattleCard() const override { return curBattleCard; }
    void AddSkillButton(HeroBattleUnit& hero) override;
    void ShowPausePanel() override;
    void RequestResumeBattle() override;

    // From the start of a cut-in to its end the screen is locked, and only the cut-in's layer is drawn.
    game::CutSceneSkillCGPlayer* CutSceneSkillCGPlayer() const override;
    void StartCutSceneUI(const BattleUnitData& unitData, int skillId, Action<> skipAction) override;
    void EndCutScneUI() override;
    void OpenSkipSkill() override;
    void CloseSkipSkill() override;

protected:
    void OnBattleStart() override;
    void OnBattleEnd() override;
    void OnDestroy() override;
    bool IsInCutScene() const { return cutSceneUnitIndex != 0; }

    Ref<UIBattleMainHandlers> handlers;
    Cards curBattleCard;
    int skillIdCache = 0;  // the last ultimate whose cut-in was played rather than skipped

private:
    void LaunchCutIn(const BattleUnitData& unitData, int skillId, Action<> skipAction);

    Ref<UIBattleMainInfo> info;
    Ref<UIBattlePausePanelController> pausePanelController;
    Ref<game::CutSceneSkillCGPlayer> cutSceneCGPlayer;
    int cutSceneUnitIndex = 0;
};

}  // namespace game
