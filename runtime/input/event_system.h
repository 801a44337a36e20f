// Hit-tests touches and dispatches pointer events.
#pragma once
#include "runtime/input/input.h"
#include "runtime/input/pointer.h"

namespace rt {

struct Hit {
    Ref<Object> object;
    Ref<Camera> camera;  // null for a canvas
};

// Hit testing for things other than canvases, which are always in front. The first source that reports a hit takes
// the touch.
class HitSource {
public:
    virtual Hit HitAt(Vector2 pixel) = 0;

protected:
    ~HitSource() = default;
};

class EventSystem {
public:
    // While false, no touch or key events are dispatched, and held touches are released without a click.
    static inline bool enabled = true;
    static inline float dragThreshold = 10;  // in pixels

    // The frontmost hit at a pixel, and the object that would handle a press there.
    static Hit HitAt(Vector2 pixel);
    static Object* PressTargetAt(Vector2 pixel);

    static void AddSource(HitSource& source);
    static void RemoveSource(HitSource& source);

    // Called by Input in device event order.
    static void Press(int touch, Vector2 position);
    static void Move(int touch, Vector2 position);
    static void Release(int touch, Vector2 position, bool cancelled = false);
    static void Scroll(Vector2 position, Vector2 steps);
    static void ReleaseAll();

    static void Clear();
};

}  // namespace rt
