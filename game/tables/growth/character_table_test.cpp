/*
 * Checks the running experience totals, the hero index and the search for a war level. Each test
 * reads a small table from JSON text, and reading it runs the constructor, which does the summing,
 * indexing and logging under test. Reached turns a missing level into -1, so that found and
 * missing levels fit in one list of cases.
 */
#include "game/tables/growth/character_table.h"

#include <gtest/gtest.h>

#include "game/tables/table_file.h"
#include "runtime/base/log.h"

namespace game {
namespace {

// The level that the tiles reach, or -1.
int Reached(const CharacterTable& table, int tiles) {
    try {
        return table.GetFromWorldWarTile(tiles)->Id;
    } catch (const MissingRow&) { return -1; }
}

TEST(CharacterTable, AccumulatesExperienceOfLowerLevels) {
    // Two levels of 2,000,000,000 add up to more than an int holds, which separates the 64-bit
    // total from the capped one.
    auto table = ReadTable<CharacterTable>(R"([{"id": 1, "exp": 2000000000, "hero_exp": 2000000000, "weapon_color": 0.125},
        {"id": 2, "exp": 2000000000, "hero_exp": 2000000000, "weapon_color": 0.135}, {"id": 3, "exp": 7}])");
    EXPECT_EQ(table.UsedExp, (OrderedMap<int, std::int64_t>{{1, 0}, {2, 2'000'000'000}, {3, 4'000'000'000}}));
    EXPECT_EQ(table.UsedHeroExp, (OrderedMap<int, int>{{1, 0}, {2, 2'000'000'000}, {3, 2'147'483'647}}));
    // 12.5 lies exactly between two values and goes to the even 12, where rounding half up would
    // give 0.13.
    EXPECT_EQ(table.Get(1)->WeaponCombatRate, 0.12f);
    EXPECT_EQ(table.Get(2)->WeaponCombatRate, 0.14f);
    EXPECT_THROW(table.GetWorldWarNextLv(3), MissingRow);
}

TEST(CharacterTable, HeroesAreFoundByQualityAndStar) {
    // Must exist before the table is read, because the constructor does the logging.
    LogWatch log;
    auto table = ReadTable<CharacterTable>(R"([{"id": 1}, {"id": 2, "color_control": 5, "star_control": 5},
        {"id": 3, "color_control": 5, "star_control": 5, "herostar_prize": 0.5},
        {"id": 4, "color_control": 2, "star_control": 1, "herostar_prize": 0.9}])");
    ASSERT_EQ(log.lines.size(), 1u);  // only the blue row must have a 100% upgrade chance
    EXPECT_TRUE(log.lines[0].text.starts_with("::CharacterTable:: 角色表Id<color=#FFFF00>[4]</color>"));
    // Rows 2 and 3 have the same quality and star, and the later one is found.
    EXPECT_EQ(table.GetByColor(EQualityColor::Golden, 5)->Id, 3);
    EXPECT_EQ(table.GetByColor(EItemColor::Golden, 5)->Id, 3);
    try {
        // Row 1 has neither quality nor star, so it is not in the hero index.
        table.GetByColor(EItemColor::Grey, 0);
        ADD_FAILURE();
    } catch (const MissingRow& e) { EXPECT_STREQ(e.what(), "::CharacterTable:: 找不到對應的索引資料: color=Grey, star=0"); }
}

TEST(CharacterTable, OccupiedTilesDetermineWarLevel) {
    auto rising = ReadTable<CharacterTable>(R"([{"id": 1, "plot": 5}, {"id": 2, "plot": 10}, {"id": 3, "plot": 20}])");
    // Levels 2 and 3 need no tiles, which ends the war levels after level 1: 7 tiles stay there.
    auto ending = ReadTable<CharacterTable>(R"([{"id": 1, "plot": 5}, {"id": 2}, {"id": 3}])");
    struct {
        const CharacterTable& table;
        int tiles, level;
    } cases[] = {{rising, -1, -1}, {rising, 3, -1}, {rising, 5, 1}, {rising, 19, 2},
                 {rising, 20, 3},  {rising, 45, 3}, {ending, 7, 1}, {ending, 0, -1}};
    for (auto& c : cases) EXPECT_EQ(Reached(c.table, c.tiles), c.level) << c.tiles;
}

}  // namespace
}  // namespace game
