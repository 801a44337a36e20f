/*
 * Checks the shop, server, pop-up offer and price tables on small JSON rows, from parsing through
 * AfterRead to the lookups. Tests that follow an item id to its row fill the global item table
 * first.
 */
#include <gtest/gtest.h>

#include "game/tables/growth/item_table.h"
#include "game/tables/shops/charge_table.h"
#include "game/tables/shops/pop_up_package_table.h"
#include "game/tables/shops/shop_table.h"
#include "game/tables/shops/tracking_table.h"
#include "game/tables/social/server_country_table.h"
#include "game/tables/table_file.h"
#include "game/tables/test_rows.h"

namespace game {
namespace {

// Slot 02 has no item and slot 04 no currency, so both are dropped. The products left keep the
// numbers of their columns: 01, 03 and 20.
TEST(ShopTables, ProductKeysUseTheColumnNumber) {
    GameTable::FillTable("Item", R"([{"id": 1001, "name": "sword"}])");
    auto shops = ReadTable<ShopTable>(R"([{"id": 3, "type": 3, "reset_type": 2,
        "item_id_01": 1001, "type_01": 101, "price_01": 50, "count_01": 2, "limit_01": 5, "rank_01": 1,
        "item_id_02": 0, "type_02": 101, "item_id_03": 1002, "type_03": 102, "item_id_04": 1003, "type_04": 0,
        "item_id_20": 1004, "type_20": 101}, {"id": 2}, {"id": 1, "type": 3}])");
    auto& products = shops.Get(3)->Products;
    std::vector<std::string> keys;
    for (auto& product : products) keys.push_back(product.PurchaseKey());
    ASSERT_EQ(keys, (std::vector<std::string>{"3_1001_01", "3_1002_03", "3_1004_20"}));
    EXPECT_EQ(products[0].ItemData()->Name, "sword");
    EXPECT_EQ(products[0].Price, 50);
    // The reset type is given once for the shop and copied to each product.
    EXPECT_EQ(products[1].ResetType, EShopResetType::Week);
    // Item 1002 is not in the item table. The product is still listed, and only the lookup of its
    // item throws.
    EXPECT_THROW(products[1].ItemData(), MissingRow);
    // Rows of a type keep the order of the data, not of their ids.
    EXPECT_EQ(IdsOf(shops.GetByType(EShopType::Collab)), (std::vector{3, 1}));
    // A type without shops gives an empty list.
    EXPECT_TRUE(shops.GetByType(EShopType::WorldWar).empty());
}

TEST(ShopTables, ServersOfACountry) {
    auto servers = ReadTable<ServerCountryTable>(
        R"([{"stream_id": "s2", "code": "KR;JP;TW"}, {"stream_id": "s1", "code": "KR"}, {"stream_id": "s3"}])");
    // Servers come back in row order, and "s2" is found although "KR" is only one of its three
    // codes.
    EXPECT_EQ(servers.GetByCountry("KR"), (std::vector<std::string>{"s2", "s1"}));
    // Country codes are compared with case.
    EXPECT_TRUE(servers.GetByCountry("kr").empty());
    EXPECT_EQ(servers.Get("s2")->CountryCodeArray.size(), 3u);
    // ServerCountryTable has its own Get, which throws std::out_of_range where other tables throw
    // MissingRow.
    EXPECT_THROW(servers.Get("s4"), std::out_of_range);
}

TEST(ShopTables, OffersAndPrices) {
    auto offers = ReadTable<PopUpPackageTable>(
        R"([{"id": 1, "popup_type": 5, "mall_id_02": 12, "mall_id_10": 13}, {"id": 2, "popup_type": 1}])");
    EXPECT_EQ(offers.Get(1)->MallIdList, (std::vector{12, 13}));
    EXPECT_EQ(IdsOf(offers.GetByType(EMallPopUpType::MainQuestClear)), (std::vector{1}));
    EXPECT_TRUE(offers.GetByType(EMallPopUpType::UpgradeStarTopLevel).empty());

    GameTable::FillTable("Item", R"([{"id": 102, "icon": "diamond"}])");
    auto charges = ReadTable<ChargeTable>(R"([{"id": "CLAN_CREATE", "type": 102, "value": 300}])");
    // The icon is reached through item 102, the currency of the price.
    EXPECT_TRUE(charges.Get("CLAN_CREATE")->GetItemIcon());
    // Action names are compared with case too.
    EXPECT_THROW(charges.Get("Clan_Create"), MissingRow);
}

}  // namespace
}  // namespace game
