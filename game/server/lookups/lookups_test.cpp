#include "framework/core/time/date_time_utils.h"
#include "framework/net/background_requests.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/server_general_data.h"
#include "game/server/game_server_settings.h"
#include "game/server/pending_response.h"
#include "game/server/records/banner_data.h"
#include "game/server/records/gacha_data.h"
#include "game/server/records/general_data.h"
#include "game/server/records/mall_data.h"
#include "game/server/records/server_data.h"
#include "game/server/records/word_ban_list.h"
#include "game/server/requests/account_requests.h"
#include "game/server/requests/partner_requests.h"
#include "game/server/responses/account_responses.h"
#include "game/server/responses/partner_responses.h"
#include "game/server/responses/user_data_responses.h"
#include "game/server/server_api.h"
#include "game/test_game.h"
#include "localserver/sample_lookups.h"

namespace game {
namespace {

class LookupTest : public GameTest {
protected:
    // Returns the response's code, or "-" if the caller was not called back.
    template <class D, class Send> std::string Ask(Send send) {
        std::string result;
        StartRoutine(this, "ask", IfRunning::Parallel, StopWhen::Destroyed, Listen<D>(&result, send));
        Until([&] { return !result.empty(); });
        return result;
    }
    template <class D, class Send> static Routine Listen(std::string* result, Send send) {
        auto response = co_await PendingResponse<D>(send);
        if constexpr (requires { response->ReturnCode(); }) *result = response ? response->ReturnCode().Text() : "-";
        else *result = response ? std::to_string(response->status) : "-";
    }
    // Runs the startup lookups and returns the first path segment of each request.
    std::string Start() {
        server.web.TakeRequests();
        Game::InitServerData();
        Ask<DCheckTime>(&ServerAPI::RequestCheckCdnTime);
        auto& general = *Game::ServerGeneralData();
        if (general.IsBannerExpired()) Ask<DBannerList>(&ServerAPI::RequestGetBanner);
        if (general.IsWordBanExpired()) Ask<DWordBanList>(&ServerAPI::RequestForbiddenWords);
        if (general.IsMallExpired()) Ask<DMallList>(&ServerAPI::RequestGetMall);
        if (general.IsGeneralExpired()) Ask<DGeneralData>(&ServerAPI::RequestGetGeneralData);
        if (general.IsLeaderBoardExpired()) Ask<DLeaderboardMap>(&ServerAPI::RequestGetLeaderboard);
        std::string fetched;
        for (auto& request : server.web.TakeRequests()) {
            auto path = request.path.substr(request.path.starts_with("/cdn/api/") ? 9 : 6);
            fetched += path.substr(0, path.find('/')) + " ";
        }
        return fetched;
    }
};

TEST_F(LookupTest, CachesSharedDataBetweenStarts) {
    log.ExpectError("ServerCdnCache.Cache");
    localserver::ServeLookups(server, "t1");
    auto list = [](auto callback) { ServerAPI::RequestGetServerInfo(callback, true); };
    EXPECT_EQ(Ask<DVersionInfo>(&ServerAPI::RequestStoreVersion), "VERSION_CORRECT");
    EXPECT_EQ(Ask<DServerInfo>(list), "RETURN_SUCCESS");
    EXPECT_EQ(Ask<DVersionInfo>(&ServerAPI::RequestClientVersion), "VERSION_CORRECT");
    EXPECT_EQ(GameServerSettings::ClientVersion->table_version, "t1");
    EXPECT_EQ(DateTimeUtils::TimeZone(), 9);

    EXPECT_EQ(Start(), "checkTime banner wordban mall generalData leaderboard ");
    EXPECT_EQ(Start(), "checkTime ");
    auto& general = *Game::ServerGeneralData();
    EXPECT_FALSE(general.announcement.GetSortedData().empty());
    EXPECT_FALSE(general.ForbiddenWords.At(1).empty());
    EXPECT_FALSE(general.mallData.empty());
    EXPECT_EQ(general.challengeLeaderboardData.At(EQuestType::Tower).at(0).rank, 1);
    EXPECT_EQ(general.GetCurrentWarId(), 7);

    Game::ServerGeneralData()->ResetLocalizationDataCdnTime();
    EXPECT_EQ(Start(), "checkTime banner mall generalData ");
    Game::ServerGeneralData()->ClearLeaderboardCdnTime();
    EXPECT_EQ(Start(), "checkTime generalData leaderboard ");

    server.OnLookup("cdn/api/checkTime", R"({"map":{"word_ban":1,"forceUpdate":true}})");
    // An older time than the cached one also counts as changed, and the response has none for the leaderboard.
    EXPECT_EQ(Start(), "checkTime wordban leaderboard ");
    localserver::ServeLookups(server, "t1");
    EXPECT_EQ(Start(), "checkTime banner wordban mall generalData leaderboard ");
    WriteFile(DataFolder() + "/ServerCdnCache.Cache", R"({"mallData":[{"id":)");
    EXPECT_EQ(Start(), "checkTime banner wordban mall generalData leaderboard ");
}

TEST_F(LookupTest, WordsOfHigherLevelsAreForbiddenToo) {
    log.ExpectError("IsForbiddenWord");
    EXPECT_FALSE(Game::IsForbiddenWord("the lord admin", 1)) << "no word list has been loaded";
    server.OnLookup("cdn/api/wordban", R"({"wordList":{"0":["fool"],"1":["admin"]}})");
    Ask<DWordBanList>(&ServerAPI::RequestForbiddenWords);
    struct {
        const char* text;
        int level;
        bool forbidden;
    } cases[] = {
        {"a foolish name", 0, true}, {"a foolish name", 1, true}, {"admin", 0, false}, {"admin", 7, true}, {"Fool", 1, false}};
    for (auto& c : cases) EXPECT_EQ(Game::IsForbiddenWord(c.text, c.level), c.forbidden) << c.text << c.level;
}

TEST_F(LookupTest, LoadsDemoBattlePlayer) {
    log.ExpectError("DATA_NOT_FOUND");
    localserver::ServeLookups(server, "t1");
    server.web.Next("/cdn/api/battleDemo", {.body = R"({"returnCode":1003})"});
    EXPECT_EQ(Ask<DBattleDemo>(&ServerAPI::RequestBattleDemo), "-");
    EXPECT_FALSE(Game::PlayerData());
    EXPECT_EQ(Ask<DBattleDemo>(&ServerAPI::RequestBattleDemo), "RETURN_SUCCESS");
    EXPECT_TRUE(Game::PlayerData()->cards->deckMap.Contains("101"));
}

TEST_F(LookupTest, ReportsEachOutcomeToTheCaller) {
    log.ExpectError("ReturnCode=");
    log.ExpectError("an object was expected");
    log.ExpectError("StatusCode:500");
    using localserver::CommandResponse;
    using localserver::Reply;
    struct {
        const char* what;
        Reply reply;
        const char *version, *banners;
    } cases[] = {{"success", {.body = R"({"returnCode":200,"returnData":{}})"}, "RETURN_SUCCESS", "RETURN_SUCCESS"},
                 {"a refusal", {.body = R"({"returnCode":1003})"}, "DATA_NOT_FOUND", "-"},
                 {"an expired login", {.body = R"({"returnCode":401})"}, "TOKEN_EXPIRED", "-"},
                 {"no data that fit", {.body = R"({"returnCode":200,"returnData":[1]})"}, "0", "-"},
                 {"no JSON", {.body = "<html>"}, "0", "-"},
                 {"an error", {.status = 500}, "-", "-"}};
    for (auto& c : cases) {
        SCOPED_TRACE(c.what);
        server.web.Route("/auth/api/", c.reply);
        server.web.Route("/cdn/api/", c.reply);
        EXPECT_EQ(Ask<DVersionInfo>(&ServerAPI::RequestStoreVersion), c.version);
        EXPECT_EQ(Ask<DBannerList>(&ServerAPI::RequestGetBanner), c.banners);
    }
    EXPECT_FALSE(GameServerSettings::ServerVersion) << "an invalid version is not stored";
}

TEST_F(LookupTest, ABackgroundFailureOnlyReachesTheCaller) {
    for (const localserver::Reply& reply :
         {localserver::Reply{.status = 500}, {.body = "<html>"}, {.body = R"({"returnCode":1003})"}}) {
        server.web.Route("/cdn/api/", reply);
        bool isReported = false;
        InBackground([&] { ServerAPI::RequestGetBanner({this, [&](DBannerList* banners) { isReported = !banners; }}); });
        Until([&] { return isReported; });
    }
    EXPECT_EQ(TopBox(), "");
}

// The account's first character selects the server.
TEST_F(LookupTest, ChecksAccountAndLogsIn) {
    localserver::ServeLookups(server, "t1");
    Ask<DServerInfo>([](auto callback) { ServerAPI::RequestGetServerInfo(callback, false); });
    EXPECT_EQ(ServerAPI::server_id, "");
    auto check = [](auto callback) { ServerAPI::RequestCheck({"device", ""}, callback); };
    auto login = [](auto callback) { ServerAPI::RequestLogin({"device", ""}, callback); };
    server.web.Next("/auth/check", {.body = R"({"status":200,"characterList":[{"serverId":"2"},{"serverId":"1"}]})"});
    EXPECT_EQ(Ask<const AuthUserCheck>(check), "200");
    EXPECT_EQ(ServerAPI::serverData->server_id, "2");
    EXPECT_EQ(Ask<const AuthUserInfo>(login), "200");
    EXPECT_EQ(Game::AuthUserInfo()->accountId, "local");

    struct {
        int status;
        const char *check, *login, *refresh;
    } cases[] = {{1113, "1113", "1113", "1113"}, {1024, "-", "-", "1024"}, {401, "-", "-", "-"}};
    for (auto& c : cases) {
        for (auto path : {"/auth/check", "/auth/login", "/auth/refresh"})
            server.web.Next(path, {.body = "{\"status\":" + std::to_string(c.status) + "}"});
        EXPECT_EQ(Ask<const AuthUserCheck>(check), c.check);
        EXPECT_EQ(Ask<const AuthUserInfo>(login), c.login);
        EXPECT_EQ(Ask<const AuthUserInfo>(&ServerAPI::RequestRefresh), c.refresh);
    }
}

TEST_F(LookupTest, ChangesTheAccount) {
    Ask<const AuthUserInfo>([](auto callback) { ServerAPI::RequestLogin({"device", ""}, callback); });
    UUpdateAccount change;
    change.fb_id("");
    change.apple_id("");
    change.twitter_id("");
    change.thirdparty_id("");
    change.google_id("g-1");
    auto modify = [&](auto callback) { ServerAPI::RequestModify(change, callback); };
    struct {
        const char *command, *reply, *result, *bound;
    } cases[] = {{"seen_rule", R"({"returnCode":200,"returnData":{"bind":{"google_id":"x"}}})", "RETURN_SUCCESS", ""},
                 {"bind", R"({"returnCode":1105})", "REPEAT_BIND", ""},
                 {"bind", R"({"returnCode":200,"returnData":{"bind":{"google_id":"g-1"}}})", "RETURN_SUCCESS", "g-1"},
                 {"bind", R"({"returnCode":401})", "-", "g-1"}};
    for (auto& c : cases) {
        change.commandLine(c.command);
        server.web.Next("/auth/account/modify", {.body = c.reply});
        EXPECT_EQ(Ask<DUpdateAccount>(modify), c.result);
        EXPECT_EQ(Game::AuthUserInfo()->bind.google_id, c.bound);
    }
    EXPECT_EQ(server.web.TakeRequests().back().Form("google_id"), "g-1");
    EXPECT_FALSE(log.Has("g-1"));
}

TEST_F(LookupTest, PartnerLoginCheckAndLog) {
    Login();
    ULoginCheck who;
    who.uid("u1");
    who.timestamp("5");
    who.sign("secret");
    who.guest_uid("");
    auto check = [&](auto callback) { ServerAPI::RequestOneSdkLoginCheck(who, callback); };
    for (auto [code, result] : {std::pair(200, "RETURN_SUCCESS"), {500, "INTERNAL_SERVER_ERROR"}, {2002, "-"}, {401, "-"}}) {
        server.OnLookup("auth/api/onesdk/check", {.returnCode = code});
        EXPECT_EQ(Ask<DLoginCheck>(check), result);
    }
    EXPECT_EQ(server.web.TakeRequests().back().body, "uid=u1&timestamp=5&sign=secret");
    EXPECT_FALSE(log.Has("secret"));

    UQihooLog report;
    report.list("[]");
    report.sign("s");
    for (bool taken : {true, false}) {
        server.web.Next("/game/", {.body = taken ? R"({"returnCode":200})" : R"({"returnCode":500})"});
        std::string result;
        ServerAPI::RequestQihooLog(report, {this, [&](bool response) { result = response ? "taken" : "refused"; }});
        Until([&] { return !result.empty(); });
        EXPECT_EQ(result, taken ? "taken" : "refused");
    }
}

}  // namespace
}  // namespace game
