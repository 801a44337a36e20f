// Maps content addresses to files. An address is always looked up here, never concatenated into a path.
//
// A file's address is its name without the extension, in whichever subdirectory it is. Its path relative to the content
// root also works, with or without the extension. Addresses are case-sensitive.
#pragma once
#include <set>
#include <string>
#include <string_view>
#include <vector>
#include "runtime/base/ordered_map.h"

namespace rt {

class Catalog {
public:
    struct File {
        std::string path;       // empty if it is not downloaded
        std::string settings;   // the path of "x.png.json" for "x.png"; empty if absent
        std::string extension;  // of the published name; equal files are stored once, under one of their names
        int bundle = -1;        // what to download if the path is empty
    };

    // Earlier directories take precedence. Every file gets the given labels; the directory's "labels.json" adds labels to
    // individual addresses:  {"preload": ["card", "icon_*"], "voice_jp": ["voice/jp/*"]}
    // For a download, `damaged` has the paths to leave out. Built-in resources are never replaced: "DefaultRes" is ignored.
    void AddFolder(const std::string& folder, const std::vector<std::string>& labels = {},
                   const std::set<std::string>* damaged = nullptr);
    // Registers a plain file that was downloaded, or a file whose bundle is not downloaded yet.
    void AddPublished(const std::string& relativePath, File file, const std::vector<std::string>& labels);

    bool HasBundles() const { return hasBundles; }
    bool Has(std::string_view address) const { return files.Contains(address); }
    bool Has(std::string_view address, std::string_view extensions) const;
    // Returns the address's local file with one of these extensions, or a file with an empty path.
    File Find(std::string_view address, std::string_view extensions) const;
    // The same for the file that a later directory has, which serves if the first one is damaged.
    File FindReplaced(std::string_view address, std::string_view extensions) const;
    // Returns the bundle whose download would provide or replace the address's file, or -1.
    int FindBundle(std::string_view address, std::string_view extensions) const;
    std::vector<std::string> Labelled(std::string_view label) const;
    // Whether "labels.json" gives the address this label. The address needs no file.
    bool HasLabel(std::string_view address, std::string_view label) const;

private:
    struct Entry {
        std::string address, relativePath;  // relative to its directory
    };
    template <class F> const File* FindIf(std::string_view address, std::string_view extensions, F isWanted) const;
    void Add(const std::string& relativePath, File file, const std::vector<std::string>& with, const std::string& folder);
    void ReadLabels(const std::string& path);

    bool hasBundles = false;
    std::vector<Entry> all;
    OrderedMap<std::string, std::vector<File>> files;          // keyed by every name of a file
    OrderedMap<std::string, std::vector<std::string>> labels;  // addresses and patterns
};

// Glob matching: "*" matches any text.
bool Matches(std::string_view pattern, std::string_view text);

}  // namespace rt
