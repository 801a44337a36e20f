/*
 * Shows HP as bars with a percentage beside them. One component tweens its bar to a new fill and
 * rewrites the text at each step, while the other reads both camps' HP fractions again in every
 * Update.
 */
#include "game/battle/ui/info/hp_summaries.h"

#include "game/battle/camps/battle_camp_base.h"
#include "game/battle/camps/battle_unit_service.h"

namespace game {

REGISTER(UIBattleMainHPBar)
REGISTER(UIBattleCampHPPercentage)

void UIBattleMainHPBar::Set(int level, std::string_view name) {
    levelText->SetText(ToText(level));
    nameText->SetText(name);
    iconHead->SetSprite(Game::GetHeadIcon("head_bg_01"));
}

void UIBattleMainHPBar::UpdateHPBar(float percentage) {
    TweenBetween(this, hpBar->FillAmount(), CalculateBarValue(percentage), 0.15, &UIBattleMainHPBar::OnSetHPBar)
        .SetEase(Ease::OutCirc);
}

void UIBattleMainHPBar::OnSetHPBar(float value) {
    // Just above FILL_LIMITATION, the fill of an empty bar, so that no HP reads as zero rather
    // than 1.6 percent.
    constexpr float shownAsEmpty = 0.0164f;
    hpBar->SetFillAmount(value);
    hpPercentageText->SetText(GetPercentageString(value > shownAsEmpty ? value : 0));
}

void UIBattleCampHPPercentage::Update() {
    auto show = [](const BattleCampBase& camp, NorvaneSlider& bar, NorvaneText& text) {
        float fraction = camp.GetCampHpPercentage();
        bar.SetValue(fraction);
        // The bar takes the fraction itself, the text whole percent: 0.125 becomes 12, as halves
        // go to the even number.
        text.SetText(Format("{0}%", ToInt(RoundHalfEven(fraction * 100))));
    };
    show(*Game::BattleUnitManager->PlayerCamp(), *blueCampHpBar, *blueCampHpText);
    show(*Game::BattleUnitManager->EnemyCamp(), *redCampHpBar, *redCampHpText);
}

}  // namespace game
