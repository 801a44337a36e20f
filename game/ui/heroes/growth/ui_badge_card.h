// Hero badges with a name, for the bond screen.
#pragma once

#include "game/ui/heroes/common/hero_utils.h"

namespace game {

class UIBadgeCard : public Component {
    COMPONENT(UIBadgeCard, Component)
    FIELDS(badge, cardNameText, starIconImage, starAmountText)

public:
    void Set(heroes::UnitRow unitData) { Show(std::move(unitData), {}); }
    void Set(const PlayerCardData& cardData) { Show(cardData.UnitData(), LinkDataOf(cardData)); }

    heroes::UnitRow UnitData;

private:
    void Show(heroes::UnitRow unit, const LinkData& bonds);

    Ref<UIBadge> badge;
    Ref<NorvaneText> cardNameText, starAmountText;
    Ref<Image> starIconImage;
};

// One member of a bond.
class UIBadgeCardBond : public Component {
    COMPONENT(UIBadgeCardBond, Component)
    FIELDS(badge, starLayout, starLayoutRt, starLayoutBg, nameText, emptyHint, frameState)

public:
    void Set(const PlayerCardData& cardData);
    void Set(heroes::UnitRow unitData);  // a member that the player does not own
    void SetEmpty() { Set(heroes::UnitRow()); }
    void SetGrayScale(bool isGrayScale) { badge->SetGrayScale(isGrayScale); }

    heroes::UnitRow UnitData;

private:
    Ref<UIBadge> badge;
    Ref<StarLayout> starLayout;
    Ref<RectTransform> starLayoutRt;
    Ref<Image> starLayoutBg;
    Ref<NorvaneText> nameText, emptyHint;
    Ref<NorvaneMultiStateImage> frameState;  // ordinary, golden
};

}  // namespace game
