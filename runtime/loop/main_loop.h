// The frame loop: the order in which subsystems update. It is the top layer of the runtime.
#pragma once

namespace rt {

// Runs one frame. The argument is used only by a stepped clock.
void StepFrame(double seconds = 1.0 / 60);
// Runs that many seconds at 60 frames per second.
void StepFrames(double seconds);
// Resets the whole engine and every StaticReset: between tests and at exit.
void ClearAll();

}  // namespace rt
