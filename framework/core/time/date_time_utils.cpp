/*
 * Derives the game's time from one server timestamp and the real time that has passed since it
 * arrived. The synced readings share that correction, while the plain ones read the device's
 * clock. Conversions to and from local time shift by the time zone, which is 0 until it is set.
 */
#include "framework/core/time/date_time_utils.h"

#include <optional>

#include "runtime/base/format.h"
#include "runtime/base/number.h"
#include "runtime/frame/clock.h"

namespace Norvane {

using namespace rt;

namespace {

struct Correction {
    std::int64_t serverTimestamp;
    double startUpTime;  // the real time at which it was received
};
std::optional<Correction> correction;
int timeZone = 0;

}  // namespace

std::int64_t DateTimeUtils::UtcNowTimestampSync() {
    // Without a server time, the device's time becomes the starting point and stays so until a
    // server time replaces it.
    if (!correction) SetServerTimeCorrection(UtcNowTimestamp());
    // With server time 1000 received at 20.0, a reading at 23.6 rounds 3.6 up to 4 and gives 1004.
    return correction->serverTimestamp + std::int64_t(RoundHalfEven(Clock::Real() - correction->startUpTime));
}
DateTime DateTimeUtils::UtcNowSync() { return DateTime::Unix(UtcNowTimestampSync()); }
DateTime DateTimeUtils::NowSync() { return ToLocal(UtcNowSync()); }
void DateTimeUtils::SetServerTimeCorrection(std::int64_t serverTime) { correction = {serverTime, Clock::Real()}; }

std::int64_t DateTimeUtils::UtcNowTimestamp() { return UtcNow().UnixSeconds(); }
DateTime DateTimeUtils::UtcNow() { return DateTime(Clock::DeviceTime()); }
DateTime DateTimeUtils::Now() { return ToLocal(UtcNow()); }

int DateTimeUtils::TimeZone() { return timeZone; }
void DateTimeUtils::SetTimeZone(int hours) { timeZone = hours; }
DateTime DateTimeUtils::ToLocal(DateTime utc) { return utc + TimeSpan::Hours(timeZone); }
// Undoes ToLocal only while the time zone is unchanged between the two calls.
DateTime DateTimeUtils::ToUniversal(DateTime local) { return local - TimeSpan::Hours(timeZone); }

DateTime DateTimeUtils::UnixToDataTime(std::int64_t seconds) { return DateTime::Unix(seconds); }
DateTime DateTimeUtils::UnixToDataTimeLocal(std::int64_t seconds) { return ToLocal(DateTime::Unix(seconds)); }
std::int64_t DateTimeUtils::DataTimeToUnix(DateTime utc) { return utc.UnixSeconds(); }
std::int64_t DateTimeUtils::DataTimeLocalToUnix(DateTime local) { return ToUniversal(local).UnixSeconds(); }
std::string DateTimeUtils::ToLocalTimeString(std::int64_t timestamp) {
    return ToText(UnixToDataTimeLocal(timestamp), "MM/dd HH:mm");
}
std::int64_t DateTimeUtils::GetLastHourToUnix() {
    auto now = NowSync();
    // At 14:37 local time this is midnight plus 14 hours, converted back to UTC.
    return DataTimeLocalToUnix(now.Date() + TimeSpan::Hours(now.Hour()));
}

void DateTimeUtils::Forget() {
    correction.reset();
    timeZone = 0;
}

}  // namespace Norvane
