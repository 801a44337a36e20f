// The screen of a card battle, in which the whole deck fights and the player fires the heroes' ultimates from the card bar.
#pragma once
#include "game/battle/forward.h"
#include "game/battle/ui/ui_battle_player_screen.h"

namespace game {

class UIBattleMain : public UIBattlePlayerScreen {
    COMPONENT(UIBattleMain, UIBattlePlayerScreen)
    FIELDS(bottomPanelTweener, cardController, winDialogue, uIBattleUnitDamageStatisticsBoard, manaController, gestureSensor)

public:
    static constexpr const char* AssetName = "ui_battle_main";

    void Init(const Cards& battleCards, Action<> opened) override;
    void GetBackButtonClick() override;
    void AddSkillButton(HeroBattleUnit& hero) override;
    void UpdateBuffInfo(BattleUnitBase& unit) override;
    void SetAllPanelsVisible(bool isVisible) override;
    void StartCutSceneUI(const BattleUnitData& unitData, int skillId, Action<> skipAction) override;
    void EndCutScneUI() override;
    void CloseSkipSkill() override;

protected:
    void PlayEntrance() override;
    void OnBattleStart() override;
    void OnBattleEnd() override;

private:
    void SetUpAreaBossEffect();

    Ref<TweenPlayer> bottomPanelTweener;
    Ref<UIBattleCardController> cardController;
    Ref<UIBattleWinDialogue> winDialogue;
    Ref<UIBattleUnitDamageStatisticsBoard> uIBattleUnitDamageStatisticsBoard;
    Ref<UIBattleManaController> manaController;  // never started: battles run without mana
    Ref<MultiGestureSensor> gestureSensor;       // unused: the scene's camera has its own sensors

    bool shouldShowAreaBossEffect = false;
    Ref<ParticleSystem> areaBossParticle;
    Ref<PostProcessVolume> postProcessVignette;
};

// A tip on one of several backgrounds.
// Unused interface (docs/architecture.md)
class UIBattleMainStatusObj : public Component {
    COMPONENT(UIBattleMainStatusObj, Component)
    FIELDS(bg, tipText, imageSources)

public:
    void Set(std::string_view tip, int bgType);

private:
    Ref<Image> bg;
    Ref<NorvaneText> tipText;
    std::vector<SpritePtr> imageSources;
};

}  // namespace game
