// Reads JSON that people write by hand, and finds misspelt keys.
#pragma once
#include <functional>
#include <set>
#include <string>
#include <string_view>
#include "runtime/forward.h"

namespace rt {

using UnknownKeys = std::set<std::string, std::less<>>;

// Like ReadJson in json.h. Returns the keys that match no field of their record, each once.
UnknownKeys ReadJsonAndKeys(std::string_view text, std::string_view source, const Type& type, void* to);

}  // namespace rt
