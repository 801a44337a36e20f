// The frame loop: the order in which subsystems update. It is the top layer of the runtime.
#pragma once

namespace rt {

// Runs one frame. The argument is used only by a stepped clock.
void StepFrame(double seconds = 1.0 / 60);
// Runs that many seconds at 60 frames per second.
void StepFrames(double seconds);
// Whether loads or requests are likely to proceed in a moment. The next frame should then come early: a chain of quick steps,
// such as the start-up, would otherwise spend most of its time waiting for frames.
bool IsResultImminent();
// Resets the whole engine and every StaticReset: between tests and at exit.
void ClearAll();

}  // namespace rt
