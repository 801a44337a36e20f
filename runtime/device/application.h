// The program as a whole: what the system tells it, and what it asks of the system.
#pragma once
#include <string>
#include "runtime/base/action.h"

namespace rt {

class Application {
public:
    // Time to save, at each of them: the program may end after the first two without another word.
    static inline Event<bool> onPause;  // hidden, or shown again
    static inline Event<bool> onFocus;  // in front again, or not
    static inline Event<> onQuit;

    // Lets everybody save. The program ends after this frame.
    static void Quit();
    static bool HasQuit();

    // In the system's browser or store: http, https and the store's scheme, nothing else.
    static bool OpenAddress(const std::string& address);

    // Told by the window, or by a test.
    static void SetPaused(bool on);
    static void SetFocused(bool on);

    static void Clear();  // the device and the services, too
};

}  // namespace rt
