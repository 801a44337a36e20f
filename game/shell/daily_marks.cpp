#include "game/shell/daily_marks.h"

#include "framework/core/time/date_time_utils.h"
#include "framework/core/utils/plinth_utils.h"
#include "runtime/files/preferences.h"

namespace game {

using namespace Norvane;

std::int64_t NextDailyReset() {
    auto now = DateTimeUtils::NowSync();
    auto reset = now.Date() + TimeSpan::Hours(6);
    return DateTimeUtils::DataTimeLocalToUnix(now < reset ? reset : reset + TimeSpan::Days(1));
}

bool IsDailyDue(std::int64_t next, std::int64_t now) {
    constexpr std::int64_t twoDays = 2 * 86400;
    return next <= now || next - now > twoDays;
}

bool IsDailyDue(const char* key, std::int64_t now) {
    return IsDailyDue(PlinthUtils::TryParse<std::int64_t>(Preferences::GetText(key, "0")), now);
}

bool IsDailyDue(const char* key) { return IsDailyDue(key, DateTimeUtils::UtcNowTimestampSync()); }

void SetNextDaily(const char* key, std::int64_t next) { Preferences::SetText(key, std::to_string(next)); }

}  // namespace game
