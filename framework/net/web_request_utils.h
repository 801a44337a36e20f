// Whole files from the web, kept for the next time: what has been fetched once is never asked for again, so a new version
// needs a new address. What came with the program under the same name is preferred to both.
//
// Each routine does nothing until it is started or awaited. Its end always comes: without a file if there is none to be had.
#pragma once
#include <memory>
#include <optional>
#include <string>
#include "runtime/base/action.h"
#include "runtime/frame/routine.h"

namespace rt {
class Sprite;
class Texture;
}  // namespace rt

namespace Norvane {

class WebRequestUtils {
public:
    using Progress = rt::Action<float>;  // 0 to 1, once a frame
    using FileHandler = rt::Action<bool, const std::string&>;

    // Named by the last two parts of the address. The handler gets the path of the copy, or false and nothing.
    static rt::Routine GetFile(std::string url, Progress onProgress, FileHandler onFinish);
    // Named by the last three, and never taken from what came with the program.
    static rt::Routine GetTable(std::string url, Progress onProgress, FileHandler onFinish);
    static rt::Routine GetTexture(std::string url, Progress onProgress, rt::Action<Shared<rt::Texture>> onFinish);
    static rt::Routine GetSprite(std::string url, Progress onProgress, rt::Action<Shared<rt::Sprite>> onFinish);

    using DataHandler = rt::Action<const std::optional<std::string>&>;
    static rt::Routine GetStreamingAssetData(std::string filePath, DataHandler onFinish, Progress onProgress = {});
    static rt::Routine GetStreamingAssetText(std::string filePath, DataHandler onFinish, Progress onProgress = {});
    // Without the byte-order marks that some editors leave.
    static std::string ByteArrayToString(std::string_view data);
};

}  // namespace Norvane
