/*
 * Forwards tutorial requests to the battle's global objects, which are looked up again at each
 * call, so no pointer outlives a battle. When the object is absent, the stage test returns false
 * and the surrender and pointer functions do nothing.
 */
#include "game/ui/common/tutorial/tutorial_battle.h"

#include "game/battle/camps/battle_unit_service.h"
#include "game/battle/field/player_battle_raycaster.h"
#include "game/battle/flow/battle_info.h"
#include "game/battle/flow/battle_manager.h"

namespace game {

Component* TutorialBattle::FindManager() { return World::Main().root.GetInChildren<BattleManager>(false); }

bool TutorialBattle::IsTutorialStage() { return Game::BattleInfo && Game::BattleInfo->IsTutorialStage(); }

void TutorialBattle::Surrender() {
    if (Game::BattleUnitManager) Game::BattleUnitManager->Surrender();
}

void TutorialBattle::RestrictPointer(std::uint32_t layers) {
    // This mask stays until ResetPointer or another restriction replaces it.
    if (auto* raycaster = PlayerBattleRaycaster::Instance()) raycaster->Mask = layers;
}

void TutorialBattle::ResetPointer() {
    if (auto* raycaster = PlayerBattleRaycaster::Instance()) raycaster->ResetMask();
}

}  // namespace game
