// Password-protected ZIP archives, used for the tables. Entries cannot escape the directory they are unpacked to.
#pragma once
#include <functional>
#include <stdexcept>
#include <string>
#include <vector>

namespace rt {

struct ArchiveError : std::runtime_error {
    using runtime_error::runtime_error;
};
struct ArchiveFile {
    std::string name;  // "Buff.json" or "icons/a.png": relative, without ".." or empty segments
    std::string content;
};
struct ArchiveLimits {
    std::size_t files = 20000, bytes = std::size_t(1) << 30;  // after decompression
};

// Calls `take` for each file in archive order, after verifying its checksum. Throws ArchiveError on damage, a forbidden
// entry, a wrong password or an exceeded limit; earlier files may have been delivered by then.
void ReadArchive(const std::string& path, const std::string& password, const std::function<void(ArchiveFile)>& take,
                 ArchiveLimits limits = {});
// Unpacks into a directory. After an error the files written so far remain.
void UnpackArchive(const std::string& path, const std::string& password, const std::string& folder, ArchiveLimits limits = {});

enum class ArchiveCipher { None, Traditional, Aes };
void WriteArchive(const std::string& path, const std::string& password, ArchiveCipher cipher,
                  const std::vector<ArchiveFile>& files);

}  // namespace rt
