// The way to the publisher: is the gateway open and where is it, the handshake, the player's account, and from then on a sign of
// life each minute.
#pragma once
#include "game/platform/gateway/proto_web_client.h"

namespace game::gateway {

class ClientProcess : public Entity {
public:
    // Each with an answer's result and its text.
    using Callback = Action<Result, const std::string&>;

    void Initialize(const std::string& gameName, const std::string& maintenanceServerUrl, const std::string& clientVersion,
                    Callback onInitialize, Callback onMessageResult);
    void Update(double deltaTime);
    // Without a gateway these do nothing.
    void SendAuth(AuthReq account);
    void SendConsumeMarketReceipt(const PurchasedProduct& product);

private:
    void OnMaintenance(const Answer& answer);
    void ConnectServer(const std::string& url);
    void OnProcessing(const Answer& answer);
    void OnHandshake(const HandshakeRes& handshake);

    std::unique_ptr<ProtoWebClient> maintenanceClient, commonClient;
    std::string clientVersion;
    bool ingame = false;  // the account is known there
    double untilAlive = 0;
    Callback onInitialize, onMessageResult;
};

}  // namespace game::gateway
