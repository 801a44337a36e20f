// In-app purchases, one at a time: the game server issues an order, the device's store takes the payment, and the server
// checks the receipt and delivers.
#pragma once
#include "game/common.h"
#include "game/platform/purchases/iap_product.h"
#include "game/platform/purchases/payments.h"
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

    PurchaseResult Refusal(const std::string& productId) const;  // Success if the purchase may start
    void OnStarted(StoreStatus result, const std::string& reason);
    void OnBought(const StoreProduct& product);
    void OnDeferred(const StoreProduct& product);
    void OnFailed(const StoreProduct& product, StoreError error, const std::string& message);
    void Resolve(const StoreProduct& product, PurchaseResult result);

    bool started = false, isInitialized = false;
    Action<InitializationResult> onInitialized;
    std::vector<VaskIAPProduct> listProduct;
    Payments pendingProducts;
    Order* current = nullptr;

public:
    // Unused interface (docs/architecture.md)
    void UnInitialize() override { started = false; }
};

}  // namespace game
