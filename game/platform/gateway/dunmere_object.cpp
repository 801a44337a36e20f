/*
 * Connects in two phases, each with its own web client. Initialize sends the maintenance check,
 * and its answer supplies the address for the ClientProcess, which continues with the same config
 * and callbacks. Whether process exists decides where Update and the send methods go.
 */
#include "game/platform/gateway/dunmere_object.h"

#include "runtime/base/type.h"

namespace game::gateway {

REGISTER(MaintenanceCheckReq)
REGISTER(MaintenanceCheckRes)

void DunmereObject::Initialize(const std::string& gameName, const std::string& maintenanceServerUrl, const std::string& version,
                               MessageResult initialized, MessageResult result) {
    config = {.ServerName = gameName, .MaintenanceServerUrl = maintenanceServerUrl, .ClientVersion = version};
    onInitialize = std::move(initialized);
    onMessageResult = std::move(result);
    // Dropping an earlier session makes Update serve the maintenance client again.
    process.reset();
    maintenanceClient = std::make_unique<ProtoWebClient>(config.MaintenanceServerUrl, 0);
    maintenanceClient->Processing = {this, &DunmereObject::OnMaintenanceChecked};
    maintenanceClient->Request(
        MaintenanceCheckReq{.ServerName = config.ServerName + config.ClientVersion, .Language = std::string("Korea")});
}

// During maintenance nothing more is sent until the program exits.
void DunmereObject::OnMaintenanceChecked(const ReqAndRes& exchange) {
    auto& response = exchange.Res;
    if (response.result != Result::OK) {
        onInitialize(response.result, response.ToString());
        return;
    }
    auto check = response.As<MaintenanceCheckRes>();
    // Neither callback is called in this case, so a caller waiting for initialization keeps
    // waiting.
    if (check.IsMaintenance || !check.ServerUrl) return;
    process = std::make_unique<ClientProcess>(*check.ServerUrl, config, onInitialize, onMessageResult);
}

void DunmereObject::Update(double deltaTime) {
    // Once the session exists, the maintenance client is kept but no longer processed.
    if (process) process->Update(deltaTime);
    else if (maintenanceClient) maintenanceClient->Process();
}

void DunmereObject::SendAuth(const AuthReq& account) {
    if (process) process->SendAuth(account);
}

void DunmereObject::SendConsumeMarketReceipt(const PurchasedProduct& product) {
    if (process) process->SendConsumeMarketReceipt(product);
}

}  // namespace game::gateway
