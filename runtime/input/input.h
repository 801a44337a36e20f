// The queue of device events. The window and the script driver both feed it, so a scripted press takes the same path as
// a real one.
#pragma once
#include <span>
#include <string>
#include "runtime/base/math.h"

namespace rt {

enum class KeyCode { Other, Escape, Enter, Backspace, Delete, Left, Right, Home, End, SelectAll, Copy, Cut, Paste };

struct DeviceEvent {
    enum Kind { Press, Move, Release, Cancel, Wheel, Text, Composing, KeyDown } kind;
    int touch = 0;          // the mouse is touch 0
    Vector2 position = {};  // in pixels, from the lower left
    Vector2 wheel = {};     // in wheel steps; right and up are positive
    std::string text = {};  // typed text or IME composition; empty when composition ends
    KeyCode key = KeyCode::Other;
    bool shift = false;
};

enum class TouchPhase { Began, Moved, Stationary, Ended, Cancelled };

struct Touch {
    int id;
    Vector2 position, delta;
    TouchPhase phase;
};

class Input {
public:
    static void Send(DeviceEvent event);
    // Cancels all held touches without a click, for example on focus loss.
    static void CancelTouches();

    // Dispatches the queued events, once per frame. Events sent by handlers wait for the next frame, as does the end of a
    // touch that began in this frame, so polling code sees every phase.
    static void Update();

    // The state in this frame. An ended touch is listed one last time; the primary button is touch 0.
    static std::span<const Touch> Touches();
    static int TouchCount() { return int(Touches().size()); }
    static bool PrimaryDown();      // pressed in this frame
    static bool PrimaryReleased();  // released in this frame
    static Vector2 Wheel();
    static bool EscapeDown();  // or a phone's back key; false while a text field has focus

    static inline bool multiTouch = true;  // if false, only the first finger counts
    static inline std::string clipboard;   // the window keeps it in sync with the system's

    static void Clear();
};

}  // namespace rt
