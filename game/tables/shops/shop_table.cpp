/*
 * Turns the numbered product columns of a shop row into a list of products that carry their shop's
 * data.
 */
#include "game/tables/shops/shop_table.h"

#include "game/tables/growth/item_table.h"
#include "game/tables/table_file.h"

namespace game {

REGISTER(ShopProductData)
REGISTER(ShopData)
TABLE_FILE(GameTable::Shop)

const Shared<const ShopData>& GameTable::ShopData(int id) { return Shop->Get(id); }

const Shared<const ItemData>& ShopProductData::ItemData() const { return GameTable::ItemData(ItemId); }

void ShopData::AfterRead() {
    for (auto& slot : slots) {
        slot.Index = int(&slot - slots.data());
        slot.ShopId = Id;
        slot.Type = Type;
        slot.ResetType = ResetType;
        // Copied last, so the copy has its shop's fields. Index still counts skipped slots, which
        // keeps PurchaseKey stable.
        if (HasProduct(slot)) Products.push_back(slot);
    }
}

}  // namespace game
