#include "runtime/files/saved_file.h"

#include <zlib.h>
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

constexpr std::string_view mark = "\n// checksum ";
constexpr std::size_t digits = 8;

struct State {
    std::mutex mutex;  // guards the members below; the embedded server saves on its own thread
    std::set<std::string> unreadable;
    struct Unwritten {
        std::string content;
        bool isKnown = false;  // the error was logged
    };
    std::map<std::string, Unwritten> unwritten;  // by path
};

State& TheState() {
    static State state;
    return state;
}

std::string Checksum(std::string_view text) {
    char hex[digits + 1];
    auto sum = crc32(0, reinterpret_cast<const Bytef*>(text.data()), uInt(text.size()));
    std::snprintf(hex, sizeof hex, "%08lx", static_cast<unsigned long>(sum));
    return hex;
}

std::string WithChecksum(std::string_view text) { return std::string(text).append(mark) + Checksum(text) + "\n"; }

struct Version {
    std::string path, text;
    bool intact = true;  // also without a checksum

    Version(const std::string& path, std::string content) : path(path), text(std::move(content)) {
        auto at = text.rfind(mark);
        if (at == text.npos) return;
        auto sum = text.substr(at + mark.size(), digits);
        text.resize(at);
        intact = sum == Checksum(text);
    }
};

void SetAside(const std::string& path) {
    auto to = path + ".damaged";
    for (int copy = 2; std::filesystem::exists(to); ++copy) to = path + ".damaged" + std::to_string(copy);
    std::error_code ignored;
    std::filesystem::rename(path, to, ignored);
}

// Tries the intact versions first, then the others.
const Version* ReadBest(const std::vector<Version>& versions, const std::function<void(std::string_view)>& read) {
    for (bool intact : {true, false})
        for (auto& version : versions) {
            if (version.intact != intact) continue;
            try {
                read(version.text);
                return &version;
            } catch (const std::exception& e) { LogWarning(version.path + " is damaged: " + e.what()); }
        }
    return nullptr;
}

void WriteCopy(const std::string& path, const std::string& content) {
    try {
        WriteFile(path + ".backup", content, FileAccess::OwnerOnlySynced);
    } catch (const FileError& e) { LogWarning(e.what()); }  // the file itself was written
}

}  // namespace

Loaded LoadSaved(const std::string& path, const std::function<void(std::string_view)>& read) {
    std::vector<Version> versions;
    try {
        for (auto& name : {path, path + ".backup"})
            if (auto content = ReadFileIfExists(name)) versions.emplace_back(name, std::move(*content));
    } catch (const FileError& e) {
        // With its copy alone the game could go on, but not save.
        LogError(e.what());
        ReportFileProblem({FileProblem::Unreadable, path, e.code});
        std::lock_guard lock(TheState().mutex);
        TheState().unreadable.insert(path);
        return Loaded::Unreadable;
    }
    if (versions.empty()) return Loaded::Absent;
    auto* best = ReadBest(versions, read);
    if (best && best->path == path && best->intact) return Loaded::Read;
    for (auto& version : versions)
        if (&version != best || !version.intact) SetAside(version.path);
    LogError(path + (best ? " was damaged or deleted, and its copy is used" : " was damaged, and so was its copy"));
    ReportFileProblem({best ? FileProblem::Restored : FileProblem::Lost, path});
    if (!best) return Loaded::Absent;
    StoreSaved(path, best->text);
    return Loaded::Read;
}

void StoreSaved(const std::string& path, std::string_view text) {
    {
        auto& state = TheState();
        std::lock_guard lock(state.mutex);
        if (state.unreadable.contains(path)) return;
        state.unwritten[path].content = WithChecksum(text);
    }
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
            if (!std::exchange(file.isKnown, true)) LogError(e.what());
            ++entry;
            continue;
        }
        SyncSoon(path, [path = path, content = std::move(file.content)] { WriteCopy(path, content); });
        entry = state.unwritten.erase(entry);
    }
}

}  // namespace rt
