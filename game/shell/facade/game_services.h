// Access to services: the framework's managers, accounts, purchases and analytics.
#pragma once
#include "framework/core/engine.h"
#include "framework/core/event_manager.h"
#include "framework/platform/iap_manager.h"
#include "framework/platform/login_manager.h"
#include "game/common.h"
#include "game/events.h"

namespace game {

struct GameServices {
    static IEventManager& EventManager() { return *Engine::EventManager(); }
    static ISceneManager& SceneManager() { return *Engine::SceneManager(); }
    static IUpdateManager& UpdateManager() { return *Engine::UpdateManager(); }
    static IAudioManager& AudioManager() { return *Engine::AudioManager(); }
    static IAssetManager& AssetManager() { return *Engine::AssetManager(); }
    static IUIManager& UIManager() { return *Engine::UIManager(); }

    // Which sign-in services the player is offered.
    static bool IsAppleSignInValid();
    static bool IsGoogleSignInValid() { return true; }
    static bool IsFacebookSignInValid() { return false; }

    static ILoginManager& LoginManager();
    static IIAPManager& IAPManager();
    static game::LogCache& LogCache();

    // Never null; discards events until InitEventLog is called.
    static IEventLogProcessor& EventLogProcessor();
    static void InitEventLog();  // creates a new processor at each start-up
};

}  // namespace game
