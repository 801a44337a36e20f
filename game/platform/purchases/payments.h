// Payments that the device's store has taken, until the game server has delivered them. Only then is a payment confirmed to the
// store, which reports it again at every start until it is.
//
// A payment pays for an order, which belongs to one player and is found by its ticket. Orders are saved until the store or the
// server has settled them, because a payment can arrive hours later, after a restart or while another player is logged in.
#pragma once
#include <set>
#include "framework/platform/iap_manager.h"
#include "game/common.h"
#include "game/server/requests/purchase_requests.h"
#include "runtime/base/fields.h"
#include "runtime/base/ordered_map.h"
#include "runtime/device/services.h"

namespace game {

struct PurchaseOrder {
    std::string productId;
    std::string ticket;  // issued by the game server; empty if it is unknown
    std::string userId;
    int mallId = 0, mallPrice = 0;
    bool isReported = false;  // as revenue, which is done once however often the delivery is repeated
    FIELDS(productId, ticket, userId, mallId, mallPrice, isReported)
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
    void Place(const PurchaseOrder& order);  // before the store is asked for the payment
    void Cancel(const std::string& ticket);  // the store has refused the payment
    // False if the payment was delivered before. `ticket` is that of the purchase which awaits it, or empty.
    bool Add(StoreProduct payment, const std::string& ticket);
    // Asks the server to deliver a payment, confirms it to the store and shows what was received. Outlives the caller.
    Shared<const Delivery> Deliver(const std::string& transaction);

    bool IsDelivering() const;
    bool Has(const std::string& productId) const;
    bool IsOfAnotherPlayer(const StoreProduct& payment) const;
    std::vector<std::string> Ours() const;  // the transactions of this player's payments

private:
    Routine RunDelivery(std::string transaction, Shared<Delivery> delivery);
    Routine Exchange(StoreProduct product, PurchaseOrder order, Shared<Delivery> delivery);
    Routine DeliverAtHome();
    std::string Due() const;
    void Complete(const StoreProduct& payment);
    void EraseOrders(const std::string& productId, const std::string& except);
    void LogInterruption();
    void Save() const;
    std::string KeyOf(const StoreProduct& payment) const;
    PurchaseOrder OrderOf(const StoreProduct& payment) const;

    OrderedMap<std::string, PurchaseOrder> orders;  // by the ticket that the store was given
    OrderedMap<std::string, StoreProduct> paid;     // by transaction
    std::set<std::string> delivered;                // transactions
    StoreProduct current;
    int lostInARow = 0;
};

}  // namespace game
