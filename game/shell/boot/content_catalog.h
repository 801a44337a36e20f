// Updates the content catalog before any content is downloaded. Always completes: if the check fails, the local content is
// used.
#pragma once
#include "runtime/frame/routine.h"

namespace game {

rt::Routine InitAddressableSystem();

}  // namespace game
