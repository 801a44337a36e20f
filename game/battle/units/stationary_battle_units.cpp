/*
 * Sets up the battle units that hold their ground. Castles and towers share one template, which
 * stops the navigation agent, and differ there only in their guard state; the immovable fighter
 * runs the base Init and then adds its own states, chase and skill among them. When a building's
 * HP runs out, the base handling comes first, then the castle shakes the camera and the tower may
 * start a tutorial.
 */
#include "game/battle/units/stationary_battle_units.h"

#include "game/battle/buffs/buff_controller.h"
#include "game/battle/flow/battle_info.h"
#include "game/battle/states/default_states.h"
#include "game/battle/states/moving_states.h"
#include "game/battle/states/passive_states.h"
#include "game/battle/states/skill_state.h"
#include "game/battle/units/model/battle_unit_anchor_map.h"
#include "game/ui/common/tutorial_manager.h"
#include "runtime/draw/camera.h"
#include "runtime/motion/shake_tween.h"
#include "runtime/navigation/nav_agent.h"
#include "runtime/physics/collider.h"

namespace game {

REGISTER(CastleBattleUnit)
REGISTER(TowerBattleUnit)
REGISTER(UnMovableBattleUnit)

namespace {

template <class GuardState> void InitBuilding(BattleUnitBase& building) {
    auto& agent = *building.NavMeshAgent;
    agent.updatePosition = false;
    agent.isStopped = true;
    agent.obstacleAvoidance = 1;
    agent.avoidancePriority = 0;
    building.AddState<GuardState>();
    building.AddState<BuildingDeadState>();
    building.AddState<IdleState>();
    // An index of 0 means that the building has no passive skill, and no base buff is added.
    if (int passive = building.UnitData()->PassiveSkillIndex)
        building.BuffControllerSystem->AddBaseBuffBySkill(&building, passive, /*isActiveSkill=*/false,
                                                          /*forceRemainDuration=*/false);
}

}  // namespace

void CastleBattleUnit::Init() { InitBuilding<CastleGuardState>(*this); }

void CastleBattleUnit::OnHpExhausted(HealthPointInfo& hpInfo) {
    BattleUnitBase::OnHpExhausted(hpInfo);
    if (auto* camera = SceneMainCamera::Instance()) ShakePosition(&camera->Cam().GetTransform(), 0.8, {-1, 0, 0}, 20, 90, true);
}

void TowerBattleUnit::Init() { InitBuilding<TowerGuardState>(*this); }

void TowerBattleUnit::OnHpExhausted(HealthPointInfo& hpInfo) {
    BattleUnitBase::OnHpExhausted(hpInfo);
    auto tutorial =
        GameTable::Tutorial->GetInBattleData(Game::BattleInfo->QuestData()->Index, TutorialTriggerType::OnDestroySubCastle);
    // Leaves when the quest has no tutorial for this trigger or the player has already done it, so
    // a completed one is neither logged nor started again.
    if (!tutorial || Game::PlayerData()->records->IsTutorialDone(tutorial->Index)) return;
    Game::EventLogProcessor().SendEvent(EventLogPoint::TutorialBattleTowerDestroy);
    TutorialManager::instance().StartTutorial(tutorial, {});
}

void UnMovableBattleUnit::Init() {
    BattleUnitBase::Init();
    CanMove = false;
    NavMeshAgent->speed = NavMeshAgent->angularSpeed = 0;
    AddState<UnMovableGuardState>();
    AddState<UnMovableChaseState>();
    AddState<IdleState>();
    AddState<SkillState>();
    AddState<DeadState>();
    AddState<ConditionState>();
    // Centers the sensor on the chest anchor. A model without one keeps the center it already had.
    if (AnchorMap() && AnchorMap()->chest) ColliderSensor->center = AnchorMap()->chest->LocalPosition();
}

}  // namespace game
