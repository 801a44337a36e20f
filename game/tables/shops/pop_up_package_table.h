// Offers that pop up when something happens.
#pragma once
#include "game/tables/enums/shops.h"
#include "game/tables/table.h"

namespace game {

struct PopUpPackageData {
    int Id = 0;
    EMallPopUpType Type{};
    int Param = 0;
    std::array<int, 10> malls{};
    FIELDS((Id, "id"), (Type, "popup_type"), (Param, "param"), (malls, "mall_id_##"))
};

class PopUpPackageTable : public Table<&PopUpPackageData::Id> {
public:
    explicit PopUpPackageTable(Rows rows) : Table("PopUpPackageTable", std::move(rows)) {}
};

}  // namespace game
