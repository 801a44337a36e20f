#include "localserver/player_server.h"

#include <gtest/gtest.h>

#include "runtime/files/files.h"

namespace localserver {
namespace {

class PlayerServerTest : public testing::Test {
protected:
    // The answer, or none if the command was refused.
    Json Ask(int mode, const std::string& params = "{}") {
        auto reply = server.Answer(mode, params);
        return reply.returnCode == 200 ? Json::Read(reply.params) : Json();
    }
    std::int64_t Amount(int item) {
        auto player = Ask(910302);
        return Turn(player, {}).Amount(item);
    }
    PlayerServer server;
};

// What is paid, gained or moved by a command, and how an impossible one ends.
TEST_F(PlayerServerTest, KeepsAccounts) {
    auto money = Amount(101), food = Amount(105);
    auto bought = Ask(910702, R"({"0": 1, "1": 1, "2": 2})");
    EXPECT_EQ(Amount(101), money - 1000);
    EXPECT_EQ(Amount(105), food + 200);
    EXPECT_EQ(bought["DiffItems"].Text(), R"({"105":200})");
    EXPECT_EQ(bought["mallLimitMap"]["1_105_01"].Int(), 2);
    EXPECT_FALSE(Ask(910702, R"({"0": 1, "1": 1, "2": 4})")) << "five a day";
    EXPECT_FALSE(Ask(910605, R"({"0": "h11", "1": 50})")) << "too much experience at once";
    EXPECT_EQ(Amount(101), money - 1000);
}

TEST_F(PlayerServerTest, AVictoryBringsWhatTheTablesPromise) {
    auto energy = Amount(108), experience = Amount(109);
    ASSERT_TRUE(Ask(910800, R"({"0": {"QuestId": 10302}})"));
    auto won = Ask(910801, R"({"0": {"QuestId": 10302, "PlayerWin": true, "SpendTime": 150}})");
    EXPECT_EQ(Amount(108), energy - 8);
    EXPECT_EQ(Amount(109), experience + 80);
    EXPECT_EQ(won["DiffQuestData"]["10302"].Text(), "[true,false,true]");
    EXPECT_EQ(won["DiffItemDetail"]["drop"]["101"].Int(), 300);
    EXPECT_FALSE(Ask(910801, R"({"0": {"QuestId": 10302}})")["QuestWin"].IsTrue());
}

TEST_F(PlayerServerTest, AWeaponHasOneWearer) {
    auto changed = Ask(910602, R"({"0": "h11", "1": ["w2"], "2": ""})");
    auto player = Ask(910302);
    Turn turn(player, {});
    EXPECT_EQ(turn.Card("h11")["equipments"].Text(), R"(["w2"])");
    EXPECT_EQ(turn.Card("h12")["equipments"].Text(), "[]");
    EXPECT_EQ(turn.Item("w1")["use"].String(), "");
    EXPECT_EQ(changed["cards"].All().size(), 2);
}

TEST_F(PlayerServerTest, RemembersAfterAnotherStart) {
    auto file = rt::DataFolder() + "/player.json";
    PlayerServer(file).Answer(910303, R"({"0": "editName", "1": "Mina"})");
    EXPECT_EQ(Json::Read(PlayerServer(file).Answer(910302, "{}").params)["stats"]["name"].String(), "Mina");
}

}  // namespace
}  // namespace localserver
