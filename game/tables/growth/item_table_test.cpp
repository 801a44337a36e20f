/*
 * Checks the item lists and the values that depend on color, price or player. The first test reads
 * a table of its own. The second fills the shared tables, since rarity texts and the energy limit
 * are looked up there.
 */
#include "game/tables/growth/item_table.h"

#include <gtest/gtest.h>

#include "game/player/records/player_data.h"
#include "game/player/records/player_stats.h"
#include "game/shell/game.h"
#include "game/tables/table_file.h"
#include "game/tables/test_rows.h"

namespace game {
namespace {

TEST(ItemTable, ListsByTypeGroupAndTab) {
    auto table = ReadTable<ItemTable>(R"([{"id": 9, "type": 22, "group": 3, "show_in_list": 11},
        {"id": 3, "type": 24, "group": 3, "show_in_list": 19}, {"id": 5, "type": 22, "show_in_list": 11},
        {"id": 1, "type": 26, "show_in_list": 20}, {"id": 2, "show_in_list": 9}])");
    EXPECT_EQ(IdsOf(table.GetByType(EItemType::Melee)), (std::vector{5, 9}));
    EXPECT_EQ(IdsOf(table.GetByType(EItemType::Ranged)), (std::vector<int>{}));
    EXPECT_EQ(IdsOf(table.GetGroup(3)), (std::vector{3, 9}));
    // Items 5 and 9 share place 11 and are ordered by id; item 3 follows at place 19.
    EXPECT_EQ(IdsOf(table.GetByLordGroup(ELordItemGroup::Coin)), (std::vector{5, 9, 3}));
    EXPECT_TRUE(table.Get(3)->IsWeapon());
    EXPECT_FALSE(table.Get(1)->IsWeapon());
}

TEST(ItemTable, RaritiesLimitsAndPrices) {
    GameTable::FillTable("Item", R"([{"id": 108, "color": 3, "limit": 5, "item_lack_replace": 1.1},
        {"id": 103, "color": -1, "limit": 7}])");
    GameTable::FillTable("Message", R"([{"id": "1316", "value_kr": "SSR"}])");
    GameTable::FillTable("Character", R"([{"id": 12, "ap_max": 60, "herostar_prize": 1}])");
    // Item 108 is the energy currency and 103 is not, which the limits below depend on.
    auto energy = GameTable::ItemData(108), diamonds = GameTable::ItemData(103);
    EXPECT_EQ(energy->RarityMsg(), "SSR");
    EXPECT_EQ(diamonds->RarityMsg(), "");
    EXPECT_EQ((energy->Replace * Decimal(10)).Ceiling(), 11);  // a float would make it 12

    // Without a player, energy falls back on the limit in its row.
    EXPECT_EQ(energy->LimitAmount(), 5);
    auto player = MakeShared<PlayerData>();
    player->stats = MakeShared<PlayerStats>();
    player->stats->level = 12;
    Game::AssignPlayerData(player);
    // The level 12 row now supplies the limit through ap_max.
    EXPECT_EQ(energy->LimitAmount(), 60);
    EXPECT_EQ(diamonds->LimitAmount(), 7);
}

}  // namespace
}  // namespace game
