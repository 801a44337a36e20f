#include "game/minigames/racing/chicken_racing_event.h"
#include "game/minigames/racing/chicken_racing_manager.h"
#include "game/minigames/racing/race_chicken_manager.h"
#include "game/minigames/racing/ui/ui_chicken_racing_main.h"
#include "game/test_game.h"

namespace game {
namespace {

class ChickenRaceTest : public GameTest {
protected:
    // Enters the scene with chickens 1, 2 ... running these scripts, and a bet on chicken 2.
    void Enter(std::initializer_list<std::string_view> scripts, std::vector<int> exclude = {}) {
        using enum EChickenRacingEvent;
        Login();
        SamplePlayer();
        race = Game::PlayerData()->chickenRacing->GetChickenRacingData(1);
        *race = {.bet = 2, .amount = 10, .exclude = std::move(exclude)};
        for (auto script : scripts) {
            auto& chicken = race->chickens.emplace_back(RaceChickenData{.id = int(race->chickens.size()) + 1});
            for (char letter : script) chicken.action.emplace_back(1, letter);
        }
        Game::SceneManager().LoadMainScene(MakeShared<ChickenRacingSceneArguments>(Elsewhere(), 1));
        Until([] { return World::Find<RaceChickenManager>(); });
        OnRaceEvent(CHICKENRACING_FIRST_CHICKEN_GOAL, {this, [this] { ++firstGoals; }});
        OnRaceEvent(CHICKENRACING_RACE_FINISH, {this, [this](const EventArguments& e) { times.push_back(*e.Get<float>(0)); }});
        auto onBet = [this](const EventArguments& e) {
            if (ranks.empty() || ranks.back() != *e.Get<int>(0)) ranks.push_back(*e.Get<int>(0));
        };
        OnRaceEvent(CHICKENRACING_BET_CHICKEN_RACING, {this, onBet});
    }
    // The server has no rules, so it refuses the result.
    void RunToTheEnd() {
        log.AllowError("DATA_NOT_FOUND");
        Until([&] { return !times.empty(); });
        StepFrames(2);
    }
    static SceneArguments Elsewhere() { return MakeShared<GeneralSceneArguments>("", "loading", ""); }
    static Object* InLane(int lane, std::string_view name) {
        return World::Main().root.FindAnywhere(Format("lane_{0}", lane))->FindAnywhere(name);
    }

    Shared<ChickenRacingData> race;
    int firstGoals = 0;
    std::vector<float> times;
    std::vector<int> ranks;  // each change of the bet chicken's live rank
};

TEST_F(ChickenRaceTest, EachChickenFinishesOnceInTheOrderOfItsScript) {
    // Chicken 2 lands exactly on the line with letters left over, and chicken 4 with its last letter.
    Enter({"ccccc", "ccccbcc", "dcceccc", "bbbbbbb"});
    RunToTheEnd();
    EXPECT_EQ(firstGoals, 1);
    EXPECT_EQ(times, std::vector{14.f});
    EXPECT_EQ(ranks, (std::vector{1, 2}));
    for (int lane = 0; lane < 4; ++lane) {
        EXPECT_TRUE(InLane(lane, Format("goal_marker_{0}", lane + 1))) << lane;
        EXPECT_EQ(InLane(lane, Format("chicken_0{0}", lane + 1))->Get<RaceChicken>()->Progress(), 29.5f) << lane;
    }
}

TEST_F(ChickenRaceTest, TheRaceEndsWithoutExcludedAndMissingChickensOrEffects) {
    log.ExpectError("chicken_03");
    log.ExpectError("move03_effects");
    log.ExpectError("取得單發式vfx錯誤");
    DeclareBroken("chicken_03");
    DeclareBroken("move03_effects");
    Enter({"ccccc", "bcccc", "ddddd", "ddddd"}, {4});
    RunToTheEnd();
    EXPECT_EQ(times, std::vector{10.f});
    EXPECT_FALSE(InLane(3, "chicken_04"));
}

TEST_F(ChickenRaceTest, ARaceOfOneEnds) {
    Enter({"ccccc", "ccccc", "ccccc", "ccccc"}, {2, 3, 4});
    RunToTheEnd();
    EXPECT_EQ(times.size(), 1u);
}

TEST_F(ChickenRaceTest, LeavingRestoresTheTimeScale) {
    log.ExpectError("未定義的動作: x");
    Enter({"ax", "ddddd"});
    Until([] { return Clock::Scale() == 2; });
    StepFrames(2);
    EXPECT_EQ(InLane(0, "chicken_01")->Get<RaceChicken>()->Progress(), 3);
    Top<UIChickenRacingMain>()->GetBackButtonClick();
    Until([] { return !World::Find<RaceChickenManager>(); });
    EXPECT_EQ(Clock::Scale(), 1);
}

}  // namespace
}  // namespace game
