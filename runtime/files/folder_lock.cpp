#include "runtime/files/folder_lock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>
#include <cerrno>
#include <cstring>
#include <filesystem>
#include <stdexcept>

namespace rt {

FolderLock::FolderLock(const std::string& folder) {
    std::filesystem::create_directories(folder);
    descriptor = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (descriptor < 0) throw std::runtime_error(folder + " cannot be opened: " + std::strerror(errno));
    // Other errors mean that the file system has no locks, which must not prevent a start.
    if (flock(descriptor, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return;
    close(descriptor);
    throw std::runtime_error("Another running copy is using " + folder);
}

FolderLock::~FolderLock() { close(descriptor); }

}  // namespace rt
