/*
 * Checks the level arithmetic, the replacement of unknown levels, the effect of levels on hero
 * strength and the hour slots of star crumbs. Each test builds a player from JSON or a sample,
 * acts on the records in Game::PlayerData() and reads their fields back.
 */
#include "game/player/records/player_stats.h"

#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/player_star_crumb.h"
#include "game/test_game.h"

namespace game {
namespace {

class PlayerStatsTest : public GameTest {};

TEST_F(PlayerStatsTest, LevelsComeWithExperience) {
    GameTable::FillTable("Character", R"([{"id": 1, "exp": 100}, {"id": 2, "exp": 200}, {"id": 3, "exp": 0}])");
    // Levels 2 and 3 start at 100 and 300, so 99 stays at level 1 and 100 reaches level 2. A cap
    // of 60 still stops at 3, the last row, and a cap of 0 leaves level 1.
    for (auto [most, exp, level] : {std::tuple(3, 99, 1), {3, 100, 2}, {3, 5000, 3}, {60, 5000, 3}, {2, 5000, 2}, {0, 5000, 1}}) {
        // Filled before Player(), because the cap is read when the stats are parsed.
        GameTable::FillTable("Parameter", Format(R"([{{"id": "CHAR_MAX_LEVEL", "value": {0}}}])", most));
        Player(R"({"stats": {"level": 1, "exp": 40}})");
        auto& stats = *Game::PlayerData()->stats;
        stats.UpdateLevelAndExp(exp);
        EXPECT_EQ(stats.level, level) << exp << " of at most " << most;
        EXPECT_EQ(stats.beforeExp, 40);
        EXPECT_EQ(stats.beforeNeedExp, 100);
    }
}

TEST_F(PlayerStatsTest, ALevelWithoutARowIsReplaced) {
    log.ExpectError("has no row");
    for (int level : {-1, 0, 1000}) {
        // The total is exactly where level 20 starts, which must already count as level 20.
        Player(Format(R"({{"stats": {{"level": {0}, "exp": {1}}}}})", level, PlayerStats::CalculateExp(20)));
        EXPECT_EQ(Game::PlayerData()->stats->level, 20) << level;
    }
}

TEST_F(PlayerStatsTest, ANewLevelMakesHeroesStronger) {
    SamplePlayer();
    auto& player = *Game::PlayerData();
    auto& hero = *player.cards->cardList.at(0);
    // Brings the power up to date first, so that the comparison measures only the gain in level.
    hero.CalculateCombatPower();
    int before = hero.CombatPower;
    player.stats->UpdateLevelAndExp(PlayerStats::CalculateExp(player.stats->level + 5));
    EXPECT_GT(hero.CombatPower, before);
}

TEST_F(PlayerStatsTest, StarCrumbsComeByTheHour) {
    // Taken before the clock is moved, so the hours of all cases count from the same day.
    auto midnight = DateTimeUtils::NowSync().Date();
    struct {
        double hour;
        int slot;
        std::size_t ahead;
        // Hour 29.5 is 5:30 the next morning: slot 20 is still current, yet both slots of the new
        // calendar day are ahead. At hour 21 the open crumb of stage 102 must not count for stage
        // 101.
        bool crumbs;
    } cases[] = {{7, -1, 2, false}, {8, 8, 1, true}, {21, 20, 0, false}, {29.5, 20, 2, false}, {30, -1, 2, false}};
    for (auto& c : cases) {
        DateTimeUtils::SetServerTimeCorrection(DateTimeUtils::DataTimeLocalToUnix(midnight + TimeSpan::Seconds(c.hour * 3600)));
        Player(R"({"starCrumb": {"crumbMap": {"20": {"101_01_a1": 1, "102_01_a1": 0}, "8": {"101_01_a1": 0}}}})");
        Game::PlayerData()->StartTimers();
        auto& crumbs = *Game::PlayerData()->starCrumb;
        EXPECT_EQ(crumbs.CurrentHour(), c.slot) << c.hour;
        EXPECT_EQ(crumbs.HasStarCrumb(101), c.crumbs) << c.hour;
        EXPECT_EQ(crumbs.timers.size(), c.ahead) << c.hour;
    }
}

}  // namespace
}  // namespace game
