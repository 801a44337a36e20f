// A LogWatch for fixtures: the test fails if an error is logged that it did not declare.
#pragma once
#include <gtest/gtest.h>
#include <algorithm>
#include "runtime/base/log.h"

namespace rt {

class StrictLog : public LogWatch {
public:
    ~StrictLog() {
        for (auto& part : expected) EXPECT_TRUE(history.Has(part)) << "expected error was not logged: " << part;
        for (auto& line : history.lines)
            if (line.level == LogLevel::Error && !IsDeclared(line.text)) ADD_FAILURE() << "unexpected error: " << line.text;
    }

    // Errors that contain this text must occur, at any time during the test.
    void ExpectError(std::string part) {
        allowed.push_back(part);
        expected.push_back(std::move(part));
    }
    // Errors that contain this text may occur.
    void AllowError(std::string part) { allowed.push_back(std::move(part)); }
    // Looking for a line also allows it.
    bool Has(std::string_view part) {
        allowed.emplace_back(part);
        return LogWatch::Has(part);
    }

private:
    bool IsDeclared(const std::string& text) const {
        return std::ranges::any_of(allowed, [&](auto& part) { return text.find(part) != text.npos; });
    }

    LogWatch history;  // a test may clear `lines`
    std::vector<std::string> allowed, expected;
};

}  // namespace rt
