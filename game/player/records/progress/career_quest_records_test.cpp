/*
 * Checks claimed points and completion counts against a small CareerQuest table. The same progress
 * JSON fills a novice line and an event pass, and the level line takes its level from a test
 * player.
 */
#include "game/player/records/progress/career_quest_records.h"

#include "game/test_game.h"

namespace game {
namespace {

class CareerQuestsTest : public GameTest {};

TEST_F(CareerQuestsTest, CountCompletedQuestsAndClaimedPoints) {
    log.ExpectError("::CareerQuestTable::");
    GameTable::FillTable("CareerQuest", R"([{"id": 3, "type": 1, "param_1": 3}, {"id": 1, "type": 1, "param_1": 1},
        {"id": 2, "type": 1, "param_1": 5}, {"id": 21, "type": 2, "count": 2, "pt": 10}, {"id": 22, "type": 2, "count": 3, "pt": 5}])");
    NoviceQuestData line;
    EventPassData pass;
    auto* progress = R"({"recordMap": {"21": 2, "22": 2, "9": 9}, "ptList": [21, 9, 22], "buyPt": 100})";
    FromJson(progress, line);
    FromJson(progress, pass);
    EXPECT_EQ(line.GetPt(), 15) << "quest 9 has no row";
    EXPECT_EQ(line.GetCompleteQuestCount(), 1);
    EXPECT_EQ(pass.GetTotalPoint(), 115);
    EXPECT_EQ(pass.GetCompleteQuestCount(), 1);

    // In id order the steps ask for levels 1, 5 and 3. Level 4 stops at the second and gives 1,
    // although the third is within reach; level 5 passes all 3.
    for (auto [level, steps] : {std::pair(1, 1), {4, 1}, {5, 3}}) {
        Player(Format(R"({{"stats": {{"level": {0}}}}})", level));
        EXPECT_EQ(LevelQuestData().GetCompleteQuestCount(), steps) << level;
    }
}

}  // namespace
}  // namespace game
