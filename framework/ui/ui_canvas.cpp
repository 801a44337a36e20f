#include "framework/ui/ui_canvas.h"

#include "framework/core/tween/tween_player.h"
#include "runtime/base/type.h"
#include "runtime/object/object.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/rect_transform.h"

namespace Norvane {

REGISTER(IUICanvas)

// Adds the required components that the template lacks.
void IUICanvas::InitReferences() {
    if (!canvas) canvas = &GetObject().GetOrAdd<CanvasLayer>();
    if (!canvasGroup) canvasGroup = &GetObject().GetOrAdd<CanvasGroup>();
    if (!rectTransform) rectTransform = &RectTransform::Of(*this);
    canvas->SetOverrideSorting(true);
}

bool IUICanvas::Closeable() const { return !canvasGroup || canvasGroup->BlocksRaycasts(); }
void IUICanvas::Lock() {
    if (canvasGroup) canvasGroup->SetBlocksRaycasts(false);
}
void IUICanvas::Unlock() {
    if (canvasGroup) canvasGroup->SetBlocksRaycasts(true);
}

}  // namespace Norvane
