// The buffs that the temple offers.
#pragma once
#include "game/tables/enums/talents.h"
#include "game/tables/table.h"

namespace game {

struct TempleBuffData {
    int Index = 0;
    ETempleBuffColor Color{};
    ETempleBuffType Type{};
    FIELDS((Index, "id"), (Color, "color"), (Type, "type"))
};

class TempleBuffTable : public Table<&TempleBuffData::Index> {
public:
    explicit TempleBuffTable(Rows rows) : Table("TempleBuffTable", std::move(rows)) {}
};

}  // namespace game
