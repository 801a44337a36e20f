// For fuzz targets: files that were whole until a few of their bytes changed. Chance alone would hardly make one that any
// reader takes seriously.
#pragma once
#include <sys/mman.h>
#include <unistd.h>
#include <string>

namespace rt {

// The path of the damaged copy; the next call replaces it.
inline std::string Damage(std::string bytes, const unsigned char* data, std::size_t size) {
    static const int file = memfd_create("damaged", 0);
    for (std::size_t i = 0; i + 2 < size; i += 3)
        bytes[std::size_t(data[i] << 8 | data[i + 1]) % bytes.size()] = char(data[i + 2]);
    if (ftruncate(file, 0) || pwrite(file, bytes.data(), bytes.size(), 0) != ssize_t(bytes.size())) std::abort();
    return "/proc/self/fd/" + std::to_string(file);
}

}  // namespace rt
