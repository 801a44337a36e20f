#include "game/minigames/racing/ui/bet_payout.h"
#include "game/minigames/racing/ui/ui_chicken_racing.h"
#include "game/minigames/racing/ui/ui_race_chicken_model.h"
#include "game/test_game.h"

namespace game {
namespace {

class RacingLobbyTest : public GameTest {
protected:
    void OpenLobby() {
        WithScreen<UIChickenRacing>([](UIChickenRacing& lobby) {
            lobby.Init();
            lobby.Open();
        });
        Until([] { return Top<UIChickenRacing>(); });
        lobby = Top<UIChickenRacing>();
    }
    NorvaneButton& Button(std::string_view name) { return *lobby->GetObject().FindAnywhere(name)->Get<NorvaneButton>(); }
    void Click(std::string_view name) { Button(name).OnClick(Button(name)); }

    Ref<UIChickenRacing> lobby;
};

TEST_F(RacingLobbyTest, PayoutsAreExactDecimalsRoundedDown) {
    EXPECT_EQ(BetPayout(100, Decimal(1.35f), 1), 135);
    EXPECT_EQ(BetPayout(30, Decimal(2.3f), 2), 34);
    EXPECT_EQ(BetPayout(300, Decimal(2.5f), 3), 90);
}

TEST_F(RacingLobbyTest, ExcludingTheChosenChickenDropsTheBet) {
    Login();
    SamplePlayer();
    PlayerChickenRacing::UpdateBetCacheDic(1, 2, 10);
    OpenLobby();
    EXPECT_TRUE(Button("startBtn").Interactable());

    server.OnCommand(int(MessageMode::U_CHICKEN_EXCLUDE), [](auto&) {
        return localserver::CommandResponse{.params = R"({"ChickenRacingData": {"chickens": [{"id": 2}], "exclude": [2]}})"};
    });
    Click("excludeBtn");
    Confirm();
    Until([&] { return !Button("startBtn").Interactable(); });
    EXPECT_EQ(PlayerChickenRacing::GetBetCache(1).chickenId, 0);
}

TEST_F(RacingLobbyTest, WithoutItemsOrDiamondsAMessageIsShown) {
    Player(R"({"items": {}, "chickenRacing": {"chickenRacingList": [{"chickens": [{"id": 1, "odds": 2}]}]}})");
    PlayerChickenRacing::UpdateBetCacheDic(1, 1, 10);
    OpenLobby();
    Click("excludeBtn");
    EXPECT_EQ(TopBox(), Game::GetMessage("1241"));
    Confirm();
    StepFrames(1);
    Click("startBtn");
    EXPECT_EQ(TopBox(), Game::GetMessage("1511"));
}

TEST_F(RacingLobbyTest, TheViewerLoadsEachModelOnceAndShowsTheLastRequest) {
    auto& viewer = *Instantiate(*GetContent<Template>("race_chicken_viewer")->object).Get<UIRaceChickenModel>();
    int finished = 0;
    for (int id : {1, 2, 1}) viewer.Set(id, /*isEnabled=*/true, /*isBetWin=*/true, {this, [&] { ++finished; }});
    Until([&] { return finished == 3; });
    auto shown = [&] { return viewer.GetObject().GetAllInChildren<Animator>(false); };
    EXPECT_EQ(viewer.GetObject().GetAllInChildren<Animator>().size(), 2u);
    ASSERT_EQ(shown().size(), 1u);
    EXPECT_EQ(shown()[0]->Name(), "chicken_01");

    viewer.Set(2, /*isEnabled=*/true, /*isBetWin=*/true);
    EXPECT_TRUE(shown().at(0)->GetObject().Find("betWinEffectModule"));
}

}  // namespace
}  // namespace game
