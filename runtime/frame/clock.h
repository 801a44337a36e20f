// The one clock under frame time, real time, the device's date, sounds and films. It runs by itself, or only when stepped.
#pragma once
#include <cstdint>

namespace rt {

class Clock {
public:
    // A stepped clock moves by what NextFrame is given, a running one by what has really passed.
    static void SetStepped(bool on);
    static bool Stepped();
    static void NextFrame(double step = 1.0 / 60);

    static double Real();       // seconds since the program began, as of this frame
    static double RealDelta();  // sounds, films and the network live by these two
    static double Game();       // scaled, and capped: after a stall the game goes on, it does not leap
    static double Delta();
    static std::uint64_t Frame();

    static double Scale();
    static void SetScale(double scale);

    // The game's share of fixed steps: how many this frame owes.
    static int TakeFixedSteps();
    static inline double fixedStep = 0.02;

    // The device's date, in milliseconds of Unix time. It moves with real time; a player, or a test, may set it.
    static std::int64_t DeviceTime();
    static void SetDeviceTime(std::int64_t milliseconds);

    // As if the program had just begun; between two tests.
    static void Reset();
};

}  // namespace rt
