// The banners, bonus rows, result cards and exchange badges of the summon screen.
#pragma once
#include "game/ui/common/cards/ui_badge.h"
#include "game/ui/shop/gacha/gacha_rules.h"

namespace game {

// A carousel that reports the end of a drag, so that its owner can snap to a page.
class GachaBannerScroll : public ScrollView {
    COMPONENT(GachaBannerScroll, ScrollView)
    FIELDS()

public:
    void OnEndDrag(const PointerEvent& e) override;

    Event<> onDragEnded;
};

class UIGachaBannerItem : public Component {
    COMPONENT(UIGachaBannerItem, Component)
    FIELDS(thisImage, nameText)

public:
    void Setup(GachaPool pool, NorvaneToggle& pageToggle);

    GachaPool gachaData;
    Ref<NorvaneToggle> toggle;

private:
    Ref<Image> thisImage;
    Ref<NorvaneText> nameText;
};

class UIGachaBonusItem : public Component {
    COMPONENT(UIGachaBonusItem, Component)
    FIELDS(itemReward, timesCountText, bonusPointerEffectRect)

public:
    void Set(const BonusData& data, bool select);
    void MarkReached() { itemReward->SetCheckerActive(true); }

private:
    Ref<ItemReward> itemReward;
    Ref<NorvaneText> timesCountText;
    Ref<Object> bonusPointerEffectRect;
};

// Frames the result cards.
class UIGachaResult : public SubCanvasBase {
    COMPONENT(UIGachaResult, SubCanvasBase)
    FIELDS()
};

// A card of the result view. It floats while it is shown.
class GachaResultCard : public Component {
    COMPONENT(GachaResultCard, Component)
    FIELDS(e80214)

public:
    virtual void SetNewText(bool enable) { e80214->SetActive(enable); }
    void SetParticleSortingOrder(int baseOrder);

protected:
    void OnEnable() override;
    void OnDisable() override { KillTweens(&GetTransform()); }

private:
    Ref<Object> e80214;  // the "new" mark
};

class UICardGacha : public GachaResultCard {
    COMPONENT(UICardGacha, GachaResultCard)
    FIELDS(baseCard, e80174, e81024, cardButton)

public:
    void Set(const Shared<const BattleUnitData>& data, int plus);
    void SetHeroBrushUp(bool enable) { e81024->SetActive(enable); }
    void SetHeroFrame(bool enable) { e80174->SetActive(enable); }

private:
    Ref<UICard> baseCard;
    Ref<Object> e80174, e81024;
    Ref<NorvaneButton> cardButton;
};

// An item, or the fragments that a duplicate was converted into.
class UICardItemGacha : public GachaResultCard {
    COMPONENT(UICardItemGacha, GachaResultCard)
    FIELDS(uiCardItem, uiCard, itemButton, amountText, fragment, fragmentItemIcon, fragmentText)

public:
    void Set(const GachaRewardUIData& data);
    void SetNewText(bool enable) override { GachaResultCard::SetNewText(enable && !IsHeroFragment && !IsSoldierFragment); }

    bool IsHeroFragment = false, IsSoldierFragment = false;

private:
    Ref<UICardItem> uiCardItem;
    Ref<UICard> uiCard;
    Ref<NorvaneButton> itemButton;
    Ref<NorvaneText> amountText, fragmentText;
    Ref<Object> fragment;
    Ref<ItemIcon> fragmentItemIcon;
};

// One reward that can be chosen in the exchange.
class UIBadgeGacha : public Component {
    COMPONENT(UIBadgeGacha, Component)
    FIELDS(badge, toggle, itemQualityImage, itemQualityText, starQualityImage, starQualityText, nameText)

public:
    void Set(const ChooseData& data, Action<bool, const ChooseData&> callback);
    void SetCard(const BattleUnitData& unitData);
    void SetItem(const ItemData& itemData);
    void OnValueChangedToggle(NorvaneToggle& source) { onValueChanged(source.IsOn(), chooseData); }
    void OnPress();

protected:
    void Awake() override;

private:
    Ref<UIBadge> badge;
    Ref<NorvaneToggle> toggle;
    Ref<Image> itemQualityImage, starQualityImage;
    Ref<NorvaneText> itemQualityText, starQualityText, nameText;
    Action<bool, const ChooseData&> onValueChanged;
    ChooseData chooseData;
};

}  // namespace game
