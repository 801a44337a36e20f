// The base class of a unit's states, with the operations that the concrete states are composed of.
//
// A transfer may happen inside any operation. Each Try operation therefore returns whether the unit has left this state, and
// the caller stops as soon as one returns true.
#pragma once
#include "framework/core/update_manager.h"
#include "game/battle/units/battle_unit_base.h"

namespace game {

class BattleStateBase : public Entity {
public:
    explicit BattleStateBase(BattleUnitBase& battleUnit);

    virtual EBattleState StateId() const = 0;
    virtual void Enter() = 0;
    virtual void Exit() = 0;

    void Retire() { InvalidateRefs(); }  // the unit has been destroyed: no callback reaches the state any more

    bool IsForceStopped() const { return isForceStopped; }  // this state has switched movement off
    bool IsStateExit() const { return battleUnit.CurrentState != this; }

protected:
    void PlayAnimatorMotion(EAnimatorMotion key, EStatusCondition conditionType = EStatusCondition::Default);
    bool CheckAnimatorMotion(EAnimatorMotion key) const;
    void EnableMovementAbility(bool enable);
    void UpdateNavigationDestination(Vector3 destination);
    void FaceCamera();  // yaw 180 degrees
    Vector3 GetNearestSummonPosition() const;

    bool CheckTaunt();  // ends a taunt and changes the state; false without one
    bool TryProcessCancelTarget();
    bool TryProcessCaptainAttackCommand();
    bool TryProcessCaptainSearchAttackTarget(float range);
    bool TrySearchAttackTarget(float range);  // returns whether a target was found
    void ProcessAttackCommand();
    bool IsSwitchAttackCommandTarget() const;
    void ProcessSearchEnemyAgain();
    bool ShouldSearchEnemyAgain();  // consumes the request that a hit has made
    bool IsTargetDead() const { return !IsInBattle(battleUnit.AttackTarget); }
    bool TryProcessTargetDead();
    bool TryProcessInvokeSkill();
    bool CanFallback();  // consumes the request that a hit has made

    // The nearest walkable point within maxDistance of the goal, if it is clear of the unit's own buildings and the path to it
    // is shorter than maxPathLength.
    std::optional<Vector3> FindReachablePoint(Vector3 goal, float maxDistance, float maxPathLength) const;

    static bool IsBattleRunning();

    // Adds the state and the unit to any error that the work throws.
    template <class F> void Guarded(const char* stateName, F work) {
        try {
            work();
        } catch (const std::exception& e) { RethrowAsLogicError(stateName, e); }
    }

    BattleUnitBase& battleUnit;  // owns this state
    Ref<BattleCampBase> enemyCamp, friendCamp;
    EAnimatorMotion currentAnimation{};

private:
    BattleCampBase& SearchedCamp() const { return battleUnit.IsRebellion() ? *friendCamp : *enemyCamp; }
    bool IsRooted() const;
    [[noreturn]] void RethrowAsLogicError(const char* stateName, const std::exception& error) const;

    bool isForceStopped = false;
};

// A state that works in every frame between StartUpdates and StopUpdates.
class UpdatingBattleState : public BattleStateBase, public IUpdateHandler {
public:
    using BattleStateBase::BattleStateBase;
    void Exit() override { StopUpdates(); }

protected:
    void StartUpdates();
    void StopUpdates();
};

}  // namespace game
