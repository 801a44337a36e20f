// Whether the player can pay, and what becomes of a purchase.
#pragma once
#include "game/common.h"
#include "runtime/base/action.h"
#include "runtime/base/ordered_map.h"

namespace game {

struct GameMall {
    // Tells what a purchase has brought, amounts by item.
    static void ShowPurchaseResultMessageBox(int mallId, const OrderedMap<int, int>& itemDic, Action<> callback);
};

}  // namespace game
