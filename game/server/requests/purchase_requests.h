// Summons, shops and the steps of a store purchase.
#pragma once
#include "framework/net/iap_platform.h"
#include "game/server/requests/u_base.h"

namespace game {

// Flag is an int, not a bool, and is sent as a number.
struct UBuyGacha : UBase {
    UBuyGacha() : UBase(MessageMode::U_BUY_GACHA) {}
    PARAM(0, GachaId, int)
    PARAM(1, BuyCount, int)
    PARAM(2, Flag, int)  // 1 for the discounted single draw
};

// Index starts at 1, so a caller holding a position in a vector must add one: the first entry, at
// 0, is sent as 1.
struct UBuyItem : UBase {
    UBuyItem() : UBase(MessageMode::U_BUY_ITEM) {}
    PARAM(0, ShopId, int)
    PARAM(1, Index, int)  // counted from 1
    PARAM(2, Amount, int)
};

// Names the product before there is a ticket; UBuyProductCheckTicket later carries the ticket but
// neither MallId nor ProductId. The platform is sent as its number, for example 8 for GALAXYSTORE.
struct UBuyProductWithIAP : UBase {
    UBuyProductWithIAP() : UBase(MessageMode::U_BUY_PRODUCT_WITH_IAP) {}
    PARAM(0, Platform, EIAPPlatform)
    PARAM(1, MallId, int)
    PARAM(2, ProductId, std::string)
};

// Options is a single text, so a structured payload has to be serialized before it is set.
struct UBuyProductCheckTicket : UBase {
    UBuyProductCheckTicket() : UBase(MessageMode::U_BUY_PRODUCT_CHECK_TICKET) {}
    PARAM(0, Platform, EIAPPlatform)
    PARAM(1, Ticket, std::string)
    PARAM(2, Options, std::string)  // the payload of the store's receipt
};

struct UBuyProductWithCoins : UBase {
    UBuyProductWithCoins() : UBase(MessageMode::U_BUY_PRODUCT_WITH_COINS) {}
    PARAM(0, MallId, int)
    PARAM(1, Amount, int)
};

struct UGetContractGift : UBase {
    UGetContractGift() : UBase(MessageMode::U_GET_CONTRACT_GIFT) {}
    PARAM(0, MallId, int)
};

// Has the same content as UIapProductSupply, so choosing the wrong class compiles and differs only
// in the mode sent.
struct UCheckIAP : UBase {
    UCheckIAP() : UBase(MessageMode::U_CHECK_IAP) {}
    PARAM(0, Platform, EIAPPlatform)
    PARAM(1, Ticket, std::string)
};

struct UIapProductSupply : UBase {
    UIapProductSupply() : UBase(MessageMode::U_IAP_PRODUCT_SUPPLY) {}
    PARAM(0, Platform, EIAPPlatform)
    PARAM(1, Ticket, std::string)
};

// RewardId has the same place and type as in UReceiveClanReward, but the mode makes it a different
// request.
struct UGetPackageReward : UBase {
    UGetPackageReward() : UBase(MessageMode::U_GET_PACKAGE_REWARD) {}
    PARAM(0, RewardId, int)
};

}  // namespace game
