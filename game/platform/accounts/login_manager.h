// Who the player is to the login server: this device, and the outside account if there is one.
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
    const AuthUserCheck& UserCheck() const { return userCheck; }   // the last answer

    void Init();  // before all others
    void CheckAccount(Action<const AuthUserCheck&> callback);
    // False if the server refuses; then a box says so, which restarts the game.
    void LoginAccount(Action<bool> onLogin);
    void LogoutAccount(Action<> onLogout);

    // Gives the account of this device to an outside one. The id that is signed in meanwhile counts only once the server has
    // agreed, however the program ends: between BeginUpgrade and its answer the earlier one is kept.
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
