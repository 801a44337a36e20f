// An owned item: a stack, a currency balance or a single weapon.
#pragma once
#include "game/common.h"
#include "runtime/base/fields.h"

namespace game {

struct WeaponTalentData {
    int groupId = 0, groupLv = 0;
    FIELDS(groupId, groupLv)
    bool operator==(const WeaponTalentData&) const = default;

    Shared<const struct WeaponTalentRow> param() const;  // the row for this group and level; null at level 0
};

struct PlayerItemData {
    std::string uid;  // for currencies, the item id
    int itemId = 0;
    std::int64_t amount = 0;
    bool protectStatus = false;  // locked by the player
    std::string use;             // the uid of the card that wears it
    std::int64_t obtainTime = 0, deadlineTime = 0, diffTime = 0;
    std::int64_t fullTime = 0;                 // when a regenerating item is full
    std::vector<WeaponTalentData> talentList;  // only the first entry is used
    std::int64_t exp = 0;
    std::string bind;  // the uid of the card it is bound to
    FIELDS(uid, itemId, amount, protectStatus, use, obtainTime, deadlineTime, diffTime, fullTime, talentList, exp, bind)

    const Shared<const struct ItemData>& Data() const;
    const WeaponTalentData* Talent() const { return talentList.empty() ? nullptr : &talentList[0]; }  // may be null
    std::string ToString() const;

    // Unused interface (docs/architecture.md)
    void UpdateAmount(std::int64_t to) { amount = to; }
};

}  // namespace game
