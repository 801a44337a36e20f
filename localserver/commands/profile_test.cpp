#include "localserver/test_rules.h"
#include "runtime/base/format.h"

namespace localserver {
namespace {

using ProfileRulesTest = RulesTest;

TEST_F(ProfileRulesTest, NamesAreCheckedByLength) {
    std::pair<const char*, Code> cases[] = {
        {"가온", Code::Success},       {"달빛여덟글자이름", Code::Success}, {"달빛이아홉글자이름", Code::NameLengthError},
        {"별", Code::NameLengthError}, {"Twelve chars", Code::Success},     {"Thirteen char", Code::NameLengthError},
        {"  ", Code::NameIsEmpty},     {"말로", Code::UserExistError}};
    for (auto& [name, expected] : cases) {
        Edit().Grant(items::diamond, 1000);
        EXPECT_EQ(CodeOf(Cmd::ModifyUser, rt::Format(R"("editName", "{0}")", name)), expected) << name;
        EXPECT_EQ(CodeOf(Cmd::CreateUser, rt::Format(R"("1", "{0}", [], "kr")", name)), expected) << name;
    }
}

TEST_F(ProfileRulesTest, AFriendFromTheClanStillShowsDecks) {
    constexpr auto leader = R"("u4013")";
    account = "newcomer";
    Send(Cmd::JoinClan, R"(1, "c11")");
    Send(Cmd::Relationship, std::string(R"("applyFriend", )") + leader);
    EXPECT_TRUE(Send(Cmd::SearchUserData, leader)["member"].Has("topDeckMap"));
}

TEST_F(ProfileRulesTest, AProfileShowsTheArenasRank) {
    auto rankOf = [&](const char* id) { return Send(Cmd::SearchUserData, id)["member"]["pvp"]["rankNumber"].Int(); };
    EXPECT_EQ(Send(Cmd::GetUserData)["pvp"]["rankData"]["rankNumber"].Int(), 8);
    EXPECT_EQ(rankOf(R"("u4010")"), 7);
    EXPECT_EQ(rankOf(R"("u4009")"), 9);
}

TEST_F(ProfileRulesTest, TheOwnProfileIsComplete) {
    auto profile = Send(Cmd::SearchUserData, Player()["userId"].Text())["member"];
    EXPECT_EQ(profile["topDeckMap"]["15"]["heroes"].All().size(), 6u);
    EXPECT_EQ(profile["mainstory"].Int(), 1060);
    EXPECT_EQ(profile["clanName"], Player()["clan"]["info"]["name"]);
}

}  // namespace
}  // namespace localserver
