#include "localserver/leaderboards.h"
#include "localserver/test_rules.h"

namespace localserver {
namespace {

using LeaderboardTest = RulesTest;

TEST_F(LeaderboardTest, ThePlayerIsRankedByTheSave) {
    auto entryOf = [&](const char* kind, const char* key) {
        Json boards = Lookup("leaderboard");
        AddOwnEntries(boards, Player());
        auto* entry = boards[kind][key].Find("userId", Player()["userId"]);
        return entry ? *entry : Json();
    };
    auto& damage = (*Player()["worldBoss"]["worldbossList"].Find("groupId", 201))["totalDamage"];
    damage = 0;
    EXPECT_FALSE(entryOf("worldboss", "201")) << "without a score";
    damage = 99'000'000'000;
    EXPECT_EQ(entryOf("worldboss", "201")["rank"].Int(), 1);
    EXPECT_EQ(entryOf("worldboss", "201")["score"], damage);

    auto standing = Send(Cmd::GetPvp)["rankData"];
    EXPECT_EQ(entryOf("challenge", "5")["rank"], standing["rankNumber"]);
    EXPECT_EQ(entryOf("challenge", "5")["score"], standing["rankScore"]);
}

}  // namespace
}  // namespace localserver
