// Events that occur at buildings during a patrol.
#pragma once
#include "game/tables/table.h"

namespace game {

// AfterRead forces Number into the range 1 to 3, so a row without that column gets 1 and a 7
// becomes 3. The other values stay as read.
struct PatrolEventData {
    int Index = 0;
    std::string Dialogue;
    int Type = 0;
    std::string Pic;
    // Number is read from a column spelled "numbe", and the key must match the data.
    int Lv_low = 0, Lv_high = 0, Point = 0, Number = 0, Drop_a = 0, Drop_b = 0, Drop_c = 0, Count = 0;
    FIELDS((Index, "id"), (Dialogue, "dialogue"), (Type, "type"), (Pic, "pic"), (Lv_low, "lv_low"), (Lv_high, "lv_high"),
           (Point, "point"), (Number, "numbe"), (Drop_a, "drop_a"), (Drop_b, "drop_b"), (Drop_c, "drop_c"), (Count, "count"))
    void AfterRead() { Number = std::clamp(Number, 1, 3); }

    // Unused interface (docs/architecture.md)
    std::string DialogueMsg() const { return MessageOf(Dialogue); }
};

using Entity_PatrolEvent = RowList<&PatrolEventData::Index, "PatrolEvent">;

// Rows are found by id only; there is no index by Type or Point.
class PatrolEventTable : public Table<Entity_PatrolEvent> {
public:
    explicit PatrolEventTable(Entity_PatrolEvent rows) : Table("PatrolEventTable", std::move(rows)) {}
};

}  // namespace game
