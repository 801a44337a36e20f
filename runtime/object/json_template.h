// Reads an object tree from JSON. Superseded by ReadLayout.
#pragma once
#include "runtime/object/object.h"

namespace rt {

std::unique_ptr<Object> ReadTemplate(std::string_view json, const std::string& address);

}  // namespace rt
