/*
 * Checks how table files are loaded, rejected and queried through GameTable. The tables are static
 * and shared by the tests, so each test first fills the tables it reads. Failures are compared by
 * their full text, which pins the wording that names the file, row and column.
 */
#include "game/tables/game_table.h"

#include <gtest/gtest.h>

#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/battle/quest_table.h"
#include "game/tables/growth/hero_link_table.h"
#include "game/tables/growth/weapon_talent_table.h"
#include "game/tables/rewards/career_quest_table.h"
#include "game/tables/social/legion_symbol_table.h"
#include "game/tables/social/server_country_table.h"
#include "game/tables/table_file.h"
#include "game/tables/texts/message_table.h"
#include "runtime/base/json.h"
#include "runtime/base/log.h"

namespace game {
namespace {

// Returns an empty text if nothing was thrown, so comparing the result with an expected message
// also fails when the call succeeds.
template <class F> std::string ErrorOf(F call) {
    try {
        call();
    } catch (const std::exception& e) { return e.what(); }
    return "";
}

std::string FillError(std::string_view file, std::string_view text) {
    return ErrorOf([&] { GameTable::FillTable(file, text); });
}

TEST(GameTables, AFileFillsItsTable) {
    GameTable::FillTable("Heads",
                         R"([{"enable": false, "id": 20001, "headimg": "lion", "stranger": [1]}, {"id": 4, "type": null}])");
    // Neither this name nor the lowercase one below is registered. If either reached the table,
    // its empty list would remove row 20001 and the next check would fail.
    GameTable::FillTable("LegionSymbol", "[]");
    GameTable::FillTable("heads", "[]");
    EXPECT_EQ(GameTable::LegionSymbolData(20001)->Img, "lion");
    EXPECT_EQ(GameTable::LegionSymbolData(1), nullptr);
    // The copy shares ownership of the row. A reference to the table's own pointer would not
    // survive the reload below.
    auto kept = GameTable::LegionSymbolData(20001);
    GameTable::FillTable("Heads", R"([{"id": 1}])");
    EXPECT_FALSE(GameTable::LegionSymbolData(20001));
    EXPECT_EQ(kept->Img, "lion");
}

TEST(GameTables, DamagedFileIsReportedAndChangesNothing) {
    GameTable::FillTable("Quest", R"([{"id": 7}])");
    // The third row repeats the key of the first.
    EXPECT_EQ(FillError("Quest", R"([{"id": 1}, {"id": 2}, {"id": 1}])"), "Quest: two rows have the key 1");
    // Rows are counted from 1 in messages, so the second one is row 2.
    EXPECT_EQ(FillError("Quest", R"([{"id": 1}, {"id": 2, "ap": "3"}])"),
              "Quest: row 2, ap: a whole number was expected, not text");
    // Splitting at the colons gives an empty middle part, which is not read as zero.
    EXPECT_EQ(FillError("Quest", R"([{"id": 1, "available": "1::2"}])"), "Quest: row 1: no whole number: \"\"");
    // A different talent_lv doesn't make a repeated id acceptable.
    EXPECT_EQ(FillError("WeaponTalent", R"([{"id": 1}, {"id": 1, "talent_lv": 2}])"), "WeaponTalent: two rows have the key 1");
    // Covers wrong shapes, cut-off text, a fraction, trailing text and 3000000000, which is above
    // the 32-bit limit of 2147483647.
    for (auto* text : {"", "{}", "[1]", "[null]", "[{}", R"([{"id": 1.5}])", R"([{"id": 3000000000}])", "[{}] x"})
        EXPECT_TRUE(FillError("Quest", text).starts_with("Quest: ")) << text;
    // The row from the first fill is still there after all the rejected files, so a table is
    // replaced only once its file has been read completely.
    EXPECT_EQ(GameTable::QuestData(7)->Index, 7);
}

TEST(GameTables, UnknownColumnsAreNamedOnce) {
    LogWatch log;
    // The misspelled column is in both rows but gives one log line, while enable and odds_min are
    // accepted silently.
    GameTable::FillTable("RacingChicken", R"([{"id": 1, "nmae": "a"}, {"enable": true, "id": 2, "odds_min": 1, "nmae": "b"}])");
    ASSERT_EQ(log.lines.size(), 1u);
    EXPECT_EQ(log.lines[0].text, "RacingChicken.json: unknown columns are ignored: nmae");
}

TEST(GameTables, MissingRowHandlingIsPerTable) {
    // Empties the tables, so that rows left by other tests can't satisfy the lookups below.
    for (auto* file : {"Quest", "BattleUnit", "Message", "CareerQuest", "HeroLink", "WeaponTalent"})
        GameTable::FillTable(file, "[]");
    EXPECT_EQ(ErrorOf([] { GameTable::QuestData(-5); }), "::QuestTable:: 找不到對應的索引資料: -5");
    EXPECT_EQ(ErrorOf([] { GameTable::Quest->GetByGroup(3); }), "::QuestTable:: 找不到對應的索引資料: group=3");
    EXPECT_EQ(ErrorOf([] { GameTable::Quest->GetByType(EQuestType::Tower); }), "::QuestTable:: 找不到對應的索引資料: type=Tower");
    // A type without a name is printed as its number.
    EXPECT_EQ(ErrorOf([] { GameTable::Quest->GetByType(EQuestType(77)); }), "::QuestTable:: 找不到對應的索引資料: type=77");
    EXPECT_EQ(ErrorOf([] { GameTable::BattleUnitData(1101); }), "::BattleUnitTable:: 找不到對應的索引資料: id=1101");
    // The key is used untrimmed: its leading space shows up as a second space in the message.
    EXPECT_EQ(ErrorOf([] { GameTable::MessageData(" 1648"); }), "::MessageTable:: 找不到對應的索引資料:  1648");
    EXPECT_EQ(ErrorOf([] { GameTable::WeaponTalentGroup(4); }), "::WeaponTalentTable:: 找不到對應的索引資料: 4");
    // From here on a miss returns null and logs a line instead of throwing.
    LogWatch log;
    EXPECT_FALSE(GameTable::CareerQuestData(8));
    EXPECT_FALSE(GameTable::HeroLinkData(9));
    // This row list is used directly, without a table slot, and reports the miss itself with the
    // name of its key column.
    Entity_Country servers;
    servers.FromJson(R"([{"stream_id": "1", "code": "KR"}])");
    EXPECT_FALSE(servers.Get("9"));
    ASSERT_EQ(log.lines.size(), 3u);
    EXPECT_EQ(log.lines[0].level, LogLevel::Error);
    EXPECT_EQ(log.lines[0].text, "::CareerQuestTable:: 找不到對應的索引資料: 8");
    EXPECT_EQ(log.lines[1].level, LogLevel::Warning);
    EXPECT_EQ(log.lines[2].text, "Entity_Country: Can't get Param: stream_id=9");
}

}  // namespace
}  // namespace game
