/*
 * Keeps one changeable copy of each built-in address record and resolves roles to addresses.
 * Instance fills the copy on first use, the setters in the header change only the tmp indices, and
 * Address looks the chosen one up. ForgetConnectSettings drops both copies, so the next Instance
 * call loads them again.
 */
#include "framework/net/connect_settings.h"

#include "runtime/base/log.h"
#include "runtime/base/static_reset.h"
#include "runtime/base/type.h"
#include "runtime/content/record.h"

namespace Norvane {

using namespace rt;

REGISTER(ServerList)
REGISTER(NetworkConnectSettings)
REGISTER(NetworkConnectLogin)

namespace {

// Copies, so that runtime changes do not modify the loaded content.
std::optional<NetworkConnectSettings> settings;
std::optional<NetworkConnectLogin> login;

}  // namespace

int ServerList::GetServerIndex(ServerEntry entry) const {
    // An index is passed on unchecked and a name is searched for. With the names a and b, "b"
    // gives 1, "c" gives 0 and index 7 stays 7, which Address later reports. The result is used on
    // serverIPs, so both lists must have the same order.
    if (entry.index >= 0) return entry.index;
    auto found = std::ranges::find(serverNames, entry.name);
    return found == serverNames.end() ? 0 : int(found - serverNames.begin());
}

void ServerList::SetServerIPDontSave(int index, std::string_view address) {
    // The cast turns a negative index into a huge number, so one comparison covers both ends of
    // the range.
    if (std::size_t(index) < serverIPs.size()) serverIPs[std::size_t(index)] = address;
    else LogError("connect settings: there is no entry " + std::to_string(index) + " for " + std::string(address));
}

std::string ServerList::Address(int index) const {
    if (std::size_t(index) < serverIPs.size()) return serverIPs[std::size_t(index)];
    LogError("connect settings: there is no entry " + std::to_string(index));
    return {};
}

void NetworkConnectSettings::AfterRead() {
    tmpServerIndex = selectedServerIndex;
    tmpAssetBundleServerIndex = selectedAssetBundleServerIndex;
    tmpCdnServerIndex = selectedCdnServerIndex;
    tmpSocketServerIndex = selectedSocketServerIndex;
}

NetworkConnectSettings& NetworkConnectSettings::Instance() {
    if (settings) return *settings;
    auto asset = GetBuiltIn<Record<NetworkConnectSettings>>("DefaultRes/Settings/ConnectSettings");
    settings = asset ? asset->value : NetworkConnectSettings();
    // Without the record a single entry is supplied, and since the indices of a default object are
    // 0, each role resolves to it.
    if (!asset) {
        settings->serverNames = {"server"};
        settings->serverIPs = {"http://127.0.0.1:8800/game/"};
    }
    return *settings;
}

void NetworkConnectLogin::AfterRead() {
    tmpServerIndex = selectedServerIndex;
    tmpCdnServerIndex = selectedCdnServerIndex;
}

NetworkConnectLogin& NetworkConnectLogin::Instance() {
    if (login) return *login;
    auto asset = GetBuiltIn<Record<NetworkConnectLogin>>("DefaultRes/Settings/ConnectLogin");
    if (!asset) LogError("ConnectLogin 不存在自動建立暫時資源");  // the asset is missing: a temporary one is created
    // Unlike the settings above, a missing login record leaves both lists empty, so Server() and
    // CdnServer() log an error and return an empty string until entries are added.
    login = asset ? asset->value : NetworkConnectLogin();
    return *login;
}

void ForgetConnectSettings() {
    // Destroys the stored objects, so references obtained earlier from Instance must not be used
    // afterwards.
    settings.reset();
    login.reset();
}

static const rt::StaticReset resetConnectSettings(rt::Lifetime::Run, &ForgetConnectSettings);

}  // namespace Norvane
