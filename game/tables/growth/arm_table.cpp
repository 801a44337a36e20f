/*
 * Loads the soldier rows, groups them by family and answers queries that lead from soldiers to
 * their battle units. The queries need both the Arm and the BattleUnit table to be loaded.
 */
#include "game/tables/growth/arm_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(ArmData)
TABLE_FILE(GameTable::Arm)

const Shared<const ArmData>& GameTable::ArmData(int id) { return Arm->Get(id); }

ArmTable::ArmTable(Entity_Arm rows) : Table("ArmTable", std::move(rows)), DataGroupMap(GroupBy(&ArmData::GroupIndex)) {
    // Sorted once here, so that GetGroup can return the stored list by reference.
    for (auto& [group, family] : DataGroupMap) SortBy(family, &ArmData::RequiredBuildingLevel);
}

std::vector<ArmTable::RowPtr> ArmTable::GetByBuilding(int buildingId) const {
    return Where([&](auto& arm) { return arm.RequiredBuildingIndex == buildingId; });
}

// A soldier and its battle unit share an id. A soldier without a unit row makes the lookup throw
// MissingRow. The order of the soldiers is kept.
static GameTable::List<BattleUnitData> UnitsOf(const std::vector<ArmTable::RowPtr>& arms) {
    GameTable::List<BattleUnitData> units;
    for (auto& arm : arms) units.push_back(GameTable::BattleUnitData(arm->Index));
    return units;
}

// The first of a family has an id ending in 01: 1101 passes, 1102 doesn't.
static bool IsDefaultGroupData(const ArmData& arm) { return arm.Index % 100 == 1; }

GameTable::List<BattleUnitData> GameTable::GetDefaultSoldierBattleUnitData() {
    auto arms = Arm->Where(IsDefaultGroupData);
    SortBy(arms, &ArmData::GroupIndex);
    return UnitsOf(arms);
}

GameTable::List<BattleUnitData> GameTable::GetBuildingRelatedBattleUnit(int buildingId) {
    auto arms = Arm->GetByBuilding(buildingId);
    SortBy(arms, &ArmData::Index);
    return UnitsOf(arms);
}

}  // namespace game
