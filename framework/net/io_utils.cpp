/*
 * Resolves a path against one of two base folders and reads or writes whole files there. The other
 * methods get their path from GetFullPath, and textures pass through SaveFile and LoadFile as
 * encoded image bytes.
 */
#include "framework/net/io_utils.h"

#include <filesystem>

#include "runtime/base/log.h"
#include "runtime/draw/texture.h"
#include "runtime/files/files.h"

namespace Norvane {

std::string IOUtils::GetFullPath(const std::string& filePath, bool steamingAsset) {
    // The path operator / discards its left side when filePath is absolute.
    return std::filesystem::path(steamingAsset ? rt::StreamingFolder() : rt::DataFolder()) / filePath;
}

bool IOUtils::FileExist(const std::string& filePath, bool steamingAsset) {
    // The error_code overload reports a failed lookup as false instead of throwing. A directory
    // also gives false.
    std::error_code unreachable;
    return std::filesystem::is_regular_file(GetFullPath(filePath, steamingAsset), unreachable);
}

void IOUtils::SaveFile(std::string_view bytes, const std::string& filePath, bool steamingAsset) {
    rt::WriteFile(GetFullPath(filePath, steamingAsset), bytes);
}

void IOUtils::SaveTexture2D(const rt::Texture& texture, const std::string& filePath, bool steamingAsset) {
    SaveFile(rt::WritePng(texture), filePath, steamingAsset);
}

std::optional<std::string> IOUtils::LoadFile(const std::string& filePath, bool steamingAsset) {
    auto path = GetFullPath(filePath, steamingAsset);
    auto bytes = rt::ReadFile(path);
    if (!bytes) rt::LogWarning("檔案不存在: " + path);  // no such file
    return bytes;
}

Shared<rt::Texture> IOUtils::LoadTexture2D(const std::string& filePath, bool steamingAsset) {
    auto bytes = LoadFile(filePath, steamingAsset);
    // Absent gives null, after LoadFile has logged it. An empty file is still passed to the
    // decoder.
    if (!bytes) return nullptr;
    try {
        // The decoder's error is replaced by one that names the file.
        return rt::DecodeImage(*bytes, filePath);
    } catch (const rt::DataError&) { throw rt::DataError("轉換 Texture2D 失敗: " + filePath); }  // not a texture
}

}  // namespace Norvane
