/*
 * Opens and closes a panel inside a screen, locking it while its tween runs. Open unlocks it when
 * the tween has ended, and Close continues in EndClose, which deactivates the panel and reports
 * back. Without a tween both finish at once.
 */
#include "framework/ui/sub_canvas_base.h"

#include "framework/core/tween/tween_player.h"
#include "framework/ui/ui_canvas_base.h"
#include "runtime/base/type.h"
#include "runtime/object/object.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/rect_transform.h"

namespace Norvane {

REGISTER(SubCanvasBase)

void SubCanvasBase::Open(Action<> closed) {
    onClosed = std::move(closed);
    GetObject().SetActive(true);
    InitReferences();  // Awake has not run if its screen is still hidden
    if (!tweenPlayer) {
        Unlock();
        return;
    }
    Lock();
    tweenPlayer->PlayForward({this, &SubCanvasBase::Unlock});
}

void SubCanvasBase::Close() {
    Lock();
    if (tweenPlayer) tweenPlayer->PlayBackward({this, &SubCanvasBase::EndClose});
    else EndClose();
}

void SubCanvasBase::EndClose() {
    // The panel is inactive and its screen has been told before the callback runs, so the callback
    // finds it closed.
    GetObject().SetActive(false);
    if (auto* screen = ParentCanvas()) screen->DropClosedSubUIs();
    onClosed();
}

void SubCanvasBase::UpdateOrderInLayer(int order) { canvas->SetSortingOrder(order); }
int SubCanvasBase::SortingOrder() const { return canvas->SortingOrder(); }

UICanvasBase* SubCanvasBase::ParentCanvas() {
    // Searched for on first use and then remembered.
    if (!parentCanvas) parentCanvas = GetObject().GetInParents<UICanvasBase>();
    return parentCanvas.get();
}

}  // namespace Norvane
