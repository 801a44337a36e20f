// Which files lie behind the addresses. An address is looked up here, never joined into a path.
//
// A file's address is its name without the ending, wherever it lies: folders are there for order. Its path from the top of
// its folder finds it too, with the ending or without. Letter case counts.
#pragma once
#include <string>
#include <string_view>
#include <vector>
#include "runtime/base/ordered_map.h"

namespace rt {

class Catalog {
public:
    // What is known already comes before what this folder holds. All of it carries the labels. For single addresses, the
    // folder's "labels.json" adds others:  {"preload": ["card", "icon_*"], "voice_jp": ["voice/jp/*"]}
    void AddFolder(const std::string& folder, const std::vector<std::string>& labels = {});
    // A file that is still on the server, in the bundle of this number.
    void AddAbsent(const std::string& place, int bundle, const std::vector<std::string>& labels);

    bool Complete() const { return complete; }  // nothing is left on the server
    bool Has(std::string_view address) const { return files.Contains(address); }
    bool Has(std::string_view address, std::string_view endings) const;
    // The path of the address's file with one of these endings, empty if there is none here.
    std::string Find(std::string_view address, std::string_view endings) const;
    int FindBundle(std::string_view address, std::string_view endings) const;  // -1 if no bundle brings it
    std::vector<std::string> Labelled(std::string_view label) const;

private:
    struct File {
        std::string path;  // of an absent one only its ending counts
        int bundle;        // -1 if it is here
    };
    struct Entry {
        std::string address, place;  // below its folder
    };
    const File* Find(std::string_view address, std::string_view endings, bool absent) const;
    void Add(const std::string& place, const File& file, const std::vector<std::string>& with);
    void ReadLabels(const std::string& path);

    bool complete = true;
    std::vector<Entry> all;
    OrderedMap<std::string, std::vector<File>> files;          // by all names that a file has
    OrderedMap<std::string, std::vector<std::string>> labels;  // addresses and patterns
};

// A star in the pattern stands for any text.
bool Matches(std::string_view pattern, std::string_view text);

}  // namespace rt
