// Digests as raw bytes; use ToHex (encoding.h) for text.
#pragma once
#include <string>
#include <string_view>

namespace rt {

std::string Md5(std::string_view bytes);
std::string Sha1(std::string_view bytes);
std::string Sha256(std::string_view bytes);
std::string Sha256OfFile(const std::string& path);  // streams the file; empty if it cannot be read

}  // namespace rt
