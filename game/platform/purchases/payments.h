// Payments that the device's store has taken, until the game server has delivered them. Only then is a payment confirmed to the
// store, which reports it again at every start until it is.
//
// A payment pays for an order, which belongs to one player. Orders are saved, because a payment can arrive hours later or after a
// restart.
#pragma once
#include "framework/platform/iap_manager.h"
#include "game/common.h"
#include "game/server/requests/purchase_requests.h"
#include "runtime/base/fields.h"
#include "runtime/base/ordered_map.h"
#include "runtime/device/services.h"

namespace game {

struct PurchaseOrder {
    std::string ticket;  // issued by the game server; empty if the server has to issue a new one
    std::string userId;
    int mallId = 0, mallPrice = 0;
    bool isReported = false;  // as revenue, which is done once however often the delivery is repeated
    FIELDS(ticket, userId, mallId, mallPrice, isReported)
};

inline Store& DeviceStore() { return *PlatformServices().store; }
UBuyProductWithIAP OrderRequest(int mallId, const std::string& productId);

class Payments final : public Entity {
public:
    struct Delivery {
        bool isOver = false, isResultClosed = false;
        PurchaseResult result = PurchaseResult::NetworkError;  // then a message box restarts the game
        Shared<DIapProductSupply> response;
    };

    Payments();
    // Saves the order before the store is asked for the payment, and returns the previous one for that product. An empty order
    // is not kept.
    PurchaseOrder Place(const std::string& productId, PurchaseOrder order);
    void Add(const StoreProduct& paid);
    // Asks the server to deliver a payment, confirms it to the store and shows what was received. Outlives the caller.
    Shared<const Delivery> Deliver(const std::string& productId);

    bool IsDelivering() const;
    bool Has(const std::string& productId) const { return paid.Contains(productId); }
    bool IsOurs(const std::string& productId) const;  // false if another player has ordered it
    std::vector<std::string> Ours() const;            // the products that this player has paid for

private:
    Routine RunDelivery(std::string productId, Shared<Delivery> delivery);
    Routine Exchange(StoreProduct product, Shared<Delivery> delivery);
    Routine DeliverAtHome();
    std::string Due() const;
    void Complete(const std::string& productId);
    void LogInterruption();
    void Save() const;

    OrderedMap<std::string, PurchaseOrder> orders;  // by product id, like the payments
    OrderedMap<std::string, StoreProduct> paid;
    StoreProduct current;
    int lostInARow = 0;
};

}  // namespace game
