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

void OfferMart(const char* messageId, UIMart::MallType page, Action<> onConfirm, Action<> onCancel) {
    auto lead = [=] {
        onConfirm();
        WithScreen<UIMart>([=](UIMart& mart) { mart.OpenMall(page); });
    };
    Game::ShowMessageBox(messageId, Later(lead), std::move(onCancel));
}

// The missing amount of each item.
GameMall::ItemAmounts Missing(const GameMall::ItemAmounts& costs) {
    GameMall::ItemAmounts missing;
    for (auto& [item, cost] : costs) {
        auto owned = Game::PlayerData()->items->GetItemAmount(item);
        if (item != 0 && owned < cost) missing[item] = int(cost - owned);
    }
    return missing;
}
bool CanExchange(int itemId) { return GameTable::ItemData(itemId)->Replace > 0; }

void ShowWhereToGet(int itemId) { UITip::OpenItem(GameTable::ItemData(itemId), true, true); }

}  // namespace

bool GameMall::IsCurrencyEnough(int currencyId, int cost) { return Game::PlayerData()->items->GetItemAmount(currencyId) >= cost; }

void GameMall::CheckCurrency(int currencyId, int cost, Action<> onConfirm, Action<> onDirect) {
    if (currencyId == 0 || IsCurrencyEnough(currencyId, cost)) return onConfirm();
    if (TableUtils::IsDiamond(currencyId)) return ShowMessageBoxMart(std::move(onDirect), [] {});
    if (TableUtils::IsDiamondFree(currencyId)) return ShowMessageBoxDiamond(std::move(onDirect), [] {});
    ShowWhereToGet(currencyId);
}

void GameMall::ShowMessageBoxCurrency(int currencyId, int cost, const std::string& itemMsg, Action<> onConfirm,
                                      Action<> onCancel) {
    auto& items = *Game::PlayerData()->items;
    auto currency = GameTable::ItemData(currencyId)->NameMsg();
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
    OfferMart("1511", UIMart::MallType::PremiumDiamond, std::move(onConfirm), std::move(onCancel));
}
void GameMall::ShowMessageBoxMart(Action<> onConfirm, Action<> onCancel) {
    OfferMart("1254", UIMart::MallType::Deposit, std::move(onConfirm), std::move(onCancel));
}

bool GameMall::isAllItemEnoughOrCanExchange(const ItemAmounts& itemCostDic) {
    return std::ranges::all_of(Missing(itemCostDic) | std::views::keys, CanExchange);
}

void GameMall::CheckItemReplace(const ItemAmounts& itemCostDic, Action<> onConfirm) {
    auto missing = Missing(itemCostDic);
    if (missing.empty()) return onConfirm();
    if (!std::ranges::all_of(missing | std::views::keys, CanExchange)) return ShowWhereToGet(missing.begin()->first);
    WithScreen<UIItemReplace>([=](UIItemReplace& popup) {
        popup.Set(missing, onConfirm);
        popup.Open();
    });
}

}  // namespace game
