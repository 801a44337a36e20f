/*
 * Splits, escapes and unescapes URLs with libcurl. Strings allocated by libcurl pass through Take,
 * which copies them and frees the original, so callers deal only with std::string.
 */
#include "runtime/net/url.h"

#include <curl/curl.h>

#include <memory>

namespace rt {
namespace {

// Null gives an empty string. The explicit size keeps zero bytes that unescaping may produce.
std::string Take(char* text, std::size_t size) {
    std::string result(text ? text : "", text ? size : 0);
    curl_free(text);
    return result;
}
std::string Take(char* text) { return Take(text, text ? std::char_traits<char>::length(text) : 0); }

}  // namespace

bool Url::Loopback() const {
    // The character check keeps names such as "127.example.com" from counting as loopback.
    return host == "localhost" || host == "::1" ||
           (host.starts_with("127.") && host.find_first_not_of("0123456789.") == host.npos);
}

std::optional<Url> ParseUrl(const std::string& text) {
    std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> url(curl_url(), curl_url_cleanup);
    // The flag admits schemes that libcurl itself may not support, such as ws.
    if (curl_url_set(url.get(), CURLUPART_URL, text.c_str(), CURLU_NON_SUPPORT_SCHEME)) return {};
    auto part = [&](CURLUPart which) {
        char* found = nullptr;
        curl_url_get(url.get(), which, &found, 0);
        return Take(found);
    };
    Url result{part(CURLUPART_SCHEME), part(CURLUPART_HOST), part(CURLUPART_HOST), part(CURLUPART_PATH), part(CURLUPART_QUERY)};
    if (auto port = part(CURLUPART_PORT); !port.empty()) result.authority += ":" + port;
    if (result.host.starts_with("[")) result.host = result.host.substr(1, result.host.size() - 2);
    return result;
}

std::string EscapeUrl(std::string_view text) {
    if (text.empty()) return {};  // libcurl treats length 0 as "use strlen"
    return Take(curl_easy_escape(nullptr, text.data(), int(text.size())));
}

std::string UnescapeUrl(std::string_view text) {
    if (text.empty()) return {};
    int size = 0;
    // Null on failure, which Take turns into an empty string.
    char* plain = curl_easy_unescape(nullptr, text.data(), int(text.size()), &size);
    return Take(plain, std::size_t(size));
}

}  // namespace rt
