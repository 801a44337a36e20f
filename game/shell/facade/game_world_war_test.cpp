/*
 * Drives the world war and boss checks against a fixed clock and small tables. The fixture fills
 * the maintenance hours and the weekday for guild moves, and Set moves the server clock to a
 * chosen local time. Tests with several cases walk through a table and compare the returned value,
 * and where a refusal is possible also the message box on top. A box that was expected is
 * confirmed before the next case, since it would otherwise still be on top there.
 */
#include "game/shell/facade/game_world_war.h"

#include "game/competitive/war_map/world_war_data.h"
#include "game/competitive/war_windows/ui_world_war_tile_details.h"
#include "game/player/records/server_general_data.h"
#include "game/server/records/general_data.h"
#include "game/test_game.h"
#include "game/ui/open_screen.h"
#include "runtime/object/object.h"
#include "runtime/object/transform.h"

namespace game {
namespace {

// Maintenance is from 4 to 6 o'clock.
class WorldWarTest : public GameTest {
protected:
    // The time zone has to be set before Set is called, because Set converts local time to
    // universal time with it.
    WorldWarTest() {
        GameTable::FillTable("Parameter",
                             R"([{"id": "WORLDWAR_MAINTAINSTART", "value": 4}, {"id": "WORLDWAR_MAINTAINEND", "value": 6},
            {"id": "WORLDBOSS_MAINTAINSTART", "value": 4}, {"id": "WORLDBOSS_MAINTAINEND", "value": 6},
            {"id": "WAR_CHANGE_GUILD_WEEKDAY", "value": 6}])");
        DateTimeUtils::SetTimeZone(9);
    }
    // Local time in a week that begins on Sunday, the 7th of January.
    static void Set(int weekday, int hour, int second = 0) {
        // Weekday 0 is Sunday the 7th, so 3 gives Wednesday the 10th and 6 gives Saturday the
        // 13th. The minute is always 0.
        DateTime local(2024, 1, 7 + weekday, hour, 0, second);
        DateTimeUtils::SetServerTimeCorrection(DateTimeUtils::ToUniversal(local).UnixSeconds());
    }
};

// The cases pin down the limits: Sunday may be written as "7" or "0", the start hour is included,
// the end hour is not, and "24:00" is a valid end. Maintenance has its own message and refuses
// hour 5, but no longer hour 6.
TEST_F(WorldWarTest, IsOpenOnlyInItsHours) {
    // The last case has a start time that can't be parsed. It has to be logged and then count as
    // closed, not as open all day.
    log.ExpectError("noon");
    struct {
        const char* hours;
        int weekday, hour;
        const char* refusal;
    } cases[] = {{R"("7": {"startAt": "10:00", "endAt": "23:00"})", 0, 12, nullptr},
                 {R"("0": {"startAt": "10:00:00", "endAt": "23:00:00"})", 0, 10, nullptr},
                 {R"("0": {"startAt": "10:00", "endAt": "23:00"})", 0, 23, "340"},
                 {R"("7": {"startAt": "10:00", "endAt": "23:00"})", 1, 12, "340"},
                 {R"("3": {"startAt": "00:00", "endAt": "24:00"})", 3, 5, "2489"},
                 {R"("3": {"startAt": "00:00", "endAt": "24:00"})", 3, 6, nullptr},
                 {R"("3": {"startAt": "noon", "endAt": "24:00"})", 3, 12, "340"}};
    for (auto& c : cases) {
        auto war = MakeShared<WorldWarInfo>();
        // Doubled braces are literal ones in Format, so {0} ends up inside the object of
        // weekdayDic.
        FromJson(Format(R"({{"weekdayDic": {{{0}}}}})", c.hours), *war);
        Game::ServerGeneralData()->warList = {war};
        Set(c.weekday, c.hour);
        // The silent check comes first: it has to give the same answer without opening a box.
        EXPECT_EQ(Game::CheckWorldWarCanPlay(false), !c.refusal) << c.hours;
        EXPECT_EQ(TopBox(), "");
        Game::CheckWorldWarCanPlay(true);
        EXPECT_EQ(TopBox(), c.refusal ? Game::GetMessage(c.refusal) : "") << c.hours;
        if (c.refusal) Confirm();
    }
    // Without any war in the list the player gets a different message, and no scene starts to
    // load.
    Game::ServerGeneralData()->warList.clear();
    Game::CheckWorldWarTime();
    EXPECT_EQ(TopBox(), Game::GetMessage("2490"));
    EXPECT_FALSE(Game::IsLoadingScene());
}

// From Saturday's maintenance to Sunday's.
TEST_F(WorldWarTest, GuildChangeWindowAndBossMaintenance) {
    // The third number is seconds, so {0, 3, 59} is 3:00:59 on Sunday. At exactly 6:00:00 the
    // bosses still rest and guilds can't move yet; one second later both change. The war itself is
    // already open at 6:00:00, as the test above shows.
    struct {
        int weekday, hour, second;
        bool moving, resting;
    } cases[] = {{6, 6, 0, false, true}, {6, 6, 1, true, false},   {0, 3, 59, true, false},
                 {0, 4, 0, false, true}, {3, 12, 0, false, false}, {3, 3, 59, false, false}};
    for (auto& c : cases) {
        Set(c.weekday, c.hour, c.second);
        EXPECT_EQ(Game::CheckChangeGuildTimeZone(), c.moving) << c.weekday << ", " << c.hour;
        EXPECT_EQ(Game::CheckWorldBossRemainTime(), c.resting) << c.weekday << ", " << c.hour;
        EXPECT_EQ(TopBox(), c.resting ? Game::GetMessage("2782", 4, 6) : "");
        if (c.resting) Confirm();
    }
}

TEST_F(WorldWarTest, LivingBossesNeedTheirQuest) {
    // The quest of a boss group has the id group * 100 + 1: 201 leads to row 20101, whose quest 7
    // is cleared. Quest 8 of group 203 is not, and group 999 has no row, so both give 0. The
    // repeated 201 yields one entry.
    GameTable::FillTable("Quest", R"([{"id": 20101, "quest_id": 7}, {"id": 20301, "quest_id": 8}])");
    Player(R"({"record": {"questMap": {"7": [true]}},
        "worldBoss": {"worldbossList": [{"groupId": 201}, {"groupId": 203}, {"groupId": 201}, {"groupId": 999}]}})");
    Game::CheckLivingWorldBoss();
    EXPECT_EQ(Game::LivingWorldBosses(), (OrderedMap<int, int>{{201, 1}, {203, 0}, {999, 0}}));
    // A player without boss records must leave the map empty, not with the groups of the previous
    // call.
    Player("{}");
    Game::CheckLivingWorldBoss();
    EXPECT_TRUE(Game::LivingWorldBosses().empty());
}

TEST_F(WorldWarTest, ShortensBigNumbers) {
    // Numbers below 100000 stay as they are. Above that the remainder follows the letter without
    // leading zeros: 100005 is 100 thousands and 5, so "100K5".
    std::pair<std::int64_t, const char*> cases[] = {{99999, "99999"},  {100000, "100K0"},       {123456, "123K456"},
                                                    {100005, "100K5"}, {99999999, "99999K999"}, {123456789, "123M456789"}};
    for (auto& [number, text] : cases) EXPECT_EQ(Game::GetWorldWarNumberShort(number), text);
}

TEST_F(WorldWarTest, GoToTileNeedsTheMap) {
    // A tile that the map doesn't have is logged, and the details window stays closed.
    log.ExpectError("the map has no tile 3");
    Player(R"({"worldwar": {"campId": 2}})");
    Game::GoToTile(3, 1, EWorldWar_TagType::None);
    EXPECT_FALSE(Top<UIWorldWarTileDetails>());
}

}  // namespace
}  // namespace game
