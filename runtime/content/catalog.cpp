#include "runtime/content/catalog.h"

#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/files/files.h"

#include <filesystem>
#include <unordered_set>

namespace rt {
namespace {

namespace fs = std::filesystem;

std::string_view EndingOf(std::string_view place) {
    auto dot = place.rfind('.'), slash = place.rfind('/');
    return dot == place.npos || (slash != place.npos && dot < slash) ? std::string_view() : place.substr(dot);
}

// One of them, separated by blanks.
bool Among(std::string_view endings, std::string_view ending) {
    while (!endings.empty()) {
        auto space = std::min(endings.find(' '), endings.size());
        if (endings.substr(0, space) == ending) return true;
        endings.remove_prefix(std::min(space + 1, endings.size()));
    }
    return false;
}

std::vector<std::string> PlacesIn(const std::string& folder) {
    std::vector<std::string> places;
    std::error_code error;
    for (fs::recursive_directory_iterator i(folder, error), end; !error && i != end; i.increment(error)) {
        bool hidden = i->path().filename().native().starts_with('.');
        if (hidden && i->is_directory(error)) i.disable_recursion_pending();
        else if (!hidden && i->is_regular_file(error)) places.push_back(i->path().lexically_relative(folder));
    }
    if (error) LogError(folder + ": " + error.message());
    std::ranges::sort(places);
    return places;
}

}  // namespace

void Catalog::AddFolder(const std::string& folder) {
    auto places = PlacesIn(folder);
    for (auto& place : places) {
        if (place == "labels.json") ReadLabels(folder + "/" + place);
        else if (!place.ends_with(".json") || !std::ranges::binary_search(places, place.substr(0, place.size() - 5)))
            AddFile(folder, place);  // else it holds the settings of the file beside it
    }
}

void Catalog::AddFile(const std::string& folder, const std::string& place) {
    auto ending = EndingOf(place);
    auto whole = place.substr(0, place.size() - ending.size());
    auto name = whole.substr(whole.rfind('/') + 1);
    auto path = folder + "/" + place;
    auto first = Find(name, ending);
    if (!first.empty()) LogWarning(path + " is hidden by " + first);
    files[name].push_back(path);
    if (whole != name) files[whole].push_back(path);
    if (place != whole && place != name) files[place].push_back(path);
    all.push_back({first.empty() ? name : whole, place});
}

void Catalog::ReadLabels(const std::string& path) {
    OrderedMap<std::string, std::vector<std::string>> read;
    try {
        FromJson(ReadFile(path).value_or(""), read, path);
    } catch (const DataError& e) { return LogError(e.what()); }
    for (auto& [label, patterns] : read) {
        auto& known = labels[label];
        known.insert(known.end(), patterns.begin(), patterns.end());
    }
}

std::string Catalog::Find(std::string_view address, std::string_view endings) const {
    if (auto* paths = files.Find(address))
        for (auto& path : *paths)
            if (Among(endings, EndingOf(path))) return path;
    return {};
}

std::vector<std::string> Catalog::Labelled(std::string_view label) const {
    std::vector<std::string> found;
    std::unordered_set<std::string_view> known;
    if (auto* patterns = labels.Find(label))
        for (auto& pattern : *patterns)
            for (auto& file : all)
                if ((Matches(pattern, file.address) || Matches(pattern, file.place)) && known.insert(file.address).second)
                    found.push_back(file.address);
    return found;
}

bool Matches(std::string_view pattern, std::string_view text) {
    std::size_t p = 0, t = 0, star = pattern.npos, after = 0;
    while (t < text.size()) {
        if (p < pattern.size() && pattern[p] == '*') {
            star = p++;
            after = t;
        } else if (p < pattern.size() && pattern[p] == text[t]) {
            ++p;
            ++t;
        } else if (star != pattern.npos) {
            p = star + 1;
            t = ++after;
        } else return false;
    }
    return pattern.find_first_not_of('*', p) == pattern.npos;
}

}  // namespace rt
