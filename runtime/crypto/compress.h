// zlib compression at the highest level. The streams are reused per thread, because initializing one costs more than
// compressing a short text.
#pragma once
#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

namespace rt {

std::string Compress(std::string_view bytes);
// Empty if the data is corrupt or would exceed the limit.
std::optional<std::string> Decompress(std::string_view bytes, std::size_t limit);

}  // namespace rt
