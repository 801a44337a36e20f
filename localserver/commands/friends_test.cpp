#include "localserver/test_rules.h"
#include "localserver/world.h"

namespace localserver {
namespace {

using FriendRulesTest = RulesTest;

// The client refuses every claim from a list that is as long as the daily limit.
TEST_F(FriendRulesTest, GiftsFromManyFriendsCanBeClaimed) {
    for (auto& rival : World()["rivals"].All()) Send(Cmd::Relationship, R"("applyFriend", )" + rival["id"].Text());
    now += day;
    const Json social = Send(Cmd::GetSocial, R"("")");
    EXPECT_GE(std::ssize(social["friendList"].All()), Parameter("FRIEND_GET_GIFT"));
    EXPECT_LT(std::ssize(social["receiveGiftMap"].Entries()), Parameter("FRIEND_GET_GIFT"));
}

TEST_F(FriendRulesTest, ARemovedPlayerCanBeFoundAndAskedAgain) {
    for (auto [user, removal] : {std::pair{"2", "unFriend"}, {"9", "unBlack"}, {"6", "rejectFriend"}}) {
        auto id = "\"u300" + std::string(user) + '"';
        EXPECT_EQ(CodeOf(Cmd::Relationship, '"' + std::string(removal) + "\", " + id), Code::Success);
        EXPECT_EQ(CodeOf(Cmd::Search, "\"uiid\", 30000000" + std::string(user)), Code::Success) << removal;
        EXPECT_EQ(CodeOf(Cmd::Relationship, R"("applyFriend", )" + id), Code::Success) << removal;
    }
    now += 10 * minute;
    EXPECT_EQ(Send(Cmd::GetSocial, R"("")")["friendList"].All().size(), 7u);
}

}  // namespace
}  // namespace localserver
