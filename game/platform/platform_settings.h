// Selects the edition's login and purchase managers: DefaultRes/Settings/PlatformSettings.json.
#pragma once
#include "game/common.h"
#include "runtime/base/enumeration.h"

namespace game {

struct PlatformSettings {
    INNER_ENUM(Login, ThirdParty, Guest)
    INNER_ENUM(Purchases, Store, Empty, SelvarGold)

    Login login = Login::ThirdParty;
    Purchases purchases = Purchases::Store;
    FIELDS(login, purchases)

    static PlatformSettings Load();  // the defaults if there is no file
    std::unique_ptr<ILoginManager> CreateLoginManager() const;
    std::unique_ptr<IIAPManager> CreateIAPManager() const;
};

}  // namespace game
