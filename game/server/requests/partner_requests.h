// Logins, log reports and purchases by way of partners. Those without a number are posted as forms.
#pragma once
#include "framework/net/iap_platform.h"
#include "game/server/requests/u_base.h"

namespace game {

// Unused interface (docs/architecture.md)
struct USelvarLogin : UBase {
    // Shares its mode with the other requests here that are posted as forms, so the mode cannot
    // tell them apart.
    USelvarLogin() : UBase(MessageMode::U_CHECK_VERSION) {}
    PARAM(0, selvarUid, std::string)
    PARAM(1, token, std::string)
};

// Has the same places as UOneStoreIAPBuy and UGalaxyIAPBuy; the mode is what separates them.
struct USelvarIAPBuy : UBase {
    USelvarIAPBuy() : UBase(MessageMode::U_SELVAR_IAP_BUY) {}
    PARAM(0, Platform, EIAPPlatform)
    PARAM(1, MallId, int)
    PARAM(2, ProductId, std::string)
};

// Mirrors UBuyProductWithCoins, with MallId and Amount at the same places but a mode of its own.
struct UBuyProductWithGold : UBase {
    UBuyProductWithGold() : UBase(MessageMode::U_BUY_PRODUCT_WITH_GOLD) {}
    PARAM(0, MallId, int)
    PARAM(1, Amount, int)
};

// Unused interface (docs/architecture.md)
struct UQihooLogin : UBase {
    UQihooLogin() : UBase(MessageMode::U_CHECK_VERSION) {}
    PARAM(0, qihooUserId, std::string)
    PARAM(1, token, std::string)
};

// Both parameters are text, so the list must already be serialized when it is set.
struct UQihooLog : UBase {
    UQihooLog() : UBase(MessageMode::U_CHECK_VERSION) {}
    PARAM(0, list, std::string)
    PARAM(1, sign, std::string)
};

// The timestamp is text too, so it is passed on exactly as the caller formatted it.
struct ULoginCheck : UBase {
    ULoginCheck() : UBase(MessageMode::U_CHECK_VERSION) {}
    PARAM(0, uid, std::string)
    PARAM(1, timestamp, std::string)
    PARAM(2, sign, std::string)
    PARAM(3, guest_uid, std::string)
};

// Carries no platform, so MallId and ProductId sit one place lower than in the other purchase
// requests of this header. Copying the numbering from one of those would put each value under the
// wrong key.
struct UZavAdoIAPBuy : UBase {
    UZavAdoIAPBuy() : UBase(MessageMode::U_ONESDK_IAP_BUY) {}
    PARAM(0, MallId, int)
    PARAM(1, ProductId, std::string)
};

struct UOneStoreIAPBuy : UBase {
    UOneStoreIAPBuy() : UBase(MessageMode::U_ONESTORE_IAP_BUY) {}
    PARAM(0, Platform, EIAPPlatform)
    PARAM(1, MallId, int)
    PARAM(2, ProductId, std::string)
};

// The fields differ from those of UGalaxyCheckTicket beyond place 0: here place 1 is the package
// name, there the purchase id.
struct UOneStoreCheckTicket : UBase {
    UOneStoreCheckTicket() : UBase(MessageMode::U_ONESTORE_CHECK_TICKET) {}
    PARAM(0, Ticket, std::string)
    PARAM(1, PackageName, std::string)
    PARAM(2, ProductId, std::string)
    PARAM(3, PurchaseToken, std::string)
};

struct UGalaxyIAPBuy : UBase {
    UGalaxyIAPBuy() : UBase(MessageMode::U_GALAXY_IAP_BUY) {}
    PARAM(0, Platform, EIAPPlatform)
    PARAM(1, MallId, int)
    PARAM(2, ProductId, std::string)
};

// Identifies the purchase by ticket and purchase id alone, without platform or product.
struct UGalaxyCheckTicket : UBase {
    UGalaxyCheckTicket() : UBase(MessageMode::U_GALAXY_CHECK_TICKET) {}
    PARAM(0, Ticket, std::string)
    PARAM(1, PurchaseId, std::string)
};

}  // namespace game
