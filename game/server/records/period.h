// Time range test in Unix seconds. A bound of 0 is open.
#pragma once
#include "framework/core/time/date_time_utils.h"

namespace game {

inline bool IsNowWithin(std::int64_t start, std::int64_t end) {
    auto now = DateTimeUtils::UtcNowTimestampSync();
    return (start == 0 || start <= now) && (end == 0 || now < end);
}

}  // namespace game
