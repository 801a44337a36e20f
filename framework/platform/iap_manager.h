// The interface through which shops sell products for real money. The game provides the implementation.
//
//   auto purchase = Game::IAPManager().Purchase(id, price, productId, {this, &Card::OnBought});
//   StartRoutine(this, "buy", IfRunning::Refuse, StopWhen::Destroyed, std::move(purchase));
#pragma once
#include <string>
#include <vector>
#include "framework/core/service.h"
#include "runtime/base/action.h"
#include "runtime/base/enumeration.h"
#include "runtime/frame/routine.h"

namespace Norvane {

ENUM(InitializationResult, Success = -1, Initialized = -2, PurchasingUnavailable = 0, NoProductsAvailable, AppNotKnown)
ENUM(PurchaseResult, Success = -1, InvalidReceipt = -2, PurchaseInProgress = -3, NotInitialized = -4,
     RequestBuyProductWithIAPError = -5, RequestBuyProductCheckTicketError = -6, RequestProductSupplyError = -7, Delay = -8,
     NetworkError = -9, PurchasingUnavailable = 0, ExistingPurchasePending, ProductUnavailable, SignatureInvalid, UserCancelled,
     PaymentDeclined, DuplicateTransaction, Unknown, ThirdPartyPurchaseFailed, GameRoleInfoNotSet)

class IProduct {
public:
    virtual ~IProduct() = default;
    virtual std::string ProductId() const = 0;
    virtual std::string TransactionId() const = 0;
    virtual double LocalizedPrice() const = 0;
    virtual std::string LocalizedPriceString() const = 0;
    virtual std::string GetSerializedData() const = 0;  // JSON, without the receipt

    // Unused interface (docs/architecture.md)
    virtual bool AvailableToPurchase() const = 0;
    virtual std::string Receipt() const = 0;  // a credential: never log it
    virtual std::string ProductName() const = 0;
    virtual std::string ProductDescription() const = 0;
    virtual std::string IsoCurrencyCode() const = 0;
};

class IIAPManager : public Entity {
public:
    // The product is set only on success; the delivery response also if delivery was refused. Without a response the callback
    // never runs: an error box restarts the game.
    using Callback = Action<PurchaseResult, const IProduct*, const IResponse*>;

    virtual bool IsInitialized() const = 0;
    virtual void Initialize(const std::vector<std::string>& listProductId, Action<InitializationResult> onInitialized) = 0;
    // The selling screen owns this coroutine.
    virtual Routine Purchase(int mallId, int mallPrice, std::string productId, Callback onPurchased) = 0;
    virtual const IProduct* GetProduct(const std::string& productId) const = 0;  // null if unknown; valid until Initialize

    // Unused interface (docs/architecture.md)
    virtual void UnInitialize() = 0;
};

}  // namespace Norvane
