#include "runtime/base/date.h"

#include <chrono>

namespace rt {
namespace {

using namespace std::chrono;

sys_days DaysOf(DateTime t) { return floor<days>(sys_time<milliseconds>(milliseconds(t.milliseconds))); }
year_month_day CalendarOf(DateTime t) { return DaysOf(t); }

}  // namespace

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second) {
    sys_days date = std::chrono::year(year) / month / day;
    milliseconds = (((date.time_since_epoch().count() * 24LL + hour) * 60 + minute) * 60 + second) * 1000;
}

std::int64_t DateTime::UnixSeconds() const { return milliseconds / 1000; }
int DateTime::Year() const { return int(CalendarOf(*this).year()); }
int DateTime::Month() const { return int(unsigned(CalendarOf(*this).month())); }
int DateTime::Day() const { return int(unsigned(CalendarOf(*this).day())); }
int DateTime::Weekday() const { return int(weekday(DaysOf(*this)).c_encoding()); }
TimeSpan DateTime::TimeOfDay() const {
    return {milliseconds - std::chrono::milliseconds(DaysOf(*this).time_since_epoch()).count()};
}

}  // namespace rt
