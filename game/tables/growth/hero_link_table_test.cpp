/*
 * Checks how bond tiers are read, how gold stars add up, and how the skins of a hero are
 * collected. The star test goes through the shared game state: it fills the unit table, assigns a
 * player and then changes that player's cards between the counts.
 */
#include "game/tables/growth/hero_link_table.h"

#include <gtest/gtest.h>

#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/player_data.h"
#include "game/shell/game.h"
#include "game/tables/growth/hero_skin_table.h"
#include "game/tables/table_file.h"

namespace game {
namespace {

TEST(HeroLinkTable, GoldStarsOfThreeHeroesAddUp) {
    // Columns are numbered from 1 and tiers from 0, so star_count_5 ends up in Items[4].
    auto table = ReadTable<HeroLinkTable>(R"([{"id": 12, "hero_group_1": 12, "hero_group_2": 13, "hero_group_3": 14,
        "star_count_5": 9, "buff_id_5": 8, "item_id_5": 7, "item_count_5": 6}])");
    auto& link = *table.Get(12);
    auto& last = link.Items[4];
    EXPECT_EQ((std::array{last.index, last.star, last.buffId, last.itemId, last.itemAmount}), (std::array{4, 9, 8, 7, 6}));

    GameTable::FillTable("BattleUnit", R"([{"id": 1201, "group_id": 12, "color": 5, "star": 3},
        {"id": 1301, "group_id": 13, "color": 4, "star": 5}, {"id": 1401, "group_id": 14, "color": 6, "star": 1}])");
    // No player has been assigned yet, which counts as no stars.
    EXPECT_EQ(HeroLinkExtension::GetTotalStarCount(link), 0);
    auto player = MakeShared<PlayerData>();
    player->cards = MakeShared<PlayerCardInventory>();
    Game::AssignPlayerData(player);
    for (int id : {1201, 1401}) player->cards->cardList.push_back(MakeShared<PlayerCardData>(std::to_string(id), id));
    // Called after each change to cardList and before the stars are counted.
    player->cards->OnParsed();
    // The star columns hold only 3 and 1, so the color of a hero adds to the count too.
    EXPECT_EQ(HeroLinkExtension::GetTotalStarCount(link), 8);
    player->cards->cardList.push_back(MakeShared<PlayerCardData>("1301", 1301));
    player->cards->OnParsed();
    EXPECT_EQ(HeroLinkExtension::GetTotalStarCount(link), 8);  // purple stars are not gold
}

TEST(HeroSkinTable, SkinsOfAHero) {
    auto table = ReadTable<HeroSkinTable>(R"([{"id": 3, "hero_group_id": 5, "item_id": 9, "dialog_skin_01": "a",
        "dialog_skin_02": "", "dialog_skin_03": "c"}, {"id": 2, "hero_group_id": 6, "item_id": 8},
        {"id": 1, "hero_group_id": 5, "item_id": 9}])");
    // The empty second line is dropped, and the third moves up.
    EXPECT_EQ(table.Get(3)->SkinDialogList, (std::vector<std::string>{"a", "c"}));
    EXPECT_EQ(table.ExchangeItemIds, (std::set{8, 9}));
    auto skins = table.GetByGroup(5);
    ASSERT_EQ(skins.size(), 2u);
    // Skins keep the order of the data, so id 3 comes before id 1.
    EXPECT_EQ(skins[0]->Index, 3);
}

}  // namespace
}  // namespace game
