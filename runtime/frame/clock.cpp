/*
 * Keeps all time values in one shared state that NextFrame advances. Real time follows the system
 * clock, while game time is capped per frame and scaled; a stepped clock takes the caller's step
 * instead of measuring. TakeFixedSteps then converts the gathered game time into whole fixed
 * steps.
 */
#include "runtime/frame/clock.h"

#include <time.h>
#include <algorithm>
#include <chrono>
#include <utility>

namespace rt {
namespace {

using namespace std::chrono;

constexpr double longestFrame = 0.1;
constexpr int maxFixedSteps = 10;

std::int64_t SystemTime() { return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count(); }

// Seconds since the system started. Unlike steady_clock, this counts the time that the computer spends asleep.
double RunningTime() {
    timespec now;
    clock_gettime(CLOCK_BOOTTIME, &now);
    return double(now.tv_sec) + double(now.tv_nsec) * 1e-9;
}

struct State {
    bool stepped = false;
    double real = 0, realDelta = 0, game = 0, delta = 0, scale = 1, unsteppedTime = 0, suspended = 0;
    std::uint64_t frame = 0;
    std::int64_t deviceStart = SystemTime();
    double last = RunningTime();
} state;

}  // namespace

void Clock::SetStepped(bool on) { state.stepped = on; }
bool Clock::Stepped() { return state.stepped; }

void Clock::NextFrame(double step) {
    double now = RunningTime();
    state.realDelta = state.stepped ? step : now - state.last;
    state.last = now;
    // A stepped clock is not capped.
    state.delta = (state.stepped ? state.realDelta : std::min(state.realDelta, longestFrame)) * state.scale;
    // Added after delta is set, so suspended time counts as real time but not as game time.
    state.realDelta += std::exchange(state.suspended, 0);
    state.real += state.realDelta;
    state.game += state.delta;
    state.unsteppedTime += state.delta;
    ++state.frame;
}

void Clock::Suspend(double seconds) { state.suspended += std::max(seconds, 0.0); }

double Clock::Real() { return state.real; }
double Clock::RealDelta() { return state.realDelta; }
double Clock::Game() { return state.game; }
double Clock::Delta() { return state.delta; }
std::uint64_t Clock::Frame() { return state.frame; }
double Clock::Scale() { return state.scale; }
void Clock::SetScale(double scale) { state.scale = std::max(scale, 0.0); }

int Clock::TakeFixedSteps() {
    if (state.delta == 0) return 0;
    // The small addition makes up for rounding: 0.3 / 0.1 gives slightly less than 3 and would be
    // cut to 2.
    int steps = int(state.unsteppedTime / fixedStep + 1e-9);
    state.unsteppedTime -= steps * fixedStep;
    // All due steps were subtracted above, so those beyond the limit are dropped: of 14, 10 are
    // run and none is owed.
    return state.stepped ? steps : std::min(steps, maxFixedSteps);
}

std::int64_t Clock::DeviceTime() { return state.deviceStart + std::int64_t(state.real * 1000); }
// At 2.5 seconds of real time, setting 10000 stores 7500.
void Clock::SetDeviceTime(std::int64_t milliseconds) { state.deviceStart = milliseconds - std::int64_t(state.real * 1000); }
void Clock::Reset() { state = {.stepped = state.stepped}; }

}  // namespace rt
