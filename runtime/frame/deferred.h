// Work that is deferred to the next frame.
#pragma once
#include "runtime/base/action.h"

namespace rt {

// Runs the work in the next frame, after loads and responses are delivered, in call order.
void RunNextFrame(Action<> work);

// Called by the main loop.
void RunDeferred();
void ClearDeferred();

}  // namespace rt
