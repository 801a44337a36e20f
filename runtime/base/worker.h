// A thread pool for slow work such as reading and decoding files.
#pragma once
#include <functional>

namespace rt {

// Jobs start in submission order. Jobs still queued at exit are dropped.
void RunOnWorker(std::function<void()> work);

}  // namespace rt
