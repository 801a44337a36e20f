/*
 * Folds the cost columns of a building row into one map and keeps the rows findable by id and by
 * group. AfterRead prepares a single row, and the constructor then filters, groups and sorts the
 * rows. The default list also reads the main story table, so that table must be filled before it
 * is asked for.
 */
#include "game/tables/growth/building_table.h"

#include "game/tables/enums/items.h"
#include "game/tables/story/main_story_table.h"
#include "game/tables/table_file.h"
#include "runtime/base/number.h"

namespace game {

REGISTER(BuildingData)
TABLE_FILE(GameTable::Building)

const Shared<const BuildingData>& GameTable::BuildingData(int id) { return Building->Get(id); }
const std::vector<Shared<const BuildingData>>& GameTable::BuildingDataGroup(int group) { return Building->GetGroup(group); }

void BuildingData::AfterRead() {
    const std::pair<int, int> costs[] = {{Currency::Money, RequiredMoney},
                                         {Currency::Food, RequiredFood},
                                         {Currency::Wood, RequiredWood},
                                         {Currency::Rock, RequiredRock},
                                         {RequiredItem, RequiredItemAmount}};
    // An item column that names one of the currencies adds to that currency instead of replacing
    // it. The sum is made in double, so it cannot overflow int before ToInt.
    for (auto [item, amount] : costs)
        if (item > 0 && amount > 0) Requirements[item] = ToInt(double(Requirements[item]) + amount);
}

BuildingTable::BuildingTable(Entity_Building rows) : Table("BuildingTable", std::move(rows), IfMissing::ThrowWithId) {
    UpgradeItemIds = {Currency::Money, Currency::Food, Currency::Wood, Currency::Rock};
    // The exchange leaves DataMap empty while the loop walks the old map, so only rows with a
    // group go back in. Cost items are collected before that filter.
    for (auto& [id, row] : std::exchange(DataMap, {})) {
        DataList.push_back(row);
        if (row->RequiredItem > 0 && row->RequiredItemAmount > 0) UpgradeItemIds.insert(row->RequiredItem);
        if (row->BuildingGroup > 0) DataMap[id] = row;
    }
    GroupDataMap = GroupBy(&BuildingData::BuildingGroup);
    for (auto& [group, levels] : GroupDataMap) SortBy(levels, &BuildingData::Index);
}

// The group without its last digit is looked up as a main story id: 1239 gives 123.
static bool IsAvailableDefaultBuilding(const BuildingData& building) {
    return building.Level == 1 && GameTable::MainStory->DataMap.Contains(building.BuildingGroup / 10);
}

GameTable::List<BuildingData> GameTable::GetDefaultBuildingData() {
    auto buildings = Building->Where(IsAvailableDefaultBuilding);
    SortBy(buildings, &BuildingData::Index);
    return buildings;
}

}  // namespace game
