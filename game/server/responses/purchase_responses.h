// Responses to shop and real-money purchase commands.
#pragma once
#include "game/player/records/belongings/player_purchase_data.h"
#include "game/server/responses/d_base.h"

namespace game {

// Whether an event pass is bought.
struct UnlockData {
    int groupId = 0;
    bool buyPass = false;
    FIELDS(groupId, buyPass)
};

using ContractLists = OrderedMap<int, std::vector<ContractData>>;  // by product
using MallLimits = OrderedMap<std::string, int>;

struct DBuyItem : DBase {
    DBuyItem() : DBase(MessageMode::D_BUY_ITEM) {}
    ChangedItems Items;
    ChangedCards Cards;
    ChangedItems Minus;  // the items spent
    // Maybe tells a map that was not sent from one that was sent empty; check for presence before
    // reading it.
    Maybe<MallLimits> mallLimitMap;
    Maybe<Amounts> DiffItems, DiffCards;
    bool armReplace = false;  // equipment was replaced: notify the player first
    // A bare member is sent under its own name and a pair gives another key, so Items travels as
    // "items" while DiffItems keeps its capital. Renaming a bare member therefore changes the
    // message format.
    FIELDS(BASE(DBase), (Items, "items"), (Cards, "cards"), (Minus, "minus"), mallLimitMap, DiffItems, DiffCards, armReplace)
};

// The order that the store's payment belongs to.
struct DBuyProductWithIAP : DBase {
    DBuyProductWithIAP() : DBase(MessageMode::D_BUY_PRODUCT_WITH_IAP) {}
    std::string Ticket, MallId;
    std::string Pid;  // the product's id in the store
    FIELDS(BASE(DBase), (Ticket, "ticket"), (MallId, "mallId"), (Pid, "pid"))
};

struct DBuyProductCheckTicket : DBase {
    DBuyProductCheckTicket() : DBase(MessageMode::D_BUY_PRODUCT_CHECK_TICKET) {}
    // Starts false, so a response that lacks the field does not pass for a verified ticket.
    bool verify = false;
    FIELDS(BASE(DBase), verify)
};

// The shared fields of product purchases.
struct ProductResponse : DBase {
    ChangedItems Items;
    ContractLists ContractMap;
    Maybe<MallLimits> mallLimitMap;
    Maybe<OrderedMap<int, int>> MallMap;  // all purchases by product
    Maybe<UnlockData> UnlockMap;
    ChangedMails DiffMailData;
    // Derived responses pull these fields in with BASE(ProductResponse), so a field added here
    // reaches the coin, gold and supply responses but not DCheckIAP, which lists its own copies.
    FIELDS(BASE(DBase), (Items, "items"), (ContractMap, "contractMap"), mallLimitMap, (MallMap, "mallMap"),
           (UnlockMap, "unlockMap"), DiffMailData)

protected:
    using DBase::DBase;
};

struct DBuyProductWithCoins : ProductResponse {
    DBuyProductWithCoins() : ProductResponse(MessageMode::D_BUY_PRODUCT_WITH_COINS) {}
    // Optional here, whereas DBuyProductWithGold has plain Amounts that are just empty if nothing
    // was sent.
    Maybe<Amounts> DiffItems;
    FIELDS(BASE(ProductResponse), DiffItems)
};

struct DBuyProductWithGold : ProductResponse {
    DBuyProductWithGold() : ProductResponse(MessageMode::D_BUY_PRODUCT_WITH_GOLD) {}
    int cashSum = 0, CashCharge = 0, CashPurchase = 0;
    Amounts DiffItems;
    // An int here, whereas DBuyProductWithIAP carries MallId as a string, so the two need a
    // conversion to be compared.
    int mallId = 0;
    Maybe<PackageData> Package;
    FIELDS(BASE(ProductResponse), cashSum, (CashCharge, "cashCharge"), (CashPurchase, "cashPurchase"), (DiffItems, "diffItems"),
           mallId, (Package, "firstPackage"))
};

// Reports a single contract instead of the whole lists. No field names the product, so whoever
// applies ContractIndex must know it from the request.
struct DGetContractGift : DBase {
    DGetContractGift() : DBase(MessageMode::D_GET_CONTRACT_GIFT) {}
    ChangedItems Items;
    Amounts DiffItems;
    ChangedCards Cards;
    int ContractIndex = 0;  // which of the product's contracts has changed
    // Written with its namespace because the member takes the type's name inside the struct.
    Maybe<game::ContractData> ContractData;
    ChangedMails DiffMailData;
    FIELDS(BASE(DBase), (Items, "items"), DiffItems, (Cards, "cards"), (ContractIndex, "contractIndex"),
           (ContractData, "contractData"), (DiffMailData, "diffMailData"))
};

struct DCheckIAP : DBase {
    DCheckIAP() : DBase(MessageMode::D_CHECK_IAP) {}
    bool Status = false;
    int CashSum = 0, CashCharge = 0, CashPurchase = 0;
    Maybe<OrderedMap<int, int>> MallMap;
    Maybe<MallLimits> MallLimitMap;
    Maybe<ContractLists> ContractMap;  // all of the player's contracts
    ChangedMails MailMap;
    // A list, whereas ProductResponse has room for a single unlock, so one check can report
    // several passes at once.
    std::vector<UnlockData> UnlockList;
    FIELDS(BASE(DBase), Status, (CashSum, "cashSum"), (CashCharge, "cashCharge"), (CashPurchase, "cashPurchase"),
           (MallMap, "mallMap"), (MallLimitMap, "mallLimitMap"), (ContractMap, "contractMap"), (MailMap, "mailMap"),
           (UnlockList, "unlockList"))
};

struct DIapProductSupply : ProductResponse {
    DIapProductSupply() : ProductResponse(MessageMode::D_IAP_PRODUCT_SUPPLY) {}
    int cashSum = 0, CashCharge = 0, CashPurchase = 0;
    ChangedItems DiffItems;  // the amounts gained; computed by the client
    int mallId = 0;
    Maybe<PackageData> Package;
    // Unread takes the place of a key: DiffItems is not taken from the response, unlike in
    // DBuyProductWithGold, where the server sends it as "diffItems".
    FIELDS(BASE(ProductResponse), cashSum, (CashCharge, "cashCharge"), (CashPurchase, "cashPurchase"), (DiffItems, Unread),
           mallId, (Package, "firstPackage"))
};

struct DGetPackageReward : DBase {
    DGetPackageReward() : DBase(MessageMode::D_GET_PACKAGE_REWARD) {}
    ChangedItems Items;
    Amounts RewardUi;
    ChangedMails DiffMailData;
    Maybe<PackageData> Package;
    FIELDS(BASE(DBase), (Items, "items"), RewardUi, (DiffMailData, "diffMailData"), (Package, "firstPackage"))
};

}  // namespace game
