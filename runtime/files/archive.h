// Password-protected archives, as the tables come in them. Nothing in them can reach beyond the folder they are unpacked to.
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
    std::string name;  // "Buff.json", or "icons/a.png": no "..", no empty part, not absolute
    std::string content;
};
struct ArchiveLimits {
    std::size_t files = 20000, bytes = std::size_t(1) << 30;  // unpacked
};

// Each file in the archive's order, its checksum verified. Throws ArchiveError if anything is damaged or not allowed, if
// the password is wrong, and beyond the limits; by then some files may have been given.
void ReadArchive(const std::string& path, const std::string& password, const std::function<void(ArchiveFile)>& take,
                 ArchiveLimits limits = {});
// The same into a folder. After an error the files before it lie there.
void UnpackArchive(const std::string& path, const std::string& password, const std::string& folder, ArchiveLimits limits = {});

enum class ArchiveCipher { None, Traditional, Aes };
void WriteArchive(const std::string& path, const std::string& password, ArchiveCipher cipher,
                  const std::vector<ArchiveFile>& files);

}  // namespace rt
