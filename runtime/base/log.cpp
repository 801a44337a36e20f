#include "runtime/base/log.h"

#include "runtime/base/action.h"

#include <algorithm>
#include <cstdio>
#include <mutex>

namespace rt {
namespace {

std::mutex logMutex;  // workers log too
LogLevel shown = LogLevel::Info;
LogWatch* innermost = nullptr;

}  // namespace

void Log(LogLevel level, std::string_view text) {
    static constexpr const char* names[] = {"info", "warning", "error"};
    std::lock_guard lock(logMutex);
    bool quiet = false;
    for (auto* watch = innermost; watch; watch = watch->outer) {
        watch->lines.push_back({level, std::string(text)});
        quiet |= watch->quiet;
    }
    if (quiet || level < shown) return;
    auto* out = level == LogLevel::Info ? stdout : stderr;
    std::fprintf(out, "[%s] %.*s\n", names[int(level)], int(text.size()), text.data());
}

void SetLogLevel(LogLevel level) { shown = level; }

void LogHandlerError(const std::exception& error) { LogError(std::string("an error in a handler: ") + error.what()); }

LogWatch::LogWatch(bool quiet) : quiet(quiet) {
    std::lock_guard lock(logMutex);
    outer = innermost;
    innermost = this;
}

LogWatch::~LogWatch() {
    std::lock_guard lock(logMutex);
    // Watches may end in any order.
    auto** link = &innermost;
    while (*link != this) link = &(*link)->outer;
    *link = outer;
}

std::vector<LogWatch::Line> LogWatch::TakeLines() {
    std::lock_guard lock(logMutex);
    return std::exchange(lines, {});
}

int LogWatch::Count(LogLevel level) const { return int(std::ranges::count(lines, level, &Line::level)); }

bool LogWatch::Has(std::string_view part) const {
    return std::ranges::any_of(lines, [&](const Line& line) { return line.text.find(part) != std::string::npos; });
}

}  // namespace rt
