// The program's window, with a drawing context that is current on this thread, and the pace of its frames.
#pragma once
#include <memory>
#include <string>
#include "runtime/base/math.h"

namespace rt {

class Window {
public:
    // Throws with one sentence if it cannot be had.
    Window(const std::string& title, Vector2 size);
    ~Window();

    // Passes on what has happened since the last frame.
    void Poll();
    // Shows the frame, unless it is the same as before, and sleeps what is left of its time. Hidden, it takes ten a second.
    void Present(bool changed = true);

private:
    struct State;
    std::unique_ptr<State> state;
};

}  // namespace rt
