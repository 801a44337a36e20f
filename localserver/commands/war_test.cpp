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

TEST_F(WarRulesTest, AFightCountsForItsDayBeforeTheDaysData) {
    Fight(900'500);
    now = NextDay(now);
    server.Handle(account, int(Cmd::QuestResult), R"({"0": {"QuestId": 4601, "UnitDmgList": [{"total": 70000}]}})", now);
    EXPECT_EQ(Boss()["CampMap"]["2"]["users"].All().at(0)["score"].Int(), 70);
}

TEST_F(WarRulesTest, ScoresSurviveAClockThatIsBehindForAWhile) {
    Fight(900'500);
    now -= day;
    Boss();
    now += day;
    EXPECT_EQ(Boss()["CampMap"]["2"]["users"].All().at(0)["score"].Int(), 900);
}

TEST_F(WarRulesTest, FightsNeedACampSuppliesAndTheRightHour) {
    account = "newcomer";
    EXPECT_EQ(Start(), Code::NotCorrect);
    auto camp = Send(Cmd::PickData, "1")["campId"];
    EXPECT_EQ(Player()["worldwar"]["campId"], camp);
    EXPECT_EQ(CodeOf(Cmd::PickData, "1"), Code::NotCorrect);

    Fight(0);
    EXPECT_LT((*Player()["items"]["itemList"].Find("itemId", supplies))["fullTime"].Int(), now + hour)
        << "a lagging client adds one";
    for (int i = 1; i < 5; ++i) Fight(0);
    EXPECT_EQ(Start(), Code::NotEnoughItems);
    now += hour;
    Edit().Grant(supplies, 5);
    EXPECT_EQ(Amount(supplies), 6) << "one has grown before the purchase";
    EXPECT_EQ(Start(), Code::Success);
    now = NextDay(now) - minute;
    EXPECT_EQ(Start(), Code::WorldwarTimeError);
}

TEST_F(WarRulesTest, OnlyAGuardiansDefeatPaysAndCanBeChasedOnce) {
    constexpr int medals = 10017, medalsPerWin = 10;
    enum { Lost, Won, Surrendered };
    auto report = [this](int status, int chases) {
        return CodeOf(Cmd::QuestResult, Json{{"QuestId", 4650}, {"Status", status}, {"sweep", chases}}.Text());
    };
    auto fight = [&](int status) {
        EXPECT_EQ(CodeOf(Cmd::QuestStart, R"({"QuestId": 4650})"), Code::Success);
        EXPECT_EQ(report(status, 0), Code::Success);
    };
    auto owned = Amount(medals);
    ASSERT_EQ(Amount(supplies), 3);
    for (int status : {Lost, Surrendered}) {
        fight(status);
        EXPECT_EQ(report(Won, 1), Code::NotCorrect) << "there is no win to repeat";
    }
    EXPECT_EQ(Amount(supplies), 1);
    EXPECT_EQ(Amount(medals), owned);

    fight(Won);
    EXPECT_EQ(Amount(medals), owned + medalsPerWin);
    EXPECT_EQ(report(Won, 4), Code::ParameterError);
    Edit().Grant(supplies, 2);
    EXPECT_EQ(report(Won, 3), Code::NotEnoughItems);
    Edit().Grant(supplies, 2);
    EXPECT_EQ(report(Won, 3), Code::Success);
    EXPECT_EQ(Amount(supplies), 1);
    EXPECT_EQ(Amount(medals), owned + 4 * medalsPerWin);
    EXPECT_EQ(report(Won, 1), Code::NotCorrect) << "a second chase";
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
