// The states without per-frame work: a unit stays in them until a call or a callback moves it on.
#pragma once
#include "game/battle/states/battle_state_base.h"

namespace game {

class IdleState final : public BattleStateBase {
public:
    using BattleStateBase::BattleStateBase;
    EBattleState StateId() const override { return EBattleState::Idle; }
    void Enter() override { PlayAnimatorMotion(EAnimatorMotion::Battle); }
    void Exit() override {}
};

// Stunned, knocked up, or under a negative polymorph.
class ConditionState final : public BattleStateBase {
public:
    using BattleStateBase::BattleStateBase;
    EBattleState StateId() const override { return EBattleState::Condition; }
    void Enter() override;
    void Exit() override {}
};

// Drops the squad's target on the player's order.
class CancelState final : public BattleStateBase {
public:
    using BattleStateBase::BattleStateBase;
    EBattleState StateId() const override { return EBattleState::Cancel; }
    void Enter() override;
    void Exit() override {}
};

// A hero's entrance animation.
class SummonState final : public BattleStateBase {
public:
    using BattleStateBase::BattleStateBase;
    EBattleState StateId() const override { return EBattleState::Summon; }
    void Enter() override;
    void Exit() override;

private:
    void OnSummonCompleted();
};

// Plays the death animation, then the death effect, and removes the unit.
class DeadState final : public BattleStateBase {
public:
    explicit DeadState(BattleUnitBase& battleUnit);
    EBattleState StateId() const override { return EBattleState::Dead; }
    void Enter() override;
    void Exit() override {}

private:
    void PlayDeathEffect();

    float deathMotionDuration = 0;
    Vector3 deadPosition;
    Quaternion deadRotation;
};

// The ruin stays on the field.
class BuildingDeadState final : public BattleStateBase {
public:
    using BattleStateBase::BattleStateBase;
    EBattleState StateId() const override { return EBattleState::Dead; }
    void Enter() override;
    void Exit() override {}
};

}  // namespace game
