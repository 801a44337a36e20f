/*
 * Sends sample players through the test server and checks what ends up in Game::PlayerData():
 * which keys survive parsing, which records are required, how arena losses carry over between
 * replies and how clan and skill tree updates merge. The request tests register a handler for
 * U_GET_USER_DATA, log in, send the request and wait with Until for a callback, a stored player or
 * a dialog. The last test needs no request, because Player() supplies its records from JSON.
 */
#include "game/player/records/player_data.h"

#include "game/platform/analytics/test_milestones.h"
#include "game/player/records/people/player_clan.h"
#include "game/server/command.h"
#include "game/server/requests/user_data_requests.h"
#include "game/server/responses/user_data_responses.h"
#include "game/server/server_api.h"
#include "game/test_game.h"
#include "localserver/json.h"

namespace game {
namespace {

using localserver::CommandResponse;
using localserver::Json;

class PlayerDataTest : public GameTest {};

// Paths of the keys that were sent but that no record parses.
std::string Lost(const Json& sent, const Json& kept, const std::string& path) {
    // Walks both trees together and compares keys, not values. If {"a": {"b": 1}} was sent and
    // {"a": {}} was kept, the result is "/a/b ". Array elements are matched by index and reported
    // under the path of their array.
    std::string lost;
    for (auto& [key, value] : sent.Entries()) {
        if (kept.Has(key)) lost += Lost(value, kept[key], path + "/" + key);
        else if (!std::isdigit(key.front())) lost += path + "/" + key + " ";  // numbers may come back as an enumeration's names
    }
    for (std::size_t i = 0; i < sent.All().size(); ++i) lost += Lost(sent.All()[i], kept.All().at(i), path);
    return lost;
}

TEST_F(PlayerDataTest, ParsesEveryFieldTheServerSends) {
    auto sample = localserver::SamplePlayer(1'800'000'000);
    server.OnCommand(int(MessageMode::U_GET_USER_DATA), [=](const std::string&) { return CommandResponse{sample}; });
    Login();
    bool responded = false;
    ServerAPI::RequestGetUserData({}, {this, [&](DGetUserData&) { responded = true; }});
    Until([&] { return responded; });
    ASSERT_TRUE(Game::PlayerData());
    auto sent = Json::Read(sample);
    // Keeps the next check meaningful, since an empty sample would lose no keys either.
    EXPECT_GE(sent.Entries().size(), 27);
    EXPECT_EQ(Lost(sent, Json::Read(ToJson(*Game::PlayerData())), ""), "");
    EXPECT_EQ(Game::PlayerData()->createTimestamp, 1'800'000'000 - 40 * 86400);
}

// The main records are required; any other missing record only disables its feature.
TEST_F(PlayerDataTest, MustHaveItsMainRecords) {
    log.ExpectError("lacks a required record");
    auto sample = Json::Read(localserver::SamplePlayer(1'800'000'000));
    const std::set<std::string> main{"stats", "cards", "items", "buildings", "record", "purchase"};
    for (auto& [key, value] : sample.Entries()) {
        auto partial = sample;
        // Blanks one record per round and leaves the others as sampled, so the outcome depends on
        // this key alone.
        partial[key] = {};
        server.OnCommand(int(MessageMode::U_GET_USER_DATA), [=](const std::string&) { return CommandResponse{partial.Text()}; });
        Login();
        ServerAPI::RequestGetUserData({});
        // Either outcome ends the wait: a stored player means the record was optional, a dialog
        // means it was required.
        Until([] { return Game::PlayerData() || TopBox() != ""; });
        EXPECT_EQ(Game::PlayerData() == nullptr, main.contains(key)) << key;
        if (!Game::PlayerData()) Engine::UIManager()->GetLastUICanvas()->Destroy();  // closing the dialog would restart the game
        // Without this reset, the player of one round would end the next round's wait at once.
        Game::ClearData();
        Game::InitServerData();
    }
}

// The server reports them once. A new player replaces that of the demo battle without a restart.
TEST_F(PlayerDataTest, KeepsTheArenaLossesOfTheSamePlayer) {
    auto sample = Json::Read(localserver::SamplePlayer(1'800'000'000));
    // Captures by reference, so each request is answered with the sample as the loop below has
    // just changed it.
    server.OnCommand(int(MessageMode::U_GET_USER_DATA), [&](const std::string&) { return CommandResponse{sample.Text()}; });
    Login();
    // The new user's first report of 0 drops the 5 losses of "demo". After 7 were reported, a
    // later 0 from the same user leaves them at 7.
    for (auto [userId, reported, kept] : {std::tuple{"demo", 5, 5}, {"new", 0, 0}, {"new", 7, 7}, {"new", 0, 7}}) {
        sample["userId"] = userId;
        sample["pvp"]["loseList"]["101"] = reported;
        bool responded = false;
        ServerAPI::RequestGetUserData({}, {this, [&](DGetUserData&) { responded = true; }});
        Until([&] { return responded; });
        EXPECT_EQ(Game::PlayerData()->pvp->loseList.At(101), kept) << userId << reported;
    }
}

TEST_F(PlayerDataTest, MergesClanAndSkillTree) {
    Player(R"({"skillTreeMap": {"1": 5, "3": 1}, "clan": {"uid": ""}})");
    auto& player = *Game::PlayerData();
    // Quest tree entries merge by key: 1 keeps its 5, 3 goes from 1 to 2, and 4 is added.
    player.UpdateSkillTree({{3, 2}, {4, 1}});
    EXPECT_EQ(player.skillTreeMap, (OrderedMap<int, int>{{1, 5}, {3, 2}, {4, 1}}));
    EXPECT_EQ(player.ClanName(), "");
    auto clan = MakeShared<PlayerClan>();
    FromJson(R"({"uid": "c1", "info": {"name": "Larks"}})", *clan);
    Milestones milestones;
    player.UpdateClan(clan);
    // The repeated update with the same clan must not record a second JoinClan event.
    player.UpdateClan(clan);
    EXPECT_EQ(milestones.events, "JoinClan; ");
    EXPECT_EQ(player.ClanName(), "Larks");
    player.UpdateClan(nullptr);
    EXPECT_EQ(player.ClanName(), "");
}

}  // namespace
}  // namespace game
