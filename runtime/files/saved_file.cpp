/*
 * Loads and stores files that have a backup copy beside them. LoadSaved reads both, offers them to
 * the caller's reader, the file first, and after a fallback sets the damaged file aside and stores
 * the copy's text in its place. StoreSaved records the text by path and lets StoreUnwritten write
 * all that is pending; the copy follows in a callback on the thread of SyncSoon.
 */
#include "runtime/files/saved_file.h"

#include <filesystem>
#include <map>
#include <mutex>
#include <optional>
#include <set>

#include "runtime/base/log.h"
#include "runtime/files/disk_sync.h"
#include "runtime/files/file_problems.h"
#include "runtime/files/files.h"

namespace rt {
namespace {

struct State {
    std::mutex mutex;  // guards the members below; the embedded server saves on its own thread
    // Paths stay here until the process ends, and StoreSaved ignores them, so a file that could
    // not be read is not overwritten.
    std::set<std::string> unreadable;
    struct Unwritten {
        std::string content;
        bool isKnown = false;  // the error was logged
    };
    // A newer text for the same path replaces the pending one, so only the latest is tried again.
    std::map<std::string, Unwritten> unwritten;  // by path
};

State& TheState() {
    static State state;
    return state;
}

struct Version {
    std::string path, text;
};

// Some editors add a byte order mark, and earlier versions of the game a last line with a checksum.
std::string JsonOf(std::string text) {
    // Without a checksum line rfind gives npos, and min turns that into the full size, so nothing
    // is cut.
    text.resize(std::min(text.size(), text.rfind("\n// checksum ")));
    if (text.starts_with("\xEF\xBB\xBF")) text.erase(0, 3);
    return text;
}

void SetAside(const std::string& path) {
    auto to = path + ".damaged";
    // A rename would replace an existing file, so this looks for a free name: ".damaged", then
    // ".damaged2".
    for (int copy = 2; std::filesystem::exists(to); ++copy) to = path + ".damaged" + std::to_string(copy);
    std::error_code ignored;
    std::filesystem::rename(path, to, ignored);
}

// Reading null would leave a value unchanged.
bool IsNull(std::string_view text) {
    constexpr auto blanks = " \t\r\n";
    text.remove_prefix(std::min(text.size(), text.find_first_not_of(blanks)));
    return text.substr(0, text.find_last_not_of(blanks) + 1) == "null";
}

// The result points into `versions`, which must stay unchanged while it is used. It is null if no
// version could be read.
const Version* ReadFirstIntact(const std::vector<Version>& versions, const std::function<void(std::string_view)>& read) {
    for (auto& version : versions) try {
            if (IsNull(version.text)) throw DataError("it contains only null");
            read(version.text);
            return &version;
        } catch (const std::exception& e) { LogWarning(version.path + " is damaged: " + e.what()); }
    return nullptr;
}

void WriteCopy(const std::string& path, const std::string& content) {
    try {
        WriteFile(path + ".backup", content, FileAccess::OwnerOnlySynced);
    } catch (const FileError& e) { LogWarning(e.what()); }  // the file itself was written
}

}  // namespace

Loaded LoadSaved(const std::string& path, const std::function<void(std::string_view)>& read, Damage damage) {
    std::vector<Version> versions;
    try {
        // A missing version is left out, but an error in reading either one ends the load.
        for (auto& name : {path, path + ".backup"})
            if (auto content = ReadFileIfExists(name)) versions.push_back({name, JsonOf(std::move(*content))});
    } catch (const FileError& e) {
        // With its copy alone the game could go on, but not save.
        LogError(e.what());
        ReportFileProblem({FileProblem::Unreadable, path, e.code});
        std::lock_guard lock(TheState().mutex);
        TheState().unreadable.insert(path);
        return Loaded::Unreadable;
    }
    if (versions.empty()) return Loaded::Absent;
    auto* intact = ReadFirstIntact(versions, read);
    if (intact && intact->path == path) return Loaded::Read;
    // If none is intact, the pointer is null and all of them are set aside.
    for (auto& version : versions)
        if (&version != intact) SetAside(version.path);
    if (damage == Damage::Reported) {
        LogError(path + (intact ? " was damaged or deleted, and its copy is used" : " was damaged, and so was its copy"));
        ReportFileProblem({intact ? FileProblem::Restored : FileProblem::Lost, path});
    }
    if (!intact) return Loaded::Absent;
    StoreSaved(path, intact->text);
    return Loaded::Read;
}

void StoreSaved(const std::string& path, std::string_view text) {
    {
        auto& state = TheState();
        std::lock_guard lock(state.mutex);
        if (state.unreadable.contains(path)) return;
        state.unwritten[path].content = text;
    }
    // The block above has released the mutex, which StoreUnwritten locks again.
    StoreUnwritten();
}

void StoreUnwritten() {
    auto& state = TheState();
    std::lock_guard lock(state.mutex);
    for (auto entry = state.unwritten.begin(); entry != state.unwritten.end();) {
        auto& [path, file] = *entry;
        try {
            WriteFile(path, file.content, FileAccess::OwnerOnly);
        } catch (const FileError& e) {
            // Only the first failure of a pending entry is logged, however often it is retried.
            if (!std::exchange(file.isKnown, true)) LogError(e.what());
            ++entry;
            continue;
        }
        // This replaces the job that WriteFile has just queued, if it still waits, to add the
        // callback. A newer store drops a waiting callback in the same way, and its own then
        // writes the newer copy.
        SyncSoon(path, [path = path, content = std::move(file.content)] { WriteCopy(path, content); });
        entry = state.unwritten.erase(entry);
    }
}

}  // namespace rt
