#include "game/shell/facade/game_services.h"

#include "game/platform/accounts/login_manager.h"
#include "game/platform/analytics/kr_event_log_processor.h"
#include "game/platform/purchases/iap_manager.h"
#include "game/shell/log_cache.h"
#include "runtime/device/device.h"
#include "runtime/frame/frame.h"

namespace game {
namespace {

// They outlive a restart of the game.
struct Services {
    VaskLoginManager login;
    VaskIAPManager purchases;
    LogCache logCache;
    std::unique_ptr<IEventLogProcessor> eventLog = std::make_unique<IEventLogProcessor>();
};
std::unique_ptr<Services> services;

[[maybe_unused]] const bool servicesCleared = AlsoClear([] { services.reset(); });

Services& All() {
    if (!services) services = std::make_unique<Services>();
    return *services;
}

}  // namespace

bool GameServices::IsAppleSignInValid() { return ThisDevice().platform == "iOS"; }

VaskLoginManager& GameServices::LoginManager() { return All().login; }
VaskIAPManager& GameServices::IAPManager() { return All().purchases; }
game::LogCache& GameServices::LogCache() { return All().logCache; }
IEventLogProcessor& GameServices::EventLogProcessor() {
    return IEventLogProcessor::current ? *IEventLogProcessor::current : *All().eventLog;
}

void GameServices::InitEventLog() {
    All().eventLog = std::make_unique<VaskKREventLogProcessor>();
    All().eventLog->Init();
}

}  // namespace game
