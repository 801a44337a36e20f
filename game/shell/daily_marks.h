// What the game does once a day: for each, the preferences hold the Unix time from which it is due again.
#pragma once
#include <cstdint>

namespace game {

// The next 06:00 in the game's time zone.
std::int64_t NextDailyReset();

// A time more than two days ahead counts as due: it was stored while the clock was ahead.
bool IsDailyDue(std::int64_t next, std::int64_t now);
bool IsDailyDue(const char* key, std::int64_t now);
bool IsDailyDue(const char* key);  // by the server's time
void SetNextDaily(const char* key, std::int64_t next);

}  // namespace game
