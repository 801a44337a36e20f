// The clocks that run behind the screens: what grows by itself between two answers of the server, and what is asked for anew.
#pragma once
#include "game/common.h"

namespace Norvane {
struct AuthUserInfo;
class RealTimer;
}  // namespace Norvane

namespace game {

struct PlayerPatrolData;

// Those of the logged-in player end with a restart of the game.
struct GameTimers {
    // None before the first one was started.
    static Shared<RealTimer> EnergyTimer();
    static Shared<RealTimer> WorldWarDefenceTimer();
    static Shared<RealTimer> TempleManaTimer();
    static Shared<RealTimer> TempleResetTimer();
    static Shared<RealTimer> RefreshMailTimer();

    static void InitStaticTimers();  // the daily ones, and the arena's
    // What they set at 6, 18 and 0 o'clock, until the screens concerned have taken note.
    static inline bool StoryEventsChanged = false, MartDateChanged = false;

    static void InitPatrolTimers();
    static Shared<RealTimer> RunTimerFull(const PlayerPatrolData& patrol);
    static Shared<RealTimer> RunTimerMiddle(const PlayerPatrolData& patrol);
    static void UpdatePatrolTimer(const PlayerPatrolData& patrol);
    static Shared<RealTimer> PatrolFullTimer(int index);
    static Shared<RealTimer> PatrolMiddleTimer(int index);

    static void SetupRefreshMailTimer();
    static void SetupRefreshSocialTimer();               // at its present pace
    static void SetupRefreshSocialTimer(bool isActive);  // faster while the player looks at the friends
    static void SetupRefreshAuthTimer(const AuthUserInfo& info);

    // They end when the amount is full, at that Unix time.
    static void RefreshEnergyTimer(std::int64_t fullTimestamp);
    static void RefreshWorldWarItemTimer(std::int64_t fullTimestamp, int itemId);
    static void RefreshTempleManaTimer(std::int64_t fullTimestamp);
    static void SetupTempleResetTimer();
};

}  // namespace game
