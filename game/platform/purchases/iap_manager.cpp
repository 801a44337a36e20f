#include "game/platform/purchases/iap_manager.h"

#include "framework/core/time/date_time_utils.h"
#include "framework/net/auth_user.h"
#include "framework/net/network_manager.h"
#include "game/platform/accounts/binding_offer.h"
#include "game/platform/analytics/event_log.h"
#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/player_data.h"
#include "game/server/command.h"
#include "game/server/requests/purchase_requests.h"
#include "game/server/responses/purchase_responses.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"
#include "game/shell/log_cache.h"
#include "game/shell/scoped_switches.h"
#include "runtime/base/log.h"

#include <algorithm>

namespace game {
namespace {

constexpr auto platform = EIAPPlatform::GOOGLEPLAY;
constexpr auto platformName = "googleplay";

Store& TheStore() { return *PlatformServices().store; }

bool CheckSucceeded(const DBase& response) {
    if (!response.Succeeded()) LogError(response.ReturnCode().Text());
    return response.Succeeded();
}

// The message id to show; null if the server's error box was already shown.
const char* MessageOf(PurchaseResult result) {
    switch (result) {
        case PurchaseResult::PurchasingUnavailable:
            return "3555";  // "Purchases are disabled on this device"
        // "An earlier purchase of this product is not completed yet"
        case PurchaseResult::ExistingPurchasePending: return "3552";
        case PurchaseResult::ProductUnavailable: return "3554";    // "This product is not for sale at the moment"
        case PurchaseResult::SignatureInvalid: return "3556";      // "The receipt could not be confirmed"
        case PurchaseResult::UserCancelled: return "2050";         // "The purchase was canceled"
        case PurchaseResult::PaymentDeclined: return "3553";       // "The payment was declined"
        case PurchaseResult::DuplicateTransaction: return "3551";  // "This purchase has been made already"
        case PurchaseResult::Unknown: return "3557";               // "The purchase has failed"
        case PurchaseResult::NotInitialized: return "3558";        // "The store is not ready yet"
        case PurchaseResult::PurchaseInProgress: return "3550";    // "Another purchase is still in progress"
        default: return nullptr;
    }
}

void ShowErroMessage(PurchaseResult result, const VaskIAPManager::Callback& onPurchased) {
    Action<> notify(&Game::IAPManager(), [=] { onPurchased(result, nullptr, nullptr); });
    if (auto* message = MessageOf(result)) Game::ShowMessageBox(message, notify);
    else notify();
}

void LogInitializationFailure(InitializationResult reason, const std::string& message) {
    if (!message.empty()) {
        LogError(Format("OnInitializeFailed: {0} {1}", reason, message));
        return;
    }
    constexpr std::array hints = {"Billing disabled!", "No products available for purchase!",
                                  "Is your App correctly uploaded on the relevant publisher console?"};
    LogError("OnInitializeFailed: Billing failed to initialize!");
    LogError(hints.at(std::size_t(reason)));
}

void LogRefusal(PurchaseResult refusal, const std::string& productId) {
    switch (refusal) {
        case PurchaseResult::PurchaseInProgress: LogInfo("Please wait, purchase in progress"); break;
        case PurchaseResult::NotInitialized: LogWarning("Purchasing is not initialized"); break;
        case PurchaseResult::ProductUnavailable: LogError("No product has id " + productId); break;
        default: LogWarning(Format("Purchase of {0}: {1}", productId, refusal));
    }
}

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

}  // namespace

bool VaskIAPManager::Ticket::IsOurs() const { return ticket.empty() || userId == Game::PlayerData()->userId; }

VaskIAPManager::Paid::Paid(const StoreProduct& product, Ticket ticket)
    : Ticket(std::move(ticket)), payload(Member(product.receipt, "Payload")) {
    orderId = TheStore().Name() == "GooglePlay" ? Member(Member(payload, "json"), "orderId") : product.transaction;
}

UBuyProductCheckTicket VaskIAPManager::Paid::Check() const {
    UBuyProductCheckTicket check;
    check.Platform(platform);
    check.Ticket(ticket);
    check.Options(payload);
    return check;
}

UIapProductSupply VaskIAPManager::Paid::Supply() const {
    UIapProductSupply supply;
    supply.Platform(platform);
    supply.Ticket(ticket);
    return supply;
}

// A purchase in progress. It blocks other purchases.
class VaskIAPManager::Order {
public:
    Order(VaskIAPManager& manager, int mallId, int mallPrice, std::string productId)
        : manager(&manager), mallId(mallId), mallPrice(mallPrice), productId(std::move(productId)) {
        manager.current = this;
        if (auto& purchases = Game::PlayerData()->purchase) isFirst = purchases->cashSum == 0;
    }
    Order(const Order&) = delete;
    ~Order() {
        if (!manager) return;  // the program is exiting
        manager->current = nullptr;
        Game::EventManager().RemoveHandler(ENetworkEvent::HttpError, Interrupted());
    }
    EventHandler Interrupted() const { return {manager.get(), &VaskIAPManager::OnIAPInterrupted}; }

    void BuyInStore(const std::string& ticket) {
        manager->tickets[productId] = {ticket, userId};
        inStore = true;
        indicator = ScopedConnecting(Game::GetMessage("343"));  // "Checking your purchase ..."
        Game::EventLogProcessor().SendEvent(EventLogPoint::IAPOrder, std::to_string(mallId));
        TheStore().Buy(productId, ticket);
    }
    void Resolve(PurchaseResult to) {
        result = to;
        inStore = false;
    }
    void LogCheck() const {
        Game::EventLogProcessor().SendEvent(EventLogPoint::IAPStartCheckTicket, product.transaction, mallId,
                                            std::to_string(mallPrice), product.currency, userId, product.price, productId,
                                            ServerAPI::server_id, paid.orderId, platformName);
    }
    void LogPaid(bool success) const {
        Game::EventLogProcessor().SendEvent(EventLogPoint::IAPPaid, product.transaction, mallId, std::to_string(mallPrice),
                                            product.currency, success ? "success" : "failed", isFirst, userId, product.price,
                                            productId, ServerAPI::server_id, paid.orderId, platformName);
    }

    const Ref<VaskIAPManager> manager;
    const int mallId, mallPrice;
    const std::string productId, userId = Game::PlayerData()->userId;
    bool isFirst = true;   // the player's first paid purchase
    StoreProduct product;  // once it is bought
    Paid paid;
    PurchaseResult result = PurchaseResult::PurchaseInProgress;
    bool inStore = false;
    ScopedSwitch indicator;
};

VaskIAPManager::VaskIAPManager() {
    auto& store = TheStore();
    store.onStarted += {this, &VaskIAPManager::OnStarted};
    store.onBought += {this, &VaskIAPManager::OnBought};
    store.onFailed += {this, &VaskIAPManager::OnFailed};
    store.onDeferred += {this, [](const StoreProduct& product) { LogInfo("Purchase deferred: " + product.id); }};
}

void VaskIAPManager::Initialize(const std::vector<std::string>& listProductId, Action<InitializationResult> initialized) {
    if (started) {
        LogWarning("VaskIAPManager is initialized");
        isInitialized = true;
        initialized(InitializationResult::Initialized);
        return;
    }
    onInitialized = std::move(initialized);
    listProduct.clear();
    LogInfo("[VaskIAPManager] Initializing the store");
    TheStore().Start(listProductId);
}

void VaskIAPManager::OnStarted(StoreStatus start, const std::string& message) {
    started = isInitialized = start == StoreStatus::Ready;
    auto result = started ? InitializationResult::Success : InitializationResult(int(start));
    if (started) {
        LogInfo("[VaskIAPManager] OnInitialized");
        LogInfo("Available items:");
        for (auto& product : TheStore().Products()) {
            LogInfo(Format("id: {0}\nstore-specific id: {1}\ntype: {2}\nenabled: {3}\n", product.id, product.storeId,
                           "Consumable", product.available ? "enabled" : "disabled"));
            listProduct.emplace_back(product);
        }
    } else {
        LogInitializationFailure(result, message);
    }
    std::exchange(onInitialized, {})(result);
}

const IProduct* VaskIAPManager::GetProduct(const std::string& productId) const {
    if (productId.empty()) return nullptr;
    if (!started) {
        LogError("VaskIAPManager 未初始化, 拿不到資料");  // not initialized
        return nullptr;
    }
    auto found = std::ranges::find(listProduct, productId, &VaskIAPProduct::ProductId);
    return found == listProduct.end() ? nullptr : &*found;
}

// The store also reports purchases left open by an earlier run, and payments completed
// after its screen had closed.
void VaskIAPManager::OnBought(const StoreProduct& product) {
    auto [paid, isNew] = pendingProducts.Add(product.id);
    if (isNew) *paid = Paid(product, std::exchange(tickets[product.id], {}));
    LogInfo("Purchase OK: " + product.id);
    LogInfo("Receipt: " + paid->orderId);
    if (!current || !current->inStore || current->productId != product.id) return;
    current->product = product;
    current->paid = *paid;
    current->Resolve(PurchaseResult::Success);
}

void VaskIAPManager::OnFailed(const StoreProduct& product, StoreError error, const std::string& message) {
    LogError(Format("Purchase failed: {0} reason: {1} message: {2};", product.id, PurchaseResult(int(error)), message));
    if (current && current->inStore && current->productId == product.id) current->Resolve(PurchaseResult(int(error)));
}

// The error box restarts the game, so the details are written to a file first.
void VaskIAPManager::OnIAPInterrupted() {
    constexpr auto what = "[VaskIAPManager] OnIAPInterrupted: HttpError. timestamp={0}";
    auto now = DateTimeUtils::UtcNowTimestampSync();
    if (current)
        Game::LogCache().AddCachedLog(ELogType::Error,
                                      Format(std::string(what) + ", platform={1}, userId={2}, product={3}", now, platformName,
                                             current->userId, VaskIAPProduct(current->product).GetSerializedData()));
    Game::LogCache().AddCachedLog(ELogType::Exception, Format(what, now));
    if (current) Game::EventManager().RemoveHandler(ENetworkEvent::HttpError, current->Interrupted());
}

void VaskIAPManager::Confirm(const std::string& productId) {
    TheStore().Confirm(productId);
    pendingProducts.Erase(productId);
}

OrderedMap<std::string, VaskIAPManager::Paid> VaskIAPManager::OurPendingProducts() const {
    OrderedMap<std::string, Paid> ours;
    for (auto& [id, paid] : pendingProducts)
        if (paid.IsOurs()) ours[id] = paid;
    return ours;
}

PurchaseResult VaskIAPManager::Refusal(const std::string& productId) const {
    if (current) return PurchaseResult::PurchaseInProgress;
    if (!started) return PurchaseResult::NotInitialized;
    // The store refuses a product whose previous purchase is unconfirmed.
    if (auto* paid = pendingProducts.Find(productId); paid && !paid->IsOurs()) return PurchaseResult::ExistingPurchasePending;
    return GetProduct(productId) ? PurchaseResult::Success : PurchaseResult::ProductUnavailable;
}

Routine VaskIAPManager::Purchase(int mallId, int mallPrice, std::string productId, Callback onPurchased) {
    if (auto refusal = Refusal(productId); refusal != PurchaseResult::Success) {
        LogRefusal(refusal, productId);
        ShowErroMessage(refusal, onPurchased);
        co_return;
    }
    Order order(*this, mallId, mallPrice, productId);
    auto offered = OfferBinding();
    co_await Until([&] { return *offered; });
    if (!Game::PlayerData()) co_return;  // the game is restarting

    UBuyProductWithIAP request;
    request.Platform(platform);
    request.MallId(mallId);
    request.ProductId(productId);
    auto ordered = co_await ServerAPI::RequestBuyProductWithIAP.SendAsync(request);
    if (!ordered) co_return;
    if (!CheckSucceeded(*ordered)) {
        onPurchased(PurchaseResult::RequestBuyProductWithIAPError, nullptr, nullptr);
        co_return;
    }
    if (auto pending = OurPendingProducts(); !pending.empty()) {  // first deliver and confirm earlier payments
        for (auto& [id, paid] : pending) {
            if (!paid.ticket.empty()) {
                auto checked = co_await ServerAPI::RequestBuyProductCheckTicket.SendAsync(paid.Check());
                if (!checked) co_return;
                if (checked->Succeeded() && !co_await ServerAPI::RequestIapProductSupply.SendAsync(paid.Supply())) co_return;
            }
            Confirm(id);
        }
        Action<> notify(this, [=] { onPurchased(PurchaseResult::RequestBuyProductWithIAPError, nullptr, nullptr); });
        Game::ShowMessageBox("505", notify);  // "An earlier purchase has been completed first"
        co_return;
    }

    order.BuyInStore(ordered->Ticket);
    co_await Until([&] { return !order.inStore; });
    order.indicator.Release();
    if (!Game::PlayerData()) co_return;  // the payment is delivered at the next purchase
    if (order.result != PurchaseResult::Success) {
        ShowErroMessage(order.result, onPurchased);
        co_return;
    }

    Game::EventManager().AddEventHandler(ENetworkEvent::HttpError, order.Interrupted(), CacheMethod::CacheUntilSceneExit);
    LogInfo("Receipt: " + order.paid.orderId);
    order.LogCheck();
    auto checked = co_await ServerAPI::RequestBuyProductCheckTicket.SendAsync(order.paid.Check());
    if (!checked) co_return;  // no response: retried at the next purchase
    order.LogPaid(checked->Succeeded());
    if (!CheckSucceeded(*checked)) {
        pendingProducts[productId].ticket.clear();
        onPurchased(PurchaseResult::RequestBuyProductCheckTicketError, nullptr, nullptr);
        co_return;
    }
    Confirm(productId);

    auto supply = co_await ServerAPI::RequestIapProductSupply.SendAsync(order.paid.Supply());
    if (!supply) co_return;
    if (!CheckSucceeded(*supply)) {
        onPurchased(PurchaseResult::RequestProductSupplyError, nullptr, supply.get());
        co_return;
    }
    OrderedMap<int, int> received;
    for (auto& item : supply->DiffItems) received[item->itemId] += int(item->amount);
    auto closed = MakeShared<bool>();
    Game::ShowPurchaseResultMessageBox(mallId, received, {this, [closed] { *closed = true; }});
    co_await Until([=] { return *closed; });
    VaskIAPProduct bought(order.product);
    onPurchased(PurchaseResult::Success, &bought, supply.get());
}

}  // namespace game
