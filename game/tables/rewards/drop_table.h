// Possible drops of quests and chests.
#pragma once
#include "game/tables/item_count.h"
#include "game/tables/table.h"

namespace game {

struct DropData {
    int Index = 0;
    std::string Name;
    int Level = 0, Type = 0;
    std::vector<int> DropItemIdList;
    std::vector<ItemCount> DropItemList;  // the same items, each with its count
    FIELDS((Index, "id"), (Name, "name"), (Level, "level"), (Type, "type"), (items, "*_#"))
    void AfterRead();

private:
    std::array<ItemCount, 10> items{};
};

using Entity_Drop = RowList<&DropData::Index, "Drop">;

class DropTable : public Table<Entity_Drop> {
public:
    explicit DropTable(Entity_Drop rows) : Table("DropTable", std::move(rows)) {}
};

}  // namespace game
