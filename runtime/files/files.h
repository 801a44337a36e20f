// File access. Writes go to a temporary file that is then renamed, so a reader never sees a partial file.
#pragma once
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace rt {

// The data directory holds saves and caches (default: under XDG_DATA_HOME). The streaming directory holds read-only files
// that ship with the program (default: "streaming" in the content root).
const std::string& DataFolder();
const std::string& StreamingFolder();
void SetDataFolder(std::string folder);
void SetStreamingFolder(std::string folder);

struct FileError : std::runtime_error {
    FileError(const std::string& path, const char* problem, int code);
    int code;  // as in errno
};

std::optional<std::string> ReadFile(const std::string& path);          // nullopt if it cannot be read
std::optional<std::string> ReadFileIfExists(const std::string& path);  // throws FileError if it exists and cannot be read
// OwnerOnly: mode 0600. Synced: also on the disk before it replaces the old file, which can take a tenth of a second.
enum class FileAccess { Default, OwnerOnly, OwnerOnlySynced };
// Creates missing directories. Throws FileError on failure, leaving the old file intact. The data reach the disk soon after
// (disk_sync.h).
void WriteFile(const std::string& path, std::string_view bytes, FileAccess access = FileAccess::Default);
std::vector<std::string> ListFiles(const std::string& folder);  // sorted file names, not recursive
bool DeleteTree(const std::string& path);                       // returns whether everything was deleted

// Sanitizes or validates an untrusted name (from a table, response or URL) for use as one path segment.
std::string CleanSegment(std::string_view name);
bool IsSegment(std::string_view name);

}  // namespace rt
