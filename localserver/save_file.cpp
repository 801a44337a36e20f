#include "localserver/save_file.h"

#include "runtime/files/saved_file.h"

namespace localserver {

Json LoadSave(const std::string& path, bool (*isValid)(const Json&)) {
    Json save;
    if (path.empty()) return save;
    rt::LoadSaved(path, [&](std::string_view text) {
        auto read = Json::Read(text);
        if (!isValid(read)) throw std::runtime_error("required records are missing");
        save = std::move(read);
    });
    return save;
}

void StoreSave(const std::string& path, const Json& content) {
    if (!path.empty()) rt::StoreSaved(path, content.Text());
}

}  // namespace localserver
