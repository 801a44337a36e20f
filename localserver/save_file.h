// The local server's save files. With an empty path nothing is read or written.
#pragma once
#include "localserver/json.h"

namespace localserver {

// Returns null if there is no usable file. A new save does not replace a file that the system refuses to read.
Json LoadSave(const std::string& path, bool (*isValid)(const Json&));
void StoreSave(const std::string& path, const Json& content);

}  // namespace localserver
