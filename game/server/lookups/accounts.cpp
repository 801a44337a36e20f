// Requests to the login server: account check, login and account changes.
#include "framework/net/auth_user.h"
#include "game/server/command.h"
#include "game/server/lookups/lookup.h"
#include "game/server/requests/account_requests.h"
#include "game/server/responses/account_responses.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"
#include "runtime/base/log.h"

namespace game {
namespace {

template <class F> Action<const AuthUserInfo&> Handler(F handle) { return {Engine::NetworkManager()->AsEntity(), handle}; }

// False until the login manager is initialized.
bool Identifies(const AuthUserBindInfo& who, const char* request) {
    bool identifies = !who.device_id.empty() || who.IsUserBinded();
    if (!identifies) LogError(Format("::ServerAPI:: {0} cannot run without proper bind info.", request));
    return identifies;
}

bool EndRefusedLogin(int status) {
    bool blocked = status == int(EReturnCodeCommon::IP_BLOCK);
    if (blocked) Game::ShowMessageBox("3669", &Game::ReStart);  // "This account cannot log in from here"
    return blocked || EndExpiredLogin(EReturnCodeCommon(status));
}

// A failed login is stored too; the caller interprets the status.
void Use(const AuthUserInfo& login, const Action<const AuthUserInfo&>& callback) {
    RunOrShowFatalError([&] {
        Game::UpdateAuthData(login);
        Game::SetupRefreshAuthTimer(login);
        callback(login);
    });
}

}  // namespace

void ServerAPI::RequestCheck(const AuthUserBindInfo& who, Action<const AuthUserCheck&> callback) {
    if (!Identifies(who, "RequestCheck")) return;
    auto& network = *Engine::NetworkManager();
    auto receive = [=](const AuthUserCheck* check) {
        if (!check || EndRefusedLogin(check->status)) return;  // a parse failure has already been reported
        if (!check->characterList.empty()) SetGameServerId(check->characterList.front().serverId);
        RunOrShowFatalError([&] { callback(*check); });
    };
    network.CheckAccount(who, {network.AsEntity(), receive}, 0);
}

void ServerAPI::RequestLogin(const AuthUserBindInfo& who, Action<const AuthUserInfo&> callback) {
    if (!Identifies(who, "RequestLogin")) return;
    auto receive = [=](const AuthUserInfo& login) {
        if (!EndRefusedLogin(login.status)) Use(login, callback);
    };
    Engine::NetworkManager()->Authorize(who, Handler(receive), 0);
}

void ServerAPI::RequestRefresh(Action<const AuthUserInfo&> callback) {
    auto receive = [=](const AuthUserInfo& login) {
        if (!EndExpiredLogin(EReturnCodeCommon(login.status))) Use(login, callback);
    };
    Engine::NetworkManager()->RefreshAuth(Handler(receive), 0);
}

void ServerAPI::RequestModify(const UUpdateAccount& change, Action<DUpdateAccount&> callback) {
    HttpFields form{{"commandLine", change.commandLine()}, {"fb_id", change.fb_id()},
                    {"google_id", change.google_id()},     {"apple_id", change.apple_id()},
                    {"twitter_id", change.twitter_id()},   {"thirdparty_id", change.thirdparty_id()}};
    bool binds = change.commandLine() == "bind" || change.commandLine() == "unbind";
    Ask<DUpdateAccount>({NetStatus::LOGIN_BASE, "account/modify", HttpMethod::POST, true, form}, [=](DUpdateAccount& response) {
        if (EndExpiredLogin(response.ReturnCode())) return;
        if (response.Succeeded()) {
            if (binds) Game::UpdateBindData(response.bind ? *response.bind : AuthUserBindInfo());
            LogInfo("RequestAuthModify SUCCESS");
        }
        callback(response);
    });
}

const Command<UGetAccountInfo, DGetAccountInfo> ServerAPI::RequestGetAccountInfo{
    nullptr, {{Norvane::ReturnCode(), action::CallBack}}, Indicator::None};

}  // namespace game
