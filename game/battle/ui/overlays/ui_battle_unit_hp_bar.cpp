#include "game/battle/ui/overlays/ui_battle_unit_hp_bar.h"

#include "game/battle/ui/battle_ui_utils.h"
#include "game/battle/units/battle_unit_base.h"

namespace game {

REGISTER(UIBattleUnitHPBar)

namespace {
EHPBarColor HPBarColorOf(EBattleCampType camp) {
    auto& quest = BattleQuest();
    auto ownSide = quest.BattleMode == EBattleMode::Defense ? EBattleCampType::Defence : EBattleCampType::Offence;
    if (camp != ownSide) return EHPBarColor::Red;
    return Game::IsEvEBattle(quest.QuestType) ? EHPBarColor::Blue : EHPBarColor::Green;
}
}  // namespace

void UIBattleUnitHPBar::Init(const BattleUnitBase& unit, float percentage) {
    UpdateHPBar(percentage, false);
    UpdateShield(0);
    bool isSoldier = unit.UnitData()->UnitType == EBattleUnitType::Warrior;
    auto& rect = *GetObject().Get<RectTransform>();
    if (!templatePosition) templatePosition = rect.AnchoredPosition();
    // Soldiers come in threes. Their bars are close above their heads, so that they don't cover the faces behind. In a watched
    // match, which has no heroes, the bars tell the sides apart.
    float size = !isSoldier ? 1 : Game::IsEvEBattle(BattleQuest().QuestType) ? 0.8f : 0.55f;
    SetUniformScale(*this, size);
    rect.SetAnchoredPosition(*templatePosition * size);
    GetObject().SetActive(true);
    barImage->SetColor(EnumUtils::Attribute<ColorAttribute>(HPBarColorOf(unit.CampType()))->Value);
    SetSpriteOrDisable(*typeImage, isSoldier ? nullptr : Game::GetBattleIconTypeC(unit.UnitData()->Weapon));
}

void UIBattleUnitHPBar::UpdateHPBar(float percentage, bool isTween) {
    hideTimer = 0;
    SetVisible(percentage != 1 || isResidentVisible, isTween);
    barImage->SetFillAmount(percentage);
}

void UIBattleUnitHPBar::UpdateShield(int shieldCount) {
    shieldText->SetText(ToText(shieldCount));
    SetShown(shieldImage, shieldCount > 0);
}

void UIBattleUnitHPBar::SetVisible(bool visible, bool isTween) {
    isVisible = visible;
    if (isTween) FadeTo(canvasGroup, visible ? 1 : 0, 0.2).SetUnscaled();
    else canvasGroup->SetAlpha(visible ? 1 : 0);
}

void UIBattleUnitHPBar::Update() {
    if (isResidentVisible || !isVisible) return;
    hideTimer += float(Clock::Delta());
    if (hideTimer >= hideTimeAfterHurt) Dispose();
}

void UIBattleUnitHPBar::Dispose() {
    SetVisible(/*visible=*/false, /*isTween=*/false);
    hideTimer = 0;
}

}  // namespace game
