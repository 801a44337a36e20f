/*
 * Fills in and shows the hint, or hides it when there is no buff.
 */
#include "game/battle/buffs/scene_buff_hint.h"

namespace game {

REGISTER(SceneBuffHint)

void SceneBuffHint::Set(int buffId) {
    constexpr auto fieldEffect = "3583";
    GetObject().SetActive(buffId >= 1);
    if (buffId < 1) return;
    hintText->SetText(Game::GetMessage(fieldEffect, Game::GetParsedBuffTip(*GameTable::BuffData(buffId), false)));
    // Must follow SetText, since the background's width is measured from the new text.
    bgRect->SetSizeDelta({hintText->Label().PreferredWidth() + TextMarginWidth, FixedHeight});
}

}  // namespace game
