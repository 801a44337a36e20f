// Converts surplus knight or hero souls into the currency of their kind.
#pragma once

#include "game/ui/heroes/common/hero_utils.h"

namespace game {

// The string attribute is tied to each kind by name, so a kind added to the enum needs its own
// entry in ATTRIBUTES as well.
ENUM(EHeroRecycleType, KnightSoul, HeroSoul)
ATTRIBUTES(EHeroRecycleType, StringAttribute, {KnightSoul, "3654"}, {HeroSoul, "3655"})

class HeroRecycleToggle : public Component {
    COMPONENT(HeroRecycleToggle, Component)
    FIELDS(iconRaw, toggle, count, countBg)

public:
    void Set(const PlayerItemData& item);
    // Hands out a mutable toggle from a const card, because the constness stops at the reference.
    // The field must be wired before the first call, as it is dereferenced unchecked.
    NorvaneToggle& Toggle() const { return *toggle; }

protected:
    void Awake() override;

private:
    void SetCard(const ItemData& row);
    // Kept apart from SetCard because the count comes from the player's item, while the card comes
    // from the table row.
    void SetCount(const PlayerItemData& item);

    Ref<UIDefaultMask> iconRaw;
    Ref<NorvaneToggle> toggle;
    Ref<NorvaneText> count;
    Ref<NorvaneMultiStateImage> countBg;
    // The card keeps the uid and not the item itself; the amounts in the confirm panel use the
    // same kind of key.
    std::string uid;
    Subscriptions events;
};

// Lets the player set the amount for one chosen item. It reports changes through OnValueChanged,
// so it needs no reference to the panel that sums them.
class HeroRecycleSlider : public Component {
    COMPONENT(HeroRecycleSlider, Component)
    FIELDS(slider, itemName, itemIcon)

public:
    void Set(heroes::ItemPtr item, int initAmount);

    Event<const std::string&, int> OnValueChanged;  // uid and amount

protected:
    void Awake() override;

private:
    Ref<NorvaneSlider> slider;
    Ref<NorvaneText> itemName;
    Ref<ItemIcon> itemIcon;
    heroes::ItemPtr itemData;
};

// The chosen souls and their total yield.
class HeroRecycleConfirm : public Component {
    COMPONENT(HeroRecycleConfirm, Component)
    FIELDS(scroll, sliderSample, tipText, resultItemIcon, resultItemAmount, confirmResult)

public:
    static int GetResultItemId(EHeroRecycleType type);

    void Set(EHeroRecycleType type);
    void Reset();
    void Add(const heroes::ItemPtr& item);
    void Remove(const PlayerItemData& item);
    // Returns the live map, not a copy, so a caller that needs the amounts after a later change or
    // reset must copy them first.
    const OrderedMap<std::string, int>& RecycleDic() const { return recycleDic; }

private:
    void OnValueChanged(const std::string& uid, int amount);
    void SetTexts();

    Ref<ScrollView> scroll;
    Ref<HeroRecycleSlider> sliderSample;
    Ref<NorvaneText> tipText, resultItemAmount;
    Ref<ItemIcon> resultItemIcon;
    Ref<Object> confirmResult;
    int resultItemId = 0;
    // Holds at most one slider per item id, whereas recycleDic is keyed by uid. Code that adds or
    // removes an entry has to use the matching key for each map.
    OrderedMap<int, Ref<HeroRecycleSlider>> sliderDic;  // by item id
    OrderedMap<std::string, int> recycleDic;            // amounts by uid
};

// The owned souls of one kind.
class HeroRecycleSelect : public Component {
    COMPONENT(HeroRecycleSelect, Component)
    FIELDS(selectScroll, toggleGroup, entrySample, confirmPanel)

public:
    void Set(EHeroRecycleType type);
    void ResetToggles();

private:
    Ref<ScrollView> selectScroll;
    Ref<NorvaneToggleGroup> toggleGroup;
    Ref<HeroRecycleToggle> entrySample;
    Ref<HeroRecycleConfirm> confirmPanel;
};

// Ties the two panels together. The current kind is held in type, both panels take a kind through
// Set, and the chosen amounts stay in the confirm panel, which exposes them through RecycleDic.
class UIHeroRecycle : public UICanvasBase {
    COMPONENT(UIHeroRecycle, UICanvasBase)
    FIELDS(closeBtn, cancelBtn, confirmBtn, typeToggleGroup, knightToggle, heroToggle, typeTitle, selectScroll, confirmScroll)

public:
    static constexpr const char* AssetName = "ui_hero_recycle";
    static constexpr int InitSliderCount = 1;

    void Open(Action<> closed = {}) override;

protected:
    void Awake() override;

private:
    void OnClickType(EHeroRecycleType to);
    void ClearChoice();
    void OnResolve();
    void SendResolve();

    Ref<NorvaneButton> closeBtn, cancelBtn, confirmBtn;
    Ref<NorvaneToggleGroup> typeToggleGroup;
    Ref<NorvaneToggle> knightToggle, heroToggle;
    Ref<NorvaneText> typeTitle;
    Ref<HeroRecycleSelect> selectScroll;
    Ref<HeroRecycleConfirm> confirmScroll;
    EHeroRecycleType type{};
    std::string typeMsg;
};

}  // namespace game
