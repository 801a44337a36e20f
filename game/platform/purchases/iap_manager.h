// In-app purchases, one at a time: the game server issues an order, the device's store takes the payment, and the server
// checks the receipt and delivers.
#pragma once
#include "framework/core/event_manager.h"
#include "framework/net/iap_platform.h"
#include "game/common.h"
#include "game/platform/purchases/iap_product.h"
#include "runtime/base/ordered_map.h"
#include "runtime/device/services.h"
#include "runtime/frame/routine.h"

namespace game {

class VaskIAPManager final : public IIAPManager {
public:
    VaskIAPManager();

    bool IsInitialized() const override { return isInitialized; }
    void Initialize(const std::vector<std::string>& listProductId, Action<InitializationResult> onInitialized) override;
    Routine Purchase(int mallId, int mallPrice, std::string productId, Callback onPurchased) override;
    const IProduct* GetProduct(const std::string& productId) const override;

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
    void OnStarted(StoreStatus result, const std::string& reason);
    void OnBought(const StoreProduct& product);
    void OnFailed(const StoreProduct& product, StoreError error, const std::string& message);
    void OnIAPInterrupted();
    void Confirm(const std::string& productId);
    OrderedMap<std::string, Paid> OurPendingProducts() const;

    bool started = false, isInitialized = false;
    Action<InitializationResult> onInitialized;
    std::vector<VaskIAPProduct> listProduct;
    OrderedMap<std::string, Ticket> tickets;  // by product id, for open store requests
    OrderedMap<std::string, Paid> pendingProducts;
    Order* current = nullptr;

public:
    // Unused interface (docs/architecture.md)
    void UnInitialize() override { started = false; }
};

}  // namespace game
