// A product of the device's store, as shops see it.
#pragma once
#include "framework/platform/iap_manager.h"
#include "game/common.h"
#include "runtime/device/services.h"

namespace game {

class VaskIAPProduct final : public IProduct {
public:
    explicit VaskIAPProduct(StoreProduct product) : product(std::move(product)) {}

    std::string ProductId() const override { return product.id; }
    std::string TransactionId() const override { return product.transaction; }
    double LocalizedPrice() const override { return product.price; }
    std::string LocalizedPriceString() const override { return product.priceText; }
    std::string GetSerializedData() const override;

private:
    StoreProduct product;

public:
    // Unused interface (docs/architecture.md)
    const StoreProduct& Product() const { return product; }
    bool AvailableToPurchase() const override { return product.available; }
    std::string Receipt() const override { return product.receipt; }
    std::string ProductName() const override { return product.title; }
    std::string ProductDescription() const override { return product.description; }
    std::string IsoCurrencyCode() const override { return product.currency; }
};

}  // namespace game
