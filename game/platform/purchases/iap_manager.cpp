#include "game/platform/purchases/iap_manager.h"

#include "game/platform/accounts/binding_offer.h"
#include "game/platform/analytics/event_log.h"
#include "game/player/records/player_data.h"
#include "game/server/command.h"
#include "game/server/responses/purchase_responses.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"
#include "game/shell/scoped_switches.h"
#include "game/ui/common/news_box.h"
#include "runtime/base/log.h"

#include <algorithm>

namespace game {
namespace {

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
        case PurchaseResult::Delay: return "purchase_deferred";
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

}  // namespace

// A purchase in progress. It blocks other purchases.
class VaskIAPManager::Order {
public:
    Order(VaskIAPManager& manager, std::string productId) : manager(&manager), productId(std::move(productId)) {
        manager.current = this;
    }
    Order(const Order&) = delete;
    ~Order() {
        if (manager) manager->current = nullptr;  // null while the program exits
    }

    void BuyInStore(const PurchaseOrder& order) {
        manager->pendingProducts.Place(order);
        ticket = order.ticket;
        inStore = true;
        indicator = ScopedConnecting(Game::GetMessage("343"));  // "Checking your purchase ..."
        Game::EventLogProcessor().SendEvent(EventLogPoint::IAPOrder, std::to_string(order.mallId));
        DeviceStore().Buy(productId, order.ticket);
    }
    void Resolve(PurchaseResult to) {
        using enum PurchaseResult;
        // After an unknown error the payment may still arrive.
        if (to != Success && to != Delay && to != Unknown) manager->pendingProducts.Cancel(ticket);
        result = to;
        inStore = false;
    }

    const Ref<VaskIAPManager> manager;
    const std::string productId;
    std::string ticket;
    StoreProduct product;  // once it is bought
    PurchaseResult result = PurchaseResult::PurchaseInProgress;
    bool inStore = false;
    ScopedSwitch indicator;
};

VaskIAPManager::VaskIAPManager() {
    auto& store = DeviceStore();
    store.onStarted += {this, &VaskIAPManager::OnStarted};
    store.onBought += {this, &VaskIAPManager::OnBought};
    store.onFailed += {this, &VaskIAPManager::OnFailed};
    store.onDeferred += {this, &VaskIAPManager::OnDeferred};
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
    DeviceStore().Start(listProductId);
}

void VaskIAPManager::OnStarted(StoreStatus start, const std::string& message) {
    started = isInitialized = start == StoreStatus::Ready;
    auto result = started ? InitializationResult::Success : InitializationResult(int(start));
    if (started) {
        LogInfo("[VaskIAPManager] OnInitialized");
        LogInfo("Available items:");
        for (auto& product : DeviceStore().Products()) {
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

// The store also reports payments left open by an earlier run, and those completed after the selling screen had closed.
void VaskIAPManager::OnBought(const StoreProduct& product) {
    bool isAwaited = current && current->inStore && current->productId == product.id;
    if (pendingProducts.Add(product, isAwaited ? current->ticket : "")) Resolve(product, PurchaseResult::Success);
}

void VaskIAPManager::OnDeferred(const StoreProduct& product) {
    LogInfo("Purchase deferred: " + product.id);
    Resolve(product, PurchaseResult::Delay);
}

void VaskIAPManager::OnFailed(const StoreProduct& product, StoreError error, const std::string& message) {
    LogError(Format("Purchase failed: {0} reason: {1} message: {2};", product.id, PurchaseResult(int(error)), message));
    Resolve(product, PurchaseResult(int(error)));
}

void VaskIAPManager::Resolve(const StoreProduct& product, PurchaseResult result) {
    if (!current || !current->inStore || current->productId != product.id) return;
    current->product = product;
    current->Resolve(result);
}

PurchaseResult VaskIAPManager::Refusal(const std::string& productId) const {
    if (current || pendingProducts.IsDelivering()) return PurchaseResult::PurchaseInProgress;
    if (!started) return PurchaseResult::NotInitialized;
    return GetProduct(productId) ? PurchaseResult::Success : PurchaseResult::ProductUnavailable;
}

Routine VaskIAPManager::Purchase(int mallId, int mallPrice, std::string productId, Callback onPurchased) {
    if (auto refusal = Refusal(productId); refusal != PurchaseResult::Success) {
        LogRefusal(refusal, productId);
        ShowErroMessage(refusal, onPurchased);
        co_return;
    }
    Order order(*this, productId);
    auto offered = OfferBinding();
    co_await Until([&] { return *offered && !pendingProducts.IsDelivering(); });
    if (!Game::PlayerData()) co_return;  // the game is restarting

    bool hasDelivered = false;
    for (auto& earlier : pendingProducts.Ours()) {
        auto delivery = pendingProducts.Deliver(earlier);
        co_await Until([&] { return delivery->isOver; });
        if (delivery->result == PurchaseResult::NetworkError) co_return;
        if (delivery->result != PurchaseResult::Success) continue;
        hasDelivered = true;
        co_await Until([&] { return delivery->isResultClosed; });
    }
    if (hasDelivered) {  // perhaps the same product
        Action<> notify(this, [=] { onPurchased(PurchaseResult::RequestBuyProductWithIAPError, nullptr, nullptr); });
        ShowNews("505", notify);  // "An earlier purchase has been completed first"
        co_return;
    }
    if (pendingProducts.Has(productId)) {  // which the store sells again only once it is confirmed
        ShowErroMessage(PurchaseResult::ExistingPurchasePending, onPurchased);
        co_return;
    }

    auto ordered = co_await ServerAPI::RequestBuyProductWithIAP.SendAsync(OrderRequest(mallId, productId));
    if (!ordered) co_return;
    if (!ordered->Succeeded()) {
        LogError(ordered->ReturnCode().Text());
        onPurchased(PurchaseResult::RequestBuyProductWithIAPError, nullptr, nullptr);
        co_return;
    }
    order.BuyInStore({productId, ordered->Ticket, Game::PlayerData()->userId, mallId, mallPrice});
    co_await Until([&] { return !order.inStore; });
    order.indicator.Release();
    if (!Game::PlayerData()) co_return;
    if (order.result != PurchaseResult::Success) {
        ShowErroMessage(order.result, onPurchased);
        co_return;
    }
    if (pendingProducts.IsOfAnotherPlayer(order.product)) {  // an earlier payment was approved meanwhile
        ShowErroMessage(PurchaseResult::ExistingPurchasePending, onPurchased);
        co_return;
    }

    auto delivery = pendingProducts.Deliver(order.product.transaction);
    co_await Until([&] { return delivery->isOver; });
    if (delivery->result == PurchaseResult::NetworkError) co_return;
    if (delivery->result != PurchaseResult::Success) {
        onPurchased(delivery->result, nullptr, delivery->response.get());
        co_return;
    }
    co_await Until([&] { return delivery->isResultClosed; });
    VaskIAPProduct bought(order.product);
    onPurchased(PurchaseResult::Success, &bought, delivery->response.get());
}

}  // namespace game
