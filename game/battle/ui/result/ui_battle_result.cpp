#include "game/battle/ui/result/ui_battle_result.h"

#include "game/battle/flow/battle_info.h"

namespace game {

REGISTER_SCREEN(UIBattleResult, UIBattleResult::AssetName)

void UIBattleResult::Close() { Game::LoadScene(Game::BattleInfo->PrevSceneArgs()); }

}  // namespace game
