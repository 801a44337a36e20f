// The services of others that a phone game lives with. Each is an interface, to be filled by whoever brings the game to a
// store; until then scripted stand-ins answer, in a later frame, as the real ones would.
#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>
#include "runtime/base/action.h"

namespace rt {

struct StoreProduct {
    std::string id, storeId, title, description, currency, priceText;
    double price = 0;
    bool available = true;
    std::string transaction, receipt;  // once it is bought
};
enum class StoreStart { Unavailable, NoProducts, UnknownApp, Ready };
enum class StoreError {
    Unavailable,
    PurchasePending,
    ProductUnavailable,
    BadSignature,
    Cancelled,
    Declined,
    DuplicateTransaction,
    Unknown
};

class Store {
public:
    virtual ~Store() = default;
    virtual std::string Name() const = 0;  // "GooglePlay"

    Event<StoreStart, const std::string&> onStarted;  // with a reason if it failed
    Event<const StoreProduct&> onBought;              // not only after Buy: the store repeats what nobody has confirmed
    Event<const StoreProduct&> onDeferred;            // somebody else has to agree first
    Event<const StoreProduct&, StoreError, const std::string&> onFailed;

    virtual void Start(const std::vector<std::string>& productIds) = 0;
    virtual const std::vector<StoreProduct>& Products() const = 0;  // none until it has started
    virtual void Buy(const std::string& productId, const std::string& payload) = 0;
    virtual void Confirm(const std::string& productId) = 0;  // the game has delivered it
};

struct SignInAnswer {
    enum Outcome { Done, Cancelled, Failed } outcome = Done;
    std::string userId, userName, error;
    std::string nonce, client;  // of the request that the service has signed for
};
class SignIn {
public:
    virtual ~SignIn() = default;
    // Both come back within the service's signed answer. "Client" is the game, as the service knows it.
    virtual void Start(const std::string& nonce, const std::string& client, Action<const SignInAnswer&> onAnswer) = 0;
    virtual void SignOut() = 0;
};

// Counts which advertisement brought whom.
class Attribution {
public:
    virtual ~Attribution() = default;
    Event<int, const std::string&> onResponse;  // the service's status, and what is wrong if anything is
    virtual void Start(const std::string& developerKey, const std::string& appId, bool debug) = 0;
    virtual void Send(const std::string& event, const std::vector<std::pair<std::string, std::string>>& parameters) = 0;
};

class PushMessages {
public:
    virtual ~PushMessages() = default;
    Event<const std::string&> onToken;    // under which the game's server reaches this device
    Event<const std::string&> onMessage;  // with its sender
    virtual void Start() = 0;
};

// What a report of a crash should say of the player.
class CrashNotes {
public:
    virtual ~CrashNotes() = default;
    virtual void Set(const std::string& key, const std::string& value) = 0;
};

struct Services {
    std::unique_ptr<Store> store;
    std::unique_ptr<SignIn> apple, google;
    std::unique_ptr<Attribution> attribution;
    std::unique_ptr<PushMessages> push;
    std::unique_ptr<CrashNotes> crashNotes;
};
Services& OutsideServices();  // stand-ins, unless others were put in their place
void ClearServices();

}  // namespace rt
