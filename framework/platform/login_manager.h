// The interface through which screens log in and manage the account. The game provides the implementation.
#pragma once
#include <string>
#include "framework/core/service.h"
#include "framework/net/auth_user.h"
#include "runtime/base/action.h"

namespace Norvane {

class ILoginManager : public Entity {
public:
    using ResultCallback = Action<const std::string&>;

    virtual const AuthUserBindInfo& BindInfo() const = 0;  // as last sent; empty before the first check or login

    virtual void Init(Action<> onInit = {}) = 0;  // must be called first
    virtual void CheckAccount(Action<const AuthUserCheck&> callback) = 0;
    virtual void CreateAccount(Action<bool> onCreate) = 0;
    // Passes false if the server refuses; an error box then restarts the game.
    virtual void LoginAccount(Action<bool> onLogin) = 0;
    virtual void LogoutAccount(Action<> onLogout) = 0;
    virtual void SwitchAccount(ResultCallback onSwitch) = 0;
    // Call before the third-party sign-in that precedes UpgradeAccount, so that a failed binding can be undone.
    virtual void BeginUpgrade() {}
    // Binds the signed-in third-party account to this account. The result is "Success", "Repeat" or "Fail".
    virtual void UpgradeAccount(ResultCallback onUpgrade) = 0;
    // Call after the server has deleted the account. The result is "Success".
    virtual void DeleteAccount(ResultCallback onDelete) = 0;

    // Unused interface (docs/architecture.md)
    virtual const AuthUserCheck& UserCheck() const = 0;  // the last response to CheckAccount
};

}  // namespace Norvane
