// A named line-up of eight cards, by their rows among the units, that tells its owner when it changes. 0 is an empty place.
#pragma once
#include "game/common.h"
#include "runtime/base/action.h"

namespace game {

class CardFormationData {
public:
    static constexpr std::size_t places = 8;

    CardFormationData(std::string name, std::vector<int> ids);  // throws unless there is an id for each place
    void Init(Action<> onModified) { onDataModified = std::move(onModified); }
    const std::string& DisplayName() const { return displayName; }
    const std::vector<int>& CardTableIds() const { return cardTableIds; }

    void SetDisplayName(std::string name);
    void SetTableAll(std::vector<int> ids);
    void SetTableIdAt(int slot, int tableId);  // a card that stands elsewhere moves
    void Clear();
    // These two tell nobody.
    void ClearSameTableId(int tableId);  // the first one
    void ClearTableAt(int slot) { cardTableIds.at(std::size_t(slot)) = 0; }

private:
    std::string displayName;
    std::vector<int> cardTableIds;
    Action<> onDataModified;
};

}  // namespace game
