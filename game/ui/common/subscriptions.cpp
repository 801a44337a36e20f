/*
 * Registers event handlers and remembers them, so that Clear can remove them as a set.
 * FollowPlayerData stands apart: its handler is tied to the given screen and not remembered here.
 */
#include "game/ui/common/subscriptions.h"

namespace game {

void Subscriptions::Add(EventKey event, const EventHandler& handler) {
    Game::EventManager().AddEventHandler(event, handler, CacheMethod::CacheUntilSceneExit);
    handlers.emplace_back(event, handler);
}

void Subscriptions::AddBuffChanges(const EventHandler& handler) {
    for (auto event : {EUIEvent::UpdateAchievementBuff, EUIEvent::UpdateAcademyBuff, EUIEvent::UpdateAlbumBuff})
        Add(event, handler);
}

void Subscriptions::Clear() {
    if (handlers.empty()) return;
    // The event service may already be gone when an owner is destroyed; the list is emptied either
    // way.
    if (auto events = Engine::GetService<IEventManager>())
        for (auto& [event, handler] : handlers) events->RemoveHandler(event, handler);
    handlers.clear();
}

void FollowPlayerData(Component& screen, Action<> refresh) {
    auto onReplaced = [&screen, refresh = std::move(refresh)] {
        // An inactive screen misses the refresh, and nothing here repeats it later.
        if (screen.GetObject().IsActive()) refresh();
    };
    Game::EventManager().AddEventHandler(EUIEvent::UpdatePlayerData, {&screen, onReplaced}, CacheMethod::CacheUntilSceneExit);
}

}  // namespace game
