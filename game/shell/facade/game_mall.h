// Payment checks, promoted offers and purchase results. A price is an item and an amount: currencies are items, and item 0 is
// free. Nothing is bought here; a player who cannot pay is directed to where the item can be obtained.
#pragma once
#include "game/common.h"
#include "runtime/base/action.h"
#include "runtime/base/ordered_map.h"

namespace game {

struct GameMall {
    using ItemAmounts = OrderedMap<int, int>;

    static bool IsCurrencyEnough(int currencyId, int cost);
    // onDirect runs before the shop opens, so that the caller can close its window.
    static void CheckCurrency(int currencyId, int cost, Action<> onConfirm, Action<> onDirect = {});
    // Asks for confirmation, then checks the balance. The box shows the price, the product and the balance.
    static void ShowMessageBoxCurrency(int currencyId, int cost, const std::string& itemMsg, Action<> onConfirm,
                                       Action<> onCancel = {});
    static void ShowMessageBoxCurrency(const ChargeData& price, const std::string& itemMsg, Action<> onConfirm,
                                       Action<> onCancel = {});
    static void ShowMessageBoxCurrencyCustom(int currencyId, int cost, std::string message, Action<> onConfirm);
    static void ShowMessageBoxCurrencyCustom(const ChargeData& price, std::string message, Action<> onConfirm);
    // Not enough free or paid diamonds: confirming opens the shop.
    static void ShowMessageBoxDiamond(Action<> onConfirm, Action<> onCancel = {});
    static void ShowMessageBoxMart(Action<> onConfirm, Action<> onCancel = {});

    static bool IsItemEnough(int itemId, int cost);
    static bool IsItemEnough(int itemId, int cost, int& notEnoughAmount);
    static bool IsAllItemEnough(const ItemAmounts& itemCostDic);
    static bool IsAllItemEnough(const ItemAmounts& itemCostDic, ItemAmounts& notEnoughItemDic);

    // Some items can be replaced by diamonds.
    static bool IsItemCanExchange(int itemId);
    static bool IsAllItemReplacable(const std::vector<int>& itemIdList);  // i.e. replaceable
    static bool isItemEnoughOrCanExchange(int itemId, int cost);
    static bool isAllItemEnoughOrCanExchange(const ItemAmounts& itemCostDic);
    // Calls back if nothing is missing, or once the missing items are paid for in diamonds.
    static void CheckItemReplace(const ItemAmounts& itemCostDic, Action<> onConfirm);

    // The package to promote: a first-purchase package, or a recommended one. May be null.
    static Shared<MallData> TryGetFirstMallData();
    static Shared<MallData> TryGetRecommendMallData();
    static void OpenMartPackageUI(Shared<MallData> data, Action<> onOpen = {}, Action<> onClose = {});
    // Shows what a purchase delivered (amounts by item id).
    static void ShowPurchaseResultMessageBox(int mallId, const ItemAmounts& itemDic, Action<> callback);
};

}  // namespace game
