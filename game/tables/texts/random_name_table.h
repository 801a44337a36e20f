// Parts of names, for players who cannot think of one.
#pragma once
#include "game/tables/table.h"

namespace game {

struct RandomNameData {
    int Id = 0, Type = 0;
    std::string ValueCht, ValueChs, ValueEn, ValueJp, ValueKr, ValueTh, ValueVn, ValueId;
    FIELDS((Id, "id"), (Type, "type"), (ValueCht, "value_cht"), (ValueChs, "value_chs"), (ValueEn, "value_en"),
           (ValueJp, "value_jp"), (ValueKr, "value_kr"), (ValueTh, "value_tha"), (ValueVn, "value_vie"), (ValueId, "value_idn"))
};

class RandomNameTable : public Table<&RandomNameData::Id> {
public:
    explicit RandomNameTable(Rows rows) : Table("RandomNameTable", std::move(rows), IfMissing::Nothing) {}
};

}  // namespace game
