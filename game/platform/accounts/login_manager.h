// Identifies the player to the login server by device id and, if present, third-party account.
#pragma once
#include "framework/net/auth_user.h"
#include "game/common.h"
#include "runtime/base/action.h"

namespace game {

ENUM(EUpgradeResult, Success, Repeat, Fail)

class VaskLoginManager : public Entity {
public:
    static constexpr const char* KEY_DEVICE_ID = "NORVANE_DEVICE_ID";

    const AuthUserBindInfo& BindInfo() const { return bindInfo; }  // as it was last sent
    const AuthUserCheck& UserCheck() const { return userCheck; }   // the last response

    void Init();  // must be called first
    void CheckAccount(Action<const AuthUserCheck&> callback);
    // Passes false if the server refuses; an error box then restarts the game.
    void LoginAccount(Action<bool> onLogin);
    void LogoutAccount(Action<> onLogout);

    // Binds a third-party account to this device's account. The new id is kept only once the server accepts it, even if the
    // program exits: between BeginUpgrade and the response the previous id is backed up.
    void BeginUpgrade();
    void UpgradeAccount(Action<EUpgradeResult> onUpgrade);
    void CancelUpgrade();

private:
    const AuthUserBindInfo& BuildBindInfo(const char* who);

    std::string deviceId;
    AuthUserBindInfo bindInfo;
    AuthUserCheck userCheck;
};

}  // namespace game
