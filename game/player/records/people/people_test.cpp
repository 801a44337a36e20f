/*
 * Checks the friend and request lists, the gift limits and the clan membership on player records
 * loaded from JSON. Each test loads a player from a short text, then reads or changes the records
 * reached through Game::PlayerData(). IdsOf joins the ids of a list into one string, so a single
 * comparison covers both content and order.
 */
#include "game/player/records/people/player_clan.h"
#include "game/player/records/people/player_social.h"
#include "game/test_game.h"

namespace game {
namespace {

std::string IdsOf(const auto& users) {
    std::string ids;
    for (auto& user : users) ids += user->userid;
    return ids;
}

class PeopleTest : public GameTest {
protected:
    // Format replaces {0} and turns the doubled braces into single ones. The result refers to the
    // current player's record, so use it before another player is loaded.
    static PlayerSocial& Social(std::string_view json) {
        Player(Format(R"({{"userId": "me", "social": {0}}})", json));
        return *Game::PlayerData()->social;
    }
};

TEST_F(PeopleTest, RequestListsExcludeFriendsAndBlockedUsers) {
    auto& social = Social(R"({"friendList": [{"userid": "f"}, null], "blackList": [null, {"userid": "b"}],
        "applyList": [{"userid": "1"}, null, {"userid": "f"}, {"userid": "2"}],
        "auditList": [{"userid": "3"}, {"userid": "4"}, {"userid": "b"}],
        "suggestList": [{"userid": "b"}, {"userid": "5"}, {"userid": "6"}]})");
    // Dropping the null and the friend f leaves 1, 2, which is then reversed.
    EXPECT_EQ(IdsOf(social.applyList), "21") << "the latest first";
    EXPECT_EQ(IdsOf(social.auditList), "43");
    // Suggestions are filtered but keep their order.
    EXPECT_EQ(IdsOf(social.suggestList), "56");
}

TEST_F(PeopleTest, GiftsAreLimitedPerFriendAndPerDay) {
    auto& social = Social(R"({"sendGiftMap": {"a": true, "b": false}, "receiveGiftMap": {"a": true, "b": false}})");
    // User a has already been sent a gift and has claimed one. The false entries of b still allow
    // both, and c has nothing to claim.
    struct {
        const char* user;
        bool send, receive;
    } cases[] = {{"a", false, false}, {"b", true, true}, {"c", true, false}};
    for (auto& c : cases) {
        EXPECT_EQ(social.CanSendGift(c.user), c.send) << c.user;
        EXPECT_EQ(social.CanReceiveGift(c.user), c.receive) << c.user;
    }
    // Both maps grow from 2 to 20 entries. The entries of b stay false, so only the limit can
    // refuse now.
    for (int i = 0; i < 18; ++i) social.sendGiftMap[std::to_string(i)] = social.receiveGiftMap[std::to_string(i)] = true;
    EXPECT_FALSE(social.CanSendGift("b"));
    EXPECT_FALSE(social.CanReceiveGift("b"));
}

TEST_F(PeopleTest, ClanInfoUpdatesThePlayersMembership) {
    Player(R"({"userId": "me", "clan": {"exp": 7, "permission": 4}})");
    auto& clan = *Game::PlayerData()->clan;
    auto load = [&](std::string_view json) {
        auto info = MakeShared<ClanInfo>();
        FromJson(json, *info);
        clan.UpdateClanInfo(info);
    };
    load(R"({"uid": "k1", "memberList": [{"userid": "a", "permission": 1}]})");
    EXPECT_EQ(*clan.uid, "k1");
    EXPECT_EQ(clan.exp, 7) << "the member list lacks the player";
    load(R"({"uid": "k2", "memberList": [{"userid": "a"}, {"userid": "me", "exp": 9, "permission": 2}, {"userid": "b"}]})");
    EXPECT_EQ(clan.exp, 9);
    EXPECT_EQ(clan.permission, EClanPosition::SubLeader);
    clan.info->UpdateMemberPermission("a", EClanPosition::Leader);
    // The list a, me, b becomes me, b, a.
    EXPECT_EQ(IdsOf(clan.info->memberList), "meba");
    EXPECT_EQ(clan.info->memberList.back()->permission, EClanPosition::Leader);
}

}  // namespace
}  // namespace game
