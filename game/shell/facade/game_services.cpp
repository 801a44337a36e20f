/*
 * Creates the login, purchase and log services on first use and hands out references to them. The
 * private function All builds the single Services object, and resetServices destroys it when the
 * Run lifetime is reset.
 */
#include "game/shell/facade/game_services.h"

#include "game/platform/analytics/kr_event_log_processor.h"
#include "game/platform/platform_settings.h"
#include "game/shell/log_cache.h"
#include "runtime/base/static_reset.h"
#include "runtime/device/device.h"

namespace game {
namespace {

// They outlive a restart of the game.
struct Services {
    // Must stay the first member: login and purchases are created from it, and members are
    // initialized in the order of their declaration.
    PlatformSettings settings = PlatformSettings::Load();
    std::unique_ptr<ILoginManager> login = settings.CreateLoginManager();
    std::unique_ptr<IIAPManager> purchases = settings.CreateIAPManager();
    LogCache logCache;
    std::unique_ptr<IEventLogProcessor> eventLog = std::make_unique<IEventLogProcessor>();
};
std::unique_ptr<Services> services;

const StaticReset resetServices(Lifetime::Run, [] { services.reset(); });

Services& All() {
    if (!services) services = std::make_unique<Services>();
    return *services;
}

}  // namespace

bool GameServices::IsAppleSignInValid() { return ThisDevice().platform == "iOS"; }

ILoginManager& GameServices::LoginManager() { return *All().login; }
IIAPManager& GameServices::IAPManager() { return *All().purchases; }
game::LogCache& GameServices::LogCache() { return All().logCache; }
// A processor set in IEventLogProcessor::current takes precedence over the one owned here.
IEventLogProcessor& GameServices::EventLogProcessor() {
    return IEventLogProcessor::current ? *IEventLogProcessor::current : *All().eventLog;
}

// Assigning the new processor destroys the old one, so a reference from EventLogProcessor must not
// be kept across this call.
void GameServices::InitEventLog() {
    All().eventLog = std::make_unique<VaskKREventLogProcessor>();
    All().eventLog->Init();
}

}  // namespace game
