// Application lifecycle events and requests to the operating system.
#pragma once
#include <string>
#include "runtime/base/action.h"

namespace rt {

class Application {
public:
    // Save on each of these: the system may kill the process after a pause or focus loss.
    static inline Event<bool> onPause;  // true when hidden
    static inline Event<bool> onFocus;  // true when focused
    static inline Event<> onQuit;

    // Raises onQuit. The program exits after this frame.
    static void Quit();
    static bool HasQuit();

    // Opens a URL in the browser or store. Only http, https and the store's scheme are allowed.
    static bool OpenAddress(const std::string& address);

    // Called by the window or by tests.
    static void SetPaused(bool on);
    static void SetFocused(bool on);

    static void Clear();  // also resets the device and the services
};

}  // namespace rt
