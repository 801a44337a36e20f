/*
 * Gives up the battle as soon as its state allows it. TrySurrender changes nothing until the
 * player's camp exists, no scene is loading and the battle is being prepared or fought; the step
 * retries it for up to 30 seconds while stepping the driver.
 */
#include "app/steps/surrender_step.h"

#include "app/driver.h"
#include "game/battle/camps/battle_unit_service.h"
#include "game/battle/flow/battle_info.h"
#include "game/ui/common/tutorial_manager.h"
#include "runtime/frame/clock.h"

namespace game {

bool TrySurrender() {
    if (!Game::BattleUnitManager || !Game::BattleUnitManager->PlayerCamp() || Game::IsLoadingScene()) return false;
    auto status = Game::BattleInfo->BattleStatus();
    if (status != EBattleStatus::Prepare && status != EBattleStatus::Start) return false;
    // A running tutorial is aborted before the surrender, so that it isn't still running when the
    // battle is given up.
    if (TutorialManager::IsRunning()) TutorialManager::instance().Abort();
    Game::BattleUnitManager->Surrender();
    return true;
}

namespace {

void SurrenderWhenReady(Driver& driver, std::string_view) {
    for (double end = Clock::Real() + 30; !TrySurrender(); driver.Step(0.1))
        if (Clock::Real() > end) throw DriverError("there is no battle to surrender");
}

[[maybe_unused]] const bool surrenderStepAdded = Driver::AddStep("surrender", SurrenderWhenReady);

}  // namespace
}  // namespace game
