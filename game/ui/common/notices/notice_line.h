// The strip at the bottom edge that every screen leaves free. News, finished missions and rises of combat power share it, one at
// a time.
#pragma once
#include "game/common.h"
#include "runtime/base/action.h"
#include "runtime/object/component.h"

namespace game {

class NoticeLine {
public:
    static bool IsFree() { return !holder; }
    // Ends the notice that is shown, if any. `onInterrupted` is called if another one ends this notice.
    static void Take(Component& notice, Action<> onInterrupted);
    static void Release(const Component& notice);  // does nothing if it does not hold the line

private:
    static inline Ref<Component> holder;
    static inline Action<> interrupt;
};

}  // namespace game
