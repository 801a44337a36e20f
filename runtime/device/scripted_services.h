// Scriptable implementations of the platform services. They succeed by default.
#pragma once
#include <deque>
#include "runtime/base/fields.h"
#include "runtime/base/ordered_map.h"
#include "runtime/device/services.h"

namespace rt {

struct ScriptedPayments {
    int sold = 0;
    OrderedMap<std::string, std::string> payments;  // until they are confirmed: transactions by product, empty if unpaid
    OrderedMap<std::string, std::string> payloads;  // of these payments, by product
    FIELDS(sold, payments, payloads)
};

// Its payments are kept in the data directory, so a purchase that was not confirmed is reported again after a restart.
class ScriptedStore final : public Entity, public Store {
public:
    StoreStatus start = StoreStatus::Ready;
    // The outcomes of the next purchases; success if the queue is empty. A deferred payment is reported as such, a late one not
    // at all; both are paid by Approve.
    struct Answer {
        enum Kind { Bought, Deferred, Late, Failed } kind = Bought;
        StoreError error = StoreError::Unknown;
    };
    std::deque<Answer> answers;
    bool returnsPayload = true;

    std::string Name() const override { return "GooglePlay"; }
    void Start(const std::vector<std::string>& productIds) override;
    const std::vector<StoreProduct>& Products() const override { return products; }
    void Buy(const std::string& productId, const std::string& payload) override;
    void Confirm(const StoreProduct& payment) override;
    void Approve();
    std::vector<std::string> Unconfirmed();  // paid products

private:
    ScriptedPayments& Saved();
    void Save();
    void End(const std::string& productId, const std::string& payload, Answer answer);
    void Pay(const std::string& productId);
    void Report(const std::string& productId);
    StoreProduct Find(const std::string& productId) const;

    std::vector<StoreProduct> products;
    ScriptedPayments saved;
    bool isLoaded = false;
};

class ScriptedSignIn final : public Entity, public SignIn {
public:
    explicit ScriptedSignIn(std::string userId) : answer{.userId = std::move(userId), .userName = "Player"} {}
    SignInResponse answer;
    CredentialState credentialState = CredentialState::Authorized;
    bool silent = false;  // never responds
    void Start(SignInMode mode, const std::string& nonce, const std::string& client,
               Action<const SignInResponse&> onResponse) override;
    void SignOut() override {}
    void Disconnect() override { credentialState = CredentialState::NotFound; }
    void GetCredentialState(const std::string& userId, Action<CredentialState> onResponse) override;
};

class ScriptedAttribution final : public Entity, public Attribution {
public:
    struct Sent {
        std::string event;
        std::vector<std::pair<std::string, std::string>> parameters;
    };
    std::vector<Sent> sent;
    void Start(const std::string& developerKey, const std::string& appId, bool debug) override;
    void Send(const std::string& event, const std::vector<std::pair<std::string, std::string>>& parameters) override;
};

class ScriptedPushMessages final : public Entity, public PushMessages {
public:
    void Start() override;
};

class ScriptedCrashReporter final : public CrashReporter {
public:
    std::map<std::string, std::string> notes;
    void Set(const std::string& key, const std::string& value) override { notes[key] = value; }
};

class ScriptedPlugin final : public Entity, public NativePlugin {
public:
    std::vector<std::string> sent;
    std::deque<std::string> results;  // one is delivered for each message, while there are any
    void Send(const std::string& message) override;
};

class ScriptedStoreReview final : public Entity, public StoreReview {
public:
    std::string requestError, launchError;
    int launches = 0;

    void RequestFlow(Action<const std::string&> onDone) override;
    void LaunchFlow(Action<const std::string&> onDone) override;
};

}  // namespace rt
