#include "game/ui/common/growth_windows.h"

#include "framework/ui/controls/norvane_bar.h"
#include "framework/ui/controls/norvane_button.h"
#include "framework/ui/screen_names.h"
#include "runtime/base/format.h"
#include "runtime/ui/label.h"

namespace game {

REGISTER_SCREEN(UIPlayerLevelUp, UIPlayerLevelUp::AssetName)
REGISTER_SCREEN(UINoticePlayerExpAdd, UINoticePlayerExpAdd::AssetName)

void UIPlayerLevelUp::Awake() {
    UICanvasBase::Awake();
    confirmButton->OnClick += {this, &UICanvasBase::Close};
}

void UIPlayerLevelUp::Init(int prevLevel, int curLevel) {
    previousLevelText->SetText(Format("Lv.{0}", prevLevel));
    currentLevelText->SetText(Format("Lv.{0}", curLevel));
}

void UINoticePlayerExpAdd::Awake() {
    UICanvasBase::Awake();
    btn->OnClick += {this, &UICanvasBase::Close};
}

void UINoticePlayerExpAdd::Set(float oldValue, float newValue) {
    expBar->SetValue(oldValue);
    expBar->PlayBar(newValue, 0.5f);
}

}  // namespace game
