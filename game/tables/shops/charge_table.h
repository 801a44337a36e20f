// The prices of paid actions, by name.
#pragma once
#include "game/tables/table.h"
#include "runtime/draw/sprite.h"

namespace game {

struct ChargeData {
    std::string Index;
    int Type = 0;  // item id of the currency
    int value = 0;
    FIELDS((Index, "id"), (Type, "type"), value)

    SpritePtr GetItemIcon() const;
};

using Entity_Charge = RowList<&ChargeData::Index, "Charge">;

class ChargeTable : public Table<Entity_Charge> {
public:
    explicit ChargeTable(Entity_Charge rows) : Table("ChargeTable", std::move(rows)) {}
};

}  // namespace game
