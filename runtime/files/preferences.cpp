/*
 * Holds the settings of one file in memory as two maps, integers and texts, and stores the whole
 * file after a change. Each public method goes through Values(), which loads the file if the data
 * folder differs from that of the last call. Save writes to the path that Values() left in
 * `current`, so it must come after it.
 */
#include "runtime/files/preferences.h"

#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/base/values.h"
#include "runtime/files/files.h"
#include "runtime/files/saved_file.h"

namespace rt {
namespace {

struct Saved {
    OrderedMap<std::string, int> numbers;
    OrderedMap<std::string, std::string> texts;
    FIELDS(numbers, texts)
};
REGISTER(Saved)

// The same, with the values not yet parsed.
struct Unparsed {
    OrderedMap<std::string, RawJson> numbers, texts;
    FIELDS(numbers, texts)
};
REGISTER(Unparsed)

struct Current {
    std::string path;
    Saved values;
} current;

// A wrong value is left out.
template <class T> void Parse(const OrderedMap<std::string, RawJson>& from, OrderedMap<std::string, T>& to) {
    for (auto& [key, value] : from) try {
            T parsed;
            FromJson(value.text, parsed, "preferences.json: " + key);
            // The entry is created only once parsing has succeeded, so a wrong value leaves its
            // key absent.
            to[key] = std::move(parsed);
        } catch (const DataError& e) { LogError(e.what()); }
}

Saved& Values() {
    auto path = DataFolder() + "/preferences.json";
    if (path == current.path) return current.values;
    // Set before loading, so a missing or unreadable file counts as empty and is not tried again
    // at each call.
    current = {path, {}};
    Unparsed file;
    // With raw values, one of the wrong type fails alone in Parse and does not make the whole file
    // count as damaged.
    LoadSavedJson(path, file);
    Parse(file.numbers, current.values.numbers);
    Parse(file.texts, current.values.texts);
    return current.values;
}

void Save() { StoreSaved(current.path, ToJson(current.values)); }

}  // namespace

int Preferences::GetInt(std::string_view key, int otherwise) {
    auto* found = Values().numbers.Find(key);
    return found ? *found : otherwise;
}

std::string Preferences::GetText(std::string_view key, std::string_view otherwise) {
    auto& values = Values();
    if (auto* found = values.texts.Find(key)) return *found;
    auto* number = values.numbers.Find(key);  // earlier versions stored times as numbers
    return number ? std::to_string(*number) : std::string(otherwise);
}

bool Preferences::Has(std::string_view key) { return Values().numbers.Contains(key) || Values().texts.Contains(key); }

void Preferences::SetInt(std::string_view key, int value) {
    auto& values = Values();
    if (auto* old = values.numbers.Find(key); old && *old == value) return;
    // GetText looks at the texts first, so an old text would hide the new number.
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
    // Two separate calls, because `||` between them would skip the second after a success.
    bool number = values.numbers.Erase(key), text = values.texts.Erase(key);
    if (number || text) Save();
}

void Preferences::DeleteAll() {
    Values() = {};
    Save();
}

}  // namespace rt
