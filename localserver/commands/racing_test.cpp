#include "localserver/calendar.h"
#include "localserver/test_rules.h"

namespace localserver {
namespace {

class RacingRulesTest : public RulesTest {
protected:
    Json Start(int chicken, int amount) {
        return Send(Cmd::QuestStart, Json{{"QuestId", 620}, {"BetNumber", 1}, {"BetUid", chicken}, {"BetAmount", amount}}.Text());
    }
    Json Finish() { return Send(Cmd::QuestResult, R"({"QuestId": 620, "BetNumber": 1, "Status": 1})"); }
    Json& Race() { return Player()["chickenRacing"]["chickenRacingList"].All().at(0); }
};

TEST_F(RacingRulesTest, TheScriptsDecideTheRankAndTheRankTheReward) {
    constexpr const char* scripts[] = {"ccccc", "bbbbbbb", "cccecc", "aaaaaaaaaa"};  // ranks 1, 3, 2, 4
    const Json lineUp = Race();                                                      // odds 1.8, 2.5, 3.2, 2.2
    for (auto [chicken, reward] : {std::pair{1, 126}, {2, 21}, {3, 112}, {4, 7}}) {
        Race() = lineUp;
        auto diamonds = Amount(items::diamond);
        Start(chicken, 70);
        for (auto* script = scripts; auto& runner : Race()["chickens"].All()) {
            runner["action"] = Json::List();
            for (char letter : std::string_view(*script++)) runner["action"].Add(std::string(1, letter));
        }
        EXPECT_EQ(Finish()["DiffChickenRacingData"]["reward"].Int(), reward);
        Finish();
        EXPECT_EQ(code, Code::RepeatOperation);
        EXPECT_EQ(Amount(items::diamond), diamonds - 70 + reward);
    }
}

TEST_F(RacingRulesTest, APaidRaceStartsAgainUnchangedEvenOnTheNextDay) {
    auto diamonds = Amount(items::diamond);
    auto race = Start(2, 50)["DiffChickenRacingData"].Text();
    now += day;
    EXPECT_EQ(Start(3, 100)["DiffChickenRacingData"].Text(), race);
    EXPECT_EQ(Amount(items::diamond), diamonds - 50);
    EXPECT_EQ(CodeOf(Cmd::ChickenExclude, "1"), Code::RepeatOperation);

    Finish();
    now += day;
    EXPECT_EQ(CodeOf(Cmd::ChickenExclude, "1"), Code::Success);
    EXPECT_TRUE(Race()["rankDic"].Entries().empty());
}

TEST_F(RacingRulesTest, AnExcludedChickenTakesNoBetAndGetsNoRank) {
    auto held = Amount(1003);
    int excluded = int(Send(Cmd::ChickenExclude, "1")["ChickenRacingData"]["exclude"].All().at(0).Int());
    EXPECT_EQ(CodeOf(Cmd::ChickenExclude, "1"), Code::RepeatOperation);
    EXPECT_EQ(Amount(1003), held - 1);

    now += day;  // the item is not lost with the day
    int runner = excluded % 4 + 1;
    for (auto [chicken, amount] : {std::pair{excluded, 10}, {9, 10}, {runner, 0}, {runner, 15}, {runner, 110}}) {
        Start(chicken, amount);
        EXPECT_EQ(code, Code::ParameterError) << chicken << ", " << amount;
    }
    Start(runner, 10);
    const Json ranks = Finish()["DiffChickenRacingData"]["rankDic"];
    EXPECT_EQ(ranks.Entries().size(), 3u);
    EXPECT_FALSE(ranks.Has(std::to_string(excluded)));
}

}  // namespace
}  // namespace localserver
