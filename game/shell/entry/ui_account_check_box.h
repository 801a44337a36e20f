// A window reserved for account handling. This edition does not open it, and its operations have no effect.
#pragma once
#include "game/ui/screen.h"

namespace game {

// Unused interface (docs/architecture.md)
class UIAccountCheckBox : public UICanvasBase {
    COMPONENT(UIAccountCheckBox, UICanvasBase)
    FIELDS()
    METHODS(UpgradeAccount, SwitchAccount, DeleteAccount)

public:
    static constexpr const char* AssetName = "ui_account_checkBox";

    void UpgradeAccount() {}
    void SwitchAccount() {}
    void DeleteAccount() {}

    AuthUserCheck authUserCheck;
    bool isLoginSuccess = false;
};

}  // namespace game
