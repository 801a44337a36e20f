// The portrait and victory line of one surviving hero, which slide in when the player has won.
#pragma once
#include "game/battle/forward.h"
#include "game/ui/common/forward.h"
#include "game/ui/screen.h"

namespace game {

class UIBattleWinDialogue : public Component {
    COMPONENT(UIBattleWinDialogue, Component)
    FIELDS(rect, headBg, headFrame, headIcon, nameText, contentText, spineModel)

public:
    static constexpr const char *HEAD_PREFIX = "head_pic_", *HEAD_BG = "head_sdw_01", *HEAD_FRAME = "head_frame_02";

    void Init() { GetObject().SetActive(false); }
    void Show(const UnitList& battleUnits);

private:
    Ref<RectTransform> rect;
    Ref<Image> headBg, headFrame, headIcon;
    Ref<NorvaneText> nameText, contentText;
    Ref<UISpineModel> spineModel;
};

}  // namespace game
