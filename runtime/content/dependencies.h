// Finds the dependencies of a record without building it, so that workers can prefetch them.
#pragma once
#include "runtime/content/content.h"

namespace rt {

// Lists nothing for invalid JSON; the record's reader reports the error.
void ListDependencies(std::string_view json, const Type& type, std::vector<ContentDependency>& to);

}  // namespace rt
