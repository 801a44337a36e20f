// What quests and chests may hold.
#pragma once
#include "game/tables/item_count.h"
#include "game/tables/table.h"

namespace game {

struct DropData {
    int Index = 0;
    std::string Name;
    int Level = 0, Type = 0;
    std::array<ItemCount, 10> items{};
    FIELDS((Index, "id"), (Name, "name"), (Level, "level"), (Type, "type"), (items, "*_#"))
};

class DropTable : public Table<&DropData::Index> {
public:
    explicit DropTable(Rows rows) : Table("DropTable", std::move(rows)) {}
};

}  // namespace game
