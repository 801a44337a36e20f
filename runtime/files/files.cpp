/*
 * Reads, writes, lists and deletes files, and turns names into path segments. WriteFile creates
 * the folders, lets WritePart fill a new file beside the target, renames it over the target and
 * hands the path to SyncSoon; on failure it removes the part, reports the problem and throws.
 * ReadFile wraps ReadFileIfExists and turns its errors into an empty result.
 */
#include "runtime/files/files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>
#include <cerrno>
#include <charconv>
#include <cstdlib>
#include <cstring>
#include <filesystem>

#include "runtime/files/disk_sync.h"
#include "runtime/files/file_problems.h"

namespace rt {
namespace {

namespace fs = std::filesystem;

constexpr std::size_t longestSegment = 200;  // bytes; leaves room for extensions

struct Folders {
    std::string data, streaming = "content/streaming";
} folders;

std::string DesktopFolder() {
    auto variable = [](const char* name) { return std::string(std::getenv(name) ? std::getenv(name) : ""); };
    std::string data = variable("XDG_DATA_HOME");
    // An unset, empty or relative XDG_DATA_HOME falls back to the usual place under HOME.
    if (!data.starts_with('/')) data = variable("HOME") + "/.local/share";
    return data + "/norvane";
}

struct Descriptor {
    int number;
    ~Descriptor() {
        if (number >= 0) close(number);
    }
};

bool WriteAll(int file, std::string_view bytes) {
    // write may take only part of the bytes, so the loop drops what was taken and goes on. EINTR
    // means that a signal came first, and the call is repeated.
    while (!bytes.empty()) {
        auto written = write(file, bytes.data(), bytes.size());
        if (written < 0 && errno == EINTR) continue;
        if (written <= 0) return false;
        bytes.remove_prefix(std::size_t(written));
    }
    return true;
}

bool WritePart(const std::string& part, std::string_view bytes, FileAccess access) {
    unlink(part.c_str());  // a leftover file may be world-readable
    Descriptor file{open(part.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, access == FileAccess::Default ? 0644 : 0600)};
    return file.number >= 0 && WriteAll(file.number, bytes) && (access != FileAccess::OwnerOnlySynced || !fsync(file.number));
}

// Undoes one level of percent-encoding: "%2e%2E" becomes "..", while a % without two hex digits
// after it stays as it is.
std::string Decoded(std::string_view text) {
    std::string plain;
    for (std::size_t i = 0; i < text.size(); ++i) {
        unsigned char byte;
        auto digits = text.substr(i).substr(0, 3);
        bool escaped = digits.size() == 3 && digits[0] == '%' &&
                       std::from_chars(digits.data() + 1, digits.data() + 3, byte, 16).ptr == digits.data() + 3;
        plain += escaped ? char(byte) : text[i];
        if (escaped) i += 2;
    }
    return plain;
}

// Control characters, including a zero byte, count as separators. Where char is signed, the bytes
// of UTF-8 sequences are negative, and `c >= 0` keeps them out.
bool IsSeparator(char c) { return c == '/' || c == '\\' || (c >= 0 && c < ' ') || c == 127; }
bool IsPlainSegment(std::string_view name) { return name != "." && name != ".." && std::ranges::none_of(name, IsSeparator); }

}  // namespace

const std::string& DataFolder() {
    // The default is worked out on the first use, unless SetDataFolder came before.
    if (folders.data.empty()) folders.data = DesktopFolder();
    return folders.data;
}
const std::string& StreamingFolder() { return folders.streaming; }
void SetDataFolder(std::string folder) { folders.data = std::move(folder); }
void SetStreamingFolder(std::string folder) { folders.streaming = std::move(folder); }

FileError::FileError(const std::string& path, const char* problem, int code)
    : std::runtime_error(path + " " + problem + ": " + std::strerror(code)), code(code) {}

std::optional<std::string> ReadFile(const std::string& path) {
    try {
        return ReadFileIfExists(path);
    } catch (const FileError&) { return {}; }
}

std::optional<std::string> ReadFileIfExists(const std::string& path) {
    auto fail = [&](int code) { return FileError(path, "cannot be read", code); };
    Descriptor file{open(path.c_str(), O_RDONLY | O_CLOEXEC)};
    // ENOTDIR means that a parent in the path is a file, so the path itself cannot exist either.
    if (file.number < 0 && (errno == ENOENT || errno == ENOTDIR)) return {};
    struct stat info;
    if (file.number < 0 || fstat(file.number, &info)) throw fail(errno);
    // Opening a directory for reading succeeds, so the type has to be checked separately.
    if (!S_ISREG(info.st_mode)) throw fail(S_ISDIR(info.st_mode) ? EISDIR : EINVAL);
    std::string bytes(std::size_t(info.st_size), '\0');
    std::size_t done = 0;
    while (done < bytes.size()) {
        auto got = read(file.number, bytes.data() + done, bytes.size() - done);
        if (got < 0 && errno == EINTR) continue;
        if (got < 0) throw fail(errno);
        // The file became shorter after fstat; the resize below drops the unused zeros.
        if (got == 0) break;
        done += std::size_t(got);
    }
    bytes.resize(done);
    return bytes;
}

void WriteFile(const std::string& path, std::string_view bytes, FileAccess access) {
    std::error_code error;
    if (auto folder = fs::path(path).parent_path(); !folder.empty()) fs::create_directories(folder, error);
    auto part = path + ".part";
    if (error || !WritePart(part, bytes, access) || std::rename(part.c_str(), path.c_str())) {
        // Copied before unlink, which may change errno.
        int code = error ? error.value() : errno;
        unlink(part.c_str());
        ReportFileProblem({FileProblem::Unwritable, path, code});
        throw FileError(path, "cannot be written", code);
    }
    SyncSoon(path);
}

std::vector<std::string> ListFiles(const std::string& folder) {
    std::vector<std::string> names;
    std::error_code ignored;
    // A folder that cannot be opened gives an end iterator, and so an empty list.
    for (auto& entry : fs::directory_iterator(folder, ignored))
        if (entry.is_regular_file(ignored)) names.push_back(entry.path().filename());
    std::ranges::sort(names);
    return names;
}

bool DeleteTree(const std::string& path) {
    std::error_code error;
    // A missing path is no error, so the result is then true.
    fs::remove_all(path, error);
    return !error;
}

std::string CleanSegment(std::string_view name) {
    std::string clean(name);
    // Replacing % as well leaves no escapes that Decoded could turn into separators later.
    std::ranges::replace_if(clean, [](char c) { return IsSeparator(c) || std::strchr("%:*?\"<>|", c); }, '_');
    if (clean.size() > longestSegment) {
        // With 198 letters and two three-byte characters, byte 200 is the last byte of the first
        // character. The loop steps back over 200 and 199 to its lead byte at 198, and 198 bytes
        // remain.
        std::size_t end = longestSegment;
        while (end > 0 && (clean[end] & 0xC0) == 0x80) --end;  // do not split a UTF-8 sequence
        clean.resize(end);
    }
    if (clean.empty() || clean[0] == '.') clean.insert(0, "_");
    return clean;
}

// The name must pass both as given and once decoded: "a%2fb" has no separator itself, but decodes
// to "a/b" and is refused.
bool IsSegment(std::string_view name) {
    return !name.empty() && name.size() <= longestSegment && IsPlainSegment(name) && IsPlainSegment(Decoded(name));
}

}  // namespace rt
