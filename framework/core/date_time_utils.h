// The clock that the whole client shows and reckons with: the server's, as of the last login, and on from there.
// A player's own clock and time zone play no part once the server has spoken.
#pragma once
#include <cstdint>

namespace Norvane {

class DateTimeUtils {
public:
    static std::int64_t UtcNowTimestampSync();  // seconds of Unix time
    static void SetServerTimeCorrection(std::int64_t serverTime);
    static std::int64_t UtcNowTimestamp();  // by the device
    static inline int TimeZone = 0;         // whole hours that local time is ahead of UTC; the server gives it
};

}  // namespace Norvane
