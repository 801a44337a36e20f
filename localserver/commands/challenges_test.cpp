#include "localserver/test_rules.h"

namespace localserver {
namespace {

using ChallengeRulesTest = RulesTest;

TEST_F(ChallengeRulesTest, BoughtEntriesExtendADungeonUpToTheLimit) {
    EXPECT_EQ(CodeOf(Cmd::QuestResult, R"({"QuestId": 2001, "Status": 1, "sweep": 4})"), Code::QuestCountLimit);
    auto diamonds = Amount(items::diamond);
    EXPECT_EQ(Send(Cmd::BuyQuestCount, "6, 1")["questMap"]["6"].Int(), 1);
    EXPECT_EQ(CodeOf(Cmd::BuyQuestCount, "6, 2"), Code::LimitError);
    EXPECT_EQ(Amount(items::diamond), diamonds - Row("Charge", "CHALLENGE_CHARGE")["value"].Int());
    EXPECT_EQ(CodeOf(Cmd::QuestResult, R"({"QuestId": 2001, "Status": 1, "sweep": 4})"), Code::Success);
}

TEST_F(ChallengeRulesTest, HarderDungeonsPayMoreAndASweepRepeatsTheBestFight) {
    Edit().Grant(items::energy, 1000);
    std::int64_t before = 0;
    for (int level = 2001; level <= 2006; ++level) {
        auto gold = Send(Cmd::QuestResult,
                         Json{{"QuestId", level}, {"Status", 1}, {"SpendTime", 60}, {"BuildingHpPercentMap", {{"tower01", 0.5}}}}
                             .Text())["DiffItemDetail"]["item"]["101"]
                        .Int();
        EXPECT_GT(gold, before);
        now += day;
        before = gold;
    }
    auto swept = Send(Cmd::QuestResult, R"({"QuestId": 2006, "Status": 1, "sweep": 2})");
    EXPECT_EQ(swept["DiffItemDetail"]["item"]["101"].Int(), 2 * before);
}

TEST_F(ChallengeRulesTest, ASkippedVaultPaysForItsTowers) {
    auto gold = [](const Json& response) { return response["DiffItemDetail"]["item"]["101"].Int(); };
    auto skipped =
        gold(Send(Cmd::QuestResult,
                  R"({"QuestId": 2001, "Status": 1, "skip": true, "BuildingHpPercentMap": {"tower01": 0, "tower02": 0}})"));
    EXPECT_GT(skipped, gold(Win(2001)));
}

TEST_F(ChallengeRulesTest, ADungeonsScoreIsTheHighestLevelWon) {
    Win(2001);
    Win(2002);
    Player()["record"]["questScoreMap"]["6"]["score"] = 20;  // the level that the second stage once had
    Send(Cmd::GetUserData);
    EXPECT_EQ(Player()["record"]["questScoreMap"]["6"]["score"].Int(), Row("Quest", 2002)["level"].Int());
}

TEST_F(ChallengeRulesTest, ATempleStagePaysOneCardAndOneBuffBeforeTheNext) {
    EXPECT_FALSE(Win(400)["templeBufferList"].All().empty());
    Win(401);
    EXPECT_EQ(code, Code::NotCorrect);
    EXPECT_EQ(Send(Cmd::TempleCharge, "0")["buffColor"].Int(), 2);
    auto paid = Send(Cmd::TempleOptBuff);
    auto& picked = paid["showList"].All().at(0);
    EXPECT_EQ(paid["diffItems"][picked["itemId"].String()].Int(), picked["amount"].Int());
    EXPECT_EQ(CodeOf(Cmd::TempleOptBuff), Code::RepeatOperation);
    auto buff = paid["bufferList"].All().at(0).String();
    EXPECT_TRUE(Send(Cmd::TempleOptBuff, buff)["buffList"].Contains(buff));
    EXPECT_EQ(CodeOf(Cmd::TempleOptBuff, buff), Code::RepeatOperation);
    Win(401);
    EXPECT_EQ(code, Code::Success);
}

}  // namespace
}  // namespace localserver
