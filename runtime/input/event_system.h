// Finds out what lies under each touch, and tells it.
#pragma once
#include "runtime/input/input.h"
#include "runtime/input/pointer.h"

namespace rt {

struct Hit {
    Ref<Object> object;
    Ref<Camera> camera;  // none for a canvas
};

// Where touches can land besides the canvases, which lie in front of everything else. The first source that has
// something there takes the touch.
class HitSource {
public:
    virtual Hit HitAt(Vector2 pixel) = 0;

protected:
    ~HitSource() = default;
};

class EventSystem {
public:
    // While this is off nothing hears of touches and keys; what is held down is let go, without a click.
    static inline bool enabled = true;
    static inline float dragThreshold = 10;  // in pixels

    // The frontmost thing there that takes touches, and what would hear of a press on it.
    static Hit HitAt(Vector2 pixel);
    static Object* PressTargetAt(Vector2 pixel);

    static void AddSource(HitSource& source);
    static void RemoveSource(HitSource& source);

    // Called by Input, in the order of the device's events.
    static void Press(int touch, Vector2 position);
    static void Move(int touch, Vector2 position);
    static void Release(int touch, Vector2 position, bool cancelled = false);
    static void Scroll(Vector2 position, Vector2 steps);
    static void ReleaseAll();

    static void Clear();
};

}  // namespace rt
