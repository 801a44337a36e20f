// Identifies the player to the login server by device id alone.
#pragma once
#include "framework/platform/login_manager.h"
#include "game/common.h"

namespace game {

class VaskGuestLoginManager : public ILoginManager {
public:
    static constexpr const char* KEY_DEVICE_ID = "NORVANE_DEVICE_ID";

    const AuthUserBindInfo& BindInfo() const override { return bindInfo; }

    void Init(Action<> onInit = {}) override;
    void CheckAccount(Action<const AuthUserCheck&> callback) override;
    void CreateAccount(Action<bool> onCreate) override;  // never calls back: the login creates the account
    void LoginAccount(Action<bool> onLogin) override;
    void LogoutAccount(Action<> onLogout) override { onLogout(); }
    void SwitchAccount(ResultCallback onSwitch) override;    // not supported: never calls back
    void UpgradeAccount(ResultCallback onUpgrade) override;  // likewise
    void DeleteAccount(ResultCallback onDelete) override;

protected:
    virtual const char* TypeName() const { return "VaskGuestLoginManager"; }
    virtual void AddThirdPartyIds(AuthUserBindInfo&, const char* /*operation*/) const {}

private:
    const AuthUserBindInfo& BuildBindInfo(const char* operation);

    std::string deviceId;
    AuthUserBindInfo bindInfo;
    AuthUserCheck userCheck;

public:
    // Unused interface (docs/architecture.md)
    const AuthUserCheck& UserCheck() const override { return userCheck; }
};

}  // namespace game
