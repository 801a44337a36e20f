// Buffers made small with zlib, as hard as it can. Its memory is kept between calls, one for each thread: setting it up
// would cost more than the work on a short text.
#pragma once
#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

namespace rt {

std::string Compress(std::string_view bytes);
// None if the data is damaged or would grow beyond the limit.
std::optional<std::string> Decompress(std::string_view bytes, std::size_t limit);

}  // namespace rt
