/*
 * Builds the album groups and sorts each by card id.
 */
#include "game/tables/story/collection_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(CollectionData)
TABLE_FILE(GameTable::Collection)

CollectionTable::CollectionTable(Entity_Collections rows)
    : Table("CollectionTable", std::move(rows)), dataGroupMap(GroupBy(&CollectionData::Group)) {
    // Grouping keeps the order of the data, so rows 403 and 401 would otherwise stay reversed.
    for (auto& [group, cards] : dataGroupMap) SortBy(cards, &CollectionData::Index);
}

}  // namespace game
