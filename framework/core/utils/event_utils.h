// A debugging aid for the events of controls.
#pragma once
#include "runtime/base/format.h"
#include "runtime/base/log.h"
#include "runtime/object/control_event.h"

namespace Norvane {

// Unused interface (docs/architecture.md)
struct EventUtils {
    // Counts the calls of the template and the handlers added by code.
    template <class... Args> static int GetListenerNumber(const rt::ControlEvent<Args...>& event) {
        auto count = int(event.CallCount() + event.HandlerCount());
        rt::LogInfo("GetListenerNumber");
        rt::LogInfo(rt::Format("invokeCallList: {0} calls, {1} handlers", event.CallCount(), event.HandlerCount()));
        return count;
    }
};

}  // namespace Norvane
