#include "runtime/files/preferences.h"

#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/files/files.h"

#include <cstdio>

namespace rt {
namespace {

struct Saved {
    OrderedMap<std::string, int> numbers;
    OrderedMap<std::string, std::string> texts;
    FIELDS(numbers, texts)
};
REGISTER(Saved)

struct Loaded {
    std::string path;
    Saved values;
} loaded;

Saved& Values() {
    auto path = DataFolder() + "/preferences.json";
    if (path == loaded.path) return loaded.values;
    loaded = {path, {}};
    auto text = ReadFile(path);
    if (!text) return loaded.values;
    try {
        FromJson(*text, loaded.values, path);
    } catch (const DataError& e) {
        LogError(std::string(e.what()) + ". It is kept as preferences.damaged");
        std::rename(path.c_str(), (DataFolder() + "/preferences.damaged").c_str());
        loaded.values = {};
    }
    return loaded.values;
}

void Save() {
    try {
        WriteFile(loaded.path, ToJson(loaded.values), FileAccess::OwnerOnly);
    } catch (const std::exception& e) { LogError(e.what()); }
}

}  // namespace

int Preferences::GetInt(std::string_view key, int otherwise) {
    auto* found = Values().numbers.Find(key);
    return found ? *found : otherwise;
}

std::string Preferences::GetText(std::string_view key, std::string_view otherwise) {
    auto* found = Values().texts.Find(key);
    return found ? *found : std::string(otherwise);
}

bool Preferences::Has(std::string_view key) { return Values().numbers.Contains(key) || Values().texts.Contains(key); }

void Preferences::SetInt(std::string_view key, int value) {
    auto& values = Values();
    if (auto* old = values.numbers.Find(key); old && *old == value) return;
    values.texts.Erase(key);
    values.numbers[key] = value;
    Save();
}

void Preferences::SetText(std::string_view key, std::string_view value) {
    auto& values = Values();
    if (auto* old = values.texts.Find(key); old && *old == value) return;
    values.numbers.Erase(key);
    values.texts[key] = value;
    Save();
}

void Preferences::Delete(std::string_view key) {
    auto& values = Values();
    bool number = values.numbers.Erase(key), text = values.texts.Erase(key);
    if (number || text) Save();
}

void Preferences::DeleteAll() {
    Values() = {};
    Save();
}

}  // namespace rt
