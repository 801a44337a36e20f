#include "localserver/calendar.h"
#include "localserver/test_rules.h"

namespace localserver {
namespace {

class WarRulesTest : public RulesTest {
protected:
    static constexpr int supplies = 111;

    Code Start() { return CodeOf(Cmd::QuestStart, R"({"QuestId": 4601})"); }
    Json Fight(int damage) {
        EXPECT_EQ(Start(), Code::Success);
        return Send(Cmd::QuestResult,
                    R"({"QuestId": 4601, "Status": 2, "UnitDmgList": [{"total": )" + std::to_string(damage) + "}]}");
    }
    Json Boss() { return Send(Cmd::GetWarDetail)["bossMap"]["4601"]; }
};

TEST_F(WarRulesTest, DamageWinsTheBossForTheDay) {
    auto before = Boss()["CampMap"]["2"]["score"].Int(), cycle = Send(Cmd::GetWarDetail)["timeNum"].Int();
    auto stock = Amount(supplies);
    auto result = Fight(900'500);
    EXPECT_EQ(result["DiffScore"].Int(), 900);
    EXPECT_EQ(result["QuestOwner"].Int(), 2);
    EXPECT_EQ(result["CampScore"].All().at(1).Int(), before + 900);
    EXPECT_EQ(Amount(supplies), stock - 1);

    now += 10 * minute - 1;
    EXPECT_EQ(Send(Cmd::GetWarDetail)["timeNum"].Int(), cycle + 1);
    EXPECT_EQ(Boss()["CampMap"]["2"]["users"].All().at(0)["userId"], Player()["userId"]);
    now += 3 * hour;
    EXPECT_EQ(Fight(10'000)["DiffScore"].Int(), 20) << "fever time";
    now = NextDay(now);
    EXPECT_LT(Boss()["CampMap"]["2"]["score"].Int(), 900);
}

TEST_F(WarRulesTest, AChaseRepeatsTheLastWinOnceAndPaysForEachFight) {
    auto report = [this](int status, int chases) {
        return CodeOf(Cmd::QuestResult, R"({"QuestId": 4650, "Status": )" + std::to_string(status) + R"(, "sweep": )" +
                                            std::to_string(chases) + "}");
    };
    Edit().Grant(supplies, 5);
    auto stock = Amount(supplies);
    EXPECT_EQ(report(0, 0), Code::Success);
    EXPECT_EQ(report(1, 1), Code::NotCorrect) << "after a defeat";
    EXPECT_EQ(report(1, 0), Code::Success);
    EXPECT_EQ(report(1, 4), Code::ParameterError);
    EXPECT_EQ(report(1, 3), Code::Success);
    EXPECT_EQ(Amount(supplies), stock - 5);
    EXPECT_EQ(report(1, 1), Code::NotCorrect) << "a second chase";
}

TEST_F(WarRulesTest, FightsNeedACampSuppliesAndTheRightHour) {
    account = "somebody";
    EXPECT_EQ(Start(), Code::NotCorrect);
    auto camp = Send(Cmd::PickData, "1")["campId"];
    EXPECT_EQ(Player()["worldwar"]["campId"], camp);
    EXPECT_EQ(CodeOf(Cmd::PickData, "1"), Code::NotCorrect);

    for (int i = 0; i < 5; ++i) Fight(0);
    EXPECT_EQ(Start(), Code::NotEnoughItems);
    now += hour;
    EXPECT_EQ(Start(), Code::Success);
    now = NextDay(now) - minute;
    EXPECT_EQ(Start(), Code::WorldwarTimeError);
}

TEST_F(WarRulesTest, AGuardianPaysOnlyForWinsAndEachChaseCostsSupplies) {
    constexpr int medals = 10017, medalsPerWin = 10;
    auto stock = Amount(supplies), owned = Amount(medals);
    ASSERT_EQ(stock, 3);
    ASSERT_EQ(CodeOf(Cmd::QuestStart, R"({"QuestId": 4650})"), Code::Success);
    EXPECT_EQ(CodeOf(Cmd::QuestResult, R"({"QuestId": 4650, "Status": 2})"), Code::Success);
    EXPECT_EQ(Amount(supplies), stock - 1);
    EXPECT_EQ(Amount(medals), owned);
    EXPECT_EQ(CodeOf(Cmd::QuestResult, R"({"QuestId": 4650, "Status": 1, "sweep": 1})"), Code::NotCorrect) << "no win to repeat";

    now += hour;  // one supply regenerates
    ASSERT_EQ(CodeOf(Cmd::QuestStart, R"({"QuestId": 4650})"), Code::Success);
    Send(Cmd::QuestResult, R"({"QuestId": 4650, "Status": 1})");
    EXPECT_EQ(Amount(medals), owned + medalsPerWin);

    EXPECT_EQ(CodeOf(Cmd::QuestResult, R"({"QuestId": 4650, "Status": 1, "sweep": 3})"), Code::NotEnoughItems);
    Send(Cmd::QuestResult, R"({"QuestId": 4650, "Status": 1, "sweep": 2})");
    EXPECT_EQ(Amount(supplies), 0);
    EXPECT_EQ(Amount(medals), owned + 3 * medalsPerWin);
}

TEST_F(WarRulesTest, AtMostFiveTilesAreTracked) {
    for (auto* tile : {"1", "2", "3", "4", "5", "5"})
        EXPECT_EQ(CodeOf(Cmd::TileTrack, tile + std::string(", true")), Code::Success);
    EXPECT_EQ(CodeOf(Cmd::TileTrack, "6, true"), Code::WorldwarUsertagLimit);
    Send(Cmd::TileTrack, "1, false");
    EXPECT_EQ(CodeOf(Cmd::TileTrack, "6, true"), Code::Success);
}

TEST_F(WarRulesTest, OnlyAPendingApplicationCanBeCancelled) {
    EXPECT_EQ(Send(Cmd::ChangeGuild, R"("apply", 3)")["apply"].Int(), 3);
    EXPECT_EQ(CodeOf(Cmd::ChangeGuild, R"("cancel")"), Code::Success);
    EXPECT_EQ(CodeOf(Cmd::ChangeGuild, R"("cancel")"), Code::DataNotFound);
}

}  // namespace
}  // namespace localserver
