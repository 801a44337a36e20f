/*
 * Reads descriptions from text into a map and looks them up by address. Keys may be patterns, so a
 * lookup first tries the exact address and then compares the patterns.
 */
#include "placeholders/sounds/descriptions.h"

#include "runtime/content/catalog.h"

namespace rt::sounds {

Descriptions ReadDescriptions(std::string_view text) {
    Descriptions all;
    std::string* last = nullptr;
    while (!text.empty()) {
        auto end = std::min(text.find('\n'), text.size());
        auto line = text.substr(0, end);
        // The last line may lack a line break, and end + 1 would then lie past the end.
        text.remove_prefix(std::min(end + 1, text.size()));
        if (line.empty() || line[0] == '#') continue;
        // The line break is kept because tunes are later split at it.
        if (line[0] == ' ' && last) {
            last->append("\n").append(line);
        } else {
            auto address = line.substr(0, line.find(' '));
            // A repeated address replaces its earlier description. The text keeps the space after
            // the address.
            last = &all[std::string(address)];
            *last = line.substr(address.size());
        }
    }
    return all;
}

const std::string* FindDescription(const Descriptions& all, std::string_view address) {
    if (auto exact = all.find(address); exact != all.end()) return &exact->second;
    const Descriptions::value_type* best = nullptr;
    // A longer pattern counts as more specific. Between equal lengths the first in the map's order
    // stays.
    for (auto& one : all)
        if (Matches(one.first, address) && (!best || one.first.size() > best->first.size())) best = &one;
    return best ? &best->second : nullptr;
}

}  // namespace rt::sounds
