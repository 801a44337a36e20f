// URL parsing and escaping.
#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace rt {

struct Url {
    std::string scheme, host, authority, path, query;  // host has no brackets; authority is as written in the URL
    bool Loopback() const;
};

std::optional<Url> ParseUrl(const std::string& text);
std::string EscapeUrl(std::string_view text);
std::string UnescapeUrl(std::string_view text);

}  // namespace rt
