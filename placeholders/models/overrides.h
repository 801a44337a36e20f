// Optional content files that fine-tune generated art:  {"overrides": {"h011": {"hairdo": "Pigtails"}}}
#pragma once
#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/base/ordered_map.h"
#include "runtime/content/record.h"

namespace rt::models {

struct ArtOverrides {
    OrderedMap<std::string, RawJson> overrides;
    FIELDS(overrides)
};

// Overwrites the fields that the file lists for this key. An invalid entry is logged.
template <class T> void ApplyOverrides(const std::string& file, const std::string& key, T& record) {
    auto all = GetBuiltIn<Record<ArtOverrides>>(file);
    if (!all) return;
    for (auto& [name, json] : all->value.overrides) try {
            if (name == key) FromJson(json.text, record, file + ": " + key);
        } catch (const DataError& error) { LogError(error.what()); }
}

}  // namespace rt::models
