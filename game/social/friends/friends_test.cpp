/*
 * Checks the order SortFriends gives for three users whose equal levels and powers bring the
 * tie-breakers into play.
 */
#include <gtest/gtest.h>

#include "game/social/friends/friend_list.h"

namespace game {
namespace {

TEST(FriendListTest, SortsByColumnThenPowerThenLevel) {
    Users friends;
    auto add = [&](const char* id, int level, int power, int loginTime, int camp) {
        auto& user = *friends.emplace_back(MakeShared<UserInfo>());
        user.userid = id;
        user.lv = level;
        user.corpsScore = power;
        user.loginTime = loginTime;
        user.worldwar.campId = camp;
    };
    add("a", 10, 500, 300, 4);
    add("b", 10, 900, 100, 0);
    add("c", 20, 500, 200, 1);
    using enum EFriendInfoFilter;
    // At level 10, power decides between a (500) and b (900), and ascending order reverses that
    // tie too. Descending OnlineTime begins with the lowest loginTime. Descending Camp gives camps
    // 1, 4, 0, so the user with camp 0 comes last.
    struct {
        EFriendInfoFilter column;
        bool descending;
        const char* order;
    } cases[] = {
        {Level, true, "cba"}, {Level, false, "abc"}, {OnlineTime, true, "bca"}, {Rating, false, "acb"}, {Camp, true, "cab"}};
    for (auto& c : cases) {
        std::string order;
        for (auto& user : SortFriends(friends, c.column, c.descending)) order += user->userid;
        EXPECT_EQ(order, c.order);
    }
}

}  // namespace
}  // namespace game
