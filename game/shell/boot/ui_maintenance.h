// Tells that the servers are under maintenance. From here the player can only leave, or read the news.
#pragma once
#include "framework/ui/ui_canvas_base.h"
#include "game/common.h"

namespace Norvane {
class NorvaneText;
}

namespace game {

class UIMaintenance : public UICanvasBase {
    COMPONENT(UIMaintenance, UICanvasBase)
    FIELDS(titleText, subTitleText, forwardUrl)
    METHODS(OnButtonFBClick)

public:
    void Open(Action<> onClosed = {}) override;
    void SetForwardUrl(std::string to) { forwardUrl = std::move(to); }
    Routine StartWaitMaintance(Action<> onOpened);  // never ends
    void OnButtonFBClick();

private:
    Ref<NorvaneText> titleText, subTitleText;
    std::string forwardUrl;  // the maker's own page until the servers name another one
};

}  // namespace game
