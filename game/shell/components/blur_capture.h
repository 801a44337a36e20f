// Helpers for capturing the blurred background of a screen.
#pragma once
#include "framework/ui/ui_canvas_base.h"
#include "runtime/draw/blur_source.h"

namespace game {

// Capturing is expensive, so a source is enabled only until the last coroutine that waits for it ends or is cancelled.
class ScopedBlur {
public:
    explicit ScopedBlur(Ref<BlurSource> blur);
    ScopedBlur(const ScopedBlur&) = delete;
    ~ScopedBlur();

private:
    static inline std::vector<Ref<BlurSource>> users;
    Ref<BlurSource> source;
};

// Disables the screen's canvas once the screen that covers it has captured its background.
Routine DisableCanvasAfterCapture(Ref<UICanvasBase> screen);

}  // namespace game
