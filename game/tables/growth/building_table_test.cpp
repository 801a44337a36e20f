#include "game/tables/growth/building_table.h"

#include <gtest/gtest.h>

#include "game/tables/growth/arm_table.h"
#include "game/tables/table_file.h"

namespace game {
namespace {

TEST(BuildingTable, UpgradesCostItems) {
    auto table = ReadTable<BuildingTable>(R"([
        {"id": 3, "group_id": 11, "count_01": 500, "count_03": 20, "count_04": 30, "item_id": 2001, "item_count": 1},
        {"id": 1, "group_id": 11, "count_02": 4, "item_id": 107, "item_count": 6},
        {"id": 2, "group_id": 0, "item_id": 2002, "item_count": 9},
        {"id": 4, "group_id": 12, "item_id": 2003}])");
    EXPECT_EQ(table.Get(3)->Requirements, (OrderedMap<int, int>{{101, 500}, {105, 20}, {106, 30}, {2001, 1}}));
    EXPECT_EQ(table.Get(1)->Requirements, (OrderedMap<int, int>{{107, 10}}));
    EXPECT_TRUE(table.Get(4)->Requirements.empty());
    EXPECT_EQ(table.UpgradeItemIds, (std::set{101, 105, 106, 107, 2001, 2002}));

    EXPECT_EQ(table.DataList.size(), 4u);
    EXPECT_THROW(table.Get(2), MissingRow);
    EXPECT_THROW(table.GetGroup(0), MissingRow);
    EXPECT_EQ(table.GetGroup(11)[0]->Index, 1);
}

TEST(ArmTable, FamiliesRiseWithTheirBuilding) {
    auto table = ReadTable<ArmTable>(R"([{"id": 1, "group_id": 7, "position_lv": 3, "position_id": 4},
        {"id": 2, "group_id": 7, "position_lv": 1}, {"id": 3, "group_id": 7, "position_lv": 1, "position_id": 4}])");
    std::string order;
    for (auto& arm : table.GetGroup(7)) order += std::to_string(arm->Index);
    EXPECT_EQ(order, "231");
    EXPECT_EQ(table.GetByBuilding(4).size(), 2u);
    EXPECT_TRUE(table.GetByBuilding(5).empty());
}

}  // namespace
}  // namespace game
