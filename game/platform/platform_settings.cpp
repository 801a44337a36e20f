#include "game/platform/platform_settings.h"

#include "game/platform/accounts/login_manager.h"
#include "game/platform/purchases/iap_manager.h"
#include "game/platform/purchases/storeless_iap_managers.h"
#include "runtime/base/type.h"
#include "runtime/content/record.h"

namespace game {

REGISTER(PlatformSettings)

PlatformSettings PlatformSettings::Load() { return BuiltInOrDefault<PlatformSettings>("DefaultRes/Settings/PlatformSettings"); }

std::unique_ptr<ILoginManager> PlatformSettings::CreateLoginManager() const {
    if (login == Login::Guest) return std::make_unique<VaskGuestLoginManager>();
    return std::make_unique<VaskLoginManager>();
}

std::unique_ptr<IIAPManager> PlatformSettings::CreateIAPManager() const {
    switch (purchases) {
        case Purchases::Empty: return std::make_unique<VaskEmptyIAPManager>();
        case Purchases::SelvarGold: return std::make_unique<SelvarGoldIAPManager>();
        default: return std::make_unique<VaskIAPManager>();
    }
}

}  // namespace game
