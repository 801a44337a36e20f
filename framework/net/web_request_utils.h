// Cached file downloads. A cached file is never requested again, so a new version needs a new URL.
// A bundled file with the same name takes precedence. An address without a host is relative to the asset server's, so data
// that contain one stay valid if the server moves.
//
// Each coroutine does nothing until started or awaited, and always calls onFinish, also on failure.
#pragma once
#include <memory>
#include <optional>
#include <string>
#include "framework/forward.h"
#include "runtime/base/action.h"
#include "runtime/frame/routine.h"

namespace Norvane {

class WebRequestUtils {
public:
    using Progress = rt::Action<float>;  // 0 to 1, once a frame
    using FileHandler = rt::Action<bool, const std::string&>;

    // Downloads have their own directory, so that no URL can name a save file.
    static std::string CachePath(const std::string& name);

    // Cached under the last two URL segments. The handler gets the local path, or false and an empty string.
    static rt::Routine GetFile(std::string url, Progress onProgress, FileHandler onFinish);
    // Cached under the last three URL segments; bundled files are ignored.
    static rt::Routine GetTable(std::string url, Progress onProgress, FileHandler onFinish);
    static rt::Routine GetTexture(std::string url, Progress onProgress, rt::Action<Shared<rt::Texture>> onFinish);
    static rt::Routine GetSprite(std::string url, Progress onProgress, rt::Action<Shared<rt::Sprite>> onFinish);

    using DataHandler = rt::Action<const std::optional<std::string>&>;
    static rt::Routine GetStreamingAssetText(std::string filePath, DataHandler onFinish, Progress onProgress = {});
    // Strips byte-order marks.
    static std::string ByteArrayToString(std::string_view data);

    // Unused interface (docs/architecture.md)
    static rt::Routine GetStreamingAssetData(std::string filePath, DataHandler onFinish, Progress onProgress = {});
};

}  // namespace Norvane
