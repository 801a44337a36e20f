// Resets a hero for diamonds, returning a share of what its levels and stars have cost.
#pragma once

#include "game/ui/heroes/common/hero_utils.h"

namespace game {

class HeroReset : public Component {
    COMPONENT(HeroReset, Component)
    FIELDS(closeBtn, resetBtn, heroNameText, contentText, rewardSample, rewardGrid, stars, returnRateTexts, requireLayout)

public:
    static Amounts Refund(const HeroData& hero);

    void Open(heroes::HeroPtr data);
    void Close() { GetObject().SetActive(false); }

protected:
    void Awake() override;

private:
    void Send();

    Ref<NorvaneButton> closeBtn, resetBtn;
    Ref<NorvaneText> heroNameText, contentText;
    Ref<ItemReward> rewardSample;
    Ref<RectTransform> rewardGrid;
    std::vector<Ref<Image>> stars;  // with returnRateTexts: one for each quality from Blue
    std::vector<Ref<NorvaneText>> returnRateTexts;
    Ref<ItemRequireLayout> requireLayout;
    heroes::HeroPtr heroData;
    int diamondCost = 0;
};

// Sizes the reset window to its list of returned items.
class HeroResetPanel : public Component, public LayoutPart {
    COMPONENT(HeroResetPanel, Component)
    FIELDS(contentRt)

public:
    LayoutSize GetLayoutSize(Axis axis) override;

private:
    Ref<RectTransform> contentRt;  // optional
};

}  // namespace game
