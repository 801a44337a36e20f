// Parsing of a script's lines, for the driver and for added steps.
#pragma once
#include <charconv>
#include <cmath>
#include <stdexcept>
#include <string>
#include <string_view>

#include "runtime/base/strings.h"

namespace rt {

struct DriverError : std::runtime_error {
    using runtime_error::runtime_error;
};

// Removes the first word from the line and returns it. A word with spaces is written in double quotes.
std::string_view TakeWord(std::string_view& line);

template <class T> T TakeNumber(std::string_view& line) {
    auto word = TakeWord(line);
    T number{};
    auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
    if (error != std::errc() || end != word.data() + word.size() || !(std::abs(double(number)) <= 1e7))
        throw DriverError("a number was expected, not \"" + std::string(word) + '"');
    return number;
}

// Returns 0 if the line has no more words.
inline int TakeOptionalNumber(std::string_view& line) { return Trimmed(line).empty() ? 0 : TakeNumber<int>(line); }

// Turns the text of an `expect` step into a glob pattern. "@ID ARGUMENTS..." is that message in the game's language, with "*"
// for each placeholder that has no argument; an argument may be an "@ID" itself.
std::string ExpectedText(std::string_view text);

// The text as the player reads it.
std::string WithoutMarkup(std::string_view text);

}  // namespace rt
