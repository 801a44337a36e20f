// Lookups made before login: the version checks and the server addresses.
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

// Sets the address of the named entry and returns its index.
int Redirect(ServerList& servers, const std::string& name, const std::string& address) {
    int index = servers.GetServerIndex(name);
    servers.SetServerIPDontSave(index, address);
    return index;
}

void UseLoginServers(const DVersionInfo& response) {
    if (!response.change.empty()) {
        LogInfo("get stg login server setting");
        auto& login = NetworkConnectLogin::Instance();
        login.SetServerIndex(Redirect(login, "auth-" + response.change, response.server_name));
        login.SetCdnServerIndex(Redirect(login, "auth-" + response.change + "-restapi", response.cdn_name));
    }
    auto& game = NetworkConnectSettings::Instance();
    if (response.log_name) game.SetLogServerIndex(Redirect(game, "server-log", *response.log_name));
    if (response.log_name || !response.change.empty()) Engine::NetworkManager()->SetupConnectSettings("1");
}

void UseGameServers(const DVersionInfo& response) {
    if (response.change.empty()) return;
    auto& game = NetworkConnectSettings::Instance();
    game.SetServerIndex(Redirect(game, response.change + "-host", response.server_name));
    game.SetCdnServerIndex(Redirect(game, response.change + "-cdn", response.cdn_name));
    game.SetAssetBundleServerIndex(Redirect(game, response.change + "-assetbundle", response.bundle_name));
    game.SetSocketServerIndex(Redirect(game, response.change + "-socket", response.socket_name));
    Engine::NetworkManager()->SetupConnectSettings("1");
}

// Always calls back; the caller inspects the return code.
template <class D, class Use> void Check(const std::string& path, EReturnCodeCommon good, const Action<D&>& callback, Use use) {
    Ask<D>({NetStatus::LOGIN, path}, [=](D& response) {
        if (response.ReturnCode() == good) use(response);
        EndExpiredLogin(response.ReturnCode());
        callback(response);
    });
}

}  // namespace

void ServerAPI::RequestStoreVersion(Action<DVersionInfo&> callback) {
    Check("store/android/" + ThisDevice().version, EReturnCodeCommon::VERSION_CORRECT, callback, [](auto& response) {
        LogInfo("VERSION_CORRECT");
        GameServerSettings::ServerVersion = MakeShared<DVersionInfo>(response);
        DateTimeUtils::SetTimeZone(response.timezone);
        UseLoginServers(response);
    });
}

void ServerAPI::RequestGetServerInfo(Action<DServerInfo&> callback, bool isSetServerId) {
    Check("servers/" + EscapeUrl(language()), EReturnCodeCommon::RETURN_SUCCESS, callback, [=](auto& response) {
        if (response.list.empty()) return;
        LogInfo("<b>[Server]</b>預設抓第一個ServerData驗證版號");  // checks the version with the first server
        groupList = response.group;
        gameList = response.list;
        auto& first = gameList.front()->server_id;
        LogInfo("server_id:" + first);
        if (isSetServerId) server_id = first;
    });
}

void ServerAPI::RequestClientVersion(Action<DVersionInfo&> callback) {
    auto path = "version/" + EscapeUrl(server_id) + "/android/" + ThisDevice().version;
    Check(path, EReturnCodeCommon::VERSION_CORRECT, callback, [](auto& response) {
        LogInfo("<b>[Server]</b>根據ServerId, 重新設定Game連線配置");  // connects to the chosen server
        GameServerSettings::ClientVersion = MakeShared<DVersionInfo>(response);
        UseGameServers(response);
        if (!response.notify_uri.empty()) notify_url = response.notify_uri;
    });
}

}  // namespace game
