// The clock that the whole client shows and reckons with: the server's, as of the last login, and on from there.
// A player's own clock and time zone play no part once the server has spoken. Local time is the game's, not the device's.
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

    // By the device.
    static std::int64_t UtcNowTimestamp();
    static rt::DateTime UtcNow();
    static rt::DateTime Now();

    // Whole hours that local time is ahead of UTC; the server gives them.
    static int TimeZone();
    static void SetTimeZone(int hours);
    static rt::DateTime ToLocal(rt::DateTime utc);
    static rt::DateTime ToUniversal(rt::DateTime local);

    static rt::DateTime UnixToDataTime(std::int64_t seconds);
    static rt::DateTime UnixToDataTimeLocal(std::int64_t seconds);
    static std::int64_t DataTimeToUnix(rt::DateTime utc);
    static std::int64_t DataTimeLocalToUnix(rt::DateTime local);
    static std::string ToLocalTimeString(std::int64_t timestamp);  // "07/31 09:05"
    static std::int64_t GetLastHourToUnix();                       // when the present local hour began

    static void Forget();  // as if the program had just begun
};

}  // namespace Norvane
