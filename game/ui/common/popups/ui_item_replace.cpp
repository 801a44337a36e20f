/*
 * Prices each missing item in diamonds and lets the player accept or decline the sum. Set fills
 * the entries and keeps the total and the callback. Confirm runs the callback only if the player's
 * diamonds cover the total, while Decline closes and raises onPopupPackage.
 */
#include "game/ui/common/popups/ui_item_replace.h"
#include "game/ui/common/widget_utils.h"
#include "game/ui/shop/offers/mall_pop_up_manager.h"

namespace game {

REGISTER(ReplaceEntry)
REGISTER_SCREEN(UIItemReplace, UIItemReplace::AssetName)

void ReplaceEntry::Set(int itemId, int itemAmount, int costAmount) {
    itemReward->Init(itemId, itemAmount);
    cost->SetText(ToText(costAmount));
}

void UIItemReplace::Awake() {
    UIPopupBase::Awake();
    closeBtn->OnClick += {this, &UIItemReplace::Decline};
    confirmBtn->OnClick += {this, &UIItemReplace::Confirm};
}

void UIItemReplace::Set(const OrderedMap<int, int>& items, Action<> onConfirm) {
    constexpr int starSoul = 10001;
    // The flag keeps a later Set on the same instance from adding the handler again.
    if (items.Contains(starSoul) && !std::exchange(offersPackage, true))
        onPopupPackage += [] { MallPopUpManager::instance().SendEvent(EmallEventType::UpgradeStar); };
    onPaid = std::move(onConfirm);
    total = 0;
    auto item = items.begin();
    for (auto& entry : entries) {
        if (items.empty()) break;
        SetShown(entry, item != items.end());
        if (item == items.end()) continue;
        auto& [id, missing] = *item++;
        // Rounded up per item, not on the sum: a Replace of 0.4 with 3 missing gives 1.2 and costs
        // 2.
        auto price = (GameTable::ItemData(id)->Replace * missing).Ceiling();
        entry->Set(id, missing, ToInt(double(price)));
        total += price;
    }
    costText->SetText(ToText(total));
    costText->SetTextColor(CanAfford() ? ETextColor::White : ETextColor::Red);
}

void UIItemReplace::Confirm() {
    if (!IsOpen()) return;
    if (!CanAfford()) {
        Game::ShowMessageBoxDiamond({this, &UIItemReplace::Close}, [] {});
        return;
    }
    // Copied first, so that the call still works if closing refills or destroys this popup.
    auto paid = onPaid;
    Close();
    paid();
}

void UIItemReplace::Decline() {
    if (!IsOpen()) return;
    Close();
    onPopupPackage();
}

}  // namespace game
