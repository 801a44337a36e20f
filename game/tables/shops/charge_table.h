// The prices of paid actions, by name.
#pragma once
#include "game/tables/table.h"

namespace game {

struct ChargeData {
    std::string Index;
    int Type = 0, value = 0;
    FIELDS((Index, "id"), (Type, "type"), value)
};

class ChargeTable : public Table<&ChargeData::Index> {
public:
    explicit ChargeTable(Rows rows) : Table("ChargeTable", std::move(rows)) {}
};

}  // namespace game
