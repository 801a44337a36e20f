// One frame after the other: who is asked when.
#pragma once
#include "runtime/base/action.h"

namespace rt {

// Runs in the next frame, with what has been loaded and answered meanwhile, in the order of the calls.
void Later(Action<> work);

// A whole frame. The step counts only on a stepped clock.
void StepFrame(double seconds = 1.0 / 60);
// That many seconds, in steps of a sixtieth.
void StepFrames(double seconds);

// Everything that is loaded, runs or waits goes: between two tests, and at the end of the program.
void ClearAll();
// For what the rooms above keep in statics: called by each ClearAll.
bool AlsoClear(void (*clear)());

}  // namespace rt
