/*
 * Drives the network layer through a running engine against a local game server. The fixture's
 * handlers append short words to events; a test starts requests, steps frames with Next or Hear
 * until something is recorded, and compares the text. Both also empty the record, so the result of
 * one step has to be taken before the next step starts. The login session is shared through
 * NetworkManagerHelper, which is why most tests begin with Login and discard its result.
 */
#include "framework/net/network_manager.h"

#include <gtest/gtest.h>

#include <atomic>
#include <thread>

#include "framework/core/engine.h"
#include "framework/core/event_manager.h"
#include "framework/core/time/date_time_utils.h"
#include "framework/net/background_requests.h"
#include "framework/net/connect_settings.h"
#include "framework/net/io_utils.h"
#include "framework/net/network_manager_helper.h"
#include "framework/net/web_request_utils.h"
#include "localserver/game_server.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/content/test_content.h"
#include "runtime/loop/main_loop.h"
#include "runtime/object/object.h"

namespace Norvane {
namespace {

using localserver::CommandResponse;
using localserver::GameServer;

// Its mode is the number under which the tests register their server handlers with OnCommand.
struct UpgradeHero : IRequest {
    int Mode() const override { return 910601; }
    const CommandParams& Params() const override { return params; }
    CommandParams params;
};
// Only level and name are read from the server's parameters. The code and message come from the
// response envelope through SetReturnInfo.
struct HeroReply : IResponse {
    FIELDS(level, name)
    int Mode() const override { return 920601; }
    Norvane::ReturnCode ReturnCode() const override { return EReturnCodeCommon(code); }
    std::string ReturnMsg() const override { return msg; }
    void SetReturnInfo(int c, const std::string& m) override {
        code = c;
        msg = m;
    }
    // The code stays -1 until SetReturnInfo runs, so a record that never received the envelope's
    // code can be told apart.
    int level = 0, code = -1;
    std::string name, msg;
};
REGISTER(HeroReply)

constexpr const char* settings = R"({"serverNames": ["s-host", "s-cdn", "s-socket", "s-log"], "serverIPs": ["", "", "", ""],
    "selectedCdnServerIndex": 1, "selectedSocketServerIndex": 2})";
constexpr const char* loginSettings = R"({"serverNames": ["auth-s", "auth-s-restapi"], "serverIPs": ["", ""],
    "selectedCdnServerIndex": 1})";

// The fixture is an Entity as well, so that it can own the actions, event handlers and routines of
// its tests.
class NetworkManager : public testing::Test, public Entity {
protected:
    void SetUp() override {
        SetTestContent({{"DefaultRes/Engine.xml", R"(<object><Engine/></object>)"},
                        {"DefaultRes/Settings/ConnectSettings.json", settings},
                        {"DefaultRes/Settings/ConnectLogin.json", loginSettings}});
        server.TakeOver();
        Engine::PrepareEngine();
        network = Engine::NetworkManager();
        for (auto event : {ENetworkEvent::HttpError, ENetworkEvent::DataParseError}) {
            // An event with an argument gets the number appended, as in "HttpError500 "; one
            // without is just "DataParseError ".
            auto record = [this, event](const EventArguments& a) {
                events += std::string(NameOf(event)) + (a.Count() ? std::to_string(*a.Get<int>(0)) : "") + " ";
            };
            Engine::EventManager()->AddEventHandler(event, {Self(), record}, CacheMethod::Permanent);
        }
    }
    Entity* Self() { return this; }
    template <class F> Action<> Tell(F f) { return {Self(), f}; }
    std::string TakeEvents() { return std::exchange(events, {}); }
    // Steps frames until a result is recorded.
    std::string Next() {
        // The limit of 3000 frames turns a lost response into an empty text and a failed
        // comparison instead of a hang. Words recorded within the same frame are returned
        // together.
        for (int i = 0; i < 3000 && events.empty(); ++i) StepFrame();
        return TakeEvents();
    }
    // Frames do not wait for chat messages, so poll in real time.
    std::string Hear(int words) {
        // Chat records end with one space each, so counting spaces counts the words.
        auto enough = [&] { return std::ranges::count(events, ' ') >= words || (words == 1 && !events.empty()); };
        // With a sleep of 1 ms per step, the wait gives up after a minute or somewhat more.
        for (int i = 0; i < 60'000 && !enough(); ++i) {
            StepFrame();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return TakeEvents();
    }
    void Login() {
        network->Authorize({"device", ""},
                           {Self(), [this](const AuthUserInfo& info) { events += "login" + std::to_string(info.status) + " "; }},
                           0);
    }
    void Refresh() {
        network->RefreshAuth(
            {Self(), [this](const AuthUserInfo& info) { events += "refresh" + std::to_string(info.status) + " "; }}, 0);
    }
    void Send(std::string name) {
        UpgradeHero hero;
        hero.params["0"] = {ToJson(name)};
        auto onResponse = [this](Response<HeroReply>& r) {
            // The code is recorded before and, if there is no output, again after decoding.
            // "200hero " is a success, while "200>1004 " means that the server reported 200 but
            // its output could not be decoded.
            events += std::to_string(r.GetCode());
            auto* output = r.Output();  // may change the code
            events += output ? output->Params->name + " " : ">" + std::to_string(r.GetCode()) + " ";
        };
        network->Send<HeroReply>(Request(hero), {Self(), onResponse}, 0);
    }
    void Ask(std::string path, bool secret = false) {
        auto onResponse = [this](RestResponse<HeroReply>* r) {
            // A missing response, one whose data did not parse and a filled record are told apart
            // as "none ", "empty0 " and, for example, "hero200 ".
            events += !r             ? "none "
                      : !r->Output() ? "empty" + std::to_string(r->returnCode) + " "
                                     : r->Output()->name + std::to_string(r->Output()->code) + " ";
        };
        network->RestSendApi<HeroReply>(NetStatus::GAME, path, {Self(), onResponse}, 0, HttpMethod::GET, secret);
    }
    void Download(const std::string& url) {
        WebRequestUtils::FileHandler finish(Self(),
                                            [this](bool there, const std::string&) { events += there ? "file " : "no file "; });
        // Parallel lets a test start a download while another one with the same routine name is
        // still running.
        StartRoutine(Self(), "download", IfRunning::Parallel, StopWhen::Destroyed, WebRequestUtils::GetFile(url, {}, finish));
    }
    // Redirects all servers except chat.
    void RedirectTo(const std::string& address) {
        for (ServerList* list : {static_cast<ServerList*>(&NetworkConnectSettings::Instance()),
                                 static_cast<ServerList*>(&NetworkConnectLogin::Instance())})
            for (auto& server : list->serverIPs)
                if (auto path = server.find('/', 8); path != server.npos) server = address + server.substr(path + 1);
        network->SetupConnectSettings("1");
    }
    void EchoName() {
        server.OnCommand(910601, [](const std::string& params) {
            // Cuts the value out of the only parameter. For {"0":"hero"}, 12 characters long, it
            // skips the 5 characters before the value and takes 6, which gives "hero" with its
            // quotes. This works for a single parameter with a one-digit key only.
            return CommandResponse{.params = "{\"name\":" + params.substr(5, params.size() - 6) + "}"};
        });
    }

    LogWatch log;
    GameServer server;
    INetworkManager* network = nullptr;
    std::string events;
};

TEST_F(NetworkManager, LogsInAndSendsCommands) {
    EchoName();
    auto check = [this](const AuthUserCheck* c) { events += c->hasAccount ? "known" : "new"; };
    network->CheckAccount({"device", ""}, {Self(), check}, 0);
    EXPECT_EQ(Next(), "known");
    Send("nobody yet");
    // Without a session decoding stops before it touches the code, so the server's 401 appears on
    // both sides.
    EXPECT_EQ(Next(), "401>401 ");
    EXPECT_TRUE(log.Has("Key for decrypt doesn't exist."));
    Login();
    EXPECT_EQ(Next(), "login200 ");
    // The login also sets the synchronized clock; two seconds allow for rounding and a slow run.
    EXPECT_NEAR(double(DateTimeUtils::UtcNowTimestampSync()), double(std::time(nullptr)), 2);
    network->SetupConnectSettings("7");
    // Discards the earlier requests, so that index 0 below is the next command.
    server.web.TakeRequests();
    // A name of multi-byte characters shows that text survives encoding in both directions.
    Send("둘째");
    EXPECT_EQ(Next(), "200둘째 ");
    EXPECT_EQ(server.web.TakeRequests().at(0).Header("ServerId"), "7");
    server.OnCommand(910601, [](const std::string&) { return CommandResponse{"null", 1401, "not enough"}; });
    Send("third");
    // Null parameters still produce an output with a default record. Its name is empty, so only
    // the code is left, without a ">".
    EXPECT_EQ(Next(), "1401 ");

    auto& login = *NetworkManagerHelper::AuthInfo;
    // Checked last, when the log covers the login and the commands of the whole test.
    for (auto& secret : {login.access_token, login.refresh_token, login.y, login.x, login.p}) EXPECT_FALSE(log.Has(secret));
}

TEST_F(NetworkManager, SupportsOtherKeyLengthsAndNoKey) {
    EchoName();
    // 256 takes the digest branch of ProcKey, and 0 switches the encryption off although the login
    // succeeds.
    for (unsigned bits : {256u, 0u}) {
        server.SetKeyLength(bits);
        Login();
        EXPECT_EQ(Next(), "login200 ");
        EXPECT_EQ(NetworkManagerHelper::IsEncrypt(), bits > 0);
        Send("hero");
        EXPECT_EQ(Next(), "200hero ");
    }
    EXPECT_TRUE(log.Has("keylen錯誤"));
}

// Queued commands keep the old token and key, which the server still accepts.
TEST_F(NetworkManager, CommandsWaitForARefresh) {
    EchoName();
    Login();
    Next();
    server.web.Next("/auth/refresh", {.status = 500});
    Refresh();
    Send("early");
    EXPECT_EQ(Next(), "HttpError500 ");
    StepFrames(0.5);
    // The failed refresh is reported once, but the command stays in the queue and is neither sent
    // nor failed.
    EXPECT_EQ(TakeEvents(), "");
    Refresh();
    EXPECT_EQ(Next(), "refresh200 ");
    // The successful refresh releases the queued command, whose answer arrives in a later frame
    // than the refresh result.
    EXPECT_EQ(Next(), "200early ");
    // This response arrives after the token refresh.
    std::atomic<bool> asked = false, renewed = false;
    server.OnCommand(910601, [&](const std::string&) {
        asked = true;
        // The answer is held back until renewed is set, which places the token refresh between the
        // request and its response.
        return CommandResponse{.params = R"({"name":"late"})", .when = [&] { return bool(renewed); }};
    });
    Send("");
    // The command must have reached the server before the refresh starts, or it would just wait in
    // the queue like the one above.
    for (int i = 0; i < 3000 && !asked; ++i) StepFrame();
    Refresh();
    EXPECT_EQ(Next(), "refresh200 ");
    renewed = true;
    // The session key has changed by now, so this passes only if the response is decrypted with
    // the key of its request.
    EXPECT_EQ(Next(), "200late ");
}

TEST_F(NetworkManager, ABackgroundRefreshTriesAgainUntilACommandWaits) {
    EchoName();
    Login();
    Next();
    auto refresh = [this] { InBackground([this] { Refresh(); }); };
    server.web.Next("/auth/refresh", {.status = 500});
    refresh();
    // The failure before the retry leaves no HttpError, since a refresh in the background is
    // repeated silently.
    EXPECT_EQ(Next(), "refresh200 ");
    for (int i = 0; i < 2; ++i) server.web.Next("/auth/refresh", {.status = 500});
    refresh();
    StepFrames(1);
    // A foreground command now depends on the refresh, so the next failure is reported instead of
    // being retried in silence.
    Send("early");
    EXPECT_EQ(Next(), "HttpError500 ");
}

TEST_F(NetworkManager, LooksUpByPath) {
    server.OnLookup("cdn/api/hero", R"({"name":"hero"})");
    server.OnLookup("cdn/api/nothing", "null");
    server.OnLookup("cdn/api/wrong", "[1,2]");
    server.OnLookup("cdn/api/secret", R"({"name":"device_id_1"})");
    Ask("hero");
    EXPECT_EQ(Next(), "hero200 ");
    Ask("nothing");
    // Null data is valid: the record keeps its defaults and receives the code 200, with an empty
    // name before it.
    EXPECT_EQ(Next(), "200 ");
    Ask("wrong");
    // An array does not fit the record. The parse error sets the code to NETWORK_ERROR, which is
    // 0, and leaves the output null.
    EXPECT_EQ(Next(), "empty0 ");
    Ask("secret", true);
    // This is the name device_id_1 followed by the code 200. The caller gets the data although the
    // log must not contain it.
    EXPECT_EQ(Next(), "device_id_1200 ");
    EXPECT_FALSE(log.Has("device_id_1"));
}

// Every failure ends with the listed result: no request hangs and no partial data is used.
TEST_F(NetworkManager, ReportsTransportAndParseErrors) {
    using localserver::Reply;
    // Dropping the first 4 characters removes "http", so secure points to the same host and port
    // with the other scheme. Nothing is expected to listen on port 1.
    auto here = server.web.Address(), secure = "https" + here.substr(4), nobody = std::string("http://127.0.0.1:1/");
    struct {
        std::string what, address;
        Reply reply;
        // The expected records of the four requests that each case makes. A status of -1 stands
        // for a transfer that failed without a usable HTTP response.
        std::string command, lookup, download, login;
    } cases[] = {
        {"no connection", nobody, {}, "HttpError-1 ", "HttpError-1 ", "no file ", "HttpError-1 "},
        {"a false certificate", secure, {}, "HttpError-1 ", "HttpError-1 ", "no file ", "HttpError-1 "},
        {"not found", here, {.status = 404}, "HttpError404 ", "HttpError404 ", "no file ", "HttpError404 "},
        {"an error", here, {.status = 500}, "HttpError500 ", "HttpError500 ", "no file ", "HttpError500 "},
        {"half",
         here,
         {.body = "half of it", .fault = Reply::CutBody},
         "HttpError-1 ",
         "HttpError-1 ",
         "no file ",
         "HttpError-1 "},
        {"no HTTP", here, {.fault = Reply::Garbage}, "HttpError-1 ", "HttpError-1 ", "no file ", "HttpError-1 "},
        {"no reply", here, {.fault = Reply::HangUp}, "HttpError-1 ", "HttpError-1 ", "no file ", "HttpError-1 "},
        {"no JSON", here, {.body = "<html>"}, "DataParseError ", "DataParseError none ", "file ", "DataParseError "},
        {"an expired token", here, {.body = R"({"returnCode":401,"status":401})"}, "401>1004 ", "401 ", "file ", "login401 "},
        {"no numbers",
         here,
         {.body = R"({"returnCode":200,"status":200,"keylen":128,"p":"x"})"},
         "200>1004 ",
         "200 ",
         "file ",
         "DataParseError "},
    };
    for (auto& c : cases) {
        SCOPED_TRACE(c.what);
        auto ask = [&](const std::string& path, auto question, const std::string& end) {
            // A reply is prepared only if the request will reach the server; otherwise it would be
            // left over for a later case.
            if (c.address == here) server.web.Next("/" + path, c.reply);
            question();
            EXPECT_EQ(Next(), end) << path;
        };
        // Each case starts from a working login, because the one before may have left an
        // unreachable address or a session without a key.
        RedirectTo(here);
        Login();
        EXPECT_EQ(Next(), "login200 ");
        RedirectTo(c.address);
        // For the expired token the envelope says 401, then decoding its missing output fails and
        // changes the code to 1004, hence "401>1004 ".
        ask("game/", [&] { Send("hero"); }, c.command);
        ask("cdn/api/hero", [&] { Ask("hero"); }, c.lookup);
        // The case's index makes the cache path unique, so a file stored by an earlier case cannot
        // satisfy this download.
        auto file = std::to_string(&c - cases) + "/hero.mp4";
        ask("files/" + file, [&] { Download(c.address + "files/" + file); }, c.download);
        // A download judges only the status and not the content, so even the HTML body is stored
        // as a file.
        EXPECT_EQ(IOUtils::FileExist(WebRequestUtils::CachePath(file)), c.download == "file ");
        ask("auth/login", [&] { Login(); }, c.login);
        EXPECT_EQ(NetworkManagerHelper::IsEncrypt(), c.login.starts_with("Http"));  // otherwise the session was replaced
    }
    EXPECT_TRUE(log.Has("certificate"));

    RedirectTo(here);
    Login();
    Next();
    server.web.Next("/game/", {.body = R"({"returnCode":200,"rawOutput":"QUJD"})"});
    Send("hero");
    // The envelope is valid here and only its output is unusable, which ends in 1004 as well.
    EXPECT_EQ(Next(), "200>1004 ");
}

TEST_F(NetworkManager, DropsWhatPrecedesARestart) {
    EchoName();
    Login();
    Next();
    server.OnLookup("cdn/api/old", R"({"name":"old"})");
    Send("old");
    // One frame lets the first command get under way, so the restart meets requests in different
    // stages, including background ones.
    StepFrame();
    Ask("old");
    InBackground([this] {
        Send("old");
        Ask("old");
    });
    Engine::Restart();
    StepFrames(1);
    EXPECT_EQ(TakeEvents(), "");
    Send("new");
    // No login is needed here, since the session outlives the restart.
    EXPECT_EQ(Next(), "200new ");

    server.web.Next("/auth/refresh", {.status = 500});
    Refresh();
    // The failed refresh keeps this command in the queue, where the restart has to drop it.
    Send("queued");
    StepFrames(1);
    Engine::Restart();
    // The flag is shared by value because the handler stays in the server, which outlives this
    // function's locals.
    auto isSent = std::make_shared<std::atomic<bool>>();
    server.OnCommand(910601, [isSent](const std::string& params) {
        if (params.find("queued") != params.npos) *isSent = true;
        return CommandResponse{R"({"name":"next"})"};
    });
    Login();
    EXPECT_EQ(Next(), "login200 ");
    // An answered later command shows that the queue has moved on, so a surviving "queued" would
    // have been sent by now.
    Send("next");
    EXPECT_EQ(Next(), "200next ");
    EXPECT_FALSE(*isSent) << "the player has seen the queued command fail";
}

// Serves both as the argument that is sent and as the data that comes back. The tests fill only
// channel when sending.
struct Channel {
    FIELDS(channel, setChannel)
    std::string channel, setChannel;
};
REGISTER(Channel)

TEST_F(NetworkManager, Chats) {
    Login();
    Next();
    network->StartSocketConnection();
    // Starting the connection does not create a socket, so sending before InitializeSocket is an
    // error of the caller and throws.
    EXPECT_THROW(network->SendSocketEvent("early"), std::logic_error);
    network->InitializeSocket();
    // The subscriptions come before the second start, so that the connect event cannot be missed.
    network->SubscribeSocketEvent("connect", Tell([this] { events += "connected "; }));
    network->SubscribeSocketEvent<Channel>("getMsg", {Self(), [this](const Channel& c) { events += c.channel + " "; }});
    network->SubscribeSocketEvent<Channel>("newMessage", {Self(), [this](const Channel& c) { events += c.channel + " "; }});
    network->StartSocketConnection();
    EXPECT_EQ(Hear(1), "connected ");
    Action<const Channel&> joined(Self(), [this](const Channel& c) { events += c.setChannel + "! "; });
    network->SendSocketEventWithCallback("setChannel", joined, Channel{"world"});
    // Joining gives two records: the channel's message and then the callback, which is marked by
    // "!".
    EXPECT_EQ(Hear(2), "world world! ");
    network->SendSocketEvent("sendMessage", Channel{"world"});
    EXPECT_EQ(Hear(1), "world ");
    network->SendSocketEventWithCallback("rmChannel", Tell([this] { events += "left "; }), Channel{"world"});
    EXPECT_EQ(Hear(1), "left ");

    Refresh();
    Next();
    server.web.DropChats();
    // The chat reconnects by itself after the drop, without another StartSocketConnection, and the
    // subscriptions still work.
    EXPECT_EQ(Hear(1), "connected ");
    EXPECT_FALSE(log.Has(NetworkManagerHelper::AuthInfo->access_token));
}

}  // namespace
}  // namespace Norvane
