// Table loading: one archive per version is downloaded once, unpacked on a worker thread and parsed over several frames.
#include <filesystem>
#include <set>

#include "framework/net/connect_settings.h"
#include "framework/net/io_utils.h"
#include "framework/net/web_request_utils.h"
#include "game/server/game_server_settings.h"
#include "game/tables/game_table.h"
#include "game/tables/table_settings.h"
#include "runtime/base/format.h"
#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/content/record.h"
#include "runtime/files/archive.h"
#include "runtime/files/files.h"
#include "runtime/frame/on_worker.h"

namespace game {

REGISTER(TableSettings)

TableSettings TableSettings::Load() { return BuiltInOrDefault<TableSettings>("DefaultRes/Settings/TableSettings"); }

namespace {

constexpr ArchiveLimits limits{.files = 1000, .bytes = 512 << 20};

struct Unpacked {
    std::vector<ArchiveFile> files;  // the files before the first damaged one
    std::string error;
};

Unpacked Unpack(const std::string& path, const std::string& password) {
    Unpacked archive;
    auto take = [&](ArchiveFile file) {
        if (file.name.find('/') == file.name.npos) archive.files.push_back(std::move(file));
    };
    try {
        ReadArchive(path, password, take, limits);
    } catch (const std::exception& e) { archive.error = e.what(); }
    return archive;
}

// Provides the archive of the current version, from the cache or by downloading it.
class Download : public Entity {
public:
    explicit Download(Action<float> onProgress) : onProgress(std::move(onProgress)) {}
    // A new download replaces a running one, so two never write the same file.
    Ended Fetch() {
        auto& client = GameServerSettings::ClientVersion;
        if (!client || !IsSegment(client->table_version)) throw DataError("the table version is missing or invalid");
        version = client->table_version;
        auto url = NetworkConnectSettings::AssetBundleServer();
        if (!url.ends_with('/')) url += '/';
        url += "table/" + version + "/" + fileName;
        return Ended(StartRoutine(nullptr, "table archive", IfRunning::Replace,
                                  WebRequestUtils::GetTable(url, {this, &Download::Progress}, {this, &Download::Finish})));
    }
    void DeleteOtherVersions() const {
        for (auto& other : OtherVersions()) DeleteTree(other);
    }
    // Returns the archive of the last version that could be used, or an empty path.
    std::string PreviousArchive() const {
        for (auto& other : OtherVersions())
            if (auto archive = other + "/" + fileName; IOUtils::FileExist(archive)) return archive;
        return {};
    }

    std::string path;

private:
    static constexpr const char* fileName = "table_patch.zip";

    std::vector<std::string> OtherVersions() const {
        std::vector<std::string> others;
        std::error_code ignored;
        for (auto& kept : std::filesystem::directory_iterator(WebRequestUtils::CachePath("table"), ignored))
            if (kept.path().filename() != version) others.push_back(kept.path());
        return others;
    }
    void Progress(float part) { onProgress(part * 0.5f); }
    void Finish(bool, const std::string& file) { path = file; }
    Action<float> onProgress;
    std::string version;
};

constexpr std::size_t bytesPerFrame = 1 << 20;  // takes a few milliseconds to parse

std::string TableOf(const ArchiveFile& file) { return std::filesystem::path(file.name).stem().string(); }

// Without all its tables the game would run, but show and do the wrong things.
void CheckComplete(const Unpacked& archive, std::set<std::string> needed) {
    if (!archive.error.empty()) throw DataError(archive.error);
    for (auto& file : archive.files) needed.erase(TableOf(file));
    if (!needed.empty()) throw DataError("the table " + *needed.begin() + " is missing");
}

// Takes the file by value so that its text is freed right after parsing.
void Fill(ArchiveFile file) { GameTable::FillTable(TableOf(file), file.content); }

// Without a path, downloads the archive. If it is damaged or lacks one of the tables, the last one that was complete is loaded
// instead, and the next start downloads it again.
Routine Load(std::optional<std::string> given, std::set<std::string> tables, Action<float> onProgress, Action<> onComplete,
             Action<> onError) {
    Download download(onProgress);
    std::string path = given.value_or("");
    bool failed = true;
    for (bool isPrevious = false; failed; isPrevious = true) {
        try {
            if (!given && !isPrevious) {
                co_await download.Fetch();
                path = download.path;
            }
            if (path.empty()) throw DataError("壓縮文件不能爲空！");             // the archive's path must not be empty
            if (!IOUtils::FileExist(path)) throw DataError("壓縮文件不存在！");  // no such archive
            auto password = TableSettings::Load().archivePassword;
            auto archive = co_await OnWorker([=] { return Unpack(path, password); });
            LogInfo(Format("zip returnCode: {0}", archive.error.empty() ? 0 : -1));
            if (!given) CheckComplete(archive, tables);
            else if (!archive.error.empty()) LogWarning(path + ": " + archive.error);
            onProgress(0.5f);
            std::size_t filled = 0;
            for (std::size_t i = 0; i < archive.files.size(); ++i) {
                onProgress(0.5f + float(i) * 0.25f / 100);
                filled += archive.files[i].content.size();
                Fill(std::move(archive.files[i]));
                if (filled < bytesPerFrame) continue;
                filled = 0;
                co_await NextFrame();
            }
            onProgress(1);
            failed = false;
            if (!given && !isPrevious) download.DeleteOtherVersions();
        } catch (const std::exception& e) { LogError(path + ": " + e.what()); }
        FreeJsonMemory();
        if (!failed || given || path.empty()) break;
        DeleteTree(path);
        path = download.PreviousArchive();
        if (path.empty()) break;
    }
    if (failed) onError();
    co_await CancellationPoint();  // onError may have restarted the game
    onComplete();
}

// A new load replaces a running one. The replaced load makes no more callbacks, and its caller waits for the new load,
// so no caller continues with partly loaded tables.
Routine LoadExclusively(Routine load) {
    StartRoutine(nullptr, "tables", IfRunning::Replace, std::move(load));
    co_await Until([] { return !FindRoutine(nullptr, "tables").Alive(); });
}

}  // namespace

Routine GameTable::InitAllTableData(Action<float> onProgress, Action<> onComplete, Action<> onError) {
    std::set<std::string> all;
    for (auto& [name, file] : Files()) all.insert(name);
    return LoadExclusively(Load({}, std::move(all), std::move(onProgress), std::move(onComplete), std::move(onError)));
}

Routine GameTable::SetupAllTableData(std::string zipFilePath, Action<float> onProgress, Action<> onError) {
    return LoadExclusively(Load(std::move(zipFilePath), {}, std::move(onProgress), {}, std::move(onError)));
}

}  // namespace game
