#include "runtime/device/scripted_services.h"

#include <charconv>

#include "runtime/base/format.h"
#include "runtime/base/json.h"
#include "runtime/base/type.h"
#include "runtime/files/files.h"
#include "runtime/files/saved_file.h"
#include "runtime/frame/deferred.h"

namespace rt {

REGISTER(ScriptedPayments)

namespace {

// An id that ends in "_" and a number costs that number. Any other price is derived from the id, so it is stable.
StoreProduct MakeProduct(const std::string& id) {
    unsigned sum = 0;
    for (unsigned char c : id) sum = sum * 31 + c;
    int price = 1900 + int(sum % 9) * 1000;
    if (auto mark = id.rfind('_'); mark != id.npos) std::from_chars(id.data() + mark + 1, id.data() + id.size(), price);
    return {.id = id,
            .storeId = id,
            .title = id,
            .description = id,
            .currency = "KRW",
            .priceText = "₩" + ToText(price, "#,0"),
            .price = double(price)};
}

std::string StorePath() { return DataFolder() + "/scripted_store.json"; }

}  // namespace

ScriptedPayments& ScriptedStore::Saved() {
    if (!std::exchange(isLoaded, true)) LoadSavedJson(StorePath(), saved);
    return saved;
}

void ScriptedStore::Save() { StoreSaved(StorePath(), ToJson(Saved())); }

void ScriptedStore::Start(const std::vector<std::string>& productIds) {
    products.clear();
    Approve();  // what was open when the program ended has been paid since
    if (start == StoreStatus::Ready)
        for (auto& id : productIds) products.push_back(MakeProduct(id));
    RunNextFrame(Action<>(this, [this] {
        onStarted(start, start == StoreStatus::Ready ? "" : "as the script says");
        for (auto& id : Unconfirmed()) Report(id);
    }));
}

void ScriptedStore::Buy(const std::string& productId, const std::string& payload) {
    Answer answer;
    if (!answers.empty()) {
        answer = answers.front();
        answers.pop_front();
    }
    RunNextFrame(Action<>(this, [=, this] { End(productId, payload, answer); }));
}

void ScriptedStore::End(const std::string& productId, const std::string& payload, Answer answer) {
    if (std::ranges::find(products, productId, &StoreProduct::id) == products.end())
        answer = {Answer::Failed, StoreError::ProductUnavailable};
    else if (Saved().payments.Contains(productId)) answer = {Answer::Failed, StoreError::PurchasePending};
    if (answer.kind == Answer::Failed) {
        onFailed(Find(productId), answer.error, "as the script says");
        return;
    }
    Saved().payments[productId] = {};
    Saved().payloads[productId] = payload;
    if (answer.kind == Answer::Bought) Pay(productId);  // saves
    else Save();
    if (answer.kind == Answer::Deferred) onDeferred(Find(productId));
}

void ScriptedStore::Pay(const std::string& productId) {
    Saved().payments[productId] = "order." + std::to_string(++Saved().sold);
    Save();
    if (!products.empty()) Report(productId);
}

void ScriptedStore::Approve() {
    for (auto payments = Saved().payments; auto& [id, transaction] : payments)
        if (transaction.empty()) Pay(id);
}

std::vector<std::string> ScriptedStore::Unconfirmed() {
    std::vector<std::string> paid;
    for (auto& [id, transaction] : Saved().payments)
        if (!transaction.empty()) paid.push_back(id);
    return paid;
}

void ScriptedStore::Confirm(const StoreProduct& payment) {
    auto* open = Saved().payments.Find(payment.id);
    if (!open || *open != payment.transaction) return;  // it was confirmed before
    Saved().payments.Erase(payment.id);
    Saved().payloads.Erase(payment.id);
    Save();
}

StoreProduct ScriptedStore::Find(const std::string& productId) const {
    auto known = std::ranges::find(products, productId, &StoreProduct::id);
    return known == products.end() ? MakeProduct(productId) : *known;
}

void ScriptedStore::Report(const std::string& productId) {
    auto product = Find(productId);
    product.transaction = Saved().payments.At(productId);
    if (returnsPayload) product.payload = Saved().payloads[productId];
    // The store's receipt format: JSON strings nested three deep.
    using Texts = std::map<std::string, std::string>;
    std::string order = ToJson(Texts{{"orderId", product.transaction}, {"productId", productId}});
    std::string payload = ToJson(Texts{{"json", order}, {"signature", "none"}});
    product.receipt = ToJson(Texts{{"Payload", payload}, {"Store", Name()}, {"TransactionID", product.transaction}});
    onBought(product);
}

void ScriptedSignIn::Start(SignInMode, const std::string& nonce, const std::string& client,
                           Action<const SignInResponse&> onResponse) {
    if (silent) return;
    RunNextFrame(Action<>(this, [=, this] {
        auto full = answer;
        if (full.nonce.empty()) full.nonce = nonce;
        if (full.client.empty()) full.client = client;
        onResponse(full);
    }));
}

void ScriptedSignIn::GetCredentialState(const std::string&, Action<CredentialState> onResponse) {
    RunNextFrame(Action<>(this, [=, this] { onResponse(credentialState); }));
}

void ScriptedPlugin::Send(const std::string& message) {
    sent.push_back(message);
    if (results.empty()) return;
    RunNextFrame(Action<>(this, [this, result = results.front()] { onResult(result); }));
    results.pop_front();
}

void ScriptedAttribution::Start(const std::string&, const std::string&, bool) {
    RunNextFrame(Action<>(this, [this] { onResponse(200, ""); }));
}

void ScriptedAttribution::Send(const std::string& event, const std::vector<std::pair<std::string, std::string>>& parameters) {
    sent.push_back({event, parameters});
    RunNextFrame(Action<>(this, [this] { onResponse(200, ""); }));
}

void ScriptedPushMessages::Start() {
    RunNextFrame(Action<>(this, [this] { onToken("stand-in"); }));
}

namespace {

Services MakeScriptedServices() {
    return {std::make_unique<ScriptedStore>(),
            std::make_unique<ScriptedSignIn>("apple.player"),
            std::make_unique<ScriptedSignIn>("google.player"),
            std::make_unique<ScriptedAttribution>(),
            std::make_unique<ScriptedPushMessages>(),
            std::make_unique<ScriptedCrashReporter>(),
            std::make_unique<ScriptedPlugin>(),
            std::make_unique<ScriptedStoreReview>()};
}

}  // namespace

void ScriptedStoreReview::RequestFlow(Action<const std::string&> onDone) {
    RunNextFrame({this, [=, this] { onDone(requestError); }});
}

void ScriptedStoreReview::LaunchFlow(Action<const std::string&> onDone) {
    ++launches;
    RunNextFrame({this, [=, this] { onDone(launchError); }});
}

Services& PlatformServices() {
    static Services services = MakeScriptedServices();
    return services;
}

void ClearServices() { PlatformServices() = MakeScriptedServices(); }

}  // namespace rt
