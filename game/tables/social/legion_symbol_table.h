// The patterns of a legion's symbol: boards from 10001, icons from 20001, frames from 30001.
#pragma once
#include "game/tables/table.h"

namespace game {

struct LegionSymbolData {
    int Index = 0, Type = 0, Order = 0;
    std::string Img;
    int UnLockCond = 0, UnlockParam = 0;
    std::string UnlcokMessageId, Color;  // i.e. unlock
    FIELDS((Index, "id"), (Type, "type"), (Order, "order"), (Img, "headimg"), (UnLockCond, "cond_type"), (UnlockParam, "cond"),
           (UnlcokMessageId, "cond_desc"), (Color, "color"))
};

using Entity_Heads = RowList<&LegionSymbolData::Index, "Heads">;

class LegionSymbolTable : public Table<Entity_Heads> {
public:
    explicit LegionSymbolTable(Entity_Heads rows)
        : Table("LegionSymbolTable", std::move(rows), IfMissing::ReturnNull), DataGroupMap(GroupBy(&LegionSymbolData::Type)) {}

    Groups<int> DataGroupMap;  // boards, icons and frames
};

}  // namespace game
