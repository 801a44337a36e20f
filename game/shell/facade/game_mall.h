// Whether the player can pay, what is offered, and what becomes of a purchase. Prices are an item and an amount: currencies are
// items too, and item 0 is free. Nothing is bought here: who cannot pay is led to where the missing things are to be had.
#pragma once
#include "game/common.h"
#include "runtime/base/action.h"
#include "runtime/base/ordered_map.h"

namespace game {

struct ChargeData;
struct MallData;

struct GameMall {
    using ItemAmounts = OrderedMap<int, int>;

    static bool IsCurrencyEnough(int currencyId, int cost);
    // "onDirect" comes before the shop opens: for a window that is in the way.
    static void CheckCurrency(int currencyId, int cost, Action<> onConfirm, Action<> onDirect = {});
    // Asks first, then checks. The box names the price, what is bought, and what the player has.
    static void ShowMessageBoxCurrency(int currencyId, int cost, const std::string& itemMsg, Action<> onConfirm,
                                       Action<> onCancel = {});
    static void ShowMessageBoxCurrency(const ChargeData& price, const std::string& itemMsg, Action<> onConfirm,
                                       Action<> onCancel = {});
    static void ShowMessageBoxCurrencyCustom(int currencyId, int cost, std::string message, Action<> onConfirm);
    static void ShowMessageBoxCurrencyCustom(const ChargeData& price, std::string message, Action<> onConfirm);
    // Too few diamonds, free or paid ones: whoever confirms gets to the shop.
    static void ShowMessageBoxDiamond(Action<> onConfirm, Action<> onCancel = {});
    static void ShowMessageBoxMart(Action<> onConfirm, Action<> onCancel = {});

    // Diamonds can stand in for some items.
    static bool isAllItemEnoughOrCanExchange(const ItemAmounts& itemCostDic);
    // Goes on if nothing is missing, or once it has been paid for in diamonds.
    static void CheckItemReplace(const ItemAmounts& itemCostDic, Action<> onConfirm);

    // The package to promote: one for the first purchase, else a recommended one. None if there is none.
    static Shared<MallData> TryGetFirstMallData();
    static Shared<MallData> TryGetRecommendMallData();
    static void OpenMartPackageUI(Shared<MallData> data, Action<> onOpen = {}, Action<> onClose = {});
    // Tells what a purchase has brought, amounts by item.
    static void ShowPurchaseResultMessageBox(int mallId, const ItemAmounts& itemDic, Action<> callback);
};

}  // namespace game
