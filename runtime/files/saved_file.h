// Files that cannot be fetched again: settings, accounts and saves.
//
//   LoadSaved(path, [&](std::string_view text) { FromJson(text, settings, path); });  // throws if the text is damaged
//   StoreSaved(path, ToJson(settings));
//
// Beside each is a copy, "NAME.backup", written once the file itself is on the disk. So at any moment one complete version is,
// and a damaged file is replaced by its copy. Damaged files are kept as "NAME.damaged", and files that cannot be read are never
// overwritten. The player learns of all this through file_problems.h.
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include "runtime/base/json.h"

namespace rt {

enum class Loaded { Absent, Read, Unreadable };
enum class Damage { Reported, Ignored };  // Ignored, for files that only remember what was shown, does not bother the player

// Passes the text to `read`, which throws if it cannot use it; then the next version is tried.
Loaded LoadSaved(const std::string& path, const std::function<void(std::string_view text)>& read,
                 Damage damage = Damage::Reported);
template <class T> Loaded LoadSavedJson(const std::string& path, T& to, Damage damage = Damage::Reported) {
    auto read = [&](std::string_view text) {
        T value;
        FromJson(text, value, path);
        to = std::move(value);
    };
    return LoadSaved(path, read, damage);
}

// Never throws. What cannot be written is tried again with the next call for any file, and by StoreUnwritten.
void StoreSaved(const std::string& path, std::string_view text);
void StoreUnwritten();

}  // namespace rt
