// Shows that the servers are under maintenance. The player can only quit or open the news page.
#pragma once
#include "framework/ui/ui_canvas_base.h"
#include "game/common.h"

namespace game {

class UIMaintenance : public UICanvasBase {
    COMPONENT(UIMaintenance, UICanvasBase)
    FIELDS(titleText, subTitleText, forwardUrl)
    METHODS(OnButtonFBClick)

public:
    void Open(Action<> onClosed = {}) override;
    void SetForwardUrl(std::string to) { forwardUrl = std::move(to); }
    Routine StartWaitMaintance(Action<> onOpened);  // never ends; i.e. maintenance
    void OnButtonFBClick();

private:
    Ref<NorvaneText> titleText, subTitleText;
    std::string forwardUrl;  // the layout's default unless the server sends one
};

}  // namespace game
