// A session with the publisher's gateway: handshake, authentication, and then a keep-alive message every minute.
#pragma once
#include "game/platform/gateway/proto_web_client.h"

namespace game::gateway {

// Receives a response's result and description.
using MessageResult = Action<Result, const std::string&>;

struct Config {
    std::string ServerName, MaintenanceServerUrl;
    std::string ProtocolVersion = "1.0.0.0", ClientVersion = {};
};

enum class eSampleStep { Init, MaintenanceCheck, HandShake, Auth, Ingame };

class ClientProcess : public Entity {
public:
    // Starts with the handshake, whose outcome goes to the first callback; the second gets that of all later messages.
    ClientProcess(const std::string& url, Config config, MessageResult onInitialize, MessageResult onMessageResult);

    void Update(double deltaTime);
    void SendAuth(AuthReq account);
    void SendConsumeMarketReceipt(const PurchasedProduct& product);

private:
    void SendAlive();
    void OnProcessing(const ReqAndRes& exchange);

    ProtoWebClient commonClient;
    const Config config;
    const MessageResult onInitialize, onMessageResult;
    eSampleStep testStep = eSampleStep::Init;
    double totalDeltaTime = 0;  // since the last keep-alive message
};

}  // namespace game::gateway
