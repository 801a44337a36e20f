/*
 * Fills two kinds of hero badge from unit data; the bond badge can also stand for an empty place.
 */
#include "game/ui/heroes/growth/ui_badge_card.h"

namespace game {

using namespace heroes;

REGISTER(UIBadgeCard)
REGISTER(UIBadgeCardBond)

void UIBadgeCard::Show(UnitRow unit, const LinkData& bonds) {
    UnitData = std::move(unit);
    auto quality = ShownQuality(*UnitData, bonds);
    badge->Set(Game::GetCardIcon(UnitData->CardIcon), 0.8f);
    badge->SetFrame(quality);
    cardNameText->SetText(UnitData->NameMsg());
    starIconImage->SetSprite(Game::GetIcStarSprite(quality));
    // If the bonds raise the shown quality above or otherwise away from the unit's own, the number
    // counts bonds instead of stars.
    starAmountText->SetText(ToText(quality == UnitData->Quality ? UnitData->Star : BondCount(bonds)));
}

void UIBadgeCardBond::Set(const PlayerCardData& cardData) {
    // Runs first, because this overload hides the star row that is shown again below.
    Set(cardData.UnitData());
    SetShown(starLayout, true);
    SetShown(starLayoutBg, true);
    starLayout->Set(*UnitData, LinkDataOf(cardData));
    // Shifts a short row by 14 per missing star: 3 stars give 28, 5 stars give 0.
    float centred = UnitData->Quality > EQualityColor::Golden ? 0 : float(70 - 14 * UnitData->Star);
    starLayoutRt->SetAnchoredPosition({centred, starLayoutRt->AnchoredPosition().y});
    frameState->SetSpriteState(UnitData->Quality >= EQualityColor::Golden);
}

void UIBadgeCardBond::Set(UnitRow unitData) {
    // A null unit is allowed and leaves a blank badge with the empty hint.
    UnitData = std::move(unitData);
    if (UnitData) badge->Set(Game::GetCardIcon(UnitData->CardIcon), 0.8f);
    else badge->Set(nullptr, 1);
    nameText->SetText(UnitData ? UnitData->NameMsg() : "");
    frameState->SetSpriteState(0);
    SetShown(emptyHint, !UnitData);
    SetShown(starLayoutBg, false);
    SetShown(starLayout, false);
}

}  // namespace game
