// Buys products in the phone's store, one at a time: the game's server gives an order, the store takes the money, the server
// checks the receipt and delivers.
#pragma once
#include "framework/core/event_manager.h"
#include "framework/net/iap_platform.h"
#include "game/common.h"
#include "runtime/base/ordered_map.h"
#include "runtime/device/services.h"
#include "runtime/frame/routine.h"

namespace game {

struct DIapProductSupply;
struct UBuyProductCheckTicket;
struct UIapProductSupply;

ENUM(InitializationResult, Success = -1, Initialized = -2, PurchasingUnavailable = 0, NoProductsAvailable, AppNotKnown)
ENUM(PurchaseResult, Success = -1, InvalidReceipt = -2, PurchaseInProgress = -3, NotInitialized = -4,
     RequestBuyProductWithIAPError = -5, RequestBuyProductCheckTicketError = -6, RequestProductSupplyError = -7, Delay = -8,
     NetworkError = -9, PurchasingUnavailable = 0, ExistingPurchasePending, ProductUnavailable, SignatureInvalid, UserCancelled,
     PaymentDeclined, DuplicateTransaction, Unknown, ThirdPartyPurchaseFailed, GameRoleInfoNotSet)

class VaskIAPManager : public Entity {
public:
    VaskIAPManager();

    // The store keeps no list of our products: it must be told their ids.
    void Initialize(const std::vector<std::string>& listProductId, Action<InitializationResult> onInitialized);
    bool IsInitialized() const { return isInitialized; }
    const StoreProduct* GetProduct(const std::string& productId) const;  // or none

    // The product comes only if it was bought, the last one also if the server has refused to deliver. Of an answer that never
    // comes nobody is told: a box restarts the game.
    using Callback = Action<PurchaseResult, const StoreProduct*, const DIapProductSupply*>;
    // To be run by the screen that sells, and to end with it.
    Routine Purchase(int mallId, int mallPrice, std::string productId, Callback onPurchased);

private:
    class Order;
    // The server's order, and whose it is: it can be delivered to nobody else.
    struct Ticket {
        std::string ticket, userId;
        bool IsOurs() const;
    };
    // Money that was taken, but not yet confirmed. With a ticket the server can still deliver.
    struct Paid : Ticket {
        Paid() = default;
        Paid(const StoreProduct& product, Ticket ticket);
        UBuyProductCheckTicket Check() const;
        UIapProductSupply Supply() const;
        std::string payload;
        std::string orderId;  // the store's; of a receipt nothing else may be in a log
    };

    PurchaseResult Refusal(const std::string& productId) const;  // or Success
    void OnStarted(StoreStart result, const std::string& reason);
    void OnBought(const StoreProduct& product);
    void OnFailed(const StoreProduct& product, StoreError error, const std::string& message);
    void OnIAPInterrupted();
    void Confirm(const std::string& productId);
    OrderedMap<std::string, Paid> OurPendingProducts() const;

    bool started = false, isInitialized = false;
    Action<InitializationResult> onInitialized;
    OrderedMap<std::string, Ticket> tickets;  // of what the store was asked for
    OrderedMap<std::string, Paid> pendingProducts;
    Order* current = nullptr;
};

}  // namespace game
