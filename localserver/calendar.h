// The server's calendar. All times are Unix seconds. A day starts at 06:00 server time, and a week on Monday.
#pragma once
#include <cstdint>

namespace localserver {

constexpr std::int64_t minute = 60, hour = 60 * minute, day = 24 * hour, week = 7 * day;
constexpr std::int64_t timeZone = 9 * hour;  // as announced by lookups/store.json
constexpr std::int64_t dailyReset = 6 * hour;

constexpr std::int64_t DayNumber(std::int64_t time) { return (time + timeZone - dailyReset) / day; }
constexpr std::int64_t WeekOf(std::int64_t dayNumber) { return (dayNumber + 3) / 7; }  // day 0 was a Thursday
constexpr std::int64_t WeekNumber(std::int64_t time) { return WeekOf(DayNumber(time)); }
constexpr std::int64_t DayStart(std::int64_t time) { return DayNumber(time) * day - timeZone + dailyReset; }
constexpr std::int64_t NextDay(std::int64_t time) { return DayStart(time) + day; }
constexpr std::int64_t NextWeek(std::int64_t time) { return (WeekNumber(time) * 7 + 4) * day - timeZone + dailyReset; }

// Events that end and return follow cycles of four weeks, which start on a Monday.
constexpr std::int64_t CycleStart(std::int64_t time) {
    auto firstWeek = (WeekNumber(time) + 2) / 4 * 4 - 2;
    return (firstWeek * 7 - 3) * day - timeZone + dailyReset;
}

// These two follow the wall clock, so they change at midnight. Sunday is 0.
constexpr int Weekday(std::int64_t time) { return int(((time + timeZone) / day + 4) % 7); }
constexpr int HourOfDay(std::int64_t time) { return int((time + timeZone) % day / hour); }

}  // namespace localserver
