// Switches on the capture of a blurred background while a coroutine waits for it.
#pragma once
#include "framework/ui/ui_canvas_base.h"
#include "runtime/draw/blur_source.h"

namespace game {

// Capturing is expensive, so the source is disabled again when the last of these coroutines ends or is cancelled.
class ScopedBlur {
public:
    explicit ScopedBlur(Ref<BlurSource> blur);
    ScopedBlur(const ScopedBlur&) = delete;
    ~ScopedBlur();

private:
    static inline std::vector<Ref<BlurSource>> users;
    Ref<BlurSource> source;
};

}  // namespace game
