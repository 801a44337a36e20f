// The second tap of a double tap is meant for the control that took the first one, not for what has appeared in its place.
#pragma once
#include <cstdint>
#include "runtime/input/pointer.h"

namespace rt {

class DoubleTap {
public:
    static void Begin(const PointerEvent& click);
    // Whether a press on this control would be such a second tap, meant for another one.
    static bool Misses(const Object* control, int touch, Vector2 position);
    // Call it when the click has changed what its control does. The second tap then misses that one too.
    static void ForgetControl();
    static void Clear();

private:
    static bool IsExpected();
    static void WaitForQueuedTap();

    static inline Ref<Object> clicked;
    static inline int finger = 0;
    static inline Vector2 place;
    static inline double end = 0;  // in real seconds
    static inline std::uint64_t endFrame = 0;
};

}  // namespace rt
