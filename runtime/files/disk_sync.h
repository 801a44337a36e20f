// Flushes written files to the disk on a thread of its own, because fsync can block for a tenth of a second. A file that is
// written and renamed is safe from the end of the process at once, and from a power cut when its turn has come.
#pragma once
#include <functional>
#include <string>

namespace rt {

// In the order of the calls. `then` runs on that thread afterwards. A later call for the same path replaces a waiting one.
void SyncSoon(const std::string& path, std::function<void()> then = {});
// Returns when all of them are on the disk.
void FlushFiles();

}  // namespace rt
