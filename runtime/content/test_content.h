// Replaces the content root with files in the test's own data directory, until ClearAll.
#pragma once
#include <filesystem>
#include <initializer_list>
#include "runtime/content/content.h"
#include "runtime/files/files.h"

namespace rt {

struct TestFile {
    std::string path, text;
};
inline void SetTestContent(std::initializer_list<TestFile> files) {
    auto folder = DataFolder() + "/content";
    DeleteTree(folder);
    for (auto& file : files) WriteFile(folder + "/" + file.path, file.text);
    SetContentFolder(folder);
}

// Adds a directory's files to the test's content, as links. Files that the test has already are kept.
inline void AddTestContent(const std::string& source) {
    namespace fs = std::filesystem;
    auto folder = DataFolder() + "/content";
    for (auto& entry : fs::recursive_directory_iterator(source)) {
        auto link = folder / entry.path().lexically_relative(source);
        if (entry.is_directory() || fs::exists(link)) continue;
        fs::create_directories(link.parent_path());
        fs::create_symlink(fs::absolute(entry.path()), link);
    }
    SetContentFolder(folder);
}

}  // namespace rt
