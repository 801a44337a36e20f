/*
 * Fetches files, tables and images over HTTP, keeps them in a cache folder, and reads streaming
 * assets from local files. The public functions only choose options; the work is done by routines
 * that advance frame by frame and report through handlers. Download serves files and tables,
 * FetchImage textures and sprites, and both look for a local copy before they use the network.
 * Downloads of the same file are serialized through the static set in PendingDownload.
 */
#include "framework/net/web_request_utils.h"

#include "framework/net/connect_settings.h"
#include "framework/net/io_utils.h"
#include "runtime/base/log.h"
#include "runtime/draw/sprite.h"
#include "runtime/draw/texture.h"
#include "runtime/files/files.h"
#include "runtime/frame/on_worker.h"
#include "runtime/net/http.h"
#include "runtime/net/url.h"

#include <filesystem>
#include <set>

namespace Norvane {

using namespace rt;

namespace {

using TextureHandler = Action<TexturePtr>;
using SpriteHandler = Action<SpritePtr>;

// Joins base and path with a single slash, whether both, one or neither of them has it. Absolute
// URLs pass unchanged, and an empty one stays empty instead of becoming the server's root.
std::string FullUrl(const std::string& url) {
    if (url.empty() || url.find("://") != url.npos) return url;
    auto base = NetworkConnectSettings::AssetBundleServer();
    if (base.ends_with('/')) base.pop_back();
    return base + (url.starts_with('/') ? "" : "/") + url;
}

// Joins the last URL segments into a relative path; empty if the path could escape its directory.
std::optional<std::string> LocalName(const std::string& url, int parts) {
    // With parts = 2, a path /a/b/c.png gives b/c.png, collected from the end. A path with fewer
    // segments gives a shorter name.
    auto address = ParseUrl(url);
    if (!address || (address->scheme != "https" && address->scheme != "http")) return {};
    std::string name;
    std::string_view path = address->path;
    for (; parts > 0 && !path.empty(); --parts) {
        auto slash = path.rfind('/');
        auto segment = path.substr(slash + 1);
        if (!IsSegment(segment)) return {};
        name = name.empty() ? std::string(segment) : std::string(segment) + "/" + name;
        path = path.substr(0, slash);
    }
    return name.empty() ? std::nullopt : std::optional(name);
}

bool CheckSucceeded(const HttpResponse& response, const std::string& url) {
    // Only 200 is accepted, not other 2xx codes. A negative status means that there was no usable
    // response, so the error text is logged instead.
    if (response.status == 200) return true;
    LogError(url + ": " + (response.status < 0 ? response.error : "status " + std::to_string(response.status)));
    return false;
}

// Yields null if the data is not an image.
auto DecodeImageAsync(std::string file, std::string name) {
    // The lambda owns its data, since the parameters may be gone when the worker runs it.
    // Exceptions are turned into null there and do not reach the waiting routine.
    return OnWorker([file = std::move(file), name = std::move(name)]() -> TexturePtr {
        try {
            return DecodeImage(file, name);
        } catch (const std::exception& e) {
            LogError(e.what());
            return nullptr;
        }
    });
}

// Marks a download in progress. Other requests for the same file wait for it.
class PendingDownload {
public:
    // The member has to be inserted, because the parameter of the same name has already been moved
    // from.
    explicit PendingDownload(std::string path) : path(std::move(path)) { all.insert(this->path); }
    PendingDownload(const PendingDownload&) = delete;
    // The destructor removes the mark on every way out of the routine, including its early
    // destruction. A copy would remove it too soon, hence the deleted copy constructor.
    ~PendingDownload() { all.erase(path); }
    static bool Has(const std::string& path) { return all.contains(path); }

private:
    static inline std::set<std::string> all;
    const std::string path;
};

Routine Download(std::string url, int parts, bool allowBundled, WebRequestUtils::Progress onProgress,
                 WebRequestUtils::FileHandler onFinish) {
    auto name = LocalName(url, parts);
    if (!name) {
        LogError("invalid file URL: " + url);
        onFinish(false, "");
        co_return;
    }
    // A bundled file takes precedence over the cache and the network. Tables skip this step.
    if (allowBundled) {
        co_await NextFrame();
        if (IOUtils::FileExist(*name, true)) {
            onFinish(true, IOUtils::GetFullPath(*name, true));
            co_return;
        }
    }
    auto path = WebRequestUtils::CachePath(*name);
    // Waits before looking at the file, which might still be incomplete. If the other download
    // succeeded, its file is used below; if it failed, this routine tries for itself. Nothing
    // suspends between this wait and the new mark.
    co_await Until([&] { return !PendingDownload::Has(path); });
    if (std::filesystem::is_regular_file(path)) {
        onFinish(true, path);
        co_return;
    }
    PendingDownload here(path);
    LogWarning("persistentDataPath not have file");
    // Declared after the mark and therefore destroyed before it, so the path stays reserved until
    // the exchange is gone.
    HttpExchange exchange({.url = url, .file = path});
    while (!exchange.Done()) {
        onProgress(exchange.Progress());
        co_await NextFrame();
    }
    if (!CheckSucceeded(exchange.Response(), url)) {
        onFinish(false, "");
        co_return;
    }
    LogInfo("File successfully downloaded and saved to \n" + path);
    onFinish(true, path);
}

// GetTexture and GetSprite each fill one of the handlers and leave the other empty. A null texture
// reports the failure in either form.
void Deliver(const TexturePtr& texture, const TextureHandler& asTexture, const SpriteHandler& asSprite) {
    asTexture(texture);
    asSprite(texture ? MakeShared<Sprite>(texture) : nullptr);
}

void SaveToCache(const std::string& image, const std::string& name) {
    try {
        auto path = WebRequestUtils::CachePath(name);
        WriteFile(path, image);
        // A failed write is only logged, because the decoded image can still be delivered from
        // memory.
        LogInfo("File successfully downloaded and saved to \n" + path);
    } catch (const std::exception& e) { LogError(e.what()); }
}

Routine FetchImage(std::string url, WebRequestUtils::Progress onProgress, TextureHandler asTexture, SpriteHandler asSprite) {
    co_await NextFrame();
    auto name = LocalName(url, 2);
    if (!name) {
        LogError("invalid image URL: " + url);
        Deliver(nullptr, asTexture, asSprite);
        co_return;
    }
    // The bundled file comes first, then the cached one. A file that is missing or does not decode
    // leads to the next candidate and finally to the download.
    for (auto& path : std::array{IOUtils::GetFullPath(*name, true), WebRequestUtils::CachePath(*name)}) {
        auto file = ReadFile(path);
        if (!file) continue;
        if (auto texture = co_await DecodeImageAsync(std::move(*file), url)) {
            Deliver(texture, asTexture, asSprite);
            co_return;
        }
    }
    // The body stays in memory, unlike in Download, so that it can be decoded before it is saved.
    HttpExchange exchange({.url = url, .download = true});
    while (!exchange.Done()) {
        onProgress(exchange.Progress());
        co_await NextFrame();
    }
    TexturePtr texture;
    if (CheckSucceeded(exchange.Response(), url)) texture = co_await DecodeImageAsync(exchange.Response().body, url);
    // Saving only what decodes keeps, for example, an HTML page sent with status 200 out of the
    // cache.
    if (texture) SaveToCache(exchange.Response().body, *name);
    Deliver(texture, asTexture, asSprite);
}

Routine ReadStreamingAsset(std::string filePath, bool isText, WebRequestUtils::DataHandler onFinish,
                           WebRequestUtils::Progress onProgress) {
    onProgress(0);
    co_await NextFrame();
    auto bytes = IOUtils::LoadFile(filePath, true);
    // Byte order marks are removed for text only; binary data is passed on unchanged. If loading
    // failed, the handler receives the empty result.
    if (bytes && isText) *bytes = WebRequestUtils::ByteArrayToString(*bytes);
    onFinish(bytes);
}

}  // namespace

std::string WebRequestUtils::CachePath(const std::string& name) { return DataFolder() + "/downloads/" + name; }

Routine WebRequestUtils::GetFile(std::string url, Progress onProgress, FileHandler onFinish) {
    // The last two segments name the cached file, so files/3/hero.mp4 is stored as 3/hero.mp4.
    // URLs that share these two segments share one cache entry.
    return Download(FullUrl(url), 2, true, std::move(onProgress), std::move(onFinish));
}

Routine WebRequestUtils::GetTable(std::string url, Progress onProgress, FileHandler onFinish) {
    // Tables keep three segments of their path.
    return Download(FullUrl(url), 3, false, std::move(onProgress), std::move(onFinish));
}

Routine WebRequestUtils::GetTexture(std::string url, Progress onProgress, TextureHandler onFinish) {
    return FetchImage(FullUrl(url), std::move(onProgress), std::move(onFinish), {});
}

Routine WebRequestUtils::GetSprite(std::string url, Progress onProgress, SpriteHandler onFinish) {
    return FetchImage(FullUrl(url), std::move(onProgress), {}, std::move(onFinish));
}

Routine WebRequestUtils::GetStreamingAssetData(std::string filePath, DataHandler onFinish, Progress onProgress) {
    return ReadStreamingAsset(std::move(filePath), false, std::move(onFinish), std::move(onProgress));
}

Routine WebRequestUtils::GetStreamingAssetText(std::string filePath, DataHandler onFinish, Progress onProgress) {
    return ReadStreamingAsset(std::move(filePath), true, std::move(onFinish), std::move(onProgress));
}

std::string WebRequestUtils::ByteArrayToString(std::string_view data) {
    // The UTF-8 byte order mark. Repeated marks are stripped from both ends, while one inside the
    // text stays.
    constexpr std::string_view mark = "\xEF\xBB\xBF";
    while (data.starts_with(mark)) data.remove_prefix(mark.size());
    while (data.ends_with(mark)) data.remove_suffix(mark.size());
    return std::string(data);
}

}  // namespace Norvane
