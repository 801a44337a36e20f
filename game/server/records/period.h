// From one moment to another, in seconds of Unix time. A 0 is no limit.
#pragma once
#include "framework/core/time/date_time_utils.h"

namespace game {

inline bool IsNowWithin(std::int64_t start, std::int64_t end) {
    auto now = DateTimeUtils::UtcNowTimestampSync();
    return (start == 0 || start <= now) && (end == 0 || now < end);
}

}  // namespace game
