// The local server's save files. With an empty path nothing is read or written.
#pragma once
#include "localserver/json.h"

namespace localserver {

// Returns null if there is no file. A file that cannot be parsed, or that `isValid` rejects, is renamed and reported.
Json LoadSave(const std::string& path, bool (*isValid)(const Json&));
// Synced to disk before it replaces the old file, and readable by its owner only.
void StoreSave(const std::string& path, const Json& content);

}  // namespace localserver
