#include "localserver/test_rules.h"

namespace localserver {
namespace {

using PatrolRulesTest = RulesTest;

TEST_F(PatrolRulesTest, OutputIsPaidOnceAndStopsGrowingWhenFull) {
    auto collect = [&] { return Send(Cmd::PatrolDone, "[1]")["PatrolReward"]["101"].Int(); };
    EXPECT_GT(collect(), 0);
    collect();
    EXPECT_EQ(code, Code::OutputNotFinish);

    now += Row("NewPatrol", 1)["max_patrol_time"].Int() * minute;
    auto full = collect();
    now += week;
    EXPECT_EQ(collect(), full);
}

TEST_F(PatrolRulesTest, AHeroPatrolsInOneSlotAtATime) {
    EXPECT_EQ(CodeOf(Cmd::StartPatrol, R"({"2": ["h16"]})"), Code::RepeatCard);
    EXPECT_EQ(CodeOf(Cmd::StartPatrol, R"({"1": []})"), Code::Success);
    EXPECT_EQ(CodeOf(Cmd::StartPatrol, R"({"2": ["h16"]})"), Code::Success);
}

}  // namespace
}  // namespace localserver
