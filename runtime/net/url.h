// Addresses of servers and files, taken apart.
#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace rt {

struct Url {
    std::string scheme, host, authority, path, query;  // the host without brackets, the authority as it stands in the address
    bool Loopback() const;
};

std::optional<Url> ParseUrl(const std::string& text);
std::string EscapeUrl(std::string_view text);
std::string UnescapeUrl(std::string_view text);

}  // namespace rt
