#include "framework/net/network_manager.h"

#include <gtest/gtest.h>

#include <thread>

#include "framework/core/date_time_utils.h"
#include "framework/core/engine.h"
#include "framework/core/event_manager.h"
#include "framework/net/connect_settings.h"
#include "framework/net/network_manager_helper.h"
#include "localserver/game_server.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/content/test_content.h"
#include "runtime/frame/clock.h"
#include "runtime/frame/frame.h"
#include "runtime/object/object.h"

namespace Norvane {
namespace {

using localserver::CommandReply;
using localserver::GameServer;

struct UpgradeHero : IRequest {
    int Mode() const override { return 910601; }
    const CommandParams& Params() const override { return params; }
    CommandParams params;
};
struct HeroReply : IResponse {
    FIELDS(level, name)
    int Mode() const override { return 920601; }
    Norvane::ReturnCode ReturnCode() const override { return EReturnCodeCommon(code); }
    std::string ReturnMsg() const override { return msg; }
    void SetReturnInfo(int c, const std::string& m) override {
        code = c;
        msg = m;
    }
    int level = 0, code = -1;
    std::string name, msg;
};
REGISTER(HeroReply)

constexpr const char* settings = R"({"serverNames": ["s-host", "s-cdn", "s-socket", "s-log"], "serverIPs": ["", "", "", ""],
    "selectedCdnServerIndex": 1, "selectedSocketServerIndex": 2})";
constexpr const char* loginSettings = R"({"serverNames": ["auth-s", "auth-s-restapi"], "serverIPs": ["", ""],
    "selectedCdnServerIndex": 1})";

class NetworkManager : public testing::Test, public Entity {
protected:
    void SetUp() override {
        Clock::SetStepped(true);
        SetTestContent({{"DefaultRes/Engine.json", R"({"Engine": {}})"},
                        {"DefaultRes/Settings/ConnectSettings.json", settings},
                        {"DefaultRes/Settings/ConnectLogin.json", loginSettings}});
        ForgetConnectSettings();
        server.TakeOver();
        Engine::PrepareEngine();
        network = Engine::NetworkManager();
        for (auto event : {ENetworkEvent::HttpError, ENetworkEvent::DataParseError})
            Engine::EventManager()->AddEventHandler(event,
                                                    {Self(),
                                                     [this, event](const EventArguments& a) {
                                                         told += std::string(NameOf(event)) +
                                                                 (a.Count() ? std::to_string(*a.Get<int>(0)) : "") + " ";
                                                     }},
                                                    CacheMethod::Permanent);
    }
    void TearDown() override {
        ClearAll();
        NetworkManagerHelper::AuthInfo.reset();
        ForgetConnectSettings();
    }
    Entity* Self() { return this; }
    template <class F> Action<> Tell(F f) { return {Self(), f}; }
    std::string Told() { return std::exchange(told, {}); }
    // Until something has been told.
    std::string Next() {
        for (int i = 0; i < 3000 && told.empty(); ++i) StepFrame();
        return Told();
    }
    // Chat comes when it comes: no frame waits for it.
    std::string Hear(int words) {
        auto enough = [&] { return std::ranges::count(told, ' ') >= words || (words == 1 && !told.empty()); };
        for (int i = 0; i < 5000 && !enough(); ++i) {
            StepFrame();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return Told();
    }
    void Login() {
        network->Authorize({"device", ""},
                           {Self(), [this](const AuthUserInfo& info) { told += "login" + std::to_string(info.status) + " "; }},
                           0);
    }
    void Refresh() {
        network->RefreshAuth(
            {Self(), [this](const AuthUserInfo& info) { told += "refresh" + std::to_string(info.status) + " "; }}, 0);
    }
    void Send(std::string name) {
        UpgradeHero hero;
        hero.params["0"] = {ToJson(name)};
        network->Send<HeroReply>(Request(hero),
                                 {Self(),
                                  [this](Response<HeroReply>& r) {
                                      auto* output = r.Output();
                                      told += std::to_string(r.GetCode()) + (output ? output->Params->name : "-") + " ";
                                  }},
                                 0);
    }
    void Ask(std::string path, bool secret = false) {
        network->RestSendApi<HeroReply>(NetStatus::GAME, path,
                                        {Self(),
                                         [this](RestResponse<HeroReply>* r) {
                                             told += !r             ? "none "
                                                     : !r->Output() ? "empty" + std::to_string(r->returnCode) + " "
                                                                    : r->Output()->name + std::to_string(r->Output()->code) + " ";
                                         }},
                                        0, HttpMethod::GET, secret);
    }
    void AnswerWithItsName() {
        server.OnCommand(910601, [](const std::string& params) {
            return CommandReply{.params = "{\"name\":" + params.substr(5, params.size() - 6) + "}"};
        });
    }

    LogWatch log;
    GameServer server;
    INetworkManager* network = nullptr;
    std::string told;
};

TEST_F(NetworkManager, LogsInAndSendsCommands) {
    AnswerWithItsName();
    auto check = [this](const AuthUserCheck* c) { told += c->hasAccount ? "known" : "new"; };
    network->CheckAccount({"device", ""}, {Self(), check}, 0);
    EXPECT_EQ(Next(), "known");
    Send("nobody yet");
    EXPECT_EQ(Next(), "401- ");
    EXPECT_TRUE(log.Has("Key for decrypt doesn't exist."));
    Login();
    EXPECT_EQ(Next(), "login200 ");
    EXPECT_NEAR(double(DateTimeUtils::UtcNowTimestampSync()), double(std::time(nullptr)), 2);
    network->SetupConnectSettings("7");
    server.web.TakeRequests();
    Send("둘째");
    EXPECT_EQ(Next(), "200둘째 ");
    EXPECT_EQ(server.web.TakeRequests().at(0).Header("ServerId"), "7");
    server.OnCommand(910601, [](const std::string&) { return CommandReply{"null", 1401, "not enough"}; });
    Send("third");
    EXPECT_EQ(Next(), "1401 ");

    auto& login = *NetworkManagerHelper::AuthInfo;
    for (auto& secret : {login.access_token, login.refresh_token, login.y, login.x, login.p}) EXPECT_FALSE(log.Has(secret));
}

// With the old token and key, that is: the server goes on taking them.
TEST_F(NetworkManager, CommandsWaitForARefresh) {
    AnswerWithItsName();
    Login();
    Next();
    server.web.Next("/auth/refresh", {.status = 500});
    Refresh();
    Send("early");
    EXPECT_EQ(Next(), "HttpError500 ");
    StepFrames(0.5);
    EXPECT_EQ(Told(), "");
    Refresh();
    EXPECT_EQ(Next(), "refresh200 ");
    EXPECT_EQ(Next(), "200early ");
    // This reply crosses the renewal.
    server.OnCommand(910601, [](const std::string&) { return CommandReply{.params = R"({"name":"late"})", .delay = 0.1}; });
    Send("");
    for (int i = 0; i < 3; ++i) StepFrame();
    Refresh();
    EXPECT_EQ(Next(), "refresh200 ");
    EXPECT_EQ(Next(), "200late ");
}

TEST_F(NetworkManager, LooksUpByPath) {
    server.OnLookup("cdn/api/hero", R"({"name":"hero"})");
    server.OnLookup("cdn/api/nothing", "null");
    server.OnLookup("cdn/api/wrong", "[1,2]");
    server.OnLookup("cdn/api/secret", R"({"name":"device_id_1"})");
    Ask("hero");
    EXPECT_EQ(Next(), "hero200 ");
    Ask("nothing");
    EXPECT_EQ(Next(), "200 ");
    Ask("wrong");
    EXPECT_EQ(Next(), "empty0 ");
    Ask("secret", true);
    EXPECT_EQ(Next(), "device_id_1200 ");
    EXPECT_FALSE(log.Has("device_id_1"));
}

TEST_F(NetworkManager, ReportsWhatGoesWrong) {
    using localserver::Reply;
    struct {
        Reply reply;
        std::string told;
    } cases[] = {{{.status = 404}, "HttpError404 "},
                 {{.status = 500}, "HttpError500 "},
                 {{.body = "half of this", .fault = Reply::CutBody}, "HttpError-1 "},
                 {{.fault = Reply::Garbage}, "HttpError-1 "},
                 {{.fault = Reply::HangUp}, "HttpError-1 "},
                 {{.body = "<html>"}, "DataParseError "},
                 {{.body = R"({"status":200,"keylen":128,"y":"1","x":"no number","p":"7"})"}, "DataParseError "}};
    for (auto& c : cases) {
        server.web.Next("/auth/login", c.reply);
        Login();
        EXPECT_EQ(Next(), c.told);
        EXPECT_FALSE(NetworkManagerHelper::AuthInfo);
        if (&c == std::end(cases) - 1) continue;
        server.web.Next("/cdn/api/hero", c.reply);
        Ask("hero");
        EXPECT_EQ(Next(), c.told.starts_with("Data") ? "DataParseError none " : c.told);
    }
    Login();
    Next();
    for (auto& c : cases) {
        if (&c == std::end(cases) - 1) continue;
        server.web.Next("/game/", c.reply);
        Send("hero");
        EXPECT_EQ(Next(), c.told);
    }
    server.web.Next("/game/", {.body = R"({"returnCode":200,"rawOutput":"QUJD"})"});
    Send("hero");
    EXPECT_EQ(Next(), "1004- ");
    server.web.Next("/auth/login", {.body = R"({"status":1102,"message":"no"})"});
    Login();
    EXPECT_EQ(Next(), "login1102 ");
    EXPECT_FALSE(NetworkManagerHelper::IsEncrypt());
}

TEST_F(NetworkManager, DropsWhatWasAskedBeforeARestart) {
    AnswerWithItsName();
    Login();
    Next();
    Send("old");
    StepFrame();
    Ask("old");
    Engine::Restart();
    StepFrames(1);
    EXPECT_EQ(Told(), "");
    Send("new");
    EXPECT_EQ(Next(), "200new ");
}

struct Channel {
    FIELDS(channel, setChannel)
    std::string channel, setChannel;
};
REGISTER(Channel)

TEST_F(NetworkManager, Chats) {
    Login();
    Next();
    network->StartSocketConnection();
    EXPECT_THROW(network->SendSocketEvent("early"), std::logic_error);
    network->InitializeSocket();
    network->SubscribeSocketEvent("connect", Tell([this] { told += "connected "; }));
    network->SubscribeSocketEvent<Channel>("getMsg", {Self(), [this](const Channel& c) { told += c.channel + " "; }});
    network->SubscribeSocketEvent<Channel>("newMessage", {Self(), [this](const Channel& c) { told += c.channel + " "; }});
    network->StartSocketConnection();
    EXPECT_EQ(Hear(2), "connected system ");
    network->SendSocketEventWithCallback<Channel>("setChannel", {Self(), [this](const Channel& c) { told += c.setChannel; }},
                                                  Channel{"world"});
    EXPECT_EQ(Hear(1), "joined");
    network->SendSocketEvent("sendMessage", Channel{"world"});
    EXPECT_EQ(Hear(1), "world ");

    Refresh();
    Next();
    server.web.DropChats();
    EXPECT_EQ(Hear(2), "connected system ");
    for (auto& token : {NetworkManagerHelper::AuthInfo->access_token}) EXPECT_FALSE(log.Has(token));
}

}  // namespace
}  // namespace Norvane
