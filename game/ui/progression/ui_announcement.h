// What the servers announce, in its thinnest form: one after the other.
#pragma once
#include "framework/ui/ui_canvas_base.h"
#include "game/common.h"

namespace rt {
class Label;
}

namespace Norvane {
class NorvaneButton;
}

namespace game {

class UIAnnouncement : public UICanvasBase {
    COMPONENT(UIAnnouncement, UICanvasBase)
    FIELDS(titleText, infoText, nextBtn, closeBtn)

public:
    static constexpr const char* AssetName = "ui_announcement";
    bool Set(int index, bool viewOnly);  // whether there is any

protected:
    void Awake() override;

private:
    void ShowNext() { Set(shown + 1, true); }

    Ref<Label> titleText, infoText;
    Ref<NorvaneButton> nextBtn, closeBtn;
    int shown = 0;
};

}  // namespace game
