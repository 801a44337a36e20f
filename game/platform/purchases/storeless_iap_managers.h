// Purchase managers for editions without a device store. PlatformSettings selects one.
#pragma once
#include "framework/platform/iap_manager.h"
#include "game/common.h"

namespace game {

// Reports every purchase as successful without contacting anything.
class VaskEmptyIAPManager : public IIAPManager {
public:
    bool IsInitialized() const override { return true; }
    void Initialize(const std::vector<std::string>&, Action<InitializationResult> onInitialized) override {
        onInitialized(InitializationResult::Success);
    }
    Routine Purchase(int mallId, int mallPrice, std::string productId, Callback onPurchased) override;
    const IProduct* GetProduct(const std::string&) const override { return nullptr; }

    // Unused interface (docs/architecture.md)
    void UnInitialize() override {}
};

// Pays with a partner's gold, through one server command.
class SelvarGoldIAPManager final : public VaskEmptyIAPManager {
public:
    Routine Purchase(int mallId, int mallPrice, std::string productId, Callback onPurchased) override;
};

}  // namespace game
