// Logging. The level filter affects console output only; a LogWatch receives every line.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace rt {

enum class LogLevel { Info, Warning, Error };

void Log(LogLevel level, std::string_view text);
inline void LogInfo(std::string_view text) { Log(LogLevel::Info, text); }
inline void LogWarning(std::string_view text) { Log(LogLevel::Warning, text); }
inline void LogError(std::string_view text) { Log(LogLevel::Error, text); }
void SetLogLevel(LogLevel level);

// Collects all log lines during its lifetime and, if quiet, suppresses their output. For tests and the script driver.
class LogWatch {
public:
    explicit LogWatch(bool quiet = true);
    ~LogWatch();
    LogWatch(const LogWatch&) = delete;
    struct Line {
        LogLevel level;
        std::string text;
    };
    std::vector<Line> lines;
    std::vector<Line> TakeLines();  // safe while other threads log
    int Count(LogLevel level) const;
    bool Has(std::string_view part) const;

private:
    friend void Log(LogLevel level, std::string_view text);
    bool quiet;
    LogWatch* outer;
};

}  // namespace rt
