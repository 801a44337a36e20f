#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/people/player_clan.h"
#include "game/server/requests/clan_requests.h"
#include "game/server/requests/social_requests.h"
#include "game/server/responses/clan_responses.h"
#include "game/server/responses/social_responses.h"
#include "game/server/server_api.h"
#include "game/server/test_commands.h"

namespace game {
namespace {

using localserver::CommandResponse;

std::string IdsOf(const auto& users) {
    std::string ids;
    for (auto& user : users) ids += user->userid;
    return ids;
}

class PeopleCommandsTest : public CommandsTest {
protected:
    PeopleCommandsTest() {
        Player(R"({"userId": "me", "items": {}, "record": {}, "social": {"friendList": [{"userid": "f"}]},
            "clan": {"uid": "k1", "permission": 1, "exp": 5,
                "suggestList": [{"uid": "k2"}, {"uid": "k3"}], "applyList": [{"uid": "k4"}],
                "info": {"uid": "k1", "leaderUserId": "me", "viceUserId": "b", "headcount": 3,
                    "memberList": [{"userid": "me", "permission": 1}, {"userid": "a", "permission": 4},
                        {"userid": "b", "permission": 2}],
                    "auditList": [{"userid": "x"}, {"userid": "y"}, {"userid": "z"}]}}})");
    }
    static PlayerClan& Clan() { return *Game::PlayerData()->clan; }
    static std::string Positions() {
        std::string positions;
        for (auto& member : Clan().info->memberList) positions += Format("{0}:{1} ", member->userid, int(member->permission));
        return positions;
    }
};

TEST_F(PeopleCommandsTest, FriendLimitMessageDependsOnTheRequest) {
    std::tuple<const char*, int, const char*, bool> cases[] = {
        {"beBlack", 1023, "2199", true},
        {"beFriend", 1023, "2669", true},
        {"applyFriend", 1023, "2669", true},
        {"applyFriend", 2101, "2668", true}};
    for (auto& [command, code, message, callsBack] : cases) {
        URelationship request;
        request.Command(command);
        ExpectEnd(
            ServerAPI::RequestRelationship, request, {.returnCode = code}, message ? Game::GetMessage(message) : "", callsBack);
    }
    ExpectEnd(ServerAPI::RequestSearch, {}, {.returnCode = 1003}, "", true);
}

TEST_F(PeopleCommandsTest, ReplacesOnlyPresentSocialLists) {
    Ask(ServerAPI::RequestGetSocial, {}, {R"({"blackList": [{"userid": "b"}], "auditList":
        [{"userid": "1"}, {"userid": "b"}, {"userid": "f"}, {"userid": "2"}], "sendGiftMap": {"f": true}})"});
    auto& social = *Game::PlayerData()->social;
    EXPECT_EQ(IdsOf(social.friendList), "f");
    EXPECT_EQ(IdsOf(social.auditList), "21");
    EXPECT_NE(Game::GetFriendRequestNode("2"), nullptr);
    EXPECT_EQ(Game::GetFriendRequestNode("b"), nullptr);
    EXPECT_TRUE(social.GetSendGiftStatus("f"));
}

TEST_F(PeopleCommandsTest, JoiningClanShowsWelcome) {
    UJoinClan apply, withdraw;
    apply.Type(1);
    withdraw.Type(0);
    withdraw.ClanId("k4");
    ExpectEnd(ServerAPI::RequestJoinClan, apply, {R"({"status": 1, "clanId": "k3"})"}, "", true);
    EXPECT_EQ(Clan().applyList.at(1)->uid, "k3");
    ExpectEnd(ServerAPI::RequestJoinClan, withdraw, {}, "", true);
    EXPECT_EQ(Clan().suggestList.at(1)->uid, "k4");
    ExpectEnd(ServerAPI::RequestJoinClan, apply, {R"({"clan": {"uid": "k9"}})"}, Game::GetMessage("2805"), true);
    EXPECT_EQ(*Clan().uid, "k9");
}

TEST_F(PeopleCommandsTest, ClanErrorsIncludeTheLimits) {
    ExpectEnd(
        ServerAPI::RequestCreateClan, {}, {.params = R"({"min": 2, "max": 12})", .returnCode = 1109},
        Game::GetMessage("3670", 2, 12), true);
    ExpectEnd(ServerAPI::RequestJoinClan, {}, {.returnCode = 1117}, Game::GetMessage("2803", 5), true);
}

TEST_F(PeopleCommandsTest, UpdatesClanPositions) {
    USubLeader deputy;
    deputy.UserId("a");
    Ask(ServerAPI::RequestSubLeader, deputy, {});
    EXPECT_EQ(Positions(), "me:1 b:4 a:2 ");
    UChangeLeader leader;
    leader.UserId("b");
    Ask(ServerAPI::RequestChangeLeader, leader, {});
    EXPECT_EQ(Positions(), "a:2 b:1 me:4 ");
    EXPECT_EQ(Clan().permission, EClanPosition::Member);
    EXPECT_EQ(Clan().info->leaderUserId, "b");
}

TEST_F(PeopleCommandsTest, RemovesReviewedApplicants) {
    UAuditMember request;
    request.AuditType(EClanReviewAction::Approve);
    request.UserId("x");
    Ask(ServerAPI::RequestAuditMember, request, {R"({"headcount": 4, "memberData": {"userid": "x"}})"});
    EXPECT_EQ(Clan().info->headcount, 4);
    EXPECT_EQ(IdsOf(Clan().info->memberList), "meabx");
    request.UserId("y");
    ExpectEnd(ServerAPI::RequestAuditMember, request, {.returnCode = 1122}, Game::GetMessage("2820"), true);
    EXPECT_EQ(IdsOf(*Clan().info->auditList), "z");
    EXPECT_EQ(Clan().info->memberList.size(), 4u);
    request.AuditType(EClanReviewAction::RefuseAll);
    Ask(ServerAPI::RequestAuditMember, request, {});
    EXPECT_TRUE(Clan().info->auditList->empty());
}

TEST_F(PeopleCommandsTest, AppliesClanEditsFromTheRequest) {
    for (auto [command, data] :
         {std::pair("editIntro", "hello"), {"editSymbol", R"([{"name": "icon", "index": 4}])"}, {"editAuditType", "1"}}) {
        UEditClan request;
        request.Command(command);
        request.Data(data);
        Ask(ServerAPI::RequestEditClan, request, {});
    }
    EXPECT_EQ(Clan().info->intro, "hello");
    EXPECT_EQ(Clan().info->symbols.at(0).index, 4);
    EXPECT_EQ(Clan().info->auditType, 1);
}

TEST_F(PeopleCommandsTest, ExpelledMemberRestartsTheGame) {
    auto member = Game::PlayerData();
    Player(R"({"clan": {"uid": ""}})");
    ExpectEnd(ServerAPI::RequestGetClan, {}, {.returnCode = 1115}, "", true);
    Game::AssignPlayerData(member);
    ExpectEnd(ServerAPI::RequestGetClan, {}, {.returnCode = 1115}, Game::GetMessage("2870"), false);
}

}  // namespace
}  // namespace game
