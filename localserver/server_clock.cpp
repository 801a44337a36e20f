#include "localserver/server_clock.h"

#include <atomic>
#include <chrono>

namespace localserver {
namespace {

std::atomic<std::int64_t> published = 0;

}  // namespace

std::int64_t ServerMilliseconds() {
    using namespace std::chrono;
    if (std::int64_t time = published) return time;
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

std::int64_t ServerSeconds() { return ServerMilliseconds() / 1000; }

std::function<bool()> AfterDelay(std::int64_t milliseconds) {
    return [end = ServerMilliseconds() + milliseconds] { return ServerMilliseconds() >= end; };
}

void SetServerTime(std::int64_t milliseconds) { published = milliseconds; }

}  // namespace localserver
