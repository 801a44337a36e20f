#include "game/platform/purchases/payments.h"

#include <set>

#include "framework/core/time/date_time_utils.h"
#include "framework/net/io_utils.h"
#include "framework/net/network_manager.h"
#include "game/maps/home/ui_world_map_main.h"
#include "game/platform/analytics/event_log.h"
#include "game/platform/purchases/iap_product.h"
#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/player_data.h"
#include "game/player/records/server_general_data.h"
#include "game/server/command.h"
#include "game/server/records/mall_data.h"
#include "game/server/records/return_code_custom.h"
#include "game/server/responses/purchase_responses.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"
#include "game/shell/log_cache.h"
#include "game/shell/per_session.h"
#include "game/ui/common/tutorial_manager.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/files/saved_file.h"

namespace game {

REGISTER(PurchaseOrder)

namespace {

constexpr auto platform = EIAPPlatform::GOOGLEPLAY;
constexpr auto platformName = "googleplay";
constexpr auto delivering = "deliver";
constexpr int mostLostInARow = 2;  // each one restarts the game, and the player must be able to go on
constexpr std::size_t mostOrders = 100;

PerSession<std::set<std::string>> requested;  // transactions whose delivery has been requested

std::string OrdersPath() { return IOUtils::GetFullPath("purchases.json"); }

// Reads a string member of a JSON text; empty if absent.
std::string Member(const std::string& json, const std::string& name) {
    if (json.empty()) return {};
    try {
        OrderedMap<std::string, RawJson> members;
        FromJson(json, members, "receipt");
        std::string text;
        if (auto* member = members.Find(name)) FromJson(member->text, text, "receipt");
        return text;
    } catch (const std::exception&) {  // the exception text may contain the receipt
        LogError("Invalid receipt, not unlocking content. ");
        return {};
    }
}

std::string PayloadOf(const StoreProduct& product) { return Member(product.receipt, "Payload"); }

// The store's order id, the only part of a receipt that may be logged.
std::string OrderIdOf(const StoreProduct& product) {
    return DeviceStore().Name() == "GooglePlay" ? Member(Member(PayloadOf(product), "json"), "orderId") : product.transaction;
}

bool Succeeded(const DBase& response) {
    if (!response.Succeeded()) LogError(response.ReturnCode().Text());
    return response.Succeeded();
}

bool IsAtHome() {
    auto* top = Game::UIManager().GetLastUICanvas();
    return dynamic_cast<UIWorldMapMain*>(top) && top->Closeable() && !Game::IsLoadingScene() &&
           !Game::UIManager().IsUiLoading() && !TutorialManager::IsRunning();
}

bool IsFirstPurchase() {
    auto& purchases = Game::PlayerData()->purchase;
    return !purchases || purchases->cashSum == 0;
}

Shared<MallData> FindMallData(const std::string& productId) {
    for (auto& product : Game::ServerGeneralData()->mallData)
        if (product->productId == productId) return product;
    return nullptr;
}

}  // namespace

UBuyProductWithIAP OrderRequest(int mallId, const std::string& productId) {
    UBuyProductWithIAP request;
    request.Platform(platform);
    request.MallId(mallId);
    request.ProductId(productId);
    return request;
}

Payments::Payments() {
    LoadSavedJson(OrdersPath(), orders);
    for (auto& [key, order] : orders)
        if (order.productId.empty()) order.productId = key;  // saved by an earlier version
}

void Payments::Save() const { StoreSaved(OrdersPath(), ToJson(orders)); }

void Payments::Place(const PurchaseOrder& order) {
    orders[order.ticket] = order;
    // The store may never decide on an order, for example after an unknown error.
    if (orders.size() > mostOrders) orders.Erase(std::string(orders.begin()->first));
    Save();
}

void Payments::Cancel(const std::string& ticket) {
    orders.Erase(ticket);
    Save();
}

// The key of the order that was paid. Without a ticket it is the product's oldest order, because the store refuses further
// payments for a product while one is open.
std::string Payments::KeyOf(const StoreProduct& payment) const {
    // An earlier version saved orders by product, and its tickets were not unique.
    if (orders.Contains(payment.id) && !orders.Contains(payment.payload)) return payment.id;
    if (!payment.payload.empty()) return payment.payload;
    auto oldest = std::ranges::find(orders, payment.id, [](auto& entry) { return entry.second.productId; });
    return oldest == orders.end() ? payment.id : oldest->first;
}

// Of an order that was placed on another device, or whose file was lost, at most the ticket is known.
PurchaseOrder Payments::OrderOf(const StoreProduct& payment) const {
    if (auto* order = orders.Find(KeyOf(payment)); order && !order->userId.empty()) return *order;
    PurchaseOrder order{payment.id, payment.payload, Game::PlayerData()->userId};
    if (auto sold = FindMallData(payment.id)) {  // several may share the store's product; the server knows the ticket's
        order.mallId = sold->id;
        order.mallPrice = sold->priceAmount;
    }
    return order;
}

bool Payments::Add(StoreProduct payment, const std::string& ticket) {
    if (delivered.contains(payment.transaction)) {
        DeviceStore().Confirm(payment);
        return false;
    }
    LogInfo("Purchase OK: " + payment.id);
    LogInfo("Receipt: " + OrderIdOf(payment));
    if (payment.payload.empty() && !ticket.empty()) {
        // The store has accepted this purchase, so no payment for an earlier order of the product is open.
        payment.payload = ticket;
        EraseOrders(payment.id, ticket);
    }
    paid[payment.transaction] = payment;
    StartRoutine(this, "at home", IfRunning::Refuse, StopWhen::Destroyed, DeliverAtHome());
    return true;
}

void Payments::EraseOrders(const std::string& productId, const std::string& except) {
    for (auto before = orders; auto& [key, order] : before)
        if (order.productId == productId && key != except) orders.Erase(key);
    Save();
}

bool Payments::Has(const std::string& productId) const {
    return std::ranges::any_of(paid, [&](auto& entry) { return entry.second.id == productId; });
}

bool Payments::IsOfAnotherPlayer(const StoreProduct& payment) const {
    auto* order = orders.Find(KeyOf(payment));
    return order && !order->userId.empty() && order->userId != Game::PlayerData()->userId;
}

std::vector<std::string> Payments::Ours() const {
    std::vector<std::string> ours;
    for (auto& [transaction, payment] : paid)
        if (!IsOfAnotherPlayer(payment)) ours.push_back(transaction);
    return ours;
}

bool Payments::IsDelivering() const { return FindRoutine(this, delivering).Alive(); }

// The next payment to deliver that no purchase waits for, or empty.
std::string Payments::Due() const {
    if (!Game::PlayerData() || IsDelivering() || lostInARow >= mostLostInARow) return {};
    for (auto& transaction : Ours())
        if (!requested->contains(transaction)) return transaction;
    return {};
}

// Delivers payments that no purchase waits for: those of an earlier run, and those that arrive late.
Routine Payments::DeliverAtHome() {
    while (!paid.empty()) {
        co_await Until([this] { return paid.empty() || (IsAtHome() && !Due().empty()); });
        if (auto due = paid.empty() ? "" : Due(); !due.empty()) Deliver(due);
    }
}

Shared<const Payments::Delivery> Payments::Deliver(const std::string& transaction) {
    auto delivery = MakeShared<Delivery>();
    requested->insert(transaction);
    StartRoutine(this, delivering, IfRunning::Queue, StopWhen::Destroyed, RunDelivery(transaction, delivery));
    return delivery;
}

Routine Payments::RunDelivery(std::string transaction, Shared<Delivery> delivery) {
    auto* payment = paid.Find(transaction);
    if (!payment || !Game::PlayerData() || IsOfAnotherPlayer(*payment)) {  // it was queued, and the session has ended
        delivery->isOver = true;
        co_return;
    }
    current = *payment;
    EventHandler interrupted(this, &Payments::LogInterruption);
    Game::EventManager().AddEventHandler(ENetworkEvent::HttpError, interrupted, CacheMethod::CacheUntilSceneExit);
    co_await Exchange(current, OrderOf(current), delivery);
    Game::EventManager().RemoveHandler(ENetworkEvent::HttpError, interrupted);
    lostInARow = delivery->result == PurchaseResult::NetworkError ? lostInARow + 1 : 0;
    delivery->isOver = true;
}

// The server delivers a payment once, however often and with whichever ticket that is requested.
Routine Payments::Exchange(StoreProduct product, PurchaseOrder order, Shared<Delivery> delivery) {
    bool isNewTicket = order.ticket.empty();
    if (isNewTicket) {
        if (!order.mallId) {
            LogError("A paid product is not in the shop: " + product.id);
            delivery->result = PurchaseResult::ProductUnavailable;
            co_return;
        }
        auto ordered = co_await ServerAPI::RequestBuyProductWithIAP.SendAsync(OrderRequest(order.mallId, product.id));
        if (!ordered) co_return;
        if (!Succeeded(*ordered)) {
            delivery->result = PurchaseResult::RequestBuyProductWithIAPError;
            co_return;
        }
        order.ticket = ordered->Ticket;
    }

    auto& log = Game::EventLogProcessor();
    auto orderId = OrderIdOf(product), price = std::to_string(order.mallPrice);
    bool isFirst = IsFirstPurchase();
    log.SendEvent(EventLogPoint::IAPStartCheckTicket, product.transaction, order.mallId, price, product.currency, order.userId,
                  product.price, product.id, ServerAPI::server_id, orderId, platformName);
    UBuyProductCheckTicket check;
    check.Platform(platform);
    check.Ticket(order.ticket);
    check.Options(PayloadOf(product));
    auto checked = co_await ServerAPI::RequestBuyProductCheckTicket.SendAsync(check);
    if (!checked) co_return;
    if (checked->ReturnCode() == EReturnCodeCustom::IAP_USERID_ERROR) {
        LogInfo("Another player has paid for " + product.id);  // whose order was lost
        delivery->result = PurchaseResult::ExistingPurchasePending;
        co_return;
    }
    bool isPaid = checked->Succeeded();
    if (!order.isReported)
        log.SendEvent(EventLogPoint::IAPPaid, product.transaction, order.mallId, price, product.currency,
                      isPaid ? "success" : "failed", isFirst, order.userId, product.price, product.id, ServerAPI::server_id,
                      orderId, platformName);
    if (isPaid) {
        order.isReported = true;
        orders[KeyOf(product)] = order;
        Save();
    }
    if (!Succeeded(*checked)) {
        bool isForgotten = checked->ReturnCode() == EReturnCodeCustom::IAP_NOTFOUND_TICKET;
        if (isForgotten && !isNewTicket) {
            order.ticket.clear();
            co_await Exchange(product, order, delivery);
            co_return;
        }
        if (isForgotten) Game::ShowMessageBox("344", {});  // "The store could not verify this receipt"
        delivery->result = PurchaseResult::RequestBuyProductCheckTicketError;
        co_return;
    }

    UIapProductSupply supply;
    supply.Platform(platform);
    supply.Ticket(order.ticket);
    delivery->response = co_await ServerAPI::RequestIapProductSupply.SendAsync(supply);
    if (!delivery->response) co_return;
    if (!Succeeded(*delivery->response)) {
        delivery->result = PurchaseResult::RequestProductSupplyError;
        co_return;
    }
    Complete(product);
    delivery->result = PurchaseResult::Success;
    OrderedMap<int, int> received;
    for (auto& item : delivery->response->DiffItems) received[item->itemId] += int(item->amount);
    int mallId = delivery->response->mallId ? delivery->response->mallId : order.mallId;
    Game::ShowPurchaseResultMessageBox(mallId, received, {this, [delivery] { delivery->isResultClosed = true; }});
}

void Payments::Complete(const StoreProduct& payment) {
    DeviceStore().Confirm(payment);
    delivered.insert(payment.transaction);
    orders.Erase(KeyOf(payment));
    paid.Erase(payment.transaction);
    Save();
}

// The error box restarts the game, so the details are written to a file first.
void Payments::LogInterruption() {
    constexpr auto what = "[VaskIAPManager] OnIAPInterrupted: HttpError. timestamp={0}";
    auto now = DateTimeUtils::UtcNowTimestampSync();
    auto* order = orders.Find(KeyOf(current));
    Game::LogCache().AddCachedLog(ELogType::Error,
                                  Format(std::string(what) + ", platform={1}, userId={2}, product={3}", now, platformName,
                                         order ? order->userId : "", VaskIAPProduct(current).GetSerializedData()));
    Game::LogCache().AddCachedLog(ELogType::Exception, Format(what, now));
}

}  // namespace game
