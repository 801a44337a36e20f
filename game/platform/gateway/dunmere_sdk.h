// Reports the player's account and paid purchases to the publisher. Reports are queued until the gateway is ready; responses
// are only logged.
#pragma once
#include "framework/core/singleton.h"
#include "game/platform/gateway/dunmere_object.h"

namespace game::gateway {

struct GatewaySettings {
    std::string serverUrl;    // maintenance check URL; if empty, reports stay queued
    std::string packageName;  // the game's store package name
    FIELDS(serverUrl, packageName)

    static GatewaySettings Load();
};

class DunmereSDK : public TSingleton<DunmereSDK> {
    COMPONENT(DunmereSDK, TSingleton<DunmereSDK>)
    FIELDS()

public:
    static constexpr const char *GameName = "Emberwatch", *ClientVersion = "1.1.0.0";

    void SendAuth(AccountType accountType, const std::string& accountId, const std::string& nickname, std::int64_t suid,
                  int gameServerId);
    void SendConsumeMarketReceipt(const std::string& orderId, const std::string& productId, int gameServerId, double price);

protected:
    void Awake() override;
    void Update() override;

private:
    struct Event {
        std::string text;  // for the log
        Action<> send;
    };
    void OnInitialized(Result result, const std::string& text);
    void OnMessage(Result result, const std::string& text);
    void Send(Event event);
    void AddPendingEvent(Event event);
    Routine DunmereEventPendingFlow();

    DunmereObject client;
    std::string packageName;
    bool isInitialed = false;
    std::vector<Event> pendingEvents;
};

}  // namespace game::gateway
