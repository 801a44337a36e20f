// A panel inside a screen that opens and closes over it, with a tween and a lock of its own.
#pragma once
#include "framework/forward.h"
#include "framework/ui/ui_canvas.h"

namespace Norvane {

class SubCanvasBase : public IUICanvas {
    COMPONENT(SubCanvasBase, IUICanvas)
    FIELDS(canvas, canvasGroup, rectTransform)

public:
    void Open(Action<> onClosed = {}) override;
    void Close() override;
    void UpdateOrderInLayer(int initialOrderInLayer) override;
    int SortingOrder() const;
    UICanvasBase* ParentCanvas();  // the screen that contains it

private:
    void EndClose();

    Ref<UICanvasBase> parentCanvas;
};

}  // namespace Norvane
