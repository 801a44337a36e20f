/*
 * Cuts text columns into tokens and converts them to numbers. The splitters return views into the
 * caller's text, which must outlive them. Integer parsing is strict and throws on bad input unless
 * the Try variant is used, while ParseReal answers 0.
 */
#include "game/tables/tokens.h"

#include <charconv>
#include <cmath>

#include "runtime/base/json.h"

namespace game {

std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> entries;
    // The <= keeps a trailing empty entry: "a," gives "a" and "", and an empty text gives one
    // empty entry. After the last entry begin is size + 1, which ends the loop.
    for (std::size_t begin = 0, end; begin <= text.size(); begin = end + 1) {
        end = std::min(text.find(separator, begin), text.size());
        entries.push_back(text.substr(begin, end - begin));
    }
    return entries;
}

std::vector<std::string_view> GetMatchValues(std::string_view text) {
    constexpr std::string_view parts = "0123456789abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ_-.";
    std::vector<std::string_view> tokens;
    // In "101,102;103" the first token spans 0 to 3, and the next search starts at the comma and
    // finds 4. Runs of separators yield no empty tokens.
    for (std::size_t end = 0, begin; (begin = text.find_first_of(parts, end)) != text.npos;) {
        end = std::min(text.find_first_not_of(parts, begin), text.size());
        tokens.push_back(text.substr(begin, end - begin));
    }
    return tokens;
}

std::optional<int> TryParseInteger(std::string_view token) {
    int number = 0;
    auto [end, error] = std::from_chars(token.data(), token.data() + token.size(), number);
    // Rejects leftovers such as "12a", values outside int, an empty token and a leading plus sign.
    if (error != std::errc() || end != token.data() + token.size()) return {};
    return number;
}

int ParseInteger(std::string_view token) {
    if (auto number = TryParseInteger(token)) return *number;
    throw rt::DataError("no whole number: \"" + std::string(token) + "\"");
}

float ParseReal(std::string_view token) {
    float number = 0;
    auto [end, error] = std::from_chars(token.data(), token.data() + token.size(), number);
    // A failed conversion leaves number at 0. The finite check also turns "inf" and "nan", which
    // from_chars accepts, into 0.
    return end == token.data() + token.size() && std::isfinite(number) ? number : 0;
}

std::vector<int> ParseIntegers(std::string_view text) {
    std::vector<int> numbers;
    for (auto token : GetMatchValues(text)) numbers.push_back(ParseInteger(token));
    return numbers;
}

}  // namespace game
