/*
 * Registers the type of the component that holds the display's settings.
 */
#include "framework/core/utils/fps_debugger.h"

#include "runtime/base/type.h"

namespace Norvane {

REGISTER(FPSDebugger)

}  // namespace Norvane
