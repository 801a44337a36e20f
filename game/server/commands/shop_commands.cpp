// Commands for summons, in-game shops, and real-money purchases through the main and partner stores.
#include "framework/core/prompt/prompt_manager.h"
#include "game/platform/analytics/event_log.h"
#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/belongings/player_item_inventory.h"
#include "game/player/records/progress/player_records.h"
#include "game/server/command.h"
#include "game/server/commands/refusals.h"
#include "game/server/merge.h"
#include "game/server/records/return_code_custom.h"
#include "game/server/requests/partner_requests.h"
#include "game/server/requests/purchase_requests.h"
#include "game/server/responses/gacha_responses.h"
#include "game/server/responses/purchase_responses.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"
#include "game/tables/game_table.h"
#include "game/tables/growth/item_table.h"

#include <algorithm>

namespace game {
namespace {

using enum EReturnCodeCustom;

PlayerPurchaseData* Purchases() { return merge::Into(merge::Player().purchase); }

void Pass(const UnlockData& unlocked) {
    auto* records = merge::Into(merge::Player().records);
    if (auto* pass = records ? records->eventPassMap.Find(unlocked.groupId) : nullptr) pass->buyPass = unlocked.buyPass;
}

void Product(const ProductResponse& response) {
    if (auto* purchases = Purchases()) {
        for (auto& [product, contracts] : response.ContractMap) purchases->contractMap[product] = contracts;
        if (response.mallLimitMap) purchases->UpdateMallLimitMap(*response.mallLimitMap);
        if (response.MallMap) purchases->UpdateMallMap(*response.MallMap);
    }
    merge::Items(response.Items);  // after the purchase: the home screen then shows what is still offered
    if (response.UnlockMap) Pass(*response.UnlockMap);
    merge::Mails(response.DiffMailData);
}

void ReportPurchase(int mallId) { Game::EventLogProcessor().SendEvent(EventLogPoint::MallPurchased, std::to_string(mallId)); }

void CheckMall() {
    Game::PromptMallFreeProduct.UpdateAllNodes(false);
    Game::PromptManager().CheckNode("martRecommend");
}

void CashTotals(int sum, int charge, int purchase) {
    auto* purchases = Purchases();
    if (!purchases) return;
    purchases->UpdateCashSum(sum);
    purchases->UpdateCashCharge(charge);
    purchases->UpdateCashPurchase(purchase);
}

// Converts items with their new totals into the amounts gained.
ChangedItems Received(const ChangedItems& items) {
    ChangedItems received;
    auto* held = merge::Into(merge::Player().items);
    if (!held) return received;
    for (auto& item : items) {
        bool isWeapon = GameTable::ItemData(item->itemId)->IsWeapon();  // weapons do not stack
        auto before = std::ranges::find_if(
            held->itemList, [&](auto& other) { return isWeapon ? other->uid == item->uid : other->itemId == item->itemId; });
        bool isNew = before == held->itemList.end();
        auto amount = item->amount - (isNew ? 0 : (*before)->amount);
        if (amount < 1) continue;
        auto gain = MakeShared<PlayerItemData>(*item);
        gain->amount = amount;
        if (!isNew) gain->bind.clear();
        received.push_back(gain);
    }
    return received;
}

AnyCommand::Codes With(AnyCommand::Codes codes, const CodeRow& more) {
    codes.push_back(more);
    return codes;
}

// Initialised before the commands below, which copy them.
const AnyCommand::Codes orderRefused{
    refusals::notForSale,
    refusals::notUnlocked,
    {IAP_PRODCUT_ID_ERROR, action::MessageBox("3554")}},  // "This product is not for sale at the moment"
    // "Your last purchase is still being delivered"
    orderRefusedOrOpen = With(orderRefused, {IAP_SUPPLY_YET, action::MessageBox("504")}),
    // "The store could not verify this receipt", "The receipt could not be confirmed"
    ticketRefused{{IAP_NOTFOUND_TICKET, action::MessageBox("344")}, {IAP_STATUS_FAIL, action::MessageBox("3556")}},
    // The caller then orders a new ticket, or keeps the payment for its player.
    ticketReplaced{
        {IAP_NOTFOUND_TICKET, action::CallBack},
        {IAP_USERID_ERROR, action::CallBack},
        {IAP_STATUS_FAIL, action::MessageBox("3556")}};

}  // namespace

const Command<UBuyGacha, DBuyGacha> ServerAPI::RequestBuyGacha{
    [](auto&, auto& response) {
        merge::Items(response.Items);
        merge::Cards(response.Cards);
        if (auto* purchases = Purchases()) {
            if (response.gachaGuarMap) purchases->UpdateGachaGuraMap(*response.gachaGuarMap);
            if (response.gachaFreeMap) purchases->UpdateGachaFreeMap(*response.gachaFreeMap);
            purchases->UpdateGachaBonusMap(response.gachaBonusMap);
            purchases->UpdateGachaDiscountMap(response.gachaDiscountMap);
        }
        merge::Mails(response.DiffMailData);
        merge::HighestScore(response.corpsScore);
        merge::CurrentScore(response.corpsScore);
    },
    {refusals::notEnoughItems, refusals::notForSale}};

const Command<UBuyItem, DBuyItem> ServerAPI::RequestBuyItem{
    [](auto&, auto& response) {
        merge::Items(response.Items);
        merge::Cards(response.Cards);
        if (auto* purchases = response.mallLimitMap ? Purchases() : nullptr)
            purchases->UpdateMallLimitMap(*response.mallLimitMap);
        merge::Items(response.Minus);
    },
    {{LIMIT_ERROR, action::MessageBox("381", ResponseAction::Immediately)},  // "You have reached the purchase limit"
     refusals::notEnoughItems,
     refusals::notUnlocked,
     {ITEM_ADD_ERROR, action::MessageBox("2010", ResponseAction::Immediately)}}};  // "You cannot hold any more of these"

const Command<UBuyProductWithCoins, DBuyProductWithCoins> ServerAPI::RequestBuyProductWithCoins{
    [](auto& request, auto& response) {
        ReportPurchase(request.MallId());
        Product(response);
        CheckMall();
    },
    {{NOT_ENOUGH_ITEM_ERROR, action::MessageBox("1517", ResponseAction::Immediately)},  // "You cannot afford this"
     {PRODUCT_NOT_SALE, action::MessageBox("1514", ResponseAction::Immediately)},       // "This is no longer for sale"
     refusals::notUnlocked}};

const Command<UGetContractGift, DGetContractGift> ServerAPI::RequestGetContractGift{
    [](auto& request, auto& response) {
        merge::Items(response.Items);
        merge::Cards(response.Cards);
        if (auto* purchases = response.ContractData ? Purchases() : nullptr)
            purchases->UpdateContractData(request.MallId(), response.ContractIndex, *response.ContractData);
        merge::Mails(response.DiffMailData);
    },
    {{CONTRACT_NOT_FOUND, action::MessageBox("2049", ResponseAction::Never)}}};  // "This subscription has ended"

const Command<UGetPackageReward, DGetPackageReward> ServerAPI::RequestGetPackageReward{
    [](auto&, auto& response) {
        merge::Items(response.Items);
        merge::Mails(response.DiffMailData);
        merge::FirstPackage(response.Package);
    },
    {refusals::alreadyReceived}};

// A store purchase takes three commands: place the order, verify the receipt, deliver the goods.
const Command<UBuyProductWithIAP, DBuyProductWithIAP> ServerAPI::RequestBuyProductWithIAP{
    nullptr, orderRefusedOrOpen, Indicator::Purchase};
const Command<UBuyProductCheckTicket, DBuyProductCheckTicket> ServerAPI::RequestBuyProductCheckTicket{
    nullptr, ticketReplaced, Indicator::Purchase};
const Command<UIapProductSupply, DIapProductSupply> ServerAPI::RequestIapProductSupply{
    [](auto&, auto& response) {
        response.DiffItems = Received(response.Items);
        CashTotals(response.cashSum, response.CashCharge, response.CashPurchase);
        merge::FirstPackage(response.Package);
        Product(response);
    },
    ticketRefused, Indicator::Purchase};

const Command<UCheckIAP, DCheckIAP> ServerAPI::RequestCheckIAP{[](auto&, auto& response) {
    if (auto* purchases = Purchases()) {
        if (response.ContractMap) purchases->UpdateContractMap(*response.ContractMap);
        if (response.MallLimitMap) purchases->UpdateMallLimitMap(*response.MallLimitMap);
        if (response.MallMap) purchases->UpdateMallMap(*response.MallMap);
    }
    for (auto& unlocked : response.UnlockList) Pass(unlocked);
    merge::Mails(response.MailMap);
    CashTotals(response.CashSum, response.CashCharge, response.CashPurchase);
}};

const Command<UBuyProductWithGold, DBuyProductWithGold> ServerAPI::RequestBuyProductWithGold{
    [](auto& request, auto& response) {
        ReportPurchase(request.MallId());
        merge::FirstPackage(response.Package);
        Product(response);
        CheckMall();
    },
    {{NOT_ENOUGH_ITEM_ERROR, action::MessageBox("1517")},  // "You cannot afford this"
     refusals::notForSale,
     refusals::notUnlocked},
    Indicator::Purchase};

const Command<USelvarIAPBuy, DBuyProductWithIAP> ServerAPI::RequestSelvarIAPBuy{nullptr, orderRefused, Indicator::Purchase};
const Command<UZavAdoIAPBuy, DBuyProductWithIAP> ServerAPI::RequestOneSdkIAPBuy{nullptr, orderRefused};
const Command<UOneStoreIAPBuy, DBuyProductWithIAP> ServerAPI::RequestOneStoreIAPBuy{nullptr, orderRefusedOrOpen};
const Command<UGalaxyIAPBuy, DBuyProductWithIAP> ServerAPI::RequestGalaxyIAPBuy{nullptr, orderRefusedOrOpen};
const Command<UOneStoreCheckTicket, DBuyProductCheckTicket> ServerAPI::RequestOneStoreCheckTicket{nullptr, ticketRefused};
const Command<UGalaxyCheckTicket, DBuyProductCheckTicket> ServerAPI::RequestGalaxyCheckTicket{nullptr, ticketRefused};

}  // namespace game
