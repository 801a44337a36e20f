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
    // What is known already comes before what this folder holds. Its "labels.json" says which addresses carry a label:
    // {"preload": ["card", "icon_*"], "voice_jp": ["voice/jp/*"]}
    void AddFolder(const std::string& folder);

    bool Has(std::string_view address) const { return files.Contains(address); }
    // The path of the address's file with one of these endings, empty if there is none.
    std::string Find(std::string_view address, std::string_view endings) const;
    std::vector<std::string> Labelled(std::string_view label) const;

private:
    struct File {
        std::string address, place;  // below its folder
    };
    void AddFile(const std::string& folder, const std::string& place);
    void ReadLabels(const std::string& path);

    std::vector<File> all;
    OrderedMap<std::string, std::vector<std::string>> files;   // paths by all names of a file
    OrderedMap<std::string, std::vector<std::string>> labels;  // patterns
};

// A star in the pattern stands for any text.
bool Matches(std::string_view pattern, std::string_view text);

}  // namespace rt
