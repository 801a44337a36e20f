#include "framework/ui/shrink_rect_transform.h"

#include "runtime/base/format.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/frame/routine.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/rect_transform.h"

namespace Norvane {

REGISTER(ShrinkRectTransform)

namespace {

// Fits the target again whenever the window has been resized.
Routine FitToScreen(Ref<RectTransform> target, Vector2 size) {
    for (;;) {
        Vector2 screen = ScreenPixels();
        float ratio = (screen.x * size.y) / (screen.y * size.x);
        target->SetSizeDelta(size * std::max(ratio, 1 / ratio));
        co_await Until([=] { return ScreenPixels() != screen; });
    }
}

}  // namespace

void ShrinkRectTransform::Awake() {
    if (!target) target = GetTransform().AsRect();
    if (!target) {
        LogError(Name() + ": 需要有target");  // needs a target
        return;
    }
    Vector2 screen = ScreenPixels(), size = target->SizeDelta();
    LogInfo(Format("ShrinkRectTransform: screenRes=(0, 0, {0}, {1})", screen.x, screen.y));
    if (size.x <= 0 || size.y <= 0) return;  // stretched: it has no aspect ratio of its own
    StartRoutine(this, "fit", IfRunning::Refuse, StopWhen::Destroyed, FitToScreen(target, size));
}

}  // namespace Norvane
