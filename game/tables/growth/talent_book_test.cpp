/*
 * Checks the talent books and the hero and weapon talent tables against small JSON tables. The
 * book test fills the global tables, since the constructor reads them there, and later replaces
 * the skill tree to provoke a failure. The table test parses tables of its own with ReadTable and
 * leaves the global ones alone.
 */
#include "game/tables/growth/talent_book.h"

#include <gtest/gtest.h>

#include "game/tables/growth/skill_tree_table.h"
#include "game/tables/growth/talent_table.h"
#include "game/tables/growth/weapon_talent_table.h"
#include "game/tables/table_file.h"
#include "runtime/base/log.h"

namespace game {
namespace {

TEST(TalentBook, ShowsAGroupAtEveryLevel) {
    GameTable::FillTable("Message", R"([{"id": "n", "value_kr": "Fury"}, {"id": "t", "value_kr": "Hits harder"}])");
    // Buff 2 is a critical hit, so its value is the second argument, 0.5, and the 9 must not show
    // up in a sum.
    GameTable::FillTable("Buff", R"([{"id": 1, "cmd_1_trigger": 1, "cmd_1_id": 1005, "cmd_1_1": 0.25},
        {"id": 2, "cmd_1_trigger": 1, "cmd_1_id": 1006, "cmd_1_1": 9, "cmd_1_2": 0.5},
        {"id": 3, "name": "n", "tip_1": "t", "cmd_1_trigger": 1, "cmd_1_id": 1004, "cmd_1_2": 0.125},
        {"id": 4, "cmd_1_trigger": 1, "cmd_1_id": 1004, "cmd_1_2": 0.75}])");
    // Center 3203 stands before 3202 to prove the sorting by count. Row 3901 shares the group but
    // has another type, so its 0.25 must not be added.
    GameTable::FillTable("SkillTree", R"([
        {"id": 3101, "tal_type": 1, "tal_group": 3, "count": 1, "node_type": 1, "buff_id": 1, "talents_tex": "one"},
        {"id": 3102, "tal_type": 1, "tal_group": 3, "count": 2, "node_type": 1, "buff_id": 2, "item_req_2": 101,
         "item_req_num_2": 50},
        {"id": 3103, "tal_type": 1, "tal_group": 3, "count": 3, "node_type": 1, "buff_id": 1},
        {"id": 3203, "tal_type": 1, "tal_group": 3, "count": 3, "node_type": 2, "buff_id": 4},
        {"id": 3202, "tal_type": 1, "tal_group": 3, "count": 2, "node_type": 2, "buff_id": 3, "talents_tex": "core"},
        {"id": 3901, "tal_type": 2, "tal_group": 3, "count": 1, "node_type": 1, "buff_id": 1}])");

    // Starting at level 0 builds the books of levels 1 to 3 as well.
    auto book = MakeShared<const TalentBookData>(3, 0);
    EXPECT_EQ(book->BuffIcon, "one");
    EXPECT_EQ(book->BuffType, ESkillTreeBuffType::Attack);
    EXPECT_EQ(book->BuffCoreIcon, "core");
    // At level 2 the value is 0.25 + 0.5 = 0.75, the core comes from row 3202 and the next core
    // from 3203. These fractions are exact in a float, so EXPECT_EQ can compare them.
    struct {
        float value, core, nextCore;
        std::string name;
    } levels[] = {{0, 0, 0.125f, "Fury"}, {0.25f, 0, 0.125f, "Fury"}, {0.75f, 0.125f, 0.75f, "Fury"}, {1, 0.75f, 0, ""}};
    for (int level = 0; auto& expected : levels) {
        ASSERT_TRUE(book);
        EXPECT_EQ(book->Level, level);
        EXPECT_EQ(book->BuffValue, expected.value) << level;
        EXPECT_EQ(book->BuffCoreValue, expected.core) << level;
        EXPECT_EQ(book->NextBuffCoreValue, expected.nextCore) << level;
        EXPECT_EQ(book->BuffCoreName, expected.name) << level;
        // The increment happens after the comparison with 2, so row 3102 supplies the expected
        // price.
        if (level++ == 2) EXPECT_EQ(book->UpgradeRequire2, (ItemCount{101, 50}));
        book = book->Next;
    }
    EXPECT_FALSE(book);

    // Looks for row 4101, which doesn't exist.
    EXPECT_THROW(TalentBookData(4, 1), MissingRow);
    GameTable::FillTable("SkillTree", R"([{"id": 3101, "tal_group": 3, "count": 1, "node_type": 1, "buff_id": 1}])");
    EXPECT_THROW(TalentBookData(3, 1), std::out_of_range);  // no center node
    LogWatch log;
    EXPECT_EQ(TalentBookData::ConvertBuffType(CommandContentType(1004)), ESkillTreeBuffType::None);
    ASSERT_EQ(log.lines.size(), 1u);
}

TEST(TalentTable, RingsAndLevels) {
    auto rings = ReadTable<TalentTable>(R"([{"id": 1, "unit_id": 12, "talents_1": 5, "talents_tex_3": "x"}, {"id": 2}])");
    EXPECT_EQ(rings.GroupMap(12).size(), 1u);
    EXPECT_TRUE(rings.GroupMap(13).empty());
    // Column numbers start at 1 and array indexes at 0: talents_1 fills Buffs[0] and talents_tex_3
    // fills Buffs[2].
    EXPECT_EQ(rings.Get(1)->Buffs[0].buffId, 5);
    EXPECT_EQ(rings.Get(1)->Buffs[2].text, "x");

    auto weapons = ReadTable<WeaponTalentTable>(R"([{"id": 1, "group_id": 7, "talent_lv": 5, "buff_id": 3},
        {"id": 2, "group_id": 4, "talent_lv": 1}, {"id": 3, "group_id": 7, "talent_lv": 1}])");
    auto& group = *weapons.Get(7);
    // The highest level counts, not the number of rows, and level 5 comes first in the file.
    EXPECT_EQ(group.MaxLevel, 5);
    EXPECT_EQ(group[5]->buff_id, 3);
    EXPECT_FALSE(group[0]);
    EXPECT_THROW(group[3], std::out_of_range);
    // Groups keep the order of their first rows, so 7 stays ahead of 4.
    EXPECT_EQ(weapons.DataMap.begin()->first, 7);
}

}  // namespace
}  // namespace game
