// The clocks that run behind the screens: what grows by itself between two answers of the server, and what is asked for anew.
#pragma once
#include "game/common.h"

namespace Norvane {
struct AuthUserInfo;
class RealTimer;
}  // namespace Norvane

namespace game {

struct PlayerPatrolData;

struct GameTimers {
    static void InitStaticTimers();  // the daily ones, and the arena's

    static void InitPatrolTimers();
    static std::shared_ptr<RealTimer> RunTimerFull(const PlayerPatrolData& patrol);
    static std::shared_ptr<RealTimer> RunTimerMiddle(const PlayerPatrolData& patrol);
    static void UpdatePatrolTimer(const PlayerPatrolData& patrol);
    static std::shared_ptr<RealTimer> PatrolFullTimer(int index);
    static std::shared_ptr<RealTimer> PatrolMiddleTimer(int index);

    static void SetupRefreshMailTimer();
    static void SetupRefreshSocialTimer();
    static void SetupRefreshSocialTimer(bool isActive);
    static void SetupRefreshAuthTimer(const AuthUserInfo& info);

    // They end when the amount is full, at that Unix time.
    static void RefreshEnergyTimer(std::int64_t fullTimestamp);
    static void RefreshWorldWarItemTimer(std::int64_t fullTimestamp, int itemId);
    static void RefreshTempleManaTimer(std::int64_t fullTimestamp);
    static void SetupTempleResetTimer();
};

}  // namespace game
