// Durations and calendar dates with millisecond precision, independent of any clock or time zone.
#pragma once
#include <compare>
#include <cstdint>

namespace rt {

struct TimeSpan {
    std::int64_t milliseconds = 0;
    static constexpr TimeSpan Seconds(double s) { return {std::int64_t(s * 1000 + (s < 0 ? -0.5 : 0.5))}; }
    static constexpr TimeSpan Hours(std::int64_t h) { return {h * 3600000}; }
    static constexpr TimeSpan Days(std::int64_t d) { return Hours(d * 24); }
    constexpr double TotalSeconds() const { return double(milliseconds) / 1000; }
    constexpr double TotalHours() const { return TotalSeconds() / 3600; }
    // The components, as in "d.hh:mm:ss".
    constexpr int DaysPart() const { return int(milliseconds / 86400000); }
    constexpr int HoursPart() const { return int(milliseconds / 3600000 % 24); }
    constexpr int MinutesPart() const { return int(milliseconds / 60000 % 60); }
    constexpr int SecondsPart() const { return int(milliseconds / 1000 % 60); }
    friend constexpr TimeSpan operator+(TimeSpan a, TimeSpan b) { return {a.milliseconds + b.milliseconds}; }
    friend constexpr TimeSpan operator-(TimeSpan a, TimeSpan b) { return {a.milliseconds - b.milliseconds}; }
    friend constexpr auto operator<=>(TimeSpan, TimeSpan) = default;
};

struct DateTime {
    std::int64_t milliseconds = 0;  // since the Unix epoch
    constexpr DateTime() = default;
    constexpr explicit DateTime(std::int64_t milliseconds) : milliseconds(milliseconds) {}
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
    static constexpr DateTime Unix(std::int64_t seconds) { return DateTime(seconds * 1000); }
    std::int64_t UnixSeconds() const;  // truncated

    int Year() const;
    int Month() const;
    int Day() const;
    int Weekday() const;  // 0 is Sunday
    int Hour() const { return TimeOfDay().HoursPart(); }
    int Minute() const { return TimeOfDay().MinutesPart(); }
    TimeSpan TimeOfDay() const;
    DateTime Date() const { return *this - TimeOfDay(); }  // midnight of the same day

    friend constexpr DateTime operator+(DateTime a, TimeSpan b) { return DateTime(a.milliseconds + b.milliseconds); }
    friend constexpr DateTime operator-(DateTime a, TimeSpan b) { return DateTime(a.milliseconds - b.milliseconds); }
    friend constexpr TimeSpan operator-(DateTime a, DateTime b) { return {a.milliseconds - b.milliseconds}; }
    friend constexpr auto operator<=>(DateTime, DateTime) = default;
};

}  // namespace rt
