/*
 * Checks message lookup by language and the rounding of parameters. The tests fill the shared
 * tables of GameTable from inline JSON and then read them through the same accessors as the game.
 * The language setting is shared as well, so the order of the steps matters.
 */
#include <gtest/gtest.h>

#include "game/shell/game.h"
#include "game/shell/game_settings.h"
#include "game/tables/table_file.h"
#include "game/tables/texts/message_table.h"
#include "game/tables/texts/parameter_table.h"
#include "runtime/base/log.h"

namespace game {
namespace {

TEST(Texts, AreInThePlayersLanguage) {
    GameTable::FillTable("Message", R"([{"id": "1", "value_kr": "안녕 {0}", "value_en": "Hello {0}", "value_cht": "你好"}])");
    // No language has been set in this test yet, so this line relies on Korean being the current
    // one.
    EXPECT_EQ(Game::GetMessage("1", 7), "안녕 7");
    // Simplified Chinese has no column in this row and stays empty instead of borrowing the
    // traditional text. Korean comes last, so the checks after the loop run in Korean again.
    for (auto [language, text] : {std::pair(SystemLanguage::French, "Hello 7"),
                                  {SystemLanguage::Chinese, "你好"},
                                  {SystemLanguage::ChineseSimplified, ""},
                                  {SystemLanguage::Korean, "안녕 7"}}) {
        Game::Settings().SetGameLanguage(language);
        EXPECT_EQ(Game::GetMessage("1", 7), text);
    }
    LogWatch log;
    // The text has a {0} but no argument is passed, which yields the same "N/A" as the unknown id
    // in the next call.
    EXPECT_EQ(Game::GetMessage("1"), "N/A");
    EXPECT_EQ(Game::GetMessage("2"), "N/A");
    EXPECT_TRUE(log.Has("取得訊息表資料例外: 2\n::MessageTable:: 找不到對應的索引資料: 2"));
    EXPECT_EQ(log.Count(LogLevel::Error), 2);
}

TEST(Texts, ParameterAccessorsRoundCorrectly) {
    GameTable::FillTable("Parameter", R"([{"id": "a", "value": 2.5}, {"id": "b", "value": 3.5}, {"id": "c", "value": -0.5},
        {"id": "d", "value": 7.49}, {"id": "FIRST_WORLD_WAR_TUTORIAL", "value": -3.9}])");
    // -0.5 lies halfway between -1 and 0 and goes to the even 0.
    for (auto [key, value] : {std::pair("a", 2), {"b", 4}, {"c", 0}, {"d", 7}})
        EXPECT_EQ(GameTable::ParameterDataInt(key), value);
    EXPECT_EQ(Game::GetParameterTableValue("a"), 2.5f);
    EXPECT_EQ(GameTable::Parameter->FirstWorldwarTutorialId(), -3);
    // The file has no STORY_UNLOCK row, so the default of -1 passes through the rounding
    // unchanged.
    EXPECT_EQ(GameTable::Parameter->StoryUnlock(), -1);
    EXPECT_EQ(GameTable::Parameter->ScoreConverRate(), 1000);
    EXPECT_THROW(GameTable::Parameter->SecondWorldwarTutorialId(), MissingRow);
}

}  // namespace
}  // namespace game
