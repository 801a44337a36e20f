#include "game/platform/accounts/guest_login_manager.h"

#include "framework/core/utils/common_func.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"
#include "runtime/base/format.h"
#include "runtime/base/log.h"

namespace game {

void VaskGuestLoginManager::Init(Action<> onInit) {
    deviceId = CommonFunc::GetIntGuidString(KEY_DEVICE_ID, true).guid;
    onInit();
}

const AuthUserBindInfo& VaskGuestLoginManager::BuildBindInfo(const char* operation) {
    bindInfo = AuthUserBindInfo(deviceId, "");
    AddThirdPartyIds(bindInfo, operation);
    return bindInfo;
}

void VaskGuestLoginManager::CheckAccount(Action<const AuthUserCheck&> callback) {
    auto onResponse = [=, this](const AuthUserCheck& check) {
        userCheck = check;
        LogInfo(Format("Account:{0}", check.hasAccount));
        LogInfo(Format("Character:{0}", check.hasCharacter));
        callback(check);
    };
    ServerAPI::RequestCheck(BuildBindInfo("CheckAccount"), {this, onResponse});
}

void VaskGuestLoginManager::CreateAccount(Action<bool>) {
    LogInfo("Vask CreateAccount is merged with login account, use LoginAccount instead");
}

void VaskGuestLoginManager::LoginAccount(Action<bool> onLogin) {
    auto onResponse = [=](const AuthUserInfo& login) {
        bool isSuccess = login.status == int(EReturnCodeCommon::RETURN_SUCCESS);
        bool isSuspended = login.status == int(EReturnCodeCommon::ACCOUNT_INVALID);
        // "The account is suspended"
        LogInfo(isSuccess ? "Login Success" : isSuspended ? "帳號失效(停權)" : Format("Login Fail: {0}", login.status));
        // "This account cannot be used", "The server did not respond"
        if (!isSuccess) Game::ShowMessageBox(isSuspended ? "2053" : "api_500", &Game::ReStart);
        onLogin(isSuccess);
    };
    ServerAPI::RequestLogin(BuildBindInfo("LoginAccount"), {this, onResponse});
}

// "Cannot switch accounts"
void VaskGuestLoginManager::SwitchAccount(ResultCallback) { LogInfo(Format("{0} 不提供切換帳號功能", TypeName())); }
// "Cannot upgrade accounts"
void VaskGuestLoginManager::UpgradeAccount(ResultCallback) { LogInfo(Format("{0} 不提供升級帳號功能", TypeName())); }

void VaskGuestLoginManager::DeleteAccount(ResultCallback onDelete) {
    LogInfo(Format("{0} 刪除帳號不做額外動作", TypeName()));  // deleting needs no further step
    onDelete("Success");
}

}  // namespace game
