#include "game/battle/ui/ui_battle_main_base.h"

namespace game {

REGISTER_SCREEN(UIBattleMainBase, "ui_battle_main", "ui_battle_eve_arena", "ui_battle_arpg")

void UIBattleMainBase::Init(const std::vector<Shared<PlayerCardData>>&, Action<> opened) { onOpened = std::move(opened); }

void UIBattleMainBase::AfterOpen() {
    UICanvasBase::AfterOpen();
    std::exchange(onOpened, {})();
}

}  // namespace game
