// The shops that sell for the game's own currencies, with up to twenty products each.
#pragma once
#include "game/tables/enums/shops.h"
#include "game/tables/table.h"

namespace game {

struct ShopColumns {
    int item = 0, currency = 0, price = 0, count = 0, limit = 0, rank = 0;
    FIELDS((item, "item_id"), (currency, "type"), price, count, limit, rank)
};

struct ShopData {
    int Id = 0;
    std::string Name, Banner;
    EShopResetType ResetType{};
    EShopType Type{};
    std::array<ShopColumns, 20> columns{};
    FIELDS((Id, "id"), (Name, "name"), (Banner, "bn"), (ResetType, "reset_type"), (Type, "type"), (columns, "*_##"))
};

class ShopTable : public Table<&ShopData::Id> {
public:
    explicit ShopTable(Rows rows) : Table("ShopTable", std::move(rows)) {}
};

}  // namespace game
