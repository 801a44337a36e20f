// Payment checks, and redirection to where missing items can be obtained.
#include <ranges>

#include "game/player/records/belongings/player_item_inventory.h"
#include "game/player/records/player_data.h"
#include "game/shell/game.h"
#include "game/tables/game_table.h"
#include "game/tables/growth/item_table.h"
#include "game/tables/shops/charge_table.h"
#include "game/tables/table_utils.h"
#include "game/ui/common/message_box_arguments.h"
#include "game/ui/common/popups/ui_item_replace.h"
#include "game/ui/common/tips/ui_tip.h"
#include "game/ui/open_screen.h"
#include "game/ui/shop/mall/ui_mart.h"

namespace game {
namespace {

// For boxes that may outlive their caller; the wrapped callbacks check their own owners.
template <class F> Action<> Later(F f) { return {Game::Instance(), std::move(f)}; }

void AskToPay(std::string message, int currencyId, int cost, Action<> onConfirm, Action<> onCancel = {}) {
    auto pay = [=] { Game::CheckCurrency(currencyId, cost, onConfirm); };
    Game::ShowMessageBox(MessageBoxDirectly(std::move(message), Later(pay), Later([=] { onCancel(); })));
}

// Without a cancel action the box would have no cancel button, and the back key would lead to the shop.
void OfferMart(const char* messageId, UIMart::MallType page, Action<> onConfirm, Action<> onCancel) {
    if (!onCancel) onCancel = [] {};
    auto lead = [=] {
        onConfirm();
        WithScreen<UIMart>([=](UIMart& mart) { mart.OpenMall(page); });
    };
    Game::ShowMessageBox(messageId, Later(lead), std::move(onCancel));
}

void ShowWhereToGet(int itemId) {
    UITip::OpenItem(GameTable::ItemData(itemId), /*showGuideBtn=*/true, /*showNotEnoughTip=*/true);
}

}  // namespace

bool GameMall::IsCurrencyEnough(int currencyId, int cost) { return Game::PlayerData()->items->GetItemAmount(currencyId) >= cost; }

void GameMall::CheckCurrency(int currencyId, int cost, Action<> onConfirm, Action<> onDirect) {
    if (currencyId == 0 || IsCurrencyEnough(currencyId, cost)) onConfirm();
    else if (TableUtils::IsDiamond(currencyId)) ShowMessageBoxMart(std::move(onDirect), [] {});
    else if (TableUtils::IsDiamondFree(currencyId)) ShowMessageBoxDiamond(std::move(onDirect), [] {});
    else ShowWhereToGet(currencyId);
}

void GameMall::ShowMessageBoxCurrency(int currencyId, int cost, const std::string& itemMsg, Action<> onConfirm,
                                      Action<> onCancel) {
    auto& items = *Game::PlayerData()->items;
    auto currency = GameTable::ItemData(currencyId)->NameMsg();
    // "Spend {0} {1} on {2}?"
    auto message = TableUtils::IsDiamondAll(currencyId)
                       ? Game::GetMessage("234", cost, currency, itemMsg, items.Diamond(), items.DiamondFree())
                       : Game::GetMessage("235", cost, currency, itemMsg, items.GetItemAmount(currencyId));
    AskToPay(std::move(message), currencyId, cost, std::move(onConfirm), std::move(onCancel));
}
void GameMall::ShowMessageBoxCurrency(const ChargeData& price, const std::string& itemMsg, Action<> onConfirm,
                                      Action<> onCancel) {
    ShowMessageBoxCurrency(price.Type, price.value, itemMsg, std::move(onConfirm), std::move(onCancel));
}

void GameMall::ShowMessageBoxCurrencyCustom(int currencyId, int cost, std::string message, Action<> onConfirm) {
    AskToPay(std::move(message), currencyId, cost, std::move(onConfirm));
}
void GameMall::ShowMessageBoxCurrencyCustom(const ChargeData& price, std::string message, Action<> onConfirm) {
    AskToPay(std::move(message), price.Type, price.value, std::move(onConfirm));
}

void GameMall::ShowMessageBoxDiamond(Action<> onConfirm, Action<> onCancel) {
    // "You do not have enough free diamonds"
    OfferMart("1511", UIMart::MallType::PremiumDiamond, std::move(onConfirm), std::move(onCancel));
}
void GameMall::ShowMessageBoxMart(Action<> onConfirm, Action<> onCancel) {
    // "You do not have enough paid diamonds"
    OfferMart("1254", UIMart::MallType::Deposit, std::move(onConfirm), std::move(onCancel));
}

bool GameMall::IsItemEnough(int itemId, int cost) { return itemId == 0 || IsCurrencyEnough(itemId, cost); }

bool GameMall::IsItemEnough(int itemId, int cost, int& notEnoughAmount) {
    notEnoughAmount = IsItemEnough(itemId, cost) ? 0 : int(cost - Game::PlayerData()->items->GetItemAmount(itemId));
    return notEnoughAmount == 0;
}

bool GameMall::IsAllItemEnough(const ItemAmounts& itemCostDic) {
    ItemAmounts missing;
    return IsAllItemEnough(itemCostDic, missing);
}

bool GameMall::IsAllItemEnough(const ItemAmounts& itemCostDic, ItemAmounts& notEnoughItemDic) {
    notEnoughItemDic.clear();
    for (auto& [item, cost] : itemCostDic)
        if (int missing = 0; !IsItemEnough(item, cost, missing)) notEnoughItemDic[item] = missing;
    return notEnoughItemDic.empty();
}

bool GameMall::IsItemCanExchange(int itemId) { return GameTable::ItemData(itemId)->Replace > 0; }
bool GameMall::IsAllItemReplacable(const std::vector<int>& itemIdList) {
    return std::ranges::all_of(itemIdList, IsItemCanExchange);
}
bool GameMall::isItemEnoughOrCanExchange(int itemId, int cost) { return IsItemEnough(itemId, cost) || IsItemCanExchange(itemId); }

bool GameMall::isAllItemEnoughOrCanExchange(const ItemAmounts& itemCostDic) {
    return std::ranges::all_of(itemCostDic, [](auto& entry) { return isItemEnoughOrCanExchange(entry.first, entry.second); });
}

void GameMall::CheckItemReplace(const ItemAmounts& itemCostDic, Action<> onConfirm) {
    ItemAmounts missing;
    if (IsAllItemEnough(itemCostDic, missing)) {
        onConfirm();
        return;
    }
    auto itemIds = missing | std::views::keys;
    if (!IsAllItemReplacable({itemIds.begin(), itemIds.end()})) {
        ShowWhereToGet(itemIds.front());
        return;
    }
    WithScreen<UIItemReplace>([=](UIItemReplace& popup) {
        popup.Set(missing, onConfirm);
        popup.Open();
    });
}

}  // namespace game
