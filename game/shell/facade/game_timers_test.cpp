#include "game/shell/facade/game_timers.h"

#include "framework/core/time/timers.h"
#include "game/player/records/belongings/player_buildings.h"
#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/belongings/player_item_inventory.h"
#include "game/social/friends/ui_friend.h"
#include "game/test_game.h"

namespace game {
namespace {

class GameTimersTest : public GameTest {
protected:
    static std::int64_t Now() { return DateTimeUtils::UtcNowTimestampSync(); }
    static void Wait(int seconds) {
        for (int i = 0; i < seconds; ++i) StepFrame(1);
    }
    static double Left(const Shared<RealTimer>& timer) { return timer ? timer->RemainingTime().TotalSeconds() : -1; }
};

// Energy regenerates one point in five minutes, the war item one in an hour.
TEST_F(GameTimersTest, ResourcesRegenerateUntilFull) {
    Player(
        R"({"items": {"itemList": [{"uid": "108", "itemId": 108, "amount": 7}, {"uid": "111", "itemId": 111, "amount": 1}]}})");
    auto& items = *Game::PlayerData()->items;
    auto full = items.itemList[0]->fullTime = items.itemList[1]->fullTime = Now() + 720;
    Game::RefreshEnergyTimer(full);
    Game::RefreshWorldWarItemTimer(full, 111);
    Game::RefreshWorldWarItemTimer(0, 110);
    EXPECT_EQ(Left(Game::EnergyTimer()), 120);
    EXPECT_EQ(Left(Game::WorldWarDefenceTimer()), 720);
    Wait(121);
    EXPECT_EQ(items.itemList[0]->amount, 8);
    EXPECT_NEAR(Left(Game::EnergyTimer()), 300, 1);
    Clock::Suspend(600);
    Wait(1);
    EXPECT_EQ(items.itemList[0]->amount, 10);
    EXPECT_EQ(items.itemList[1]->amount, 2);
    EXPECT_FALSE(Game::EnergyTimer());
    EXPECT_FALSE(Game::WorldWarDefenceTimer());

    full = items.itemList[1]->fullTime = Now() + 3 * 3600;
    Game::RefreshWorldWarItemTimer(full, 111);
    Clock::Suspend(2.5 * 3600);
    Wait(1);
    EXPECT_EQ(items.itemList[1]->amount, 4);
    EXPECT_NEAR(Left(Game::WorldWarDefenceTimer()), 1800, 2);
}

TEST_F(GameTimersTest, PatrolsEndWhenTheirTimeIsOver) {
    Player(R"({"patrols": {"patrolList": [{"index": 1}, {"index": 2}]}})");
    auto& patrols = Game::PlayerData()->patrols->patrolList;
    patrols[0]->patrolTime = Now() - 60;
    Game::InitPatrolTimers();
    EXPECT_EQ(Left(Game::PatrolMiddleTimer(1)), 29 * 60);
    EXPECT_EQ(Left(Game::PatrolFullTimer(1)), 479 * 60);
    EXPECT_EQ(Left(Game::PatrolFullTimer(2)), 0);
    patrols[0]->patrolTime = Now() - 480 * 60;
    Game::UpdatePatrolTimer(*patrols[0]);
    EXPECT_TRUE(Game::GetPatrolNode(1)) << "the patrol is complete";
    Game::ClearData();
    EXPECT_FALSE(Game::PatrolFullTimer(1));
}

TEST_F(GameTimersTest, SocialDataIsRefreshedMoreOftenWhileTheFriendScreenIsOpen) {
    SamplePlayer();
    Game::UpdatePlayerData(Game::PlayerData());
    Ref<UIFriend> friends;
    Game::UIManager().GetUICanvas<UIFriend>(UIFriend::AssetName, {this, [&](UIFriend& ready) { friends = &ready; }});
    Until([&] { return bool(friends); });
    auto restart = [&] {
        Game::SetupRefreshSocialTimer();
        return log.lines.back().text;
    };
    EXPECT_NE(restart().find("30 minutes"), std::string::npos);
    friends->Open();
    EXPECT_NE(restart().find(">5 minutes"), std::string::npos);
}

}  // namespace
}  // namespace game
