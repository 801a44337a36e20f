/*
 * Reckons server time as the last timestamp received plus the real time elapsed since, so the
 * device's clock is not read again after a correction.
 */
#include "framework/core/date_time_utils.h"

#include <optional>

#include "runtime/base/number.h"
#include "runtime/frame/clock.h"

namespace Norvane {
namespace {

struct Correction {
    std::int64_t serverTimestamp;
    double startUpTime;  // the real time at which it was right
};
std::optional<Correction> correction;

}  // namespace

std::int64_t DateTimeUtils::UtcNowTimestampSync() {
    // Until a server time is set, the first call fixes the device's time as the starting point.
    if (!correction) SetServerTimeCorrection(UtcNowTimestamp());
    return correction->serverTimestamp + std::int64_t(rt::RoundHalfEven(rt::Clock::Real() - correction->startUpTime));
}

void DateTimeUtils::SetServerTimeCorrection(std::int64_t serverTime) { correction = {serverTime, rt::Clock::Real()}; }

std::int64_t DateTimeUtils::UtcNowTimestamp() { return rt::Clock::DeviceTime() / 1000; }

}  // namespace Norvane
