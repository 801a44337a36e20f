#include "localserver/server_clock.h"

#include <time.h>
#include <atomic>
#include <chrono>

namespace localserver {
namespace {

std::atomic<std::int64_t> published = 0;
std::atomic<bool> runsOn = false;  // then `published` is the difference to RunningTime

// Milliseconds since the system started, including the time that the computer spent asleep.
std::int64_t RunningTime() {
    timespec now;
    clock_gettime(CLOCK_BOOTTIME, &now);
    return std::int64_t(now.tv_sec) * 1000 + now.tv_nsec / 1'000'000;
}

}  // namespace

std::int64_t ServerMilliseconds() {
    using namespace std::chrono;
    if (std::int64_t time = published) return runsOn ? time + RunningTime() : time;
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

std::int64_t ServerSeconds() { return ServerMilliseconds() / 1000; }

std::function<bool()> AfterDelay(std::int64_t milliseconds) {
    return [end = ServerMilliseconds() + milliseconds] { return ServerMilliseconds() >= end; };
}

void SetServerTime(std::int64_t milliseconds) {
    runsOn = false;
    published = milliseconds;
}

void StartServerTime(std::int64_t milliseconds) {
    published = milliseconds - RunningTime();
    runsOn = true;
}

}  // namespace localserver
