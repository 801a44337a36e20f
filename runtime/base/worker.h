// Work beside the frames: reading and decoding of what may take long.
#pragma once
#include <functional>

namespace rt {

// Runs on another thread, in order of the calls as threads become free. What still waits when the program ends is dropped.
void RunOnWorker(std::function<void()> work);

}  // namespace rt
