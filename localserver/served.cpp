#include "localserver/served.h"

#include "runtime/files/files.h"

#include <charconv>
#include <stdexcept>

namespace localserver {
namespace {

std::int64_t SecondsIn(char unit) {
    switch (unit) {
        case 'd': return 86400;
        case 'h': return 3600;
        case 'm': return 60;
        default: throw std::runtime_error(std::string("no unit of time: ") + unit);
    }
}

// Parses "-30d"; an empty span is 0.
std::int64_t SecondsIn(std::string_view span) {
    std::int64_t count = 0;
    if (span.empty()) return count;
    std::from_chars(span.data() + (span.front() == '+'), span.data() + span.size(), count);
    return count * SecondsIn(span.back());
}

}  // namespace

std::string ReadServed(const std::string& name, std::int64_t now) {
    auto text = rt::ReadFile("content/served/" + name);
    if (!text) throw std::runtime_error("there is no content/served/" + name);
    constexpr std::string_view mark = "\"now";
    for (std::size_t at = 0; (at = text->find(mark, at)) != text->npos;) {
        auto begin = at + mark.size(), end = text->find('"', begin);
        auto span = std::string_view(*text).substr(begin, end - begin);
        text->replace(at, end + 1 - at, std::to_string(now + SecondsIn(span)));
    }
    return *text;
}

}  // namespace localserver
