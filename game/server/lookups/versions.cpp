// What the client asks before anybody can log in: whether it may run, and where the servers are.
#include "framework/core/time/date_time_utils.h"
#include "framework/net/connect_settings.h"
#include "game/server/game_server_settings.h"
#include "game/server/lookups/lookup.h"
#include "game/server/records/server_data.h"
#include "game/server/server_api.h"
#include "runtime/base/log.h"
#include "runtime/device/device.h"
#include "runtime/net/url.h"

namespace game {
namespace {

// The entry of that name, which has the address from now on.
int Lead(ServerList& servers, const std::string& name, const std::string& address) {
    int index = servers.GetServerIndex(name);
    servers.SetServerIPDontSave(index, address);
    return index;
}

void UseLoginServers(const DVersionInfo& answer) {
    if (!answer.change.empty()) {
        LogInfo("get stg login server setting");
        auto& login = NetworkConnectLogin::Instance();
        login.SetServerIndex(Lead(login, "auth-" + answer.change, answer.server_name));
        login.SetCdnServerIndex(Lead(login, "auth-" + answer.change + "-restapi", answer.cdn_name));
    }
    auto& game = NetworkConnectSettings::Instance();
    if (answer.log_name) game.SetLogServerIndex(Lead(game, "server-log", *answer.log_name));
    if (answer.log_name || !answer.change.empty()) Engine::NetworkManager()->SetupConnectSettings("1");
}

void UseGameServers(const DVersionInfo& answer) {
    if (answer.change.empty()) return;
    auto& game = NetworkConnectSettings::Instance();
    game.SetServerIndex(Lead(game, answer.change + "-host", answer.server_name));
    game.SetCdnServerIndex(Lead(game, answer.change + "-cdn", answer.cdn_name));
    game.SetAssetBundleServerIndex(Lead(game, answer.change + "-assetbundle", answer.bundle_name));
    game.SetSocketServerIndex(Lead(game, answer.change + "-socket", answer.socket_name));
    Engine::NetworkManager()->SetupConnectSettings("1");
}

// The caller hears of it in any case, and decides by the code.
template <class D, class Use> void Check(const std::string& path, EReturnCodeCommon good, const Action<D&>& callback, Use use) {
    Ask<D>({NetStatus::LOGIN, path}, [=](D& answer) {
        if (answer.ReturnCode() == good) use(answer);
        IsLoginOver(answer.ReturnCode());
        callback(answer);
    });
}

}  // namespace

void ServerAPI::RequestStoreVersion(Action<DVersionInfo&> callback) {
    Check("store/android/" + ThisDevice().version, EReturnCodeCommon::VERSION_CORRECT, callback, [](auto& answer) {
        LogInfo("VERSION_CORRECT");
        GameServerSettings::ServerVersion = MakeShared<DVersionInfo>(answer);
        DateTimeUtils::SetTimeZone(answer.timezone);
        UseLoginServers(answer);
    });
}

void ServerAPI::RequestGetServerInfo(Action<DServerInfo&> callback, bool isSetServerId) {
    Check("servers/" + EscapeUrl(language()), EReturnCodeCommon::RETURN_SUCCESS, callback, [=](auto& answer) {
        if (answer.list.empty()) return;
        groupList = answer.group;
        gameList = answer.list;
        if (isSetServerId) server_id = gameList.front()->server_id;
        LogInfo("<b>[Server]</b>預設抓第一個ServerData驗證版號 server_id:" + gameList.front()->server_id);
    });
}

void ServerAPI::RequestClientVersion(Action<DVersionInfo&> callback) {
    auto path = "version/" + EscapeUrl(server_id) + "/android/" + ThisDevice().version;
    Check(path, EReturnCodeCommon::VERSION_CORRECT, callback, [](auto& answer) {
        LogInfo("<b>[Server]</b>根據ServerId, 重新設定Game連線配置");
        GameServerSettings::ClientVersion = MakeShared<DVersionInfo>(answer);
        UseGameServers(answer);
        if (!answer.notify_uri.empty()) notify_url = answer.notify_uri;
    });
}

}  // namespace game
