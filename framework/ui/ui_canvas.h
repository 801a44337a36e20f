// Base of anything that can be opened, closed and locked: a screen, or a panel inside one.
#pragma once
#include "framework/forward.h"
#include "runtime/base/action.h"
#include "runtime/object/component.h"

namespace Norvane {

class IUICanvas : public Component {
    COMPONENT(IUICanvas, Component)
    FIELDS(tweenPlayer)
    METHODS(Close)

public:
    virtual void Open(Action<> onClosed = {}) = 0;
    virtual void UpdateOrderInLayer(int initialOrderInLayer) = 0;
    virtual void Close() = 0;
    // Whether it accepts input. While locked, touches pass through.
    virtual bool Closeable() const;
    virtual void Lock();
    virtual void Unlock();  // also called when it is not locked

    CanvasLayer& Canvas() const { return *canvas; }

protected:
    void Awake() override { InitReferences(); }
    void InitReferences();

    Ref<CanvasLayer> canvas;
    Ref<CanvasGroup> canvasGroup;
    Ref<RectTransform> rectTransform;
    Ref<TweenPlayer> tweenPlayer;  // forward to open, backward to close; may be null
    Action<> onClosed;
};

}  // namespace Norvane
