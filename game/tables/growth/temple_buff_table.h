// The buffs that the temple offers.
#pragma once
#include "game/tables/enums/talents.h"
#include "game/tables/table.h"

namespace game {

// Color and Type start at the zero value of their enums and keep it if a row lacks the column.
struct TempleBuffData {
    int Index = 0;
    ETempleBuffColor Color{};
    ETempleBuffType Type{};
    FIELDS((Index, "id"), (Color, "color"), (Type, "type"))
};

using Entity_TempleBuff = RowList<&TempleBuffData::Index, "TempleBuff">;

class TempleBuffTable : public Table<Entity_TempleBuff> {
public:
    // Passes no IfMissing, so Get throws MissingRow for an unknown id.
    explicit TempleBuffTable(Entity_TempleBuff rows) : Table("TempleBuffTable", std::move(rows)) {}
};

}  // namespace game
