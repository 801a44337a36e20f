// Summons, the game's shops, and what is bought for money, by way of the main stores and partners alike.
#include "framework/core/prompt/prompt_manager.h"
#include "game/platform/analytics/event_log.h"
#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/belongings/player_item_inventory.h"
#include "game/player/records/progress/player_records.h"
#include "game/server/command.h"
#include "game/server/merge.h"
#include "game/server/records/return_code_custom.h"
#include "game/server/responses/gacha_responses.h"
#include "game/server/responses/purchase_responses.h"
#include "game/server/requests/partner_requests.h"
#include "game/server/requests/purchase_requests.h"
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

void Product(const ProductReply& answer) {
    merge::Items(answer.Items);
    if (auto* purchases = Purchases()) {
        for (auto& [product, contracts] : answer.ContractMap) purchases->contractMap[product] = contracts;
        if (answer.mallLimitMap) purchases->UpdateMallLimitMap(*answer.mallLimitMap);
        if (answer.MallMap) purchases->UpdateMallMap(*answer.MallMap);
    }
    if (answer.UnlockMap) Pass(*answer.UnlockMap);
    merge::Mails(answer.DiffMailData);
    merge::Career(answer);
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

// What the player has not held yet, of items with their new amounts.
ChangedItems Received(const ChangedItems& items) {
    ChangedItems received;
    auto* held = merge::Into(merge::Player().items);
    if (!held) return received;
    for (auto& item : items) {
        bool isWeapon = GameTable::ItemData(item->itemId)->IsWeapon();  // each of them is an item of its own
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
    {PRODUCT_NOT_SALE, ending::Box("1514")},
    {MALL_CONDITION_ERROR, ending::Box("3671")},
    {IAP_PRODCUT_ID_ERROR, ending::Box("3554")}},
    orderRefusedOrOpen = With(orderRefused, {IAP_SUPPLY_YET, ending::Box("504")}),
    ticketRefused{{IAP_NOTFOUND_TICKET, ending::Box("344")}, {IAP_STATUS_FAIL, ending::Box("3556")}};

}  // namespace

const Command<UBuyGacha, DBuyGacha> ServerAPI::RequestBuyGacha{
    [](auto&, auto& answer) {
        merge::Items(answer.Items);
        merge::Cards(answer.Cards);
        if (auto* purchases = Purchases()) {
            if (answer.gachaGuarMap) purchases->UpdateGachaGuraMap(*answer.gachaGuarMap);
            if (answer.gachaFreeMap) purchases->UpdateGachaFreeMap(*answer.gachaFreeMap);
            purchases->UpdateGachaBonusMap(answer.gachaBonusMap);
            purchases->UpdateGachaDiscountMap(answer.gachaDiscountMap);
        }
        merge::Mails(answer.DiffMailData);
        merge::Career(answer);
        merge::ItemCollection(answer);
        merge::CardCollection(answer);
        merge::HighestScore(answer.corpsScore);
        merge::CurrentScore(answer.corpsScore);
    },
    {{NOT_ENOUGH_ITEM_ERROR, ending::Box("326")}, {PRODUCT_NOT_SALE, ending::Box("1514")}}};

const Command<UBuyItem, DBuyItem> ServerAPI::RequestBuyItem{
    [](auto&, auto& answer) {
        merge::Items(answer.Items);
        merge::Cards(answer.Cards);
        if (auto* purchases = answer.mallLimitMap ? Purchases() : nullptr) purchases->UpdateMallLimitMap(*answer.mallLimitMap);
        merge::Career(answer);
        merge::ItemCollection(answer);
        merge::CardCollection(answer);
        merge::Items(answer.Minus);
    },
    {{LIMIT_ERROR, ending::CallBack},
     {NOT_ENOUGH_ITEM_ERROR, ending::CallBack},
     {MALL_CONDITION_ERROR, ending::CallBack},
     {ITEM_ADD_ERROR, ending::Box("2010", Ending::AtOnce)}}};

const Command<UBuyProductWithCoins, DBuyProductWithCoins> ServerAPI::RequestBuyProductWithCoins{
    [](auto& request, auto& answer) {
        ReportPurchase(request.MallId());
        Product(answer);
        CheckMall();
    },
    {{NOT_ENOUGH_ITEM_ERROR, ending::Box("1517", Ending::AtOnce)},
     {PRODUCT_NOT_SALE, ending::Box("1514", Ending::AtOnce)},
     {MALL_CONDITION_ERROR, ending::CallBack}}};

const Command<UGetContractGift, DGetContractGift> ServerAPI::RequestGetContractGift{
    [](auto& request, auto& answer) {
        merge::Items(answer.Items);
        if (!answer.Items.empty()) merge::ItemCollection(answer);
        merge::Cards(answer.Cards);
        if (auto* purchases = answer.ContractData ? Purchases() : nullptr)
            purchases->UpdateContractData(request.MallId(), answer.ContractIndex, *answer.ContractData);
        merge::Mails(answer.DiffMailData);
    },
    {{CONTRACT_NOT_FOUND, ending::Box("2049", Ending::Never)}}};

const Command<UGetPackageReward, DGetPackageReward> ServerAPI::RequestGetPackageReward{
    [](auto&, auto& answer) {
        merge::Items(answer.Items);
        merge::Mails(answer.DiffMailData);
        merge::FirstPackage(answer.Package);
    },
    {{EReturnCodeCommon::REPEAT_OPERATION, ending::CallBack}}};

// A purchase in a store takes three commands: it is ordered, the store's receipt is checked, and the goods are fetched.
const Command<UBuyProductWithIAP, DBuyProductWithIAP> ServerAPI::RequestBuyProductWithIAP{
    nullptr, orderRefusedOrOpen, Indicator::Purchase};
const Command<UBuyProductCheckTicket, DBuyProductCheckTicket> ServerAPI::RequestBuyProductCheckTicket{
    nullptr, ticketRefused, Indicator::Purchase};
const Command<UIapProductSupply, DIapProductSupply> ServerAPI::RequestIapProductSupply{
    [](auto&, auto& answer) {
        answer.DiffItems = Received(answer.Items);
        Product(answer);
        CashTotals(answer.cashSum, answer.CashCharge, answer.CashPurchase);
        merge::FirstPackage(answer.Package);
    },
    ticketRefused, Indicator::Purchase};

const Command<UCheckIAP, DCheckIAP> ServerAPI::RequestCheckIAP{[](auto&, auto& answer) {
    if (auto* purchases = Purchases()) {
        if (answer.ContractMap) purchases->UpdateContractMap(*answer.ContractMap);
        if (answer.MallLimitMap) purchases->UpdateMallLimitMap(*answer.MallLimitMap);
        if (answer.MallMap) purchases->UpdateMallMap(*answer.MallMap);
    }
    for (auto& unlocked : answer.UnlockList) Pass(unlocked);
    merge::Mails(answer.MailMap);
    CashTotals(answer.CashSum, answer.CashCharge, answer.CashPurchase);
    merge::Career(answer);
}};

const Command<UBuyProductWithGold, DBuyProductWithGold> ServerAPI::RequestBuyProductWithGold{
    [](auto& request, auto& answer) {
        ReportPurchase(request.MallId());
        Product(answer);
        CheckMall();
        merge::FirstPackage(answer.Package);
    },
    {{NOT_ENOUGH_ITEM_ERROR, ending::Box("1517")},
     {PRODUCT_NOT_SALE, ending::Box("1514")},
     {MALL_CONDITION_ERROR, ending::Box("3671")}},
    Indicator::Purchase};

const Command<USelvarIAPBuy, DBuyProductWithIAP> ServerAPI::RequestSelvarIAPBuy{nullptr, orderRefused, Indicator::Purchase};
const Command<UZavAdoIAPBuy, DBuyProductWithIAP> ServerAPI::RequestOneSdkIAPBuy{nullptr, orderRefused};
const Command<UOneStoreIAPBuy, DBuyProductWithIAP> ServerAPI::RequestOneStoreIAPBuy{nullptr, orderRefusedOrOpen};
const Command<UGalaxyIAPBuy, DBuyProductWithIAP> ServerAPI::RequestGalaxyIAPBuy{nullptr, orderRefusedOrOpen};
const Command<UOneStoreCheckTicket, DBuyProductCheckTicket> ServerAPI::RequestOneStoreCheckTicket{nullptr, ticketRefused};
const Command<UGalaxyCheckTicket, DBuyProductCheckTicket> ServerAPI::RequestGalaxyCheckTicket{nullptr, ticketRefused};

}  // namespace game
