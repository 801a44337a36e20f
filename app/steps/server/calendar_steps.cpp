// The script step "weekday DAY HOUR", for features with opening hours. It moves the clock forward to the next such time in the
// server's time zone. Sunday is 0.

#include "app/driver.h"
#include "localserver/calendar.h"
#include "runtime/frame/clock.h"

namespace game {

namespace {

void WeekdayStep(Driver&, std::string_view arguments) {
    namespace calendar = localserver;
    int weekday = TakeNumber<int>(arguments), hour = TakeNumber<int>(arguments);
    if (weekday < 0 || weekday > 6 || hour < 0 || hour > 23)
        throw DriverError("expected a weekday from 0 to 6 and an hour from 0 to 23");
    auto time = (Clock::DeviceTime() / 1000 / calendar::hour + 1) * calendar::hour;
    while (calendar::Weekday(time) != weekday || calendar::HourOfDay(time) != hour) time += calendar::hour;
    Clock::SetDeviceTime(time * 1000);
}

[[maybe_unused]] const bool weekdayStep = Driver::AddStep("weekday", &WeekdayStep);

}  // namespace

}  // namespace game
