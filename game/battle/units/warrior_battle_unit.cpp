/*
 * Gives movable units their states and lets winners celebrate. AddMovableUnitStates adds a common
 * set first, then the states that fit the quest and the camp; Init calls it after the base class
 * is set up.
 */
#include "game/battle/units/warrior_battle_unit.h"

#include "game/battle/flow/battle_info.h"
#include "game/battle/states/default_states.h"
#include "game/battle/states/moving_states.h"
#include "game/battle/states/passive_states.h"
#include "game/battle/states/skill_state.h"
#include "game/battle/units/model/battle_unit_animator_controller.h"

namespace game {

REGISTER(WarriorBattleUnit)

void AddMovableUnitStates(BattleUnitBase& unit) {
    unit.AddState<ChaseState>();
    unit.AddState<SkillState>();
    unit.AddState<FallbackState>();
    unit.AddState<DeadState>();
    unit.AddState<IdleState>();
    unit.AddState<ConditionState>();

    // The quest type outranks the camp: in the first two kinds of battle even a defending player
    // unit searches. Elsewhere, a defending player unit gets ActiveGuardState and CancelState, and
    // a defending enemy gets GuardState alone.
    auto type = Game::BattleInfo->QuestType();
    bool defends = unit.CampType() == EBattleCampType::Defence;
    if (Game::IsPVPBattle(type) || Game::IsEvEBattle(type)) {
        unit.AddState<PVPSearchState>();
    } else if (unit.campInfo.isPlayerCamp) {
        if (defends) unit.AddState<ActiveGuardState>();
        else unit.AddState<SearchEnemyState>();
        unit.AddState<CancelState>();
    } else {
        if (defends) unit.AddState<GuardState>();
        else unit.AddState<CastleSearchState>();
    }
}

void WarriorBattleUnit::Init() {
    BattleUnitBase::Init();
    AddMovableUnitStates(*this);
}

void WarriorBattleUnit::OnBattleEnd(bool isVictory) {
    BattleUnitBase::OnBattleEnd(isVictory);
    if (isVictory && campInfo.isPlayerCamp && !IsSummonedUnit() && AnimatorController)
        AnimatorController->PlayAnimatorMotion(EAnimatorMotion::Win);
}

}  // namespace game
