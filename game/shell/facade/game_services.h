// The framework's services, as the game calls them.
#pragma once
#include "framework/core/engine.h"
#include "framework/core/event_manager.h"
#include "game/events.h"

namespace game {

struct GameServices {
    static IEventManager& EventManager() { return *Engine::EventManager(); }
    static ISceneManager& SceneManager() { return *Engine::SceneManager(); }
    static IUpdateManager& UpdateManager() { return *Engine::UpdateManager(); }
    static IAudioManager& AudioManager() { return *Engine::AudioManager(); }
    static IAssetManager& AssetManager() { return *Engine::AssetManager(); }
    static IUIManager& UIManager() { return *Engine::UIManager(); }
};

}  // namespace game
