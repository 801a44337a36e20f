// The frame loop: the order in which subsystems update.
#pragma once
#include "runtime/base/action.h"

namespace rt {

// Runs the work in the next frame, after loads and responses are delivered, in call order.
void Later(Action<> work);

// Runs one frame. The argument is used only by a stepped clock.
void StepFrame(double seconds = 1.0 / 60);
// Runs that many seconds at 60 frames per second.
void StepFrames(double seconds);

// Resets the whole engine: between tests and at exit.
void ClearAll();
// Registers a function that ClearAll calls, for static state in higher layers.
bool AlsoClear(void (*clear)());

}  // namespace rt
