// The bag's two ways to dispose of weapons: dismantling a fully upgraded one, and selling any number.
#pragma once

#include "game/ui/heroes/equipment/weapon_entries.h"

namespace game {

// Works on one weapon, named by its uid; HeroBag opens it only for a fully upgraded, disposable
// one.
class HeroEquipmentResolve : public Component {
    COMPONENT(HeroEquipmentResolve, Component)
    FIELDS(canvasGroup, itemReward, confirmBtn, closeBtn)

public:
    void Open(std::string uid);
    // HeroBag::OnDisable calls this too, so a panel left open does not greet the next opening of
    // the bag.
    void Close() { GetObject().SetActive(false); }

    // HeroBag assigns a new handler at each dismantling and reads the response's minus list for
    // the weapons to take off its list.
    Action<DResolveWeapon&> OnSuccess;

protected:
    void Awake() override;

private:
    void OnConfirm();

    Ref<CanvasGroup> canvasGroup;
    Ref<ItemReward> itemReward;
    Ref<NorvaneButton> confirmBtn, closeBtn;
    std::string itemUid;
};

class BagSellScroll : public Component {
    COMPONENT(BagSellScroll, Component)
    FIELDS(scroll, toggleGroup, entrySample)

public:
    void GenerateList();
    void Reset();
    void ClickSelectAll(ERarity rarity, bool isOn);
    // A reference to the live member: it shows later changes and ends with this component.
    const OrderedMap<std::string, int>& SellDic() const { return sellDic; }

    Event<const std::vector<std::string>&> OnValueChanged;  // the selected uids

private:
    void Notify();

    Ref<ScrollView> scroll;
    Ref<NorvaneToggleGroup> toggleGroup;
    Ref<ItemToggle> entrySample;
    OrderedMap<ERarity, std::vector<Ref<ItemToggle>>> itemDic;  // only the rarities that have a "select all"
    OrderedMap<std::string, int> sellDic;
};

// HeroBag rebuilds its weapon list when the sale closes, so nothing here has to tell it what was
// sold.
class BagSell : public Component {
    COMPONENT(BagSell, Component)
    FIELDS(scroll, cancelButton, confirmButton, itemCount, sellCountText, resultText, confirmPanel, allSelectToggleGroup)

public:
    void Open();
    // The active state doubles as the sign that a sale is open: the bag's back button reads it.
    void Close() { GetObject().SetActive(false); }

protected:
    void Awake() override;

private:
    void ShowSelection(const std::vector<std::string>& uids);
    void SetCount();
    void Sell();

    Ref<BagSellScroll> scroll;
    Ref<NorvaneButton> cancelButton, confirmButton;
    Ref<NorvaneText> itemCount, sellCountText, resultText;
    Ref<Object> confirmPanel;
    Ref<NorvaneToggleGroup> allSelectToggleGroup;  // in the order of ERarity
};

}  // namespace game
