// Offers to pay diamonds for the items that an action lacks. Opened by Game::CheckItemReplace.
#pragma once
#include "game/ui/common/items/item_reward.h"
#include "game/ui/common/popups/ui_popup_base.h"

namespace game {

class ReplaceEntry : public Component {
    COMPONENT(ReplaceEntry, Component)
    FIELDS(itemReward, cost)

public:
    void Set(int itemId, int itemAmount, int costAmount);

private:
    Ref<ItemReward> itemReward;
    Ref<NorvaneText> cost;
};

class UIItemReplace : public UIPopupBase {
    COMPONENT(UIItemReplace, UIPopupBase)
    FIELDS(closeBtn, confirmBtn, entries, costText)

public:
    static constexpr const char* AssetName = "ui_item_replace";

    // Maps item ids to missing amounts. Items beyond the template's entries are neither shown nor priced.
    void Set(const OrderedMap<int, int>& items, Action<> onConfirm);

    Event<> onPopupPackage;  // after the close button has closed the popup

protected:
    void Awake() override;

private:
    void Confirm();
    void Decline();
    bool CanAfford() const { return Game::PlayerData()->items->DiamondFree() >= total; }

    Ref<NorvaneButton> closeBtn, confirmBtn;
    std::vector<Ref<ReplaceEntry>> entries;
    Ref<NorvaneText> costText;
    std::int64_t total = 0;
    Action<> onPaid;
    bool offersPackage = false;
};

}  // namespace game
