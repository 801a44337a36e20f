/*
 * Builds an index from addresses to content files and answers file and label queries from it.
 * AddFolder scans a directory and AddPublished takes single files; both end in Add, which stores
 * the same File under up to three keys. Lookups pass through FindIf, which walks a key's list in
 * the order of registration, so precedence is simply the order in which the caller adds things.
 * Label patterns are stored as written and matched only on a query, so files and labels may arrive
 * in either order.
 */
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

// A dot counts only after the last slash: "a.b/c" has no extension, "a/b.c.png" has ".png". The
// result is a view into the argument.
std::string_view ExtensionOf(std::string_view relativePath) {
    auto dot = relativePath.rfind('.'), slash = relativePath.rfind('/');
    return dot == relativePath.npos || (slash != relativePath.npos && dot < slash) ? std::string_view()
                                                                                   : relativePath.substr(dot);
}

// `extensions` is a space-separated list.
bool Among(std::string_view extensions, std::string_view extension) {
    while (!extensions.empty()) {
        // Both clamps serve the last word, which has no space after it. With ".png .jpg", the
        // first round removes 5 characters; the second finds no space, compares all 4 and removes
        // 4, not 5.
        auto space = std::min(extensions.find(' '), extensions.size());
        if (extensions.substr(0, space) == extension) return true;
        extensions.remove_prefix(std::min(space + 1, extensions.size()));
    }
    return false;
}

std::vector<std::string> RelativePathsIn(const std::string& folder) {
    std::vector<std::string> relativePaths;
    std::error_code error, ignored;  // a dangling link must not stop the scan
    // A failure to open or advance lands in `error` and ends the scan, but paths gathered until
    // then are still returned.
    for (fs::recursive_directory_iterator i(folder, error), end; !error && i != end; i.increment(error)) {
        bool hidden = i->path().filename().native().starts_with('.');
        // A directory with a ".noassets" file holds data that is not for the client.
        if (i->is_directory(ignored) && (hidden || exists(i->path() / ".noassets", ignored))) i.disable_recursion_pending();
        else if (!hidden && i->is_regular_file(ignored)) relativePaths.push_back(i->path().lexically_relative(folder));
    }
    // A missing directory is fine: everything then gets a placeholder.
    if (error && error != std::errc::no_such_file_or_directory) LogError(folder + ": " + error.message());
    // AddFolder's binary search needs this order. It also makes the choice between files of the
    // same name independent of the order in which the system lists them.
    std::ranges::sort(relativePaths);
    return relativePaths;
}

// What the program needs to start and to find its servers.
bool IsBuiltIn(const std::string& relativePath) { return relativePath.starts_with("DefaultRes/"); }

}  // namespace

void Catalog::AddFolder(const std::string& folder, const std::vector<std::string>& with, const std::set<std::string>* damaged) {
    auto relativePaths = RelativePathsIn(folder);
    if (damaged) {
        hasBundles = true;
        // Entries of `damaged` must start with the same spelling of `folder`, as whole strings are
        // compared. Erasing keeps the list sorted.
        std::erase_if(relativePaths, [&](auto& file) { return IsBuiltIn(file) || damaged->contains(folder + "/" + file); });
    }
    auto has = [&](const std::string& relativePath) { return std::ranges::binary_search(relativePaths, relativePath); };
    for (auto& relativePath : relativePaths) {
        auto path = folder + "/" + relativePath;
        // Only the top-level "labels.json" is a label file. "head.png.json" is skipped if
        // "head.png" is listed, since it becomes that file's settings; "card.json" without a file
        // "card" is content itself.
        if (relativePath == "labels.json") ReadLabels(path);
        else if (!relativePath.ends_with(".json") || !has(relativePath.substr(0, relativePath.size() - 5)))
            Add(relativePath, {path, has(relativePath + ".json") ? path + ".json" : ""}, with, folder + "/");
    }
}

void Catalog::AddPublished(const std::string& relativePath, File file, const std::vector<std::string>& with) {
    hasBundles = true;
    // The empty folder turns off Add's warning about hidden files.
    if (!IsBuiltIn(relativePath)) Add(relativePath, std::move(file), with, "");
}

void Catalog::Add(const std::string& relativePath, File file, const std::vector<std::string>& with, const std::string& folder) {
    file.extension = ExtensionOf(relativePath);
    // "ui/head.png" gives the keys "head", "ui/head" and "ui/head.png". The comparisons below keep
    // a file from being listed twice under one key, as for "readme", where all three are equal.
    auto whole = relativePath.substr(0, relativePath.size() - file.extension.size());
    auto name = whole.substr(whole.rfind('/') + 1);
    // Both lookups must come before the file is stored, or it would find itself.
    bool isReplaced = !Find(relativePath, file.extension).path.empty();  // by the same file of an earlier directory
    auto first = Find(name, file.extension).path;
    if (!isReplaced && !first.empty() && !folder.empty() && first.starts_with(folder))
        LogWarning(file.path + " is hidden by " + first);
    files[name].push_back(file);
    if (whole != name) files[whole].push_back(file);
    if (relativePath != whole) files[relativePath].push_back(file);
    // A replaced file stays reachable for FindReplaced, but a second entry would repeat its
    // address and labels.
    if (isReplaced) return;
    // After "a/head.png" has taken "head", "b/head.png" is listed as "b/head".
    auto& address = first.empty() ? name : whole;
    all.push_back({address, relativePath});
    for (auto& label : with) labels[label].push_back(address);
}

void Catalog::ReadLabels(const std::string& path) {
    // Parsing goes into a local map, so a file that fails halfway adds no labels.
    OrderedMap<std::string, std::vector<std::string>> read;
    try {
        FromJson(ReadFile(path).value_or(""), read, path);
    } catch (const DataError& e) {
        LogError(e.what());
        return;
    }
    for (auto& [label, patterns] : read) {
        auto& known = labels[label];
        known.insert(known.end(), patterns.begin(), patterns.end());
    }
}

// The pointer leads into `files`, and a later Add may invalidate it.
template <class F> const Catalog::File* Catalog::FindIf(std::string_view address, std::string_view extensions, F isWanted) const {
    if (auto* known = files.Find(address))
        for (auto& file : *known)
            if (Among(extensions, file.extension) && isWanted(file)) return &file;
    return nullptr;
}

bool Catalog::Has(std::string_view address, std::string_view extensions) const {
    return FindIf(address, extensions, [](auto&) { return true; });
}

Catalog::File Catalog::Find(std::string_view address, std::string_view extensions) const {
    // Skips files that are not downloaded, so an older local file serves meanwhile.
    auto* file = FindIf(address, extensions, [](auto& file) { return !file.path.empty(); });
    return file ? *file : File();
}

Catalog::File Catalog::FindReplaced(std::string_view address, std::string_view extensions) const {
    auto used = Find(address, extensions).path;
    auto* file = FindIf(address, extensions, [&](auto& file) { return !file.path.empty() && file.path != used; });
    return file ? *file : File();
}

int Catalog::FindBundle(std::string_view address, std::string_view extensions) const {
    // Only the first match counts, local or not: if its bundle is -1, a bundle further down the
    // list is not reported.
    auto* file = FindIf(address, extensions, [](auto&) { return true; });
    return file ? file->bundle : -1;
}

std::vector<std::string> Catalog::Labelled(std::string_view label) const {
    std::vector<std::string> found;
    // The views point into `labels` and `all`, which stay unchanged here, and not into `found`,
    // whose strings move as it grows.
    std::unordered_set<std::string_view> known;
    auto* patterns = labels.Find(label);
    if (!patterns) return found;
    for (auto& pattern : *patterns) {
        if (pattern.find('*') == pattern.npos) {
            if (Has(pattern) && known.insert(pattern).second) found.push_back(pattern);
            continue;
        }
        for (auto& entry : all)
            if ((Matches(pattern, entry.address) || Matches(pattern, entry.relativePath)) && known.insert(entry.address).second)
                found.push_back(entry.address);
    }
    return found;
}

bool Catalog::HasLabel(std::string_view address, std::string_view label) const {
    auto* patterns = labels.Find(label);
    return patterns && std::ranges::any_of(*patterns, [&](auto& pattern) { return Matches(pattern, address); });
}

bool Matches(std::string_view pattern, std::string_view text) {
    // On a mismatch, the last star takes one more character and matching resumes behind it. For
    // "a*bc" and "abbc", the star first takes nothing, "c" fails against the second "b", then the
    // star takes the first "b" and the rest fits.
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
    // Only stars may remain: "icon*" matches "icon", but "icon_" does not.
    return pattern.find_first_not_of('*', p) == pattern.npos;
}

}  // namespace rt
