// Labels that list generated content, which has no files for the catalog to find.
#pragma once
#include "runtime/content/content.h"

namespace rt {

// A list load of the label delivers these addresses after the label's files; each is a placeholder unless its file exists.
// The function is called for each load, so it may read tables. It stays registered until exit.
bool AddPlaceholderLabel(const ContentKind& kind, const char* label, std::vector<std::string> (*addresses)());
std::vector<std::string> PlaceholdersLabelled(const ContentKind& kind, std::string_view label);

// Whether the content's "labels.json" gives the address this label. The address needs no file.
bool HasLabel(std::string_view address, std::string_view label);

}  // namespace rt
