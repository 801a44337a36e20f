// The local server's time. It follows the game's clock where the application publishes that, and the system clock otherwise.
#pragma once
#include <cstdint>
#include <functional>

namespace localserver {

// Unix time. Both may be called on any thread.
std::int64_t ServerSeconds();
std::int64_t ServerMilliseconds();
// A condition that becomes true after that much server time.
std::function<bool()> AfterDelay(std::int64_t milliseconds);

// Fixes the time until the next call; 0 returns to the system clock.
void SetServerTime(std::int64_t milliseconds);
// Lets the time run on from here. After a sleep of the computer the server is asked before the game can publish its time, and
// an old time in its response would set the game's clock back.
void StartServerTime(std::int64_t milliseconds);

}  // namespace localserver
