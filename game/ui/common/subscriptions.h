#pragma once
#include "game/ui/screen.h"

namespace game {

// Event handlers that are removed together, at the latest with their owner or when the scene exits.
class Subscriptions {
public:
    Subscriptions() = default;
    Subscriptions(const Subscriptions&) = delete;
    ~Subscriptions() { Clear(); }

    void Add(EventKey event, const EventHandler& handler);
    void AddBuffChanges(const EventHandler& handler);  // achievements, academy and album
    void Clear();

private:
    std::vector<std::pair<EventKey, EventHandler>> handlers;
};

// Calls it whenever the player's data has been replaced while the screen is open, as at the beginning of a day.
void FollowPlayerData(Component& screen, Action<> refresh);

}  // namespace game
