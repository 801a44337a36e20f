// The event bus keys through which the parts of the race scene communicate.
#pragma once
#include "game/ui/screen.h"

namespace game {

// BET_CHICKEN_RACING carries the live rank of the player's chicken (int), TARGET_CHICKEN_RACING the leader's position (Vector3)
// and whether it leads alone (bool), and RACE_FINISH the last chicken's time (float).
ENUM(EChickenRacingEvent, CHICKENRACING_READY, CHICKENRACING_BEGIN, CHICKENRACING_EXIT, CHICKENRACING_INTERRUPT,
     CHICKENRACING_RACE_START, CHICKENRACING_BET_CHICKEN_RACING, CHICKENRACING_TARGET_CHICKEN_RACING,
     CHICKENRACING_FIRST_CHICKEN_GOAL, CHICKENRACING_RACE_FINISH, CHICKENRACING_RESULT, CHICKENRACING_DIRECT_END)

// The handler stays registered until the scene is left.
inline void OnRaceEvent(EChickenRacingEvent event, EventHandler handler) {
    Game::EventManager().AddEventHandler(event, std::move(handler), CacheMethod::CacheUntilSceneExit);
}

}  // namespace game
