// The session with the publisher's gateway: maintenance check, handshake, authentication, and then a keep-alive message every
// minute.
#pragma once
#include "game/platform/gateway/proto_web_client.h"

namespace game::gateway {

class ClientProcess : public Entity {
public:
    // Receives a response's result and description.
    using Callback = Action<Result, const std::string&>;

    void Initialize(const std::string& gameName, const std::string& maintenanceServerUrl, const std::string& clientVersion,
                    Callback onInitialize, Callback onMessageResult);
    void Update(double deltaTime);
    // Without a gateway these do nothing.
    void SendAuth(AuthReq account);
    void SendConsumeMarketReceipt(const PurchasedProduct& product);

private:
    void OnMaintenance(const Response& response);
    void ConnectServer(const std::string& url);
    void OnProcessing(const Response& response);
    void OnHandshake(const HandshakeRes& handshake);

    std::unique_ptr<ProtoWebClient> maintenanceClient, commonClient;
    std::string clientVersion;
    bool ingame = false;  // authenticated
    double untilAlive = 0;
    Callback onInitialize, onMessageResult;
};

}  // namespace game::gateway
