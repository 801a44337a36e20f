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
    EXPECT_NEAR(collect(), full, 1) << "with the rest of the collections before";
}

TEST_F(PatrolRulesTest, FrequentCollectionsBringAsMuchAsOne) {
    account = "newcomer";
    Send(Cmd::StartPatrol, R"({"3": ["h11"]})");
    auto collect = [&](int times) {
        std::int64_t diamonds = 0;
        for (int i = 0; i < times; ++i) {
            now += day / times;
            diamonds += Send(Cmd::PatrolDone, "[3]")["PatrolReward"]["102"].Int();
        }
        return diamonds;
    };
    EXPECT_NEAR(collect(10), collect(1), 1);
}

TEST_F(PatrolRulesTest, OnlyOtherHeroesRestartAPatrol) {
    now += hour;
    EXPECT_EQ(Send(Cmd::StartPatrol, R"({"1": ["h16"]})")["PatrolReward"].Text(), "{}");
    auto restarted = Send(Cmd::StartPatrol, R"({"1": ["h12"]})");
    EXPECT_GT(restarted["PatrolReward"]["101"].Int(), 0);
    EXPECT_EQ(restarted["careerRecordMap"]["daily"]["3004"].Int(), 1) << "it could have been collected";
}

TEST_F(PatrolRulesTest, AHeroPatrolsInOneSlotAtATime) {
    EXPECT_EQ(CodeOf(Cmd::StartPatrol, R"({"2": ["h16"]})"), Code::RepeatCard);
    EXPECT_EQ(CodeOf(Cmd::StartPatrol, R"({"1": []})"), Code::Success);
    EXPECT_EQ(CodeOf(Cmd::StartPatrol, R"({"2": ["h16"]})"), Code::Success);
}

}  // namespace
}  // namespace localserver
