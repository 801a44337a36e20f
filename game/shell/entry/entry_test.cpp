#include "framework/ui/controls/norvane_toggle.h"
#include "game/server/game_server_settings.h"
#include "game/server/records/server_data.h"
#include "game/server/server_api.h"
#include "game/shell/entry/server_choice.h"
#include "game/shell/entry/server_list_layout.h"
#include "game/shell/entry/ui_create_user.h"
#include "game/shell/entry/ui_login.h"
#include "game/shell/entry/ui_third_party_login.h"
#include "game/test_game.h"
#include "runtime/files/preferences.h"
#include "runtime/object/object.h"
#include "runtime/ui/input_field.h"
#include "runtime/ui/label.h"
#include "runtime/ui/rect_transform.h"

namespace game {
namespace {

using Servers = ServerChoice::Servers;

Shared<ServerData> Server(std::string id, float traffic, bool recommend = false, int status = 1) {
    ServerData server;
    server.server_id = server.name = std::move(id);
    server.server_group = "g";
    server.traffic = traffic;
    server.recommend = recommend;
    server.status = status;
    server.host = "https://example.com";
    return MakeShared<ServerData>(server);
}

class EntryTest : public GameTest {
protected:
    template <class T> T& Fetch() {
        T* screen = nullptr;
        Game::UIManager().GetUICanvas<T>(T::AssetName, {this, [&](T& came) { screen = &came; }});
        Until([&] { return screen; });
        return *screen;
    }
    void Login() {
        bool done = false;
        Game::LoginManager().Init();
        Game::LoginManager().LoginAccount({this, [&](bool in) { done = in; }});
        Until([&] { return done; });
    }
    static void Call(Component& screen, const char* method) { TemplateCall{&screen.GetObject(), method, ""}(&screen); }
    static std::string Says(Component& screen, const char* path) {
        return screen.GetObject().Find(path)->GetInChildren<Label>()->Text();
    }
};

// "1" is the server that the tables suggest.
TEST_F(EntryTest, OffersTheBestServerFirst) {
    struct {
        const char* what;
        Servers servers;
        const char *character, *leader, *order;
    } cases[] = {{"the last one used, even if it is full", {Server("1", 0), Server("3", 1)}, "1", "3", "31"},
                 {"one with a character, even if it is full", {Server("1", 0), Server("3", 0.95f)}, "3", "", "31"},
                 {"a suggested one", {Server("3", 0, true), Server("1", 0.5f)}, "", "", "13"},
                 {"a recommended one", {Server("2", 0), Server("3", 0.5f, true)}, "", "", "32"},
                 {"the emptier one", {Server("3", 0.5f), Server("2", 0.4f)}, "", "", "23"},
                 {"the higher id, as text", {Server("10", 0), Server("9", 0)}, "", "", "910"}};
    for (auto& c : cases) {
        ServerChoice choice;
        choice.AddCharacters({RoleData{.serverId = c.character}});
        std::string order;
        for (auto& server : choice.Sorted(c.servers, c.leader)) order += server->server_id;
        EXPECT_EQ(order, c.order) << c.what;
    }
    ServerChoice choice;
    choice.AddCharacters({RoleData{.serverId = "2"}});
    EXPECT_TRUE(choice.IsFull(*Server("3", 0.9f)));
    EXPECT_FALSE(choice.IsFull(*Server("2", 0.9f)));
    auto withoutAddress = Server("2", 0);
    withoutAddress->host = "";
    EXPECT_TRUE(choice.IsFull(*withoutAddress));
    EXPECT_TRUE(choice.IsHidden(*Server("3", 0, false, 2)));
    EXPECT_FALSE(choice.IsHidden(*Server("2", 0, false, 2)));
}

TEST_F(EntryTest, ShowsTheVersionAndTheBestHeroes) {
    auto& screen = Fetch<UILogin>();
    struct {
        const char *patch, *version;
        int heroes, crownRow, starRow;
        float width;
    } cases[] = {{"1.0.0.17", "1.0.0.1-17.42", 0, 0, 0, 0},
                 {"1.0.0", "1.0.0.1-.42", 3, 0, 3, 190},
                 {"", "1.0.0.1-.42", 5, 0, 1, 80},
                 {"1.0.0.17", "1.0.0.1-17.42", 7, 1, 2, 135}};
    for (auto& c : cases) {
        auto version = MakeShared<DVersionInfo>();
        version->patch_version = c.patch;
        version->table_version = "42";
        GameServerSettings::ClientVersion = version;
        Preferences::SetInt("LoginRecordHeroSum", c.heroes);
        screen.Setup({});
        EXPECT_EQ(Says(screen, "info/version"), c.version);
        auto& record = *screen.GetObject().Find("loginRecord");
        EXPECT_EQ(record.ActiveSelf(), c.heroes > 0);
        if (!c.heroes) continue;
        EXPECT_EQ(record.Find("crowns")->Children().size(), c.crownRow);
        EXPECT_EQ(record.Find("stars")->Children().size(), c.starRow);
        EXPECT_EQ(record.Find("divider")->GetTransform().AsRect()->SizeDelta().x, c.width);
    }
}

TEST_F(EntryTest, BindsAThirdPartyAccountOrKeepsThePrevious) {
    Login();
    struct {
        int code;
        const char *box, *result, *kept;
    } cases[] = {{1105, "325", "Repeat", "Google^old"}, {400, "325", "Fail", "Google^old"}, {200, "330", "Success", ""}};
    for (auto& c : cases) {
        Preferences::SetText("ThirdPartyID", "Google^old");
        server.web.Route("/auth/account/modify", {.body = "{\"returnCode\":" + std::to_string(c.code) + ",\"returnData\":{}}"});
        auto& window = Fetch<UIThirdPartyLogin>();
        std::string result;
        window.Set(UIThirdPartyLogin::WindowType::Bind, {this, [&](const std::string& outcome) { result += outcome; }});
        window.Open();
        Call(window, "OnClickBtnSigninGoogleUpgrade");
        Until([] { return !TopBox().empty(); });
        EXPECT_EQ(TopBox(), Game::GetMessage(c.box));
        Confirm();
        window.Close();
        EXPECT_EQ(result, c.result);
        auto now = Preferences::GetText("ThirdPartyID");
        if (*c.kept) EXPECT_EQ(now, c.kept);
        else EXPECT_NE(now, "Google^old");
        StepFrames(0.5);
    }
}

TEST_F(EntryTest, ShowsWhyANameIsRefused) {
    Game::ServerGeneralData()->ForbiddenWords[0] = {"forbidden"};
    Login();
    auto& window = Fetch<UICreateUser>();
    std::string created;
    window.Setup({}, {this, [&](const std::string& userId) { created = userId; }});
    struct {
        int code;
        std::string line;
    } cases[] = {{512, Game::GetMessage("1523")},  {1109, Game::GetMessage("3670", 2, 8)}, {1111, Game::GetMessage("1420")},
                 {1112, Game::GetMessage("1400")}, {1620, Game::GetMessage("1703")},       {1001, Game::GetMessage("1428")}};
    for (auto& c : cases) {
        server.OnCommand(int(MessageMode::U_CREATE_USER_DATA),
                         [=](auto&) { return localserver::CommandResponse{R"({"min":2,"max":8})", c.code}; });
        Call(window, "OnClickBtnCreateUser");
        EXPECT_FALSE(window.Closeable());
        Until([&] { return window.Closeable(); });
        EXPECT_EQ(Says(window, "panel/content/error"), c.line) << c.code;
    }
    server.OnCommand(int(MessageMode::U_CREATE_USER_DATA),
                     [](auto&) { return localserver::CommandResponse{R"({"UserId":"u7"})"}; });
    Call(window, "OnClickBtnCreateUser");
    Until([&] { return !created.empty(); });
    EXPECT_EQ(created + ServerAPI::userId, "u7u7");
    EXPECT_FALSE(window.Closeable());
}

}  // namespace
}  // namespace game
