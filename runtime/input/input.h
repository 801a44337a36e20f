// What the device reports, in the order in which it happened. The window and a headless driver feed the same queue, so that
// a scripted press takes the road of a real one.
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
    Vector2 wheel = {};     // in its steps; right and up are positive
    std::string text = {};  // typed, or still being composed: empty once that has ended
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
    // The window has lost the pointer: nothing that is down now becomes a click.
    static void CancelTouches();

    // Once a frame: tells all that has come to whom it concerns. What a handler sends waits for the next frame, and so
    // does the end of a touch that began in this one, so that everybody gets to see it.
    static void Update();

    // As of this frame. A touch that ended is still listed once; the primary button is touch 0.
    static std::span<const Touch> Touches();
    static int TouchCount() { return int(Touches().size()); }
    static bool PrimaryDown();  // went down in this frame
    static bool PrimaryHeld();
    static bool PrimaryReleased();  // went up in this frame
    static Vector2 Wheel();
    static bool EscapeDown();  // or the back key of a phone; not told while a text is being written

    static inline bool multiTouch = true;  // else the first finger alone counts

    static void Clear();
};

}  // namespace rt
