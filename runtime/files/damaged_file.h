// For fuzz targets: corrupts a few bytes of a valid file. Purely random input rarely gets past a reader's header checks.
#pragma once
#include <sys/mman.h>
#include <unistd.h>
#include <string>

namespace rt {

// Returns the path of the corrupted copy. The next call overwrites it.
inline std::string Damage(std::string bytes, const unsigned char* data, std::size_t size) {
    static const int file = memfd_create("damaged", 0);
    for (std::size_t i = 0; i + 2 < size; i += 3)
        bytes[std::size_t(data[i] << 8 | data[i + 1]) % bytes.size()] = char(data[i + 2]);
    if (ftruncate(file, 0) || pwrite(file, bytes.data(), bytes.size(), 0) != ssize_t(bytes.size())) std::abort();
    return "/proc/self/fd/" + std::to_string(file);
}

}  // namespace rt
