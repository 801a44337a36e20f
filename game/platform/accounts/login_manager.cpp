/*
 * Adds the third-party account to the device login: the id kept in the preferences is split into
 * provider and user, and the user goes into the matching field of the bind info. Binding a new
 * account works as a small transaction on the preferences. BeginUpgrade backs up the current id,
 * the sign-in overwrites it and UpgradeAccount sends it to the server. Success drops the marker,
 * while a refusal restores the backup.
 */
#include "game/platform/accounts/login_manager.h"

#include "game/platform/accounts/masked.h"
#include "game/platform/accounts/third_party_login.h"
#include "game/server/requests/account_requests.h"
#include "game/server/responses/account_responses.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"
#include "runtime/base/log.h"
#include "runtime/files/preferences.h"

namespace game {
namespace {

// During a binding, the first key backs up the previous id and the second marks the backup as valid.
constexpr auto cachedId = "ThirdPartyID_cache", binding = "ThirdPartyID_binding";

// The providers that the login server knows.
void SetThirdPartyId(AuthUserBindInfo& info, const std::string& thirdPartyId) {
    // "Google^abc" fills google_id with "abc". An empty id or another provider, such as
    // "Line^xyz", leaves all four fields as they were.
    auto provider = VaskThirdPartyLogin::ProviderOf(thirdPartyId), id = VaskThirdPartyLogin::UserOf(thirdPartyId);
    if (provider == "Facebook") info.fb_id = id;
    if (provider == "Google") info.google_id = id;
    if (provider == "Apple") info.apple_id = id;
    if (provider == "Twitter") info.twitter_id = id;
}

std::string MaskedIds(const AuthUserBindInfo& info) {
    return Format("fb_id : {0}, google_id : {1}, apple_id : {2}, twitter_id : {3}", Masked(info.fb_id), Masked(info.google_id),
                  Masked(info.apple_id), Masked(info.twitter_id));
}

std::string ThirdPartyId() { return Preferences::GetText(VaskThirdPartyLogin::THIRD_PARTY_ID); }

}  // namespace

void VaskLoginManager::Init(Action<> onInit) {
    VaskThirdPartyLogin::Create();
    // A marker still set at this point belongs to a binding that never got its answer, so the
    // previous id comes back before the base class starts.
    CancelUpgrade();
    VaskGuestLoginManager::Init(std::move(onInit));
}

void VaskLoginManager::AddThirdPartyIds(AuthUserBindInfo& info, const char* operation) const {
    SetThirdPartyId(info, ThirdPartyId());
    LogInfo(Format("[NORVANE_THIRDPARTYSDK] {0} => AuthUserBindInfo : {1}", operation, MaskedIds(info)));
}

void VaskLoginManager::SwitchAccount(ResultCallback) { throw std::logic_error("SwitchAccount is not implemented"); }

void VaskLoginManager::LogoutAccount(Action<> onLogout) {
    VaskThirdPartyLogin::Finish();
    onLogout();
}

// An abandoned sign-in may have left the marker and its own id behind.
void VaskLoginManager::BeginUpgrade() {
    CancelUpgrade();
    // The backup is written before the marker, so a set marker implies a complete backup.
    Preferences::SetText(cachedId, ThirdPartyId());
    Preferences::SetInt(binding, 1);
}

void VaskLoginManager::CancelUpgrade() {
    if (!Preferences::GetInt(binding)) return;
    Preferences::SetText(VaskThirdPartyLogin::THIRD_PARTY_ID, Preferences::GetText(cachedId));
    // The marker goes last: if the program stops before this line, the next call simply restores
    // the same backup again.
    Preferences::Delete(binding);
}

void VaskLoginManager::UpgradeAccount(ResultCallback onUpgrade) {
    AuthUserBindInfo info;
    SetThirdPartyId(info, ThirdPartyId());
    UUpdateAccount change;
    change.commandLine("bind");
    change.fb_id(info.fb_id);
    change.google_id(info.google_id);
    change.apple_id(info.apple_id);
    change.twitter_id(info.twitter_id);
    change.thirdparty_id("");
    LogInfo(Format("[NORVANE_THIRDPARTYSDK] UpgradeAccount => UUpdateAccount : commandLine : bind, {0}", MaskedIds(info)));
    auto onResponse = [=, this](DUpdateAccount& response) {
        bool bound = response.Succeeded();
        LogInfo(bound ? "RequestAuthModify SUCCESS" : "RequestAuthModify Fail");
        // Without the marker CancelUpgrade does nothing, so this deletion is what makes the new id
        // permanent. Both branches finish before onUpgrade runs, so the callback already finds the
        // final id.
        if (bound) Preferences::Delete(binding);
        else CancelUpgrade();
        onUpgrade(bound ? "Success" : response.ReturnCode() == EReturnCodeCommon::REPEAT_BIND ? "Repeat" : "Fail");
    };
    ServerAPI::RequestModify(change, {this, onResponse});
}

}  // namespace game
