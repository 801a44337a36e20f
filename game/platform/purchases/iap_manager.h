// In-app purchases, one at a time: the game server issues an order, the device's store takes the payment, and the server
// checks the receipt and delivers.
#pragma once
#include "framework/core/event_manager.h"
#include "framework/net/iap_platform.h"
#include "game/common.h"
#include "runtime/base/ordered_map.h"
#include "runtime/device/services.h"
#include "runtime/frame/routine.h"

namespace game {

ENUM(InitializationResult, Success = -1, Initialized = -2, PurchasingUnavailable = 0, NoProductsAvailable, AppNotKnown)
ENUM(PurchaseResult, Success = -1, InvalidReceipt = -2, PurchaseInProgress = -3, NotInitialized = -4,
     RequestBuyProductWithIAPError = -5, RequestBuyProductCheckTicketError = -6, RequestProductSupplyError = -7, Delay = -8,
     NetworkError = -9, PurchasingUnavailable = 0, ExistingPurchasePending, ProductUnavailable, SignatureInvalid, UserCancelled,
     PaymentDeclined, DuplicateTransaction, Unknown, ThirdPartyPurchaseFailed, GameRoleInfoNotSet)

class VaskIAPManager : public Entity {
public:
    VaskIAPManager();

    // The store must be given the ids of our products.
    void Initialize(const std::vector<std::string>& listProductId, Action<InitializationResult> onInitialized);
    bool IsInitialized() const { return isInitialized; }
    const StoreProduct* GetProduct(const std::string& productId) const;  // null if unknown

    // The product is set only on success; the supply response also if delivery was refused. Without a response the callback
    // never runs: an error box restarts the game.
    using Callback = Action<PurchaseResult, const StoreProduct*, const DIapProductSupply*>;
    // The selling screen owns this coroutine.
    Routine Purchase(int mallId, int mallPrice, std::string productId, Callback onPurchased);

private:
    class Order;
    // A server order and its user; it can be delivered only to that user.
    struct Ticket {
        std::string ticket, userId;
        bool IsOurs() const;
    };
    // A payment that is not confirmed yet. With a ticket the server can still deliver.
    struct Paid : Ticket {
        Paid() = default;
        Paid(const StoreProduct& product, Ticket ticket);
        UBuyProductCheckTicket Check() const;
        UIapProductSupply Supply() const;
        std::string payload;
        std::string orderId;  // the store's order id, the only part of a receipt that may be logged
    };

    PurchaseResult Refusal(const std::string& productId) const;  // Success if the purchase may start
    void OnStarted(StoreStart result, const std::string& reason);
    void OnBought(const StoreProduct& product);
    void OnFailed(const StoreProduct& product, StoreError error, const std::string& message);
    void OnIAPInterrupted();
    void Confirm(const std::string& productId);
    OrderedMap<std::string, Paid> OurPendingProducts() const;

    bool started = false, isInitialized = false;
    Action<InitializationResult> onInitialized;
    OrderedMap<std::string, Ticket> tickets;  // by product id, for open store requests
    OrderedMap<std::string, Paid> pendingProducts;
    Order* current = nullptr;
};

}  // namespace game
