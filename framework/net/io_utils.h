// File access relative to the persistent data directory or the bundled streaming directory. Absolute paths are used as is.
// Writes are atomic.
#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include "framework/forward.h"
#include "framework/net/json_utils.h"

namespace Norvane {

class IOUtils {
public:
    static std::string GetFullPath(const std::string& filePath, bool steamingAsset = false);
    static bool FileExist(const std::string& filePath, bool steamingAsset = false);

    // Creates missing directories. Throws if the file cannot be written.
    static void SaveFile(std::string_view bytes, const std::string& filePath, bool steamingAsset = false);
    template <class T> static void SaveJson(const T& data, const std::string& filePath, bool steamingAsset = false) {
        SaveFile(JsonUtils::Serialize(data), filePath, steamingAsset);
    }
    template <class T> static void SaveJsonToPersistance(const T& data, const std::string& fileName) {
        SaveJson(data, fileName);
    }  // i.e. persistent
    static void SaveTexture2D(const rt::Texture& texture, const std::string& filePath, bool steamingAsset = false);

    // A missing file logs a warning and returns an empty result. A corrupt file throws.
    static std::optional<std::string> LoadFile(const std::string& filePath, bool steamingAsset = false);
    template <class T> static std::optional<T> LoadJson(const std::string& filePath, bool steamingAsset = false) {
        auto text = LoadFile(filePath, steamingAsset);
        return text ? std::optional(JsonUtils::Deserialize<T>(*text, filePath)) : std::nullopt;
    }
    template <class T> static std::optional<T> LoadJsonFromPersistance(const std::string& fileName) {  // i.e. persistent
        return LoadJson<T>(fileName);
    }
    static Shared<rt::Texture> LoadTexture2D(const std::string& filePath, bool steamingAsset = false);
};

}  // namespace Norvane
