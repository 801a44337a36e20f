/*
 * Fills the small portraits of cards and units. The two card badges follow the same path: both Set
 * overloads lead to Fill, which keeps the unit, lets ShowUnit draw frame, portrait and stars, and
 * then sets the plus. Set must run before anything that reads the kept unit, such as a nonzero
 * SetStrength.
 */
#include "game/ui/common/cards/ui_badge.h"
#include "game/ui/common/cards/ui_card.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(UIBadge)
REGISTER(UIBadgeCardDetail)
REGISTER(UIBadgeCardSimple)

namespace {

void ShowUnit(UIBadge& badge, StarLayout& stars, const BattleUnitData& unit, const LinkData& linkData, int skin) {
    // Only heroes can get the red frame for bonds; other units keep the frame of their own
    // quality.
    badge.SetFrame(unit.IsHero() ? ShownQuality(unit, linkData) : unit.Quality);
    badge.Set(Game::GetCardIcon(CardIconOf(unit, skin)), 0.8f);
    stars.Set(unit, linkData);
}

// Empty if the plus is not shown.
std::string PlusText(const BattleUnitData& unit, int plus) {
    // A purple unit with plus 3 shows nothing, because the quality must rank above Purple.
    return unit.Quality > EQualityColor::Purple && plus > 0 ? Format("+{0}", plus) : "";
}

}  // namespace

// A null sprite hides the portrait and leaves the add hint as it was, so SetEmpty switches the
// hint on itself. A real sprite switches it off.
void UIBadge::Set(const SpritePtr& sprite, float scale) {
    if (!icon) return;
    SetShown(icon, bool(sprite));
    if (!sprite) return;
    icon->SetMaskSprite(sprite, scale);
    SetAddHint(false);
}

void UIBadge::SetFrame(EQualityColor color) {
    // A negative color becomes a huge index after the cast and fails the range check. A color
    // without a sprite keeps the current frame.
    if (frameImg && std::size_t(color) < frameSprites.size()) frameImg->SetSprite(frameSprites[std::size_t(color)]);
}

void UIBadge::SetJobType(const SpritePtr& job, const SpritePtr& type) {
    if (!jobImg || !typeImg) return;
    // Each icon depends on the other's sprite, so a missing job also hides the type and the
    // reverse.
    SetSpriteOrDisable(*jobImg, type ? job : nullptr);
    SetSpriteOrDisable(*typeImg, job ? type : nullptr);
}

void UIBadgeCardDetail::Set(const PlayerCardData& card) { Fill(card.UnitData(), LinkDataOf(card), card.skin, card.plus); }

// A bare unit has no player card behind it, so it is drawn without bonds and with skin and plus at
// 0.
void UIBadgeCardDetail::Set(Shared<const BattleUnitData> unit) { Fill(std::move(unit), {}, 0, 0); }

void UIBadgeCardDetail::Fill(Shared<const BattleUnitData> unit, const LinkData& linkData, int skin, int plus) {
    // Kept beyond this call because SetStrength later compares the unit's weapon with the quest's.
    unitData = std::move(unit);
    ShowUnit(*badge, *starLayout, *unitData, linkData, skin);
    badge->SetJobType(Game::GetBattleJob(unitData->Job), Game::GetBattleIconTypeG(unitData->Weapon));
    ShowPlus(PlusText(*unitData, plus));
}

void UIBadgeCardDetail::SetEmpty() {
    badge->Set(nullptr, 1);
    badge->SetAddHint(true);
    badge->SetJobType(nullptr, nullptr);
    starLayout->Clear();
    ShowPlus("");
}

void UIBadgeCardDetail::ShowPlus(const std::string& text) {
    plusBg->SetEnabled(!text.empty());
    plusText->SetText(text);
}

void UIBadgeCardDetail::SetStrength(EWeapon questAdvantage) {
    strengthIcon->SetActive(questAdvantage != EWeapon{});
    if (questAdvantage == EWeapon{}) return;
    bool favoured = questAdvantage == unitData->Weapon;
    auto& shown = favoured ? advantageTween : disadvantageTween;
    auto& hidden = favoured ? disadvantageTween : advantageTween;
    // Rewinding returns the outgoing tween to its start before it is hidden, so it does not
    // reappear halfway through when the advantage changes back.
    hidden->Rewind();
    SetShown(hidden, false);
    SetShown(shown, true);
    shown->PlayForward();
}

void UIBadgeCardSimple::Set(const PlayerCardData& card) { Fill(card.UnitData(), LinkDataOf(card), card.skin, card.plus); }

void UIBadgeCardSimple::Set(Shared<const BattleUnitData> unit) { Fill(std::move(unit), {}, 0, 0); }

void UIBadgeCardSimple::Fill(Shared<const BattleUnitData> unit, const LinkData& linkData, int skin, int plus) {
    unitData = std::move(unit);
    ShowUnit(*badge, *starLayout, *unitData, linkData, skin);
    // The row is left-aligned and its stars are 28 apart, so this centers fewer than five.
    float x = unitData->Quality <= EQualityColor::Golden ? float(70 - 14 * unitData->Star) : 0;
    // Three stars give x = 70 - 42 = 28 and five give 0. The vertical position is read back so
    // that the layout's own value is kept.
    starLayoutRt->SetAnchoredPosition({x, starLayoutRt->AnchoredPosition().y});
    auto text = PlusText(*unitData, plus);
    plusBg->SetActive(!text.empty());
    plusText->SetText(text);
}

}  // namespace game
