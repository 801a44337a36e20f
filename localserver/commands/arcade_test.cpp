#include "localserver/test_rules.h"

namespace localserver::arcade {
namespace {

class ArcadeRules : public RulesTest {
protected:
    static std::string Request(int quest, int classId, const std::string& more = "") {
        return R"({"Status": 1, "QuestId": )" + std::to_string(quest) + R"(, "BetNumber": )" + std::to_string(classId) + more +
               "}";
    }
    Json PlayBurn(int classId, int spent, int burnt) {
        Send(Cmd::QuestStart, Request(640, classId));
        return Send(
            Cmd::QuestResult,
            Request(640, classId, R"(, "SpendTime": )" + std::to_string(spent) + R"(, "BurnFeather": )" + std::to_string(burnt)));
    }
};

TEST_F(ArcadeRules, AClassIsPlayedOnceADay) {
    for (int quest : {630, 640}) {
        EXPECT_EQ(CodeOf(Cmd::QuestResult, Request(quest, 1)), Code::NotCorrect);
        EXPECT_EQ(CodeOf(Cmd::QuestStart, Request(quest, 9)), Code::ParameterError);
        EXPECT_EQ(CodeOf(Cmd::QuestStart, Request(quest, 1)), Code::Success);
        EXPECT_EQ(CodeOf(Cmd::QuestResult, Request(quest, 2)), Code::NotCorrect);
        EXPECT_EQ(CodeOf(Cmd::QuestResult, Request(quest, 1)), Code::Success);
        EXPECT_EQ(CodeOf(Cmd::QuestResult, Request(quest, 1)), Code::QuestCountLimit);
        now += day;
        EXPECT_EQ(CodeOf(Cmd::QuestStart, Request(quest, 1)), Code::Success);
    }
}

TEST_F(ArcadeRules, BurnPointsOpenChestsAndWrap) {
    Player()["chickenBurn"]["chickenBurnScore"] = 250;
    auto response = PlayBurn(1, 23, 3);
    EXPECT_EQ(response["DiffBurnData"]["score"].Int(), 55);
    EXPECT_EQ(response["DiffBurnScore"].Int(), 305);
    EXPECT_EQ(response["DiffItemDetail"]["item"]["102"].Int(), 20);  // the second chest

    EXPECT_EQ(PlayBurn(2, 29, 40)["DiffBurnScore"].Int(), 305);

    Player()["chickenBurn"]["chickenBurnScore"] = 1490;
    response = PlayBurn(3, 20, 0);
    EXPECT_EQ(response["DiffBurnScore"].Int(), 0);
    EXPECT_EQ(response["DiffItemDetail"]["item"]["102"].Int(), 100);
}

TEST_F(ArcadeRules, ArcheryPaysForHitsAndForTheTimeLeftInClearedStages) {
    const auto unit = IntParameter("BOW_GAME_REWARD"), secondsLeft = Row("BowGame", 101)["time"].Int() - 32;
    auto before = Amount(items::diamond);
    Send(Cmd::QuestStart, Request(630, 1));
    auto response = Send(Cmd::QuestResult, Request(630, 1, R"(, "BowResult": {
        "101": {"targetHit": 3, "bowUse": 4, "timeSpend": 32, "stats": 1}, "102": {"targetHit": 2, "bowUse": 7, "timeSpend": 5}})"));
    EXPECT_EQ(response["DiffBowData"]["stagesDic"]["101"]["reward"].Int(), unit * (3 + secondsLeft));
    EXPECT_EQ(Amount(items::diamond) - before, unit * (3 + secondsLeft + 2));
}

}  // namespace
}  // namespace localserver::arcade
