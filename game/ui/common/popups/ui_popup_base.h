// Base of shared windows with their own opening or closing steps. It guarantees that each close finishes once, that it ends the
// window's show coroutine, and that closing a closed window does nothing.
#pragma once
#include "game/ui/screen.h"

namespace game {

class UIPopupBase : public UICanvasBase {
    COMPONENT(UIPopupBase, UICanvasBase)
    FIELDS()

public:
    void Open(Action<> closed = {}) override;
    void Close() override;
    bool IsOpen() const { return isOpen; }  // false from the start of the closing animation

protected:
    // For subclasses that replace Open or Close. BeginOpen first finishes a closing animation that is still playing.
    void BeginOpen();
    bool BeginClose();  // false if the window is not open
    void StartShow(Routine show) { StartRoutine(this, "show", IfRunning::Replace, StopWhen::Inactive, std::move(show)); }

private:
    bool isOpen = false;
};

}  // namespace game
