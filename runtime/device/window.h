// The application window, its GL context (current on this thread) and frame pacing.
#pragma once
#include <memory>
#include <string>
#include "runtime/base/math.h"

namespace rt {

class Window {
public:
    // Throws with a readable message on failure.
    Window(const std::string& title, Vector2 size);
    ~Window();

    // Forwards pending system events.
    void Poll();
    void Present(bool changed);
    // Sleeps for the rest of the frame time, or only briefly if `hurry` is set. A hidden window runs at 10 fps.
    void WaitForNextFrame(bool hurry);

private:
    struct State;
    std::unique_ptr<State> state;
};

// Shows a message of the system and waits for the player, for errors before there is a window.
void ShowSystemMessage(const std::string& title, const std::string& text);

}  // namespace rt
