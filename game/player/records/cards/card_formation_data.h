// A named line-up of eight unit ids that notifies its owner of changes. 0 is an empty slot.
#pragma once
#include "game/common.h"
#include "runtime/base/action.h"

namespace game {

class CardFormationData {
public:
    static constexpr std::size_t places = 8;

    CardFormationData(std::string name, std::vector<int> ids);  // throws unless there are exactly eight ids
    void Init(Action<> onModified) { onDataModified = std::move(onModified); }
    const std::string& DisplayName() const { return displayName; }
    const std::vector<int>& CardTableIds() const { return cardTableIds; }

    void SetTableAll(std::vector<int> ids);
    void SetTableIdAt(int slot, int tableId);  // a card already in another slot is moved
    void Clear();
    // These two do not notify the owner.
    void ClearSameTableId(int tableId);  // first match only
    void ClearTableAt(int slot) { cardTableIds.at(std::size_t(slot)) = 0; }

private:
    std::string displayName;
    std::vector<int> cardTableIds;
    Action<> onDataModified;

public:
    // Unused interface (docs/architecture.md)
    void SetDisplayName(std::string name);
};

}  // namespace game
