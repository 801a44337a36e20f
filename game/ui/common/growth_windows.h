// Minimal level-up and experience notices.
#pragma once
#include "framework/ui/ui_canvas_base.h"
#include "game/common.h"

namespace game {

class UIPlayerLevelUp : public UICanvasBase {
    COMPONENT(UIPlayerLevelUp, UICanvasBase)
    FIELDS(previousLevelText, currentLevelText, confirmButton)

public:
    static constexpr const char* AssetName = "ui_player_level_up";
    void Init(int prevLevel, int curLevel);

protected:
    void Awake() override;

private:
    Ref<Label> previousLevelText, currentLevelText;
    Ref<NorvaneButton> confirmButton;
};

class UINoticePlayerExpAdd : public UICanvasBase {
    COMPONENT(UINoticePlayerExpAdd, UICanvasBase)
    FIELDS(expBar, btn)

public:
    static constexpr const char* AssetName = "ui_notice_playerExpAdd";
    void Set(float oldValue, float newValue);

protected:
    void Awake() override;

private:
    Ref<NorvaneBar> expBar;
    Ref<NorvaneButton> btn;
};

}  // namespace game
