/*
 * Checks how buff columns turn into commands and how buff values are shown as percentages. The
 * first test mixes present and absent commands in one row, so it covers both the parsing and the
 * filtering.
 */
#include "game/tables/battle/buff_table.h"

#include <gtest/gtest.h>

#include "game/tables/data_extensions.h"
#include "game/tables/table_file.h"

namespace game {
namespace {

TEST(Buffs, HoldTheCommandsThatHaveATrigger) {
    // Command 2 has an id but no trigger, so it counts as absent and its text "unused" is never
    // parsed as integers.
    auto table = ReadTable<BuffTable>(R"([{"id": 7, "name": "n", "type": 1,
        "cmd_1_trigger": 1, "cmd_1_id": 1004.9, "cmd_1_1": 0.5, "cmd_1_7": 7, "cmd_1_trigger_unit": " 101,102;103",
        "cmd_2_id": 1005, "cmd_2_trigger_unit": "unused", "cmd_3_trigger": 2, "cmd_3_probability": 0.5, "cmd_3_effect": "flash"}])");
    auto& buff = *table.Get(7);
    EXPECT_FALSE(buff.IsPositive());
    EXPECT_TRUE(buff.IsRemovable());
    EXPECT_FALSE(buff.CommandData_2());
    // ASSERT stops the test here on a mismatch, before the pointers are dereferenced below.
    ASSERT_EQ(buff.CommandList(), (std::vector{buff.CommandData_1(), buff.CommandData_3()}));
    auto& first = *buff.CommandData_1();
    EXPECT_TRUE(first.isPermanent);
    EXPECT_EQ(first.commandType, CommandContentType::DamageOutput);
    // Argument columns count from 1, so cmd_1_1 lands at index 0 and cmd_1_7 at index 6.
    EXPECT_EQ(first.commandArgs, (std::array<float, 7>{0.5f, 0, 0, 0, 0, 0, 7}));
    EXPECT_EQ(first.requireUnitGroupList, (std::vector{101, 102, 103}));
    // The row has no probability column for command 1, so the 0 set by the BuffData constructor
    // remains, not the 1 of a standalone CommandDetailInfo.
    EXPECT_EQ(first.affectProbability, 0);
    EXPECT_EQ(buff.CommandData_3()->affectProbability, 0.5f);
    EXPECT_EQ(buff.ToString(), "【7】n: (DamageOutput,[0.5, 0, 0, 0, 0, 0, 7])(None,[0, 0, 0, 0, 0, 0, 0])");
    EXPECT_EQ(CommandDetailInfo().affectProbability, 1);
    EXPECT_THROW(ReadTable<BuffTable>(R"([{"cmd_4_trigger": 1, "cmd_4_trigger_unit": "1.5"}])"), DataError);
}

TEST(Buffs, ValuesAreShownAsSignedPercentages) {
    // Values are rounded to one decimal: 0.0035 is 0.35% and shows as 0.4%. The sign follows the
    // rounded value, so -0.0001 shows as +0%.
    for (auto [value, text] : {std::pair(0.125f, "+12.5%"),
                               {0.f, "+0%"},
                               {1.f, "+100%"},
                               {-0.05f, "-5%"},
                               {-0.005f, "-.5%"},
                               {-0.0001f, "+0%"},
                               {0.0035f, "+0.4%"},
                               {0.1005f, "+10.1%"}})
        EXPECT_EQ(DataExtensions::BuffValueToString(value), text);
}

}  // namespace
}  // namespace game
