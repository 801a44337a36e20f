#include "runtime/content/bundles.h"

#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/content/catalog.h"
#include "runtime/content/read_task.h"
#include "runtime/crypto/digest.h"
#include "runtime/crypto/encoding.h"
#include "runtime/files/archive.h"
#include "runtime/files/files.h"
#include "runtime/frame/on_worker.h"
#include "runtime/net/http.h"
#include "runtime/net/url.h"

#include <fcntl.h>
#include <unistd.h>
#include <filesystem>
#include <set>

namespace rt {

REGISTER(Bundle)
REGISTER(BundleIndex)

namespace {

namespace fs = std::filesystem;

constexpr std::size_t maxConcurrentFetches = 4;
constexpr double longestStall = 15;                  // seconds; the player may be waiting
constexpr const char* digestList = ".digests.json";  // in each bundle's directory: the digest of every file
using Digests = OrderedMap<std::string, std::string>;

struct State {
    std::string base;
    std::string text;   // the index in use
    std::string found;  // the index that the last check found
    std::optional<BundleIndex> index;
    std::map<std::string, std::weak_ptr<BundleOperation>> fetches;  // by digest
    std::map<std::string, std::weak_ptr<BundleOperation>> checks;   // by path
    bool isStartUpOver = false;                                     // with the download that the player agrees to
    std::set<std::string> later;                                    // files requested for a later use, since the last check
    std::set<std::string> verified;                                 // paths, and digests of the bundles downloaded in this run
    std::set<std::string> damaged;                                  // paths
} state;

std::string Folder() { return DataFolder() + "/bundles"; }
// Content-addressed: versions never collide, and an unchanged bundle is never downloaded twice, not even under a new name.
std::string FolderOf(const Bundle& bundle) { return Folder() + "/" + bundle.sha256; }
bool IsDownloaded(const Bundle& bundle) {
    std::error_code ignored;
    return fs::exists(FolderOf(bundle) + "/" + digestList, ignored);
}

bool IsWhole(const Bundle& bundle) {
    auto folder = FolderOf(bundle) + "/";
    return IsDownloaded(bundle) && std::ranges::none_of(state.damaged, [&](auto& path) { return path.starts_with(folder); });
}

bool IsSafePath(const std::string& file) {
    for (std::size_t begin = 0, end = 0; end != file.npos; begin = end + 1) {
        end = file.find('/', begin);
        if (!IsSegment(std::string_view(file).substr(begin, end - begin))) return false;
    }
    return true;
}

BundleIndex ReadIndex(const std::string& text) {
    BundleIndex index;
    FromJson(text, index, "index.json");
    for (auto& bundle : index.bundles) {
        bool digest = bundle.sha256.size() == 64 && bundle.sha256.find_first_not_of("0123456789abcdef") == std::string::npos;
        if (!digest || bundle.size < 0 || !IsSafePath(bundle.file))
            throw DataError("index.json: " + bundle.file + " has an invalid entry");
    }
    return index;
}

// Deletes obsolete bundles and partial downloads.
void DeleteObsolete(const BundleIndex& index) {
    std::error_code ignored;
    for (auto& entry : fs::directory_iterator(Folder(), ignored)) {
        std::string name = entry.path().filename();
        if (name != "index.json" && !std::ranges::count(index.bundles, name, &Bundle::sha256)) DeleteTree(entry.path());
    }
}

const std::vector<Bundle>& All() {
    if (state.index) return state.index->bundles;
    state.index.emplace();
    state.text = ReadFile(Folder() + "/index.json").value_or("");
    if (!state.text.empty()) try {
            state.index = ReadIndex(state.text);
            DeleteObsolete(*state.index);
        } catch (const DataError& e) { LogError(e.what()); }
    return state.index->bundles;
}

std::vector<Bundle> Missing(const std::vector<std::string>& labels) {
    std::vector<Bundle> missing;
    std::set<std::string_view> digests;
    auto wanted = [&](auto& label) { return std::ranges::count(labels, label) > 0; };
    for (auto& bundle : All())
        if (std::ranges::any_of(bundle.labels, wanted) && !IsDownloaded(bundle) && digests.insert(bundle.sha256).second)
            missing.push_back(bundle);
    return missing;
}

bool IsArchive(const Bundle& bundle) { return bundle.file.ends_with(".zip"); }

// Returns the path of a plain file, which is stored under the name that it was first published with. Empty if it is not
// downloaded, or damaged.
std::string FindStored(const Bundle& bundle) {
    auto folder = FolderOf(bundle), path = folder + "/" + bundle.file;
    std::error_code none;
    if (!fs::exists(path, none)) {
        path.clear();
        for (auto& entry : fs::recursive_directory_iterator(folder, none))
            if (entry.is_regular_file() && entry.path().filename() != digestList) path = entry.path();
    }
    return state.damaged.contains(path) ? "" : path;
}

// `settings` is the bundle of the file's settings, or -1. The file is used once both are here.
Catalog::File FindPlain(int number, int settings) {
    auto& all = All();
    Catalog::File file{.path = FindStored(all[std::size_t(number)])};
    if (file.path.empty()) return {.bundle = number};
    if (settings < 0) return file;
    file.settings = FindStored(all[std::size_t(settings)]);
    return file.settings.empty() ? Catalog::File{.bundle = settings} : file;
}

void AddArchive(Catalog& catalog, const Bundle& bundle, int number) {
    auto folder = FolderOf(bundle);
    auto missing = bundle.holds;
    if (IsDownloaded(bundle)) {
        catalog.AddFolder(folder, bundle.labels, &state.damaged);
        std::erase_if(missing, [&](auto& file) { return !state.damaged.contains(folder + "/" + file); });
    }
    for (auto& file : missing) catalog.AddPublished(file, {.bundle = number}, bundle.labels);
}

void SyncPath(const fs::path& path) {
    int descriptor = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (descriptor < 0) return;
    fsync(descriptor);
    close(descriptor);
}

void WriteDigests(const std::string& folder) {
    Digests digests;
    for (auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file())
            digests[entry.path().lexically_relative(folder).native()] = ToHex(Sha256OfFile(entry.path()));
    WriteFile(folder + "/" + digestList, ToJson(digests));
}

// Also checks the file with its settings, "x.png.json" for "x.png".
bool IsIntact(const std::string& folder, const std::string& relativePath) {
    try {
        Digests digests;
        FromJson(ReadFile(folder + "/" + digestList).value_or(""), digests, digestList);
        auto matches = [&](const std::string& file) { return digests.At(file) == ToHex(Sha256OfFile(folder + "/" + file)); };
        auto settings = relativePath + ".json";
        return matches(relativePath) && (!digests.Contains(settings) || matches(settings));
    } catch (const std::exception&) { return false; }  // the list itself is damaged
}

// Flushes the unpacked files, so that a power cut cannot leave a bundle that looks complete but is empty.
void SyncFiles(const std::string& folder) {
    for (auto& entry : fs::recursive_directory_iterator(folder)) SyncPath(entry.path());
    SyncPath(folder);
}

std::string FailureOf(const HttpResponse& response) {
    return response.status < 0 ? response.error : "status " + std::to_string(response.status);
}

// The directory gets its final name only when it is complete, verified and synced to disk.
void Open(const Bundle& bundle, const std::string& part, const std::string& folder) {
    if (std::int64_t(fs::file_size(part)) != bundle.size) throw std::runtime_error("it has the wrong size");
    if (ToHex(Sha256OfFile(part)) != bundle.sha256) throw std::runtime_error("it has the wrong digest");
    auto staging = folder + ".new";
    DeleteTree(staging);
    if (IsArchive(bundle)) {
        UnpackArchive(part, "", staging);
    } else {
        fs::create_directories(fs::path(staging + "/" + bundle.file).parent_path());
        fs::rename(part, staging + "/" + bundle.file);
    }
    WriteDigests(staging);
    SyncFiles(staging);
    auto damaged = folder + ".old";
    if (fs::exists(folder)) fs::rename(folder, damaged);
    fs::rename(staging, folder);
    DeleteTree(damaged);
    DeleteTree(part);
}

Routine RunFetch(Bundle bundle, Shared<BundleOperation> step) {
    auto folder = FolderOf(bundle), part = folder + ".part";
    std::string error;
    {
        std::string url = state.base;
        for (auto& segment : fs::path(bundle.file)) url += "/" + EscapeUrl(segment.native());
        auto largest = std::max(bundle.size, HttpRequest().largestFile);
        HttpExchange exchange({.url = url,
                               .file = part,
                               .largestFile = largest,
                               .connectTimeout = longestStall,
                               .timeout = longestStall,
                               .retries = 1});
        while (!exchange.Done()) {
            co_await NextFrame();
            step->fraction = exchange.Progress();
        }
        auto& response = exchange.Response();
        if (response.status != 200) error = FailureOf(response);
    }
    if (error.empty()) {
        try {
            co_await OnWorker([=] {
                Open(bundle, part, folder);
                return true;
            });
        } catch (const std::exception& e) { error = e.what(); }
    }
    if (!error.empty()) {
        LogError("bundle " + bundle.file + ": " + error);
        DeleteTree(part);
        DeleteTree(folder + ".new");
    } else {
        std::erase_if(state.damaged, [&](auto& path) { return path.starts_with(folder + "/"); });
        state.verified.insert(bundle.sha256);
        content::RenewCatalog();
    }
    step->failed = !error.empty();
    step->fraction = 1;
    step->done = true;
}

void Run(const char* name, Routine routine) { StartRoutine(nullptr, name, IfRunning::Parallel, std::move(routine)); }

BundleOperationPtr Fetch(const Bundle& bundle) {
    auto& known = state.fetches[bundle.sha256];
    if (auto fetch = known.lock(); fetch && !fetch->done) return fetch;
    auto step = MakeShared<BundleOperation>();
    known = step;
    Run("content bundle", RunFetch(bundle, step));
    return step;
}

// Returns the digest of the bundle that a path belongs to, or an empty string.
std::string BundleOf(const std::string& path) {
    auto folder = Folder() + "/";
    return path.starts_with(folder) ? path.substr(folder.size(), path.find('/', folder.size()) - folder.size()) : "";
}

Routine RunFileCheck(std::string path, Shared<BundleOperation> step) {
    auto digest = BundleOf(path), folder = Folder() + "/" + digest;
    bool isIntact = co_await OnWorker([=] { return IsIntact(folder, path.substr(folder.size() + 1)); });
    if (isIntact) {
        state.verified.insert({path, path + ".json"});  // an archive's settings are checked with their file
    } else {
        LogWarning(path + " is damaged; its bundle is downloaded again");
        state.damaged.insert(path);
        content::RenewCatalog();
    }
    step->fraction = 1;
    step->done = true;
}

// The next start-up may change the index, and download the file itself.
Routine RunLater(std::string file) {
    co_await Until([] { return state.isStartUpOver && !state.base.empty(); });
    std::vector<Bundle> missing;
    for (auto& bundle : All())
        if ((bundle.file == file || bundle.file == file + ".json") && !IsWhole(bundle)) missing.push_back(bundle);
    for (auto& bundle : missing) {
        auto fetch = Fetch(bundle);
        while (!fetch->done) co_await NextFrame();
    }
}

Routine RunDownload(std::vector<Bundle> missing, Shared<BundleOperation> step) {
    std::vector<BundleOperationPtr> fetches;
    double all = 0;
    for (auto& bundle : missing) all += double(bundle.size);
    for (;;) {
        std::size_t running = std::ranges::count(fetches, false, &BundleOperation::done);
        for (; running < maxConcurrentFetches && fetches.size() < missing.size(); ++running)
            fetches.push_back(Fetch(missing[fetches.size()]));
        double receivedBytes = 0;
        for (std::size_t i = 0; i < fetches.size(); ++i) receivedBytes += fetches[i]->fraction * double(missing[i].size);
        step->fraction = all > 0 ? float(receivedBytes / all) : 0;
        step->failed = std::ranges::count(fetches, true, &BundleOperation::failed) > 0;
        if (step->failed || std::ranges::count(fetches, true, &BundleOperation::done) == std::ptrdiff_t(missing.size())) break;
        co_await NextFrame();
    }
    state.isStartUpOver = true;
    step->fraction = 1;
    step->done = true;
}

Routine RunCheck(Shared<BundleOperation> step) {
    auto url = state.base + "/index.json";
    HttpResponse response = co_await HttpExchange(
        {.url = url, .connectTimeout = longestStall, .timeout = longestStall, .download = true, .retries = 1});
    All();
    if (response.status != 200) {
        LogError("no content index at " + url + ": " + FailureOf(response));
        step->failed = true;
    } else if (response.body != state.text) {
        state.found = std::move(response.body);
        step->catalogs = {"index.json"};
    }
    step->fraction = 1;
    step->done = true;
}

}  // namespace

void Bundles::SetBase(std::string url) { state.base = std::move(url); }
const std::string& Bundles::Base() { return state.base; }

BundleOperationPtr Bundles::Check() {
    state.isStartUpOver = false;
    state.later.clear();
    auto step = MakeShared<BundleOperation>();
    step->done = state.base.empty();
    if (!step->done) Run("content check", RunCheck(step));
    return step;
}

void Bundles::Update() {
    if (state.found.empty()) return;
    try {
        state.index = ReadIndex(state.found);
        state.text = std::move(state.found);
        WriteFile(Folder() + "/index.json", state.text);
    } catch (const std::exception& e) { LogError(e.what()); }
    state.found.clear();
    content::RenewCatalog();
    content::FetchReplacements();
}

std::int64_t Bundles::MissingBytes(const std::vector<std::string>& labels) {
    std::int64_t bytes = 0;
    for (auto& bundle : Missing(labels)) bytes += bundle.size;
    return bytes;
}

BundleOperationPtr Bundles::Download(const std::vector<std::string>& labels) {
    auto step = MakeShared<BundleOperation>();
    Run("content download", RunDownload(Missing(labels), step));
    return step;
}

BundleOperationPtr Bundles::Fetch(int number) { return rt::Fetch(All()[std::size_t(number)]); }

// One after the other: a list of icons would otherwise open a connection for each.
void Bundles::FetchLater(int number) {
    auto& file = All()[std::size_t(number)].file;
    if (state.later.insert(file).second) StartRoutine(nullptr, "content for later", IfRunning::Queue, RunLater(file));
}

bool Bundles::NeedsCheck(const std::string& path) {
    auto digest = BundleOf(path);
    return !digest.empty() && !state.verified.contains(digest) && !state.verified.contains(path);
}

BundleOperationPtr Bundles::CheckFile(const std::string& path) {
    auto& known = state.checks[path];
    if (auto check = known.lock(); check && !check->done) return check;
    auto step = MakeShared<BundleOperation>();
    known = step;
    Run("content file check", RunFileCheck(path, step));
    return step;
}

bool Bundles::Clear() {
    state = {.base = state.base};
    content::RenewCatalog();
    return DeleteTree(Folder());
}

void Bundles::Forget() { state = {}; }

void Bundles::AddTo(Catalog& catalog) {
    std::map<std::string_view, int> plainFiles;  // the numbers of their bundles
    for (int i = 0; auto& bundle : All()) {
        if (!IsArchive(bundle)) plainFiles[bundle.file] = i;
        ++i;
    }
    for (int i = 0; auto& bundle : All()) {
        if (IsArchive(bundle)) AddArchive(catalog, bundle, i);
        else if (!bundle.file.ends_with(".json") || !plainFiles.contains(bundle.file.substr(0, bundle.file.size() - 5))) {
            auto settings = plainFiles.find(bundle.file + ".json");
            catalog.AddPublished(bundle.file, FindPlain(i, settings == plainFiles.end() ? -1 : settings->second), bundle.labels);
        }
        ++i;
    }
}

std::string MakeBundleIndex(const std::string& folder) {
    BundleIndex index;
    for (auto& entry : fs::recursive_directory_iterator(folder)) {
        std::string relativePath = entry.path().lexically_relative(folder);
        bool isHidden = relativePath.starts_with('.') || relativePath.find("/.") != relativePath.npos;
        if (!entry.is_regular_file() || isHidden || relativePath == "index.json") continue;
        auto& bundle = index.bundles.emplace_back();
        bundle.file = relativePath;
        bundle.size = std::int64_t(entry.file_size());
        bundle.sha256 = ToHex(Sha256OfFile(entry.path()));
        if (auto slash = relativePath.find('/'); slash != relativePath.npos) bundle.labels = {relativePath.substr(0, slash)};
        if (!IsArchive(bundle)) continue;
        try {
            ReadArchive(entry.path(), "", [&](ArchiveFile file) { bundle.holds.push_back(std::move(file.name)); });
        } catch (const ArchiveError& e) { throw ArchiveError(entry.path().native() + ": " + e.what()); }
    }
    std::ranges::sort(index.bundles, {}, &Bundle::file);
    return ToJson(index);
}

}  // namespace rt
