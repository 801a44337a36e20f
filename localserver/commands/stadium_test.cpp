#include "localserver/test_rules.h"

namespace localserver {
namespace {

class StadiumRulesTest : public RulesTest {
protected:
    enum { Camp1 = 1, Camp2, Draw };

    Json Bet(int outcome) {
        return Send(Cmd::QuestStart, Json{{"QuestId", 600}, {"BetNumber", 2}, {"BetType", outcome}}.Text())["DiffArenaData"];
    }
    void Report(int outcome, int status = 0) {
        Send(Cmd::QuestResult, Json{{"QuestId", 600}, {"BetNumber", 2}, {"BetResult", outcome}, {"Status", status}}.Text());
    }
    std::int64_t Prizes() { return Amount(int(Parameter("MONSTER_PVP_WIN_ITEM_ID"))); }
};

TEST_F(StadiumRulesTest, TheFirstBetCountsAndPaysOnceADay) {
    auto before = Prizes();
    Report(Camp1);
    EXPECT_EQ(code, Code::ParameterError);
    Bet(Camp1);
    EXPECT_EQ(Bet(Camp2)["bet"].Int(), Camp1);
    Report(Camp1);
    Report(Camp1);
    EXPECT_EQ(code, Code::RepeatOperation);
    EXPECT_EQ(Prizes() - before, Parameter("MONSTER_PVP_WIN_AMOUNT"));

    now += day;
    auto match = Bet(Camp2);
    EXPECT_EQ(match["bet"].Int(), Camp2);
    EXPECT_EQ(match["camp1"].All().size(), 4u);
}

TEST_F(StadiumRulesTest, LeavingDoesNotWinABetOnADraw) {
    auto before = Prizes();
    Bet(Draw);
    Report(Draw, 2);
    EXPECT_EQ(code, Code::Success);
    EXPECT_EQ(Prizes(), before);
}

}  // namespace
}  // namespace localserver
