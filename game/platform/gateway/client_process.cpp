#include "game/platform/gateway/client_process.h"

#include "runtime/base/type.h"

#include <charconv>

namespace game::gateway {

REGISTER(MaintenanceCheckReq)
REGISTER(MaintenanceCheckRes)
REGISTER(HandshakeReq)
REGISTER(HandshakeRes)
REGISTER(AuthReq)
REGISTER(AuthRes)
REGISTER(AliveReq)
REGISTER(PurchasedProduct)
REGISTER(ConsumeMarketReceiptReq)

namespace {

constexpr double aliveEvery = 60;

// "1.1.0.0"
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

void ClientProcess::Initialize(const std::string& gameName, const std::string& maintenanceServerUrl, const std::string& version,
                               Callback initialized, Callback result) {
    clientVersion = version;
    onInitialize = std::move(initialized);
    onMessageResult = std::move(result);
    commonClient.reset();
    maintenanceClient = std::make_unique<ProtoWebClient>(maintenanceServerUrl, 0);
    maintenanceClient->Processing = {this, &ClientProcess::OnMaintenance};
    maintenanceClient->Request(MaintenanceCheckReq{.ServerName = gameName + clientVersion, .Language = std::string("Korea")});
}

// During maintenance the client stays idle until the program exits.
void ClientProcess::OnMaintenance(const Response& response) {
    if (response.result != Result::OK) return onInitialize(response.result, response.ToString());
    auto check = response.As<MaintenanceCheckRes>();
    if (!check.IsMaintenance && check.ServerUrl) ConnectServer(*check.ServerUrl);
}

void ClientProcess::ConnectServer(const std::string& url) {
    commonClient = std::make_unique<ProtoWebClient>(url);
    commonClient->Processing = {this, &ClientProcess::OnProcessing};
    commonClient->Request(HandshakeReq{
        .ProtocolVersion = ToVersion("1.0.0.0"), .ClientVersion = ToVersion(clientVersion), .Language = std::string("Korea")});
}

void ClientProcess::Update(double deltaTime) {
    auto& client = commonClient ? commonClient : maintenanceClient;
    if (client) client->Process();
    if (!ingame || (untilAlive += deltaTime) <= aliveEvery) return;
    untilAlive = 0;
    commonClient->Request(AliveReq{.Language = std::string("korea")});
}

void ClientProcess::OnProcessing(const Response& response) {
    if (response.result != Result::OK || response.id == ErrorRes::Id)
        return onMessageResult(response.result, response.ToString());
    switch (response.requestId) {
        case ProtocolId::Handshake:
            OnHandshake(response.As<HandshakeRes>());
            return onInitialize(Result::OK, response.ToString());
        case ProtocolId::Auth: {
            auto account = response.As<AuthRes>();
            commonClient->OnAuthenticated(account.Suid, account.Hash);
            ingame = true;
            return onMessageResult(Result::OK, response.ToString());
        }
        case ProtocolId::ConsumeMarketReceipt:
            response.As<ConsumeMarketReceiptRes>();
            return onMessageResult(Result::OK, response.ToString());
        default: return;
    }
}

// A gateway that rejects our version sends no key, and cannot decrypt later requests.
void ClientProcess::OnHandshake(const HandshakeRes& shake) {
    if (shake.ProtocolVersionOK) commonClient->SetHandshakeKey({shake.Key1, shake.Key2, shake.Key3, shake.Key4});
}

void ClientProcess::SendAuth(AuthReq account) {
    account.ClientVersion = clientVersion;
    account.DeviceInfo = std::string();
    if (commonClient) commonClient->Request(account);
}

void ClientProcess::SendConsumeMarketReceipt(const PurchasedProduct& product) {
    if (commonClient) commonClient->Request(ConsumeMarketReceiptReq{.Products = {product}});
}

}  // namespace game::gateway
