// Archives with a few bytes changed: whatever is wrong with them ends in an ArchiveError.
#include "runtime/files/archive.h"
#include "runtime/files/files.h"

#include <sys/mman.h>
#include <unistd.h>

namespace {

std::string Make(rt::ArchiveCipher cipher) {
    std::string path = "build/fuzz/archive.zip";
    rt::WriteArchive(path, "password", cipher, {{"a.json", "[]"}, {"sub/b.json", std::string(200, 'b')}});
    return *rt::ReadFile(path);
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
    using rt::ArchiveCipher;
    static const std::string whole[] = {Make(ArchiveCipher::None), Make(ArchiveCipher::Traditional), Make(ArchiveCipher::Aes)};
    static const int file = memfd_create("archive", 0);
    static const std::string path = "/proc/self/fd/" + std::to_string(file);
    if (size == 0) return 0;
    auto bytes = whole[data[0] % 3];
    for (std::size_t i = 1; i + 2 < size; i += 3)
        bytes[std::size_t(data[i] << 8 | data[i + 1]) % bytes.size()] = char(data[i + 2]);
    if (ftruncate(file, 0) || pwrite(file, bytes.data(), bytes.size(), 0) != ssize_t(bytes.size())) return 0;
    try {
        rt::ReadArchive(path, "password", [](rt::ArchiveFile) {}, {.files = 100, .bytes = 1 << 20});
    } catch (const rt::ArchiveError&) {}
    return 0;
}
