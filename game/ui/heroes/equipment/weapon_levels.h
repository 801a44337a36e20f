// Weapon levels. A weapon's level is that of its talent; past the last level of its rarity it evolves into the item Info01.
#pragma once

#include "game/ui/heroes/common/hero_utils.h"

namespace game::heroes {

inline int WeaponLevel(const PlayerItemData& weapon) { return weapon.Talent() ? weapon.Talent()->groupLv : 0; }
int WeaponExpNeed(int level);  // below 1 if there is no next level
bool IsFullyUpgraded(const PlayerItemData& weapon);
inline bool IsDisposable(const PlayerItemData& weapon) { return !weapon.protectStatus && weapon.use.empty(); }
std::int64_t MaterialValue(const std::vector<ItemPtr>& materials);  // the experience that they give
void SortBestFirst(std::vector<ItemPtr>& weapons);
std::string ArmoryCountText();

// What added experience does to a weapon.
struct WeaponGrowth {
    WeaponGrowth(const PlayerItemData& weapon, std::int64_t addedExp);

    int level;
    Shared<const ItemData> row;  // the item that the weapon has become
    std::int64_t exp, need;      // both counted from the start of the current level
    bool binds;                  // the weapon is bound to its wearer
    bool full;                   // more experience would be wasted
};

}  // namespace game::heroes
