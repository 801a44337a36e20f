#include "localserver/save_file.h"

#include <filesystem>

#include "runtime/base/log.h"
#include "runtime/files/files.h"

namespace localserver {

Json LoadSave(const std::string& path, bool (*isValid)(const Json&)) {
    if (path.empty() || !std::filesystem::exists(path)) return {};
    std::string reason = "required records are missing";
    try {
        auto content = Json::Read(rt::ReadFile(path).value_or(""));
        if (isValid(content)) return content;
    } catch (const std::exception&) { reason = "it is not readable JSON"; }
    auto backup = path + ".damaged";
    for (int copy = 2; std::filesystem::exists(backup); ++copy) backup = path + ".damaged" + std::to_string(copy);
    std::filesystem::rename(path, backup);
    rt::LogWarning("The save " + path + " is damaged (" + reason + "). It was moved to " + backup + "; a new one is started.");
    return {};
}

void StoreSave(const std::string& path, const Json& content) {
    if (!path.empty()) rt::WriteFile(path, content.Text(), rt::FileAccess::OwnerOnly);
}

}  // namespace localserver
