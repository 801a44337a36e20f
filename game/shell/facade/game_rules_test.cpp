/*
 * Builds small tables and players from JSON and checks the energy cost of repeated quests, access
 * to the vip boss and the text for building output. The expected numbers follow from the rates,
 * limits and intervals set here, so a change in the tables changes the cases as well.
 */
#include "game/player/records/progress/player_records.h"
#include "game/test_game.h"

namespace game {
namespace {

class GameRulesTest : public GameTest {
protected:
    GameRulesTest() {
        GameTable::FillTable("Quest", R"([{"id": 201, "type": 2, "quest_group": 21, "ap": 7}, {"id": 601, "type": 6, "ap": 10},
            {"id": 301, "type": 30, "count": 2},
            {"id": 2301, "type": 23, "quest_group": 5, "count": 4, "ap": 10}, {"id": 1101, "type": 11, "quest_group": 6, "count": 4, "ap": 10}])");
        // The three rates differ, 1.5, 2 and 1, so a quest that picked the wrong one would give
        // another energy.
        GameTable::FillTable("Parameter", R"([{"id": "CHALLENGE_COUNT_RATE", "value": 1.5}, {"id": "CLAN_COUNT_RATE", "value": 2},
            {"id": "WM_COUNT_RATE", "value": 1}, {"id": "CHALLENGE_FREE_COUNT", "value": 3},
            {"id": "COLLAB_COUNT", "value": 5}])");
    }
    static std::string Today(std::string_view counts) {
        return Format(R"({{"record": {{"dailyQuestCountList": [{0}]}}}})", counts);
    }
};

TEST_F(GameRulesTest, SomeQuestsCostMoreEachTime) {
    // A number of 0 takes the plays from the records. In the second case, two plays of type 6
    // raise 10 to 15 and then 23, while the play of type 7 does not count. The huge number ends at
    // the largest int.
    struct {
        const char* played;
        int quest, number, energy;
    } cases[] = {
        {"", 601, 0, 10},
        {R"({"type": 6, "value": {"8": 1}}, {"type": 6, "value": {"9": 1}}, {"type": 7, "value": {"7": 1}})", 601, 0, 23},
        {"", 601, 1, 15},
        {"", 601, 2000000000, 2147483647},
        {R"({"group": 5, "value": {"9": 2}})", 2301, 1, 40},
        {R"({"group": 6, "value": {"9": 2}})", 1101, 0, 10},
        {R"({"type": 2, "value": {"201": 2}})", 201, 0, 7}};
    for (auto& c : cases) {
        Player(Today(c.played));
        EXPECT_EQ(Game::GetQuestRequireEnergy(c.quest, c.number), c.energy) << c.quest << ", " << c.played;
    }
    // Quest 2301 has used 4 of 4 runs and quest 301 has 7 against a limit of 2; quest 1101 has no
    // runs, so attempts are left.
    Player(Today(R"({"group": 5, "value": {"9": 4}}, {"type": 30, "value": {"9": 7}})"));
    EXPECT_TRUE(Game::HasDailyQuestClear(2301));
    EXPECT_TRUE(Game::HasDailyQuestClear(301)) << "more runs than the limit";
    EXPECT_FALSE(Game::HasDailyQuestClear(1101));
}

TEST_F(GameRulesTest, VipBossNeedsItsTimeThreeStarsAndNoAttemptToday) {
    auto now = DateTimeUtils::UtcNowTimestampSync();
    struct {
        const char *stars, *played;
        int wait;
        bool open;
    } cases[] = {{"[true, true, true]", "", 0, true},
                 {"[true, true, true]", R"({"type": 2, "group": 21, "value": {"202": 1}})", 0, true},
                 {"[true, true, true]", R"({"type": 2, "group": 21, "value": {"201": 1}})", 0, false},
                 {"[true, true, true]", "", 60, false},
                 {"[true, true, false]", "", 0, false}};
    for (auto& c : cases) {
        Player(Format(R"({{"record": {{"questMap": {{"7": {0}}}, "dailyQuestCountList": [{1}]}}}})", c.stars, c.played));
        // A wait of 0 puts the opening exactly at now, which must already count as open; 60 lies
        // ahead.
        VipBossData boss{.questId = 201, .unlock = 7, .time = now + c.wait};
        EXPECT_EQ(Game::CanAccessVipBossQuest(&boss), c.open) << c.stars << c.played << c.wait;
    }
    // Time and stars are both met here, so the quest lookup alone can reject index -1.
    Player(R"({"record": {"questMap": {"7": [true, true, true]}}})");
    VipBossData unknown{.questId = -1, .unlock = 7, .time = now};
    EXPECT_FALSE(Game::CanAccessVipBossQuest(&unknown));
    EXPECT_FALSE(Game::CanAccessVipBossQuest(nullptr));
}

TEST_F(GameRulesTest, BuildingProductionIsSummedByType) {
    GameTable::FillTable("Building", R"([{"id": 1, "type": 2, "group_id": 1011, "item_time": 5400, "output_count": 10},
        {"id": 2, "type": 2, "group_id": 1012, "item_time": 60, "output_count": 15}, {"id": 3, "type": 3, "group_id": 1013, "item_time": 59}])");
    GameTable::FillTable(
        "Message", R"([{"id": "1838", "value_kr": "h"}, {"id": "1839", "value_kr": "min"}, {"id": "1840", "value_kr": "s"}])");
    Player(
        R"({"buildings": {"buildingList": [{"buildingId": 1, "groupId": 1011, "type": 2}, {"buildingId": 2, "groupId": 1012, "type": 2}]}})");
    // 10 and 15 make 25, and the 5400 seconds of the first building give the hour. The player has
    // no Farmland, so the next line takes 59 seconds from table row 3.
    EXPECT_EQ(Game::GetBuildingProduceBaseMsg(EBuildingType::Mine), "25/1h");
    EXPECT_EQ(Game::GetBuildingProduceBaseMsg(EBuildingType::Farmland), "0/59s");
    EXPECT_EQ(Game::GetBuildingProduceUnitMsg(3599), "59min");
}

}  // namespace
}  // namespace game
