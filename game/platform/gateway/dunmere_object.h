// Finds the publisher's gateway: a maintenance check says whether it is open and where it is. Then it starts the session.
#pragma once
#include "game/platform/gateway/client_process.h"

namespace game::gateway {

class DunmereObject : public Entity {
public:
    void Initialize(const std::string& gameName, const std::string& maintenanceServerUrl, const std::string& clientVersion,
                    MessageResult onInitialize, MessageResult onMessageResult);
    void Update(double deltaTime);  // once a frame
    // These do nothing before the gateway is found.
    void SendAuth(const AuthReq& account);
    void SendConsumeMarketReceipt(const PurchasedProduct& product);

private:
    void OnMaintenanceChecked(const ReqAndRes& exchange);

    Config config;
    MessageResult onInitialize, onMessageResult;
    std::unique_ptr<ProtoWebClient> maintenanceClient;
    std::unique_ptr<ClientProcess> process;
};

}  // namespace game::gateway
