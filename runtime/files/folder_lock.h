// An exclusive lock on a directory, so that two running copies of the program do not share their saves. The system releases
// it when the process ends, however it ends.
#pragma once
#include <string>

namespace rt {

class FolderLock {
public:
    explicit FolderLock(const std::string& folder);  // creates the directory; throws if it is locked
    FolderLock(const FolderLock&) = delete;
    ~FolderLock();

private:
    int descriptor;
};

}  // namespace rt
