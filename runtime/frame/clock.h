// The single clock behind frame time, real time, the device date, audio and video. It runs freely or is stepped manually.
#pragma once
#include <cstdint>

namespace rt {

class Clock {
public:
    // A stepped clock advances by the argument of NextFrame, a free-running one by the elapsed wall time.
    static void SetStepped(bool on);
    static bool Stepped();
    static void NextFrame(double step = 1.0 / 60);

    // Adds this much real time to the next frame, as if the process had been suspended. Game time is not affected.
    static void Suspend(double seconds);

    static double Real();       // seconds since startup, as of this frame
    static double RealDelta();  // audio, video and the network use these two
    static double Game();       // scaled, and capped per frame so that a stall does not cause a jump
    static double Delta();
    static std::uint64_t Frame();

    static double Scale();
    static void SetScale(double scale);

    // Returns and consumes the number of fixed steps due in this frame.
    static int TakeFixedSteps();
    static inline double fixedStep = 0.02;

    // The device date in Unix milliseconds. It advances with real time; the player or a test may change it.
    static std::int64_t DeviceTime();
    static void SetDeviceTime(std::int64_t milliseconds);

    // Restores the startup state, between tests.
    static void Reset();
};

}  // namespace rt
