/*
 * Registers the drop rows, looks them up by id and splits the raw item columns into two lists.
 */
#include "game/tables/rewards/drop_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(DropData)
TABLE_FILE(GameTable::Drop)

const Shared<const DropData>& GameTable::DropData(int id) { return Drop->Get(id); }

// Only the id decides: {13, 0} stays in spite of its zero count.
void DropData::AfterRead() {
    for (auto& item : items)
        if (item.id > 0) {
            // Both lists grow together, so an index means the same item in both.
            DropItemIdList.push_back(item.id);
            DropItemList.push_back(item);
        }
}

}  // namespace game
