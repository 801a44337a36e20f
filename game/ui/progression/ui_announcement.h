// A minimal viewer for server announcements, one at a time.
#pragma once
#include "framework/ui/ui_canvas_base.h"
#include "game/common.h"

namespace game {

class UIAnnouncement : public UICanvasBase {
    COMPONENT(UIAnnouncement, UICanvasBase)
    FIELDS(titleText, infoText, nextBtn, closeBtn)

public:
    static constexpr const char* AssetName = "ui_announcement";
    bool Set(int index, bool viewOnly);  // false if there are no announcements

protected:
    void Awake() override;

private:
    void ShowNext() { Set(shown + 1, true); }

    Ref<Label> titleText, infoText;
    Ref<NorvaneButton> nextBtn, closeBtn;
    int shown = 0;
};

}  // namespace game
