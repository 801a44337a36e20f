// Interfaces to third-party platform services, to be implemented by the port that ships to a store. The defaults are
// scripted implementations that respond in a later frame, like real ones.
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
    std::string transaction, receipt, payload;  // set after a purchase: a unique id, and the payload that Buy was given
};
enum class StoreStatus { Unavailable, NoProducts, UnknownApp, Ready };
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

    Event<StoreStatus, const std::string&> onStarted;  // with a reason if it failed
    Event<const StoreProduct&> onBought;               // also raised again for unconfirmed purchases
    Event<const StoreProduct&> onDeferred;             // awaiting approval
    Event<const StoreProduct&, StoreError, const std::string&> onFailed;

    virtual void Start(const std::vector<std::string>& productIds) = 0;
    virtual const std::vector<StoreProduct>& Products() const = 0;  // empty until started
    virtual void Buy(const std::string& productId, const std::string& payload) = 0;
    virtual void Confirm(const StoreProduct& payment) = 0;  // the game has delivered it
};

struct SignInResponse {
    enum Outcome { Done, Cancelled, Failed } outcome = Done;
    std::string userId, userName, error;
    std::string nonce, client;  // the request values that the service signed
};
enum class SignInMode { Interactive, Silent, Games };
enum class CredentialState { Authorized, Revoked, NotFound, Transferred, QueryFailed };

class SignIn {
public:
    virtual ~SignIn() = default;
    // The signed response echoes both values. `client` is the game's id at the service.
    virtual void Start(SignInMode mode, const std::string& nonce, const std::string& client,
                       Action<const SignInResponse&> onResponse) = 0;
    virtual void SignOut() = 0;
    virtual void Disconnect() = 0;  // also withdraws the game's access to the account
    virtual void GetCredentialState(const std::string& userId, Action<CredentialState> onResponse) = 0;
    Event<> onRevoked;
};

// Advertising attribution.
class Attribution {
public:
    virtual ~Attribution() = default;
    Event<int, const std::string&> onResponse;  // status code and error message
    virtual void Start(const std::string& developerKey, const std::string& appId, bool debug) = 0;
    virtual void Send(const std::string& event, const std::vector<std::pair<std::string, std::string>>& parameters) = 0;
};

class PushMessages {
public:
    virtual ~PushMessages() = default;
    Event<const std::string&> onToken;    // the device's push token
    Event<const std::string&> onMessage;  // with its sender
    virtual void Start() = 0;
};

// Custom key-value pairs for crash reports.
class CrashReporter {
public:
    virtual ~CrashReporter() = default;
    virtual void Set(const std::string& key, const std::string& value) = 0;
};

// The game's own native plugin, which exchanges text messages with it.
class NativePlugin {
public:
    virtual ~NativePlugin() = default;
    Event<const std::string&> onResult;
    virtual void Send(const std::string& message) = 0;
};

// The store's in-app review dialog. Both steps report an error code, or an empty string on success.
class StoreReview {
public:
    virtual ~StoreReview() = default;
    virtual void RequestFlow(Action<const std::string&> onDone) = 0;
    virtual void LaunchFlow(Action<const std::string&> onDone) = 0;  // after a successful request
};

struct Services {
    std::unique_ptr<Store> store;
    std::unique_ptr<SignIn> apple, google;
    std::unique_ptr<Attribution> attribution;
    std::unique_ptr<PushMessages> push;
    std::unique_ptr<CrashReporter> crashReporter;
    std::unique_ptr<NativePlugin> plugin;
    std::unique_ptr<StoreReview> review;
};
Services& PlatformServices();  // scripted unless replaced
void ClearServices();

}  // namespace rt
