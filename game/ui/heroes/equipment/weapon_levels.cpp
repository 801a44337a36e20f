/*
 * Computes weapon levels from experience and ranks weapons by worth. Experience needs come from
 * the Character table by level, and a missing row counts as 0, which ends the growth.
 */
#include "game/ui/heroes/equipment/weapon_levels.h"

namespace game::heroes {

int WeaponExpNeed(int level) {
    auto row = GameTable::Character->Find(level);
    return row ? row->WeaponExpNeed : 0;
}

bool IsFullyUpgraded(const PlayerItemData& weapon) {
    auto& row = *weapon.Data();
    // Info01 below 1 means there is no further item to evolve into.
    return row.Info01 < 1 && WeaponLevel(weapon) >= TableUtils::GetTalentLevelMax(row.Rarity());
}

std::int64_t MaterialValue(const std::vector<ItemPtr>& materials) {
    std::int64_t sum = 0;
    for (auto& weapon : materials) {
        auto row = GameTable::Character->Find(WeaponLevel(*weapon));
        sum += weapon->exp + (row ? row->WeaponExp : 0);
    }
    return sum;
}

void SortBestFirst(std::vector<ItemPtr>& weapons) {
    // Best first, with ties going to the lower itemId, hence the minus sign, and then to the later
    // obtainTime.
    std::ranges::stable_sort(weapons, std::greater(), [](auto& weapon) {
        return std::tuple(weapon->Data()->Rarity(), WeaponLevel(*weapon), weapon->exp, -weapon->itemId, weapon->obtainTime);
    });
}

std::string ArmoryCountText() {
    return Game::GetMessage("1605", OwnedItems().GetAllWeaponInventory().size(), GameTable::ParameterDataInt("ARMORY_SPACE"));
}

WeaponGrowth::WeaponGrowth(const PlayerItemData& weapon, std::int64_t addedExp)
    : level(WeaponLevel(weapon)), row(weapon.Data()), exp(weapon.exp + addedExp), need(WeaponExpNeed(level)) {
    auto isLastOfRarity = [this] { return level >= TableUtils::GetTalentLevelMax(row->Rarity()); };
    bool more = need > 0;
    // exp is never reduced and need adds up, so both count from the starting level. With needs of
    // 100, 150 and 200, an exp of 260 passes 100 and 250, stops below 450, and gains two levels.
    while (more && exp >= need) {
        if (isLastOfRarity() && row->Info01 > 0) row = GameTable::ItemData(row->Info01);
        int next = WeaponExpNeed(++level);
        more = next > 0;
        if (more) need += next;
    }
    // True only if this growth crosses from UR or below into the MR levels.
    binds =
        WeaponLevel(weapon) <= TableUtils::GetTalentLevelMax(ERarity::UR) && level >= TableUtils::GetTalentLevelMin(ERarity::MR);
    full = !more && (row->Info01 < 1 || isLastOfRarity());
}

}  // namespace game::heroes
