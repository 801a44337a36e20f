// Pop-up offers and their triggers.
#pragma once
#include "game/tables/enums/shops.h"
#include "game/tables/table.h"

namespace game {

struct PopUpPackageData {
    int Id = 0;
    EMallPopUpType Type{};
    int Param = 0;
    std::vector<int> MallIdList;
    FIELDS((Id, "id"), (Type, "popup_type"), (Param, "param"), (malls, "mall_id_##"))
    void AfterRead() {
        // Closes the gaps between the columns: 12 in "mall_id_02" and 13 in "mall_id_10" give {12,
        // 13}. Column numbers are lost, but their order is kept.
        std::ranges::copy_if(malls, std::back_inserter(MallIdList), [](int id) { return id > 0; });
    }

private:
    // Holds the raw columns only until AfterRead has filtered them into MallIdList.
    std::array<int, 10> malls{};
};

using Entity_PopUpPackage = RowList<&PopUpPackageData::Id, "PopUpPackage">;

class PopUpPackageTable : public Table<Entity_PopUpPackage> {
public:
    explicit PopUpPackageTable(Entity_PopUpPackage rows) : Table("PopUpPackageTable", std::move(rows)) {}

    const RowPtr& Get(int id) const { return DataMap.At(id); }  // throws std::out_of_range if missing
    // Returns an empty list when no offer has the type.
    std::vector<RowPtr> GetByType(EMallPopUpType type) const {
        return Where([&](auto& offer) { return offer.Type == type; });
    }
};

}  // namespace game
