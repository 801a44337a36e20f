#include "game/platform/accounts/login_manager.h"

#include "framework/core/utils/common_func.h"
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
void SetOutsideId(AuthUserBindInfo& info, const std::string& thirdPartyId) {
    auto provider = VaskThirdPartyLogin::ProviderOf(thirdPartyId), id = VaskThirdPartyLogin::UserOf(thirdPartyId);
    if (provider == "Facebook") info.fb_id = id;
    if (provider == "Google") info.google_id = id;
    if (provider == "Apple") info.apple_id = id;
    if (provider == "Twitter") info.twitter_id = id;
}

// A third-party id is a credential, so the log only shows which ones are set.
std::string Masked(const AuthUserBindInfo& info) {
    auto mask = [](const std::string& id) { return id.empty() ? "" : "***"; };
    return Format("fb_id : {0}, google_id : {1}, apple_id : {2}, twitter_id : {3}", mask(info.fb_id), mask(info.google_id),
                  mask(info.apple_id), mask(info.twitter_id));
}

std::string ThirdPartyId() { return Preferences::GetText(VaskThirdPartyLogin::THIRD_PARTY_ID); }

void EndInRestart(const char* messageId) { Game::ShowMessageBox(messageId, &Game::ReStart); }

}  // namespace

void VaskLoginManager::Init() {
    CancelUpgrade();
    deviceId = CommonFunc::GetIntGuidString(KEY_DEVICE_ID, true).guid;
}

const AuthUserBindInfo& VaskLoginManager::BuildBindInfo(const char* who) {
    bindInfo = AuthUserBindInfo(deviceId, "");
    SetOutsideId(bindInfo, ThirdPartyId());
    LogInfo(Format("[NORVANE_THIRDPARTYSDK] {0} => AuthUserBindInfo : {1}", who, Masked(bindInfo)));
    return bindInfo;
}

void VaskLoginManager::CheckAccount(Action<const AuthUserCheck&> callback) {
    ServerAPI::RequestCheck(BuildBindInfo("CheckAccount"), {this, [=, this](const AuthUserCheck& check) {
                                                                userCheck = check;
                                                                LogInfo(Format("Account:{0}", check.hasAccount));
                                                                LogInfo(Format("Character:{0}", check.hasCharacter));
                                                                callback(check);
                                                            }});
}

void VaskLoginManager::LoginAccount(Action<bool> onLogin) {
    auto onResponse = [=](const AuthUserInfo& login) {
        bool in = login.status == int(EReturnCodeCommon::RETURN_SUCCESS);
        bool suspended = login.status == int(EReturnCodeCommon::ACCOUNT_INVALID);
        LogInfo(in ? "Login Success" : suspended ? "帳號失效(停權)" : Format("Login Fail: {0}", login.status));
        if (!in) EndInRestart(suspended ? "2053" : "api_500");
        onLogin(in);
    };
    ServerAPI::RequestLogin(BuildBindInfo("LoginAccount"), {this, onResponse});
}

void VaskLoginManager::LogoutAccount(Action<> onLogout) {
    LogInfo("[NORVANE_THIRDPARTYSDK] VaskThirdPartyLogin Finish.");
    VaskThirdPartyLogin::LogOutAll();
    onLogout();
}

// An abandoned sign-in may have left the marker and its own id behind.
void VaskLoginManager::BeginUpgrade() {
    CancelUpgrade();
    Preferences::SetText(cachedId, ThirdPartyId());
    Preferences::SetInt(binding, 1);
}

void VaskLoginManager::CancelUpgrade() {
    if (!Preferences::GetInt(binding)) return;
    Preferences::SetText(VaskThirdPartyLogin::THIRD_PARTY_ID, Preferences::GetText(cachedId));
    Preferences::Delete(binding);
}

void VaskLoginManager::UpgradeAccount(Action<EUpgradeResult> onUpgrade) {
    AuthUserBindInfo info;
    SetOutsideId(info, ThirdPartyId());
    UUpdateAccount change;
    change.commandLine("bind");
    change.fb_id(info.fb_id);
    change.google_id(info.google_id);
    change.apple_id(info.apple_id);
    change.twitter_id(info.twitter_id);
    change.thirdparty_id("");
    LogInfo(Format("[NORVANE_THIRDPARTYSDK] UpgradeAccount => UUpdateAccount : commandLine : bind, {0}", Masked(info)));
    auto onResponse = [=, this](DUpdateAccount& response) {
        auto code = response.ReturnCode();
        bool bound = code == EReturnCodeCommon::RETURN_SUCCESS;
        LogInfo(bound ? "RequestAuthModify SUCCESS" : "RequestAuthModify Fail");
        if (bound) Preferences::Delete(binding);
        else CancelUpgrade();
        onUpgrade(bound                                    ? EUpgradeResult::Success
                  : code == EReturnCodeCommon::REPEAT_BIND ? EUpgradeResult::Repeat
                                                           : EUpgradeResult::Fail);
    };
    ServerAPI::RequestModify(change, {this, onResponse});
}

}  // namespace game
