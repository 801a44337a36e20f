// Replaces the content root with files in the test's own data directory, until ClearAll.
#pragma once
#include <initializer_list>
#include "runtime/content/content.h"
#include "runtime/files/files.h"

namespace rt {

struct TestFile {
    std::string place, text;
};
inline void SetTestContent(std::initializer_list<TestFile> files) {
    auto folder = DataFolder() + "/content";
    DeleteTree(folder);
    for (auto& file : files) WriteFile(folder + "/" + file.place, file.text);
    SetContentFolder(folder);
}

}  // namespace rt
