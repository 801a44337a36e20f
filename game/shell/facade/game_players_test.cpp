/*
 * Checks the profile cache against a scripted server reply and the reward rule against a small
 * unit table. The first test runs a lookup to its end three times, with a refusal before two
 * successes, and counts how many reach the server. The second changes only the hero's star and the
 * quality asked for, while the claimed rows stay the same.
 */
#include "game/shell/facade/game_players.h"

#include "game/competitive/boards/ui_pvp_deck_info.h"
#include "game/player/records/people/user_info.h"
#include "game/server/records/message_mode.h"
#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/enums/quests.h"
#include "game/test_game.h"

namespace game {
namespace {

class PlayersTest : public GameTest {};

TEST_F(PlayersTest, UserInfoIsRequestedOnce) {
    log.ExpectError("GM_DATA_ERROR");
    Login();
    int requests = 0;
    bool known = false;
    // Refuses with code 1020 until known is set, though the body is the same both times, so the
    // code alone decides whether the profile is stored.
    server.OnCommand(int(MessageMode::U_SEARCH_USER_DATA), [&](const std::string&) {
        ++requests;
        return localserver::CommandResponse{R"({"member": {"userid": "rival_1", "username": "Rin"}})", known ? 200 : 1020};
    });
    std::string received;
    auto ask = [&] {
        auto lookup = Game::GetUserInfo("rival_1", {this, [&](const UserInfo& user) { received += user.username; }});
        auto run = StartRoutine(this, "ask", IfRunning::Parallel, StopWhen::Destroyed, std::move(lookup));
        // Boxes are confirmed along the way because the request may wait for one to close. The
        // limit of 600 frames turns a lookup that hangs into a failure.
        for (int i = 0; i < 600 && run.Alive(); ++i) {
            if (!TopBox().empty()) Confirm();
            StepFrame();
        }
        EXPECT_FALSE(run.Alive());
    };
    ask();
    EXPECT_EQ(received, "") << "a refusal only ends the request";
    known = true;
    ask();
    ask();
    // One name for each successful lookup, appended to the same string.
    EXPECT_EQ(received, "RinRin");
    // Three lookups make two requests: the refused one, the successful one, and the last answered
    // from the cache.
    EXPECT_EQ(requests, 2);

    log.ExpectError("enemyBattleUnits == null");  // the profile has no deck
    Game::OpenUI::UIPVPDeckInfo("rival_1", EQuestType::PVP, 0);
    Until([] { return Top<UIPVPDeckInfo>(); });
    EXPECT_EQ(Top<UIPVPDeckInfo>()->PlayerName(), "Rin");
}

// A purple hero with three stars; the reward of row 12 is already claimed.
TEST_F(PlayersTest, RewardsAreAvailableForReachedStars) {
    GameTable::FillTable("BattleUnit",
                         R"([{"id": 11, "group_id": 1, "color": 3, "star": 5}, {"id": 12, "group_id": 1, "color": 4, "star": 3},
        {"id": 13, "group_id": 1, "color": 4, "star": 4}, {"id": 14, "group_id": 1, "color": 5, "star": 1}, {"id": 15, "group_id": 1, "color": 2, "star": 5}])");
    // With 12 and 15 claimed, only rows 11, 13 and 14 can still give a reward.
    Player(R"({"record": {"badgeMap": {"11": {"rewardList": [12, 15]}}}})");
    BattleUnitData hero;
    hero.GroupIndex = 1;
    hero.Quality = EQualityColor::Purple;
    auto waits = [&](int star, EQualityColor quality) {
        hero.Star = star;
        return Game::HasHeroUpgradeReward(hero, quality);
    };
    // The hero has passed this quality, so row 11 counts even though it needs five stars and the
    // hero has three.
    EXPECT_TRUE(waits(3, EQualityColor::Orange));
    EXPECT_FALSE(waits(3, EQualityColor::Blue));
    // At three stars row 12 is in reach but claimed, and row 13 needs a fourth star, which the
    // next check but one grants.
    EXPECT_FALSE(waits(3, EQualityColor::Purple));
    EXPECT_TRUE(waits(4, EQualityColor::Purple));
    // Five stars don't help here: for a quality above the hero's own, zero stars count as reached.
    EXPECT_FALSE(waits(5, EQualityColor::Golden));
}

}  // namespace
}  // namespace game
