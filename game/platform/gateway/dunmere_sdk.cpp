/*
 * Sends account and purchase reports to the publisher's gateway and holds them back until it has
 * answered. Awake starts the connection, Update drives it, and OnInitialized sets isInitialed, the
 * flag shared by Send and the pending routine. Each public send method packs its data and a log
 * text into an Event, which either runs at once or waits in pendingEvents.
 */
#include "game/platform/gateway/dunmere_sdk.h"

#include "framework/core/time/date_time_utils.h"
#include "game/platform/accounts/masked.h"
#include "runtime/base/format.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/content/record.h"
#include "runtime/frame/clock.h"

namespace game::gateway {

REGISTER(GatewaySettings)
REGISTER(DunmereSDK)

namespace {

constexpr auto market = MarketType::GooglePlay;
constexpr auto os = OsType::Android;
// The ISO 3166-1 numeric code of South Korea.
constexpr int korea = 410;

void Log(std::string_view text) { LogInfo("[DunmereSDK]" + std::string(text)); }

}  // namespace

GatewaySettings GatewaySettings::Load() { return BuiltInOrDefault<GatewaySettings>("DefaultRes/Settings/GatewaySettings"); }

void DunmereSDK::Awake() {
    TSingleton::Awake();
    auto settings = GatewaySettings::Load();
    // Set before the early return, because receipts copy it when they are built, even if they then
    // have to wait.
    packageName = settings.packageName;
    // Update still runs in this case, but a client that was not initialized has nothing to
    // process.
    if (settings.serverUrl.empty()) return;
    client.Initialize(GameName, settings.serverUrl, ClientVersion, {this, &DunmereSDK::OnInitialized},
                      {this, &DunmereSDK::OnMessage});
}

void DunmereSDK::Update() { client.Update(Clock::RealDelta()); }

void DunmereSDK::OnInitialized(Result result, const std::string& text) {
    // A failure leaves the flag false, so reports stay in the queue.
    isInitialed = result == Result::OK;
    if (isInitialed) Log("OnInitialized Success: " + text);
    else LogError("[DunmereSDK]OnInitialized Failed: " + text);
}

void DunmereSDK::OnMessage(Result result, const std::string& text) {
    if (result == Result::OK) Log("OnMessage Success: " + text);
    else LogError("[DunmereSDK]OnMessage Failed: " + text);
}

void DunmereSDK::SendAuth(AccountType accountType, const std::string& accountId, const std::string& nickname, std::int64_t suid,
                          int gameServerId) {
    AuthReq account{.AccountType = accountType,
                    .AccountId = accountId,
                    .Nickname = nickname,
                    .Suid = suid,
                    .GameServerId = gameServerId,
                    .Market = market,
                    .Os = os,
                    .Nation = korea};
    // Built now but logged only when the report is sent. The account id is masked here, while the
    // request itself carries the full one.
    auto text = Format(
        "SendAuth: accountType={0}, accountId={1}, nickname={2}, suid={3}, gameServerId={4}, market={5}, osType={6}, "
        "nation={7}",
        accountType, Masked(accountId), nickname, suid, gameServerId, market, os, korea);
    // The lambda holds its own copy of the request, so the values last however long the report
    // waits.
    Send({text, {this, [=, this] { client.SendAuth(account); }}});
}

void DunmereSDK::SendConsumeMarketReceipt(const std::string& orderId, const std::string& productId, int gameServerId,
                                          double price) {
    auto now = DateTimeUtils::UtcNow();
    // The purchase date is split into seconds and nanoseconds: 250 ms into a second gives 250 *
    // 1'000'000 = 250'000'000. It is taken now, so a queued receipt keeps this time and not that
    // of its sending.
    PurchasedProduct product{.PackageName = packageName,
                             .OrderId = orderId,
                             .ProductId = productId,
                             .Market = market,
                             .GameServerId = gameServerId,
                             .Nation = korea,
                             .Price = price,
                             .PurchaseDate = {now.UnixSeconds(), std::uint32_t(now.milliseconds % 1000 * 1'000'000)}};
    auto text = Format(
        "SendConsumeMarketReceipt: packageName={0}, orderId={1}, productId={2}, market={3}, gameServerId={4}, "
        "nation={5}, price={6}, purchaseDate={7}",
        packageName, orderId, productId, market, gameServerId, korea, price, now);
    Send({text, {this, [=, this] { client.SendConsumeMarketReceipt(product); }}});
}

// Once the gateway is ready, a new report is sent ahead of those still queued.
void DunmereSDK::Send(Event event) {
    if (!isInitialed) {
        AddPendingEvent(std::move(event));
        return;
    }
    Log(event.text);
    event.send();
}

void DunmereSDK::AddPendingEvent(Event event) {
    pendingEvents.push_back(std::move(event));
    // While a routine is already waiting, another start is refused, so a single one serves the
    // whole queue.
    StartRoutine(this, "pending", IfRunning::Refuse, StopWhen::Destroyed, DunmereEventPendingFlow());
}

Routine DunmereSDK::DunmereEventPendingFlow() {
    co_await Until([this] { return isInitialed; });
    // The queue is emptied before the first send, so an event added meanwhile goes into a fresh
    // vector and does not disturb this loop. Events leave in the order they were added.
    for (auto& [text, send] : std::exchange(pendingEvents, {})) {
        Log("(Pending)" + text);
        send();
    }
}

}  // namespace game::gateway
