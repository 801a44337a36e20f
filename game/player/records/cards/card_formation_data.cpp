/*
 * Keeps a line-up of table ids in which SetTableIdAt moves a card instead of duplicating it. The
 * setters store the change first and then call onDataModified, so the owner reads the new state.
 */
#include "game/player/records/cards/card_formation_data.h"

#include "runtime/base/format.h"

#include <algorithm>

namespace game {

CardFormationData::CardFormationData(std::string name, std::vector<int> ids)
    : displayName(std::move(name)), cardTableIds(std::move(ids)) {
    if (cardTableIds.size() != places)
        throw std::invalid_argument(Format("帶入的 table id 長度不為 8 - Length {0}", cardTableIds.size()));  // 8 ids are needed
}

void CardFormationData::SetDisplayName(std::string name) {
    displayName = std::move(name);
    onDataModified();
}

void CardFormationData::SetTableAll(std::vector<int> ids) {
    cardTableIds = std::move(ids);
    onDataModified();
}

void CardFormationData::SetTableIdAt(int slot, int tableId) {
    // Must come before the write: if the id already is in this slot, clearing afterwards would
    // remove it again.
    ClearSameTableId(tableId);
    cardTableIds.at(std::size_t(slot)) = tableId;
    onDataModified();
}

void CardFormationData::Clear() {
    displayName.clear();
    // Goes through SetTableAll, so name and ids are both reset before the single notification.
    SetTableAll(std::vector<int>(places));
}

void CardFormationData::ClearSameTableId(int tableId) {
    auto found = std::ranges::find(cardTableIds, tableId);
    if (found != cardTableIds.end()) *found = 0;
}

}  // namespace game
