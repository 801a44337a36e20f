/*
 * Checks building costs and groups, the order of arms, and the lists that GameTable derives from
 * several tables. The first two tests build a table of their own with ReadTable. The last one
 * fills the shared tables with FillTable, because the static list functions read those. Rows are
 * mostly given out of id order, so that a missing sort would show.
 */
#include "game/tables/growth/building_table.h"

#include <gtest/gtest.h>

#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/growth/arm_table.h"
#include "game/tables/growth/item_table.h"
#include "game/tables/table_file.h"
#include "game/tables/test_rows.h"

namespace game {
namespace {

TEST(BuildingTable, UpgradesCostItems) {
    auto table = ReadTable<BuildingTable>(R"([
        {"id": 3, "group_id": 11, "count_01": 500, "count_03": 20, "count_04": 30, "item_id": 2001, "item_count": 1},
        {"id": 1, "group_id": 11, "count_02": 4, "item_id": 107, "item_count": 6},
        {"id": 2, "group_id": 0, "item_id": 2002, "item_count": 9},
        {"id": 4, "group_id": 12, "item_id": 2003}])");
    EXPECT_EQ(table.Get(3)->Requirements, (OrderedMap<int, int>{{101, 500}, {105, 20}, {106, 30}, {2001, 1}}));
    // The 4 rock and the 6 of item 107 share one id and add up to 10.
    EXPECT_EQ(table.Get(1)->Requirements, (OrderedMap<int, int>{{107, 10}}));
    // Item 2003 has no amount, so it is neither a requirement nor an upgrade item.
    EXPECT_TRUE(table.Get(4)->Requirements.empty());
    // 2002 comes from row 2, which has no group but still counts here.
    EXPECT_EQ(table.UpgradeItemIds, (std::set{101, 105, 106, 107, 2001, 2002}));

    EXPECT_EQ(table.DataList.size(), 4u);
    EXPECT_THROW(table.Get(2), MissingRow);
    EXPECT_THROW(table.GetGroup(0), MissingRow);
    EXPECT_EQ(table.GetGroup(11)[0]->Index, 1);
}

// Rows 2 and 3 tie at level 1 and keep the order of the data, which needs a stable sort.
TEST(ArmTable, FamiliesAreSortedByBuildingLevel) {
    auto table = ReadTable<ArmTable>(R"([{"id": 1, "group_id": 7, "position_lv": 3, "position_id": 4},
        {"id": 2, "group_id": 7, "position_lv": 1}, {"id": 3, "group_id": 7, "position_lv": 1, "position_id": 4}])");
    std::string order;
    for (auto& arm : table.GetGroup(7)) order += std::to_string(arm->Index);
    EXPECT_EQ(order, "231");
    EXPECT_EQ(table.GetByBuilding(4).size(), 2u);
    EXPECT_TRUE(table.GetByBuilding(5).empty());
}

TEST(GameTables, DefaultRowLists) {
    GameTable::FillTable("Mainstory", R"([{"id": 123}])");
    GameTable::FillTable("Building", R"([{"id": 9, "group_id": 1234, "level": 1}, {"id": 8, "group_id": 1235, "level": 2},
        {"id": 7, "group_id": 1240, "level": 1}, {"id": 6, "group_id": 1239, "level": 1}])");
    // Groups 1234 and 1239 both lead to story 123. Row 8 fails on its level, and row 7 leads to
    // story 124, which has no row.
    EXPECT_EQ(IdsOf(GameTable::GetDefaultBuildingData()), (std::vector{6, 9}));

    GameTable::FillTable("BattleUnit", R"([{"id": 201}, {"id": 202}, {"id": 301}])");
    GameTable::FillTable("Arm", R"([{"id": 201, "group_id": 3, "position_id": 5}, {"id": 301, "group_id": 2, "position_id": 6},
        {"id": 202, "group_id": 1, "position_id": 5}])");
    EXPECT_EQ(IdsOf(GameTable::GetDefaultSoldierBattleUnitData()), (std::vector{301, 201}));
    EXPECT_EQ(IdsOf(GameTable::GetBuildingRelatedBattleUnit(5)), (std::vector{201, 202}));
    // The arms still name their units, but those rows are gone now.
    GameTable::FillTable("BattleUnit", "[]");
    EXPECT_THROW(GameTable::GetBuildingRelatedBattleUnit(5), MissingRow);

    GameTable::FillTable("Item",
                         R"([{"id": 3, "type": 24}, {"id": 2, "type": 22}, {"id": 1, "type": 22, "color": 1}, {"id": 4}])");
    // Row 1 drops out by its color and row 4 by its type.
    EXPECT_EQ(IdsOf(GameTable::GetDefaultQualityEquipmentData()), (std::vector{2, 3}));
}

}  // namespace
}  // namespace game
