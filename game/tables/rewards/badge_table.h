// Badge icons.
#pragma once
#include "game/tables/table.h"

namespace game {

namespace tables {  // the player data defines another BadgeData
struct BadgeData {
    int Id = 0;
    std::string iconName;
    FIELDS((Id, "id"), (iconName, "img"))
};
}  // namespace tables

using Entity_Badge = RowList<&tables::BadgeData::Id, "Badge">;

class BadgeTable : public Table<Entity_Badge> {
public:
    explicit BadgeTable(Entity_Badge rows) : Table("BadgeTable", std::move(rows)) {}

    const RowPtr& Find(int id) const { return Get(id, IfMissing::LogError); }  // or null
};

}  // namespace game
