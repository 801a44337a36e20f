// Background timers: resources that regenerate between server responses, and periodic refresh requests.
#pragma once
#include "game/common.h"

namespace game {

// A restart removes the timers of the logged-in player.
struct GameTimers {
    // Null while the timer is not running.
    static Shared<RealTimer> EnergyTimer();
    static Shared<RealTimer> WorldWarDefenceTimer();
    static Shared<RealTimer> WorldWarActiveTimer();  // regenerates placement items; this edition never starts it
    static Shared<RealTimer> TempleManaTimer();
    static Shared<RealTimer> TempleResetTimer();
    static Shared<RealTimer> RefreshMailTimer();

    static void InitStaticTimers();  // the daily timers and the arena refresh

    static void InitPatrolTimers();
    static Shared<RealTimer> RunTimerFull(const PlayerPatrolData& patrol);
    static Shared<RealTimer> RunTimerMiddle(const PlayerPatrolData& patrol);
    static void UpdatePatrolTimer(const PlayerPatrolData& patrol);
    static Shared<RealTimer> PatrolFullTimer(int index);
    static Shared<RealTimer> PatrolMiddleTimer(int index);

    static void SetupRefreshMailTimer();
    static void SetupRefreshSocialTimer();               // keeps the current interval
    static void SetupRefreshSocialTimer(bool isActive);  // shorter interval while the friend list is open
    static void SetupRefreshAuthTimer(const AuthUserInfo& info);

    // The argument is the Unix time at which the amount is full.
    static void RefreshEnergyTimer(std::int64_t fullTimestamp);
    static void RefreshWorldWarItemTimer(std::int64_t fullTimestamp, int itemId);
    static void RefreshTempleManaTimer(std::int64_t fullTimestamp);
    static void SetupTempleResetTimer();
};

}  // namespace game
