// The client's clock: the server time of the last login plus the real time since.
// The device's clock and time zone are ignored after login. Local time is the game's time zone, not the device's.
#pragma once
#include <cstdint>
#include <string>
#include "runtime/base/date.h"

namespace Norvane {

class DateTimeUtils {
public:
    static std::int64_t UtcNowTimestampSync();  // seconds of Unix time
    static rt::DateTime UtcNowSync();
    static rt::DateTime NowSync();
    static void SetServerTimeCorrection(std::int64_t serverTime);

    // Device time.
    static std::int64_t UtcNowTimestamp();
    static rt::DateTime UtcNow();
    static rt::DateTime Now();

    // The UTC offset in whole hours, set by the server.
    static int TimeZone();
    static void SetTimeZone(int hours);
    static rt::DateTime ToLocal(rt::DateTime utc);
    static rt::DateTime ToUniversal(rt::DateTime local);

    static rt::DateTime UnixToDataTimeLocal(std::int64_t seconds);
    static std::int64_t DataTimeLocalToUnix(rt::DateTime local);
    static std::string ToLocalTimeString(std::int64_t timestamp);  // "07/31 09:05"
    static std::int64_t GetLastHourToUnix();                       // the start of the current local hour

    static void Forget();  // resets the correction and the time zone

    // Unused interface (docs/architecture.md)
    static rt::DateTime UnixToDataTime(std::int64_t seconds);
    static std::int64_t DataTimeToUnix(rt::DateTime utc);
};

}  // namespace Norvane
