/*
 * Drives one gateway session through its steps. The constructor sends the handshake, whose
 * response supplies the key and opens the way to authentication, and a successful authentication
 * starts the keep-alive timer. Responses arrive in OnProcessing, and Update must be called
 * regularly to keep both the client and the timer going.
 */
#include "game/platform/gateway/client_process.h"

#include "runtime/base/type.h"

#include <charconv>

namespace game::gateway {

REGISTER(HandshakeReq)
REGISTER(HandshakeRes)
REGISTER(AuthReq)
REGISTER(AuthRes)
REGISTER(AliveReq)
REGISTER(PurchasedProduct)
REGISTER(ConsumeMarketReceiptReq)

namespace {

// In seconds, the unit of the time passed to Update.
constexpr double aliveEvery = 60;

Version ToVersion(std::string_view dotted) {
    Version parts(4);
    auto* at = dotted.data();
    auto* end = at + dotted.size();
    for (auto& part : parts) {
        at = std::from_chars(at, end, part).ptr;
        if (at != end) ++at;
    }
    return parts;
}

}  // namespace

ClientProcess::ClientProcess(const std::string& url, Config settings, MessageResult initialized, MessageResult result)
    : commonClient(url), config(std::move(settings)), onInitialize(std::move(initialized)), onMessageResult(std::move(result)) {
    // Set before the first request, so that its response has a receiver.
    commonClient.Processing = {this, &ClientProcess::OnProcessing};
    commonClient.Request(HandshakeReq{.ProtocolVersion = ToVersion(config.ProtocolVersion),
                                      .ClientVersion = ToVersion(config.ClientVersion),
                                      .Language = std::string("Korea")});
}

void ClientProcess::Update(double deltaTime) {
    commonClient.Process();
    // Time adds up only in the Ingame step, because that test comes first. The excess is dropped:
    // 59.5 plus 1 sends a message and starts again from 0.
    if (testStep != eSampleStep::Ingame || (totalDeltaTime += deltaTime) <= aliveEvery) return;
    totalDeltaTime = 0;
    SendAlive();
}

void ClientProcess::OnProcessing(const ReqAndRes& exchange) {
    auto& response = exchange.Res;
    // A failure can also come as an error message with a good result, so both are checked before
    // the response is read as its expected type.
    if (response.result != Result::OK || response.id == ErrorRes::Id) {
        onMessageResult(response.result, response.ToString());
        return;
    }
    switch (exchange.id) {
        case ProtocolId::Handshake: {
            // A gateway that rejects our version sends no key, and cannot decrypt later requests.
            auto shake = response.As<HandshakeRes>();
            if (shake.ProtocolVersionOK) commonClient.SetHandshakeKey({shake.Key1, shake.Key2, shake.Key3, shake.Key4});
            if (shake.ProtocolVersionOK && shake.ClientVersionOK) testStep = eSampleStep::Auth;
            onInitialize(Result::OK, response.ToString());
            return;
        }
        case ProtocolId::Auth: {
            auto account = response.As<AuthRes>();
            // The session's identity is handed over before the step changes, since from Ingame on
            // Update sends keep-alive messages.
            commonClient.OnAuthenticated(account.Suid, account.Hash);
            testStep = eSampleStep::Ingame;
            onMessageResult(Result::OK, response.ToString());
            return;
        }
        case ProtocolId::ConsumeMarketReceipt:
            response.As<ConsumeMarketReceiptRes>();
            onMessageResult(Result::OK, response.ToString());
            return;
        default: return;
    }
}

void ClientProcess::SendAlive() { commonClient.Request(AliveReq{.Language = std::string("korea")}); }

void ClientProcess::SendAuth(AuthReq account) {
    account.ClientVersion = config.ClientVersion;
    account.DeviceInfo = std::string();
    commonClient.Request(account);
}

void ClientProcess::SendConsumeMarketReceipt(const PurchasedProduct& product) {
    commonClient.Request(ConsumeMarketReceiptReq{.Products = {product}});
}

}  // namespace game::gateway
