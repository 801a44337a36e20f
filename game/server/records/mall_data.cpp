/*
 * Registers the shop records and decides whether a product can be offered. Enable() in the header
 * joins the three checks here: the sale period, the purchase limit and the unlock condition. The
 * last two read the current player's data.
 */
#include "game/server/records/mall_data.h"

#include "game/player/records/belongings/player_purchase_data.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/player_data.h"
#include "game/server/records/gacha_data.h"
#include "game/server/records/lucky_bag_data.h"
#include "game/server/records/period.h"
#include "game/shell/game.h"
#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/game_table.h"
#include "runtime/base/format.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(MallData)
REGISTER(DMallList)
REGISTER(LuckyBagData)

bool MallData::OnSale() const { return onSale && IsNowWithin(onTime, offTime); }

bool MallData::InStock() const {
    if (productLimit < 1) return true;
    auto& purchase = Game::PlayerData()->purchase;
    // A player without purchase records, or without an entry for this product, has bought 0. With
    // a limit of 3, the third purchase ends the stock.
    auto* bought = purchase ? purchase->mallLimitMap.Find(PurchaseKey()) : nullptr;
    return productLimit > (bought ? *bought : 0);
}

bool MallData::IsUnlock() const {
    switch (saleConditionType) {
        case ESaleConditionType::Quest: return Game::HasQuestClear(saleCondition);
        case ESaleConditionType::HeroId: {
            // An unknown unit leaves the card null, so the return below stops before it uses the
            // unit.
            auto unit = GameTable::BattleUnit->Find(saleCondition);
            auto card = unit ? Game::PlayerData()->cards->GetCardDataByGroup(unit->GroupIndex) : nullptr;
            // The player's card of the same group must have reached the wanted unit: 1103 meets
            // 1103 but not 1104.
            return card && card->cardId >= unit->Index;
        }
        default: return true;
    }
}

std::string MallData::ToString() const {
    return Format("id={0}, name={1}, name2={2}, position={3}, recommend={4}, productLimit={5}", id, name, name2, NameOf(position),
                  recommend, productLimit);
}

}  // namespace game
