// Archives with a few corrupted bytes must be read or rejected with an ArchiveError.
#include "runtime/files/archive.h"
#include "runtime/files/damaged_file.h"
#include "runtime/files/files.h"

namespace {

std::string Make(rt::ArchiveCipher cipher) {
    std::string path = "build/fuzz/archive.zip";
    rt::WriteArchive(path, "password", cipher, {{"a.json", "[]"}, {"sub/b.json", std::string(200, 'b')}});
    return *rt::ReadFile(path);
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
    using rt::ArchiveCipher;
    // Built once, in the first call, and then reused for each input.
    static const std::string whole[] = {Make(ArchiveCipher::None), Make(ArchiveCipher::Traditional), Make(ArchiveCipher::Aes)};
    if (size == 0) return 0;
    // The first byte picks the cipher, such as 4 % 3 = 1 for the traditional one. The rest says
    // which bytes to overwrite.
    auto path = rt::Damage(whole[data[0] % 3], data + 1, size - 1);
    try {
        // Low limits keep an input with damaged sizes cheap. An exception of another type escapes
        // and counts as a finding.
        rt::ReadArchive(path, "password", [](rt::ArchiveFile) {}, {.files = 100, .bytes = 1 << 20});
    } catch (const rt::ArchiveError&) {}
    return 0;
}
