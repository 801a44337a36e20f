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

}  // namespace
}  // namespace localserver
