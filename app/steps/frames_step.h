// The script step "frames": reports how long frames took, and what was on screen during the slowest ones. They are
// measured only while a script plays in a window.
#pragma once
#include <string_view>

namespace app {

// Enclose the work of one frame: computing, rendering and presenting it, without the wait for the next.
void BeginMeasuredFrame();
void EndMeasuredFrame(bool isDrawn);
// The script step that the following frames belong to.
void SetMeasuredStep(std::string_view step);

}  // namespace app
