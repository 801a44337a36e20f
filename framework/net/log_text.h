// Truncates a response to 100 characters for logging.
#pragma once
#include <string>
#include <string_view>

namespace Norvane {

inline std::string Shortened(std::string_view text) {
    int characters = 0;
    for (std::size_t i = 0; i < text.size(); ++i)
        if ((text[i] & 0xC0) != 0x80 && ++characters > 100) return std::string(text.substr(0, i)) + "...";
    return std::string(text);
}

}  // namespace Norvane
