/*
 * Checks the world war windows through what a player would see: label texts, active objects and
 * message boxes. The fixture supplies a Normal tile on Lancelot's side, and each test fetches a
 * real window, feeds it data and reads its parts by name. Those names must therefore match the
 * layout. Time is real here, so the timer test compares only the leading digits.
 */
#include "game/competitive/war_map/world_war_tile.h"
#include "game/competitive/war_windows/ui_world_war_boss_details.h"
#include "game/competitive/war_windows/ui_world_war_defense.h"
#include "game/competitive/war_windows/ui_world_war_tile_details.h"
#include "game/ui/test_screens.h"

namespace game {
namespace {

// The sample player is in camp 2. The tile levels need 10, 20, 30 and 40 stars.
class WarWindowsTest : public ScreensTest {
protected:
    WarWindowsTest() {
        tile.eWorldWar_BlockMainType = EWorldWar_BlockMainType::Normal;
        tile.eWorldWar_Camp = EWorldWar_Camp::Lancelot;
    }
    // Members are initialised before the constructor's body runs, so the constructor can already
    // use the tile although it is declared below it.
    WorldWarTile& tile = Object::Create("tile").AddComponent<WorldWarTile>();
};

TEST_F(WarWindowsTest, ATilesLevelCountsTheHoldersStars) {
    auto& window = Fetch<UIWorldWarTileDetails>();
    DGetTile state;
    state.memberList.resize(15, {.campId = 1});
    // 9 lies just under the first threshold, 20 exactly on the second and 999 beyond the last.
    // Camp 2's 35 stars would give level 3, so counting the wrong camp would fail.
    for (auto [stars, level] : {std::pair(9, 0), {20, 2}, {999, 4}}) {
        BaseTileData holder{.campId = 1, .campMapStar = {{1, stars}, {2, 35}}};
        window.Init(&holder, tile, state, true, {});
        EXPECT_EQ(TextIn(window, "tileLvText"), Game::GetMessage("2155", level));
    }
    // Init ran three times with 15 members each, so ten rows show both the upper limit and that
    // refilling does not pile rows up.
    StepFrame();
    EXPECT_EQ(Part(window, "historyScrollView").GetAllInChildren<InvesterModule>().size(), 10u);
}

TEST_F(WarWindowsTest, TheTilesKindSelectsTheBattle) {
    auto& window = Fetch<UIWorldWarTileDetails>();
    BaseTileData holder{.campId = 1};
    for (bool isResource : {false, true}) {
        // The fixture starts with Normal, so only the second pass changes the kind. Reusing the
        // window also proves that the guardian button goes away again.
        if (isResource) tile.eWorldWar_BlockMainType = EWorldWar_BlockMainType::Resource;
        window.Init(&holder, tile, {}, true, {});
        EXPECT_EQ(Part(window, "btnTileInvade_enemyCase").ActiveSelf(), isResource);
        EXPECT_EQ(Part(window, "btnTileInvade_guaridanCase").ActiveSelf(), !isResource);
        EXPECT_FALSE(Part(window, "btnViewPVPData").ActiveSelf());
    }
}

TEST_F(WarWindowsTest, NoBattleStartsWithoutAQuestOrAGuardian) {
    DGetTile state;
    // The record exists but has no contents, so a check for null alone would not be enough to stop
    // the guardian battle.
    state.matchData = MakeShared<PVPMatchData>();
    tile.pvpQuestId = 4650;
    FocusedTile focus;
    focus.Set(nullptr, tile, state, true);
    focus.OpenMonsterBattle();
    focus.OpenGuardianBattle();
    EXPECT_FALSE(Game::UIManager().IsUiLoading());

    auto& window = Fetch<UIWorldWarTileDetails>();
    window.Init(nullptr, tile, state, true, {});
    for (auto* button : {"btnTileInvade", "btnTileInvade_guaridanCase"})
        EXPECT_FALSE(Part(window, button).Get<NorvaneButton>()->Interactable()) << button;
}

TEST_F(WarWindowsTest, TheItemTimerShowsWhileItRuns) {
    GameTable::FillTable("Parameter", R"([{"id": "WAR_ITEM_RECOVERY", "value": 4}])");
    auto& window = Fetch<UIWorldWarBossDetails>();
    auto& text = Part(window, "nextItemTime");
    // The timer takes an absolute end time, so this turns a duration into one. With 0 the timer is
    // over at once.
    auto fillIn = [](int seconds) { Game::RefreshWorldWarItemTimer(DateTimeUtils::UtcNowTimestampSync() + seconds, 111); };
    fillIn(0);
    window.Open();
    EXPECT_FALSE(text.ActiveSelf());
    // The extra 30 seconds keep the minutes from changing between setting the timer and reading
    // the text.
    fillIn(3 * 3600 + 5 * 60 + 30);
    EXPECT_TRUE(TextIn(window, "nextItemTime").starts_with("03:05:"));
    // The window is not opened again, so the display has to pick up the new timer by itself.
    fillIn(59 * 60 + 30);
    EXPECT_TRUE(TextIn(window, "nextItemTime").starts_with("59:"));
    EXPECT_TRUE(text.ActiveSelf());
    fillIn(0);
    EXPECT_FALSE(text.ActiveSelf());
}

TEST_F(WarWindowsTest, AnEmptyDefenceKeepsItsWindowOpen) {
    auto& window = Fetch<UIWorldWarDefense>();
    window.Open();
    // The deck is emptied only after Open, so it is Close that meets the empty defence.
    Game::PlayerData()->cards->deckMap.At("201")->cardArray = {};
    window.Close();
    EXPECT_EQ(TopBox(), Game::GetMessage("2486"));
    // Lets a frame pass, so that a close with a delayed effect would be noticed too.
    StepFrames(1);
    EXPECT_TRUE(window.GetObject().ActiveSelf());
}

}  // namespace
}  // namespace game
