// The shops that sell for the game's own currencies, with up to twenty products each.
#pragma once
#include "game/common.h"
#include "game/tables/enums/shops.h"
#include "game/tables/table.h"

namespace game {

struct ShopProductData {
    int Index = 0, ShopId = 0, ItemId = 0;
    int CurrencyId = 0, Price = 0;  // the currency is an item id
    int Amount = 0;                 // items per purchase
    int Limit = 0;                  // purchases until the next reset; below 1 means unlimited
    int UnlockRank = 0;             // required arena tier or world war rank; below 1 means no requirement
    EShopType Type{};
    EShopResetType ResetType{};
    FIELDS((ItemId, "item_id"), (CurrencyId, "type"), (Price, "price"), (Amount, "count"), (Limit, "limit"), (UnlockRank, "rank"))

    // The product's key in the player's records. It is stable when other products are added or removed.
    std::string PurchaseKey() const { return Format("{0}_{1}_{2:00}", ShopId, ItemId, Index + 1); }
    const Shared<const game::ItemData>& ItemData() const;
};

struct ShopData {
    int Id = 0;
    std::string Name, Banner;
    EShopResetType ResetType{};
    EShopType Type{};
    std::vector<ShopProductData> Products;
    FIELDS((Id, "id"), (Name, "name"), (Banner, "bn"), (ResetType, "reset_type"), (Type, "type"), (slots, "*_##"))
    void AfterRead();

    static bool HasProduct(const ShopProductData& data) { return data.ItemId > 0 && data.CurrencyId > 0; }

private:
    std::array<ShopProductData, 20> slots{};
};

using Entity_Shop = RowList<&ShopData::Id, "Shop">;

class ShopTable : public Table<Entity_Shop> {
public:
    explicit ShopTable(Entity_Shop rows) : Table("ShopTable", std::move(rows)), TypeList(GroupBy(&ShopData::Type)) {}
    const std::vector<RowPtr>& GetByType(EShopType type) const { return InGroup(TypeList, type); }

    Groups<EShopType> TypeList;
};

}  // namespace game
