// What records and templates are made of, found without building them: workers read it before its turn comes.
#pragma once
#include "runtime/content/content.h"

namespace rt {

// Nothing for a damaged text: its reader will say why.
void ListNeeds(std::string_view json, const Type& type, std::vector<ContentNeed>& to);
void ListTemplateNeeds(std::string_view json, std::vector<ContentNeed>& to);

}  // namespace rt
