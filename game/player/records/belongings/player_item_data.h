// An item that somebody owns: a stack, a balance, or one weapon.
#pragma once
#include "game/common.h"
#include "runtime/base/fields.h"

namespace game {

struct WeaponTalentData {
    int groupId = 0, groupLv = 0;
    FIELDS(groupId, groupLv)
    bool operator==(const WeaponTalentData&) const = default;

    Shared<const struct WeaponTalentRow> param() const;  // of the group at that level; none at level 0
};

struct PlayerItemData {
    std::string uid;  // of currencies the item's id
    int itemId = 0;
    std::int64_t amount = 0;
    bool protectStatus = false;  // locked by the player
    std::string use;             // the uid of the card that wears it
    std::int64_t obtainTime = 0, deadlineTime = 0, diffTime = 0;
    std::int64_t fullTime = 0;                 // when what recovers by itself is full
    std::vector<WeaponTalentData> talentList;  // the first one counts
    std::int64_t exp = 0;
    std::string bind;  // the uid of the card that it belongs to
    FIELDS(uid, itemId, amount, protectStatus, use, obtainTime, deadlineTime, diffTime, fullTime, talentList, exp, bind)

    const Shared<const struct ItemData>& Data() const;
    const WeaponTalentData* Talent() const { return talentList.empty() ? nullptr : &talentList[0]; }  // or none
    void UpdateAmount(std::int64_t to) { amount = to; }
    std::string ToString() const;
};

}  // namespace game
