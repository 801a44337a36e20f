#include "game/competitive/boss/ui_world_boss.h"
#include "game/ui/test_screens.h"

namespace game {
namespace {

using WorldBossTest = ScreensTest;

TEST_F(WorldBossTest, TheShortcutOpensTheBossAsItWasLastSet) {
    Preferences::SetInt("WORLD_BOSS_DIFFUCULTY_201", 4);  // there are three levels
    UIWorldBoss::FindBoss(201)->totalDamage = 1234.2f;
    auto& screen = Fetch<UIWorldBoss>();
    screen.Set(201);

    auto& shortcut = Instantiate(*GetContent<Template>("world_boss_quick_button")->object);
    shortcut.Get<WorldBossQuickBtn>()->Init(3);
    Click(*shortcut.Get<NorvaneButton>());
    Until([&] { return Top<UIWorldBoss>() == &screen; });
    EXPECT_EQ(TextIn(screen, "totalDamageText"), "1,235");
    EXPECT_NE(TextIn(screen, "levelText").find("60"), std::string::npos);
    EXPECT_FALSE(Part(screen, "levelSelectRightBtn").ActiveSelf());
}

TEST_F(WorldBossTest, ThePlayersRankIsTheServersUntilThePeriodEnds) {
    auto& board = Game::ServerGeneralData()->worldbossLeaderboardData[201];
    UpdateOwnRow(board, 100);
    Game::UpdatePlayerData(Game::PlayerData());
    EXPECT_EQ(board.front().score, 100);
    auto& screen = Fetch<UIWorldBoss>();
    screen.Set(201);
    screen.Open();
    EXPECT_TRUE(Part(screen, "rankTipButton").ActiveSelf());
    UIWorldBoss::FindBoss(201)->totalDamage = 0;
    Game::UpdatePlayerData(Game::PlayerData());
    EXPECT_FALSE(Part(screen, "rankTipButton").ActiveSelf());
}

}  // namespace
}  // namespace game
