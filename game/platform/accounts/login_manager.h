// Identifies the player to the login server by device id and, if present, third-party account.
#pragma once
#include "game/platform/accounts/guest_login_manager.h"

namespace game {

class VaskLoginManager : public VaskGuestLoginManager {
public:
    void Init(Action<> onInit = {}) override;
    void LogoutAccount(Action<> onLogout) override;
    void SwitchAccount(ResultCallback onSwitch) override;  // not supported: throws

    // The new id is kept only once the server accepts it, even if the program exits: between BeginUpgrade and the response the
    // previous id is backed up.
    void BeginUpgrade() override;
    void UpgradeAccount(ResultCallback onUpgrade) override;

private:
    const char* TypeName() const override { return "VaskLoginManager"; }
    void AddThirdPartyIds(AuthUserBindInfo& info, const char* operation) const override;
    void CancelUpgrade();
};

}  // namespace game
