#include "runtime/files/archive.h"

#include <sys/mman.h>
#include <unistd.h>

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
    static const int file = memfd_create("archive", 0);
    static const std::string path = "/proc/self/fd/" + std::to_string(file);
    if (ftruncate(file, 0) || pwrite(file, data, size, 0) != ssize_t(size)) return 0;
    try {
        rt::ReadArchive(path, size % 2 ? "password" : "", [](rt::ArchiveFile) {}, {.files = 100, .bytes = 1 << 20});
    } catch (const rt::ArchiveError&) {}
    return 0;
}
