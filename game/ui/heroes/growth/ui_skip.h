// A skip button above a cut scene. While it is set, the rest of the interface is not rendered.
#pragma once

#include "game/ui/common/popups/ui_popup_base.h"
#include "game/ui/screen.h"

namespace game {

class UISkip : public UIPopupBase {
    COMPONENT(UISkip, UIPopupBase)
    FIELDS(skipBtn)

public:
    static constexpr const char* AssetName = "ui_skip";

    void Open(Action<> closed = {}) override;
    void Set(Action<> callback);
    void GetBackButtonClick() override { Skip(); }

protected:
    void Awake() override;
    void OnDisable() override;

private:
    void Skip();

    Ref<NorvaneButton> skipBtn;
    Action<> onSkip;
};

}  // namespace game
