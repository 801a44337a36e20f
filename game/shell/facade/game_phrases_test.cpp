/*
 * Checks the composed texts against small tables filled in the test and against messages looked up
 * directly, so that the expectations don't depend on wording. The tip test follows one template as
 * buffs are added to the skill, showing which placeholders are filled at each stage. The second
 * test covers the edges of ranks, camps, guilds, sale days, story unlocks and quest stars.
 */
#include "game/shell/facade/game_phrases.h"

#include "game/shell/text/message_index.h"
#include "game/tables/battle/buff_table.h"
#include "game/tables/battle/quest_table.h"
#include "game/tables/battle/skill_table.h"
#include "game/tables/enum_convert.h"
#include "game/tables/table_utils.h"
#include "game/test_game.h"

namespace game {
namespace {

class PhrasesTest : public GameTest {};

TEST_F(PhrasesTest, TipsShowSkillAndBuffValues) {
    GameTable::FillTable("Message", R"([{"id": "tip", "value_kr":
        "{P}% {T}s {EXP} {EXT}, {BP_1} {1:1} {1:2%} {2:1}, {EXBP_1} {EX1:1} {EX1:2%}"}, {"id": "buff", "value_kr": "{1:1} {EX1:1}"}])");
    // The values exercise number formatting: a negative one, one with more than two decimals, and
    // fractions shown as percentages.
    GameTable::FillTable("Buff", R"([
        {"id": 1, "tip_1": "buff", "cmd_1_trigger": 1, "cmd_1_probability": 0.5, "cmd_1_1": -12.5, "cmd_1_2": 0.125},
        {"id": 2, "tip_1": "buff", "cmd_1_trigger": 1, "cmd_1_probability": 1, "cmd_1_1": 0.333, "cmd_1_2": 2}])");
    SkillData skill;
    skill.BuffProbability = 0.25f;
    skill.BuffDuration = 3;
    skill.BuffId = 1;
    // Buff 1 has a single command, so {2:1} stays, and without an extra buff all EX placeholders
    // stay too.
    EXPECT_EQ(Game::GetParsedSkillTip("tip", skill), "25% 3s 0 0, 50 12.5 12.5% {2:1}, {EXBP_1} {EX1:1} {EX1:2%}");
    skill.ExtraBuffId = 2;
    EXPECT_EQ(Game::GetParsedSkillTip("tip", skill), "25% 3s 0 0, 50 12.5 12.5% {2:1}, 100 0.33 200%");
    // As an extra buff, the same row fills only the EX form and leaves {1:1} alone.
    EXPECT_EQ(Game::GetParsedBuffTip(*GameTable::BuffData(1), true), "{1:1} 12.5");
}

TEST_F(PhrasesTest, RanksCampsDaysAndQuests) {
    log.ExpectError("rankQuality");
    log.ExpectError("未定義此Rank位階");
    log.ExpectError("saleByDate=7");
    log.ExpectError("GetStoryUnlockMsg questId:7");
    auto rank = [](const char* tier, int star) { return Game::GetMessage(tier, star); };
    // Unranked players see the same text as those with five stars in the lowest tier. Star 6
    // starts the next tier at one star.
    EXPECT_EQ(Game::GetRankLevelMessage(0), rank("2349", 5));
    EXPECT_EQ(Game::GetRankLevelMessage(5), rank("2349", 5));
    EXPECT_EQ(Game::GetRankLevelMessage(6), rank("2313", 1));
    EXPECT_EQ(Game::GetRankLevelMessage(20), rank("2311", 5));
    // -4 computes to tier 0 and 21 to tier 5, one step outside the range on either side.
    for (int unknown : {-4, 21}) EXPECT_EQ(Game::GetRankLevelMessage(unknown), "");
    // The table function itself still answers for 21, with one star and the message of star 20's
    // tier, so the refusal above comes from GetRankLevelMessage.
    EXPECT_EQ(TableUtils::GetPvPRankMessage(21), rank("2311", 1));

    EXPECT_EQ(Game::GetCampName(EWorldWar_Camp::Eden), Game::GetMessage("1205"));
    EXPECT_EQ(Game::GetGuildName(5), Game::GetMessage("2473", Game::GetMessage("2143")));
    EXPECT_EQ(Game::GetGuildName(0), Game::GetMessage("2473", "???"));
    EXPECT_EQ(TableUtils::GetWeekSaleMessage(6), Game::GetMessage("2016", Game::GetMessage("2048")));
    EXPECT_EQ(TableUtils::GetWeekSaleMessage(7), "");

    auto hard = Game::GetMessage("3734"), normal = Game::GetMessage("3733");
    EXPECT_EQ(MessageIndex::GetStoryUnlockMsg(110112),
              Game::GetMessage("3718", hard, 1, GameTable::QuestData(110112)->NameMsg()));
    // Without a quest row the id itself takes the place of the name.
    EXPECT_EQ(MessageIndex::GetStoryUnlockMsg(7), Game::GetMessage("3718", normal, 1, 7));

    auto seconds = Game::GetParameterTableValue("QUEST_CONDITION_TIME2");
    EXPECT_EQ(Game::GetQuestStarConditionMessage(EQuestType::Money),
              (std::vector{Game::GetMessage("1990"), Game::GetMessage("1992", seconds), Game::GetMessage("1994")}));
}

}  // namespace
}  // namespace game
