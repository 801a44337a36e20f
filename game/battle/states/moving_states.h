// The states in which a unit approaches its target, backs away from it, or follows the joystick.
#pragma once
#include "game/battle/states/battle_state_base.h"

namespace game {

class ChaseState final : public UpdatingBattleState {
public:
    using UpdatingBattleState::UpdatingBattleState;
    EBattleState StateId() const override { return EBattleState::Chase; }
    void Enter() override;
    void Exit() override;
    void OnUpdate() override;
};

// Waits until the target comes into range.
class UnMovableChaseState final : public UpdatingBattleState {
public:
    using UpdatingBattleState::UpdatingBattleState;
    EBattleState StateId() const override { return EBattleState::Chase; }
    void Enter() override;
    void OnUpdate() override;
};

// A ranged unit retreats to the limit of its shortest range, away from enemies and from its own buildings.
class FallbackState final : public UpdatingBattleState {
public:
    explicit FallbackState(BattleUnitBase& battleUnit);
    EBattleState StateId() const override { return EBattleState::Fallback; }
    void Enter() override;
    void Exit() override;
    void OnUpdate() override;

private:
    bool TryCalculateFallbackPosition();
    void SearchEnemyAgain();

    bool fallbackFlag = false;
    Vector3 fallbackPos;
    const float searchFriendRange, searchEnemyRange;
};

// An action mode hero walks toward a point one unit ahead in the joystick's direction.
class WalkState final : public UpdatingBattleState {
public:
    using UpdatingBattleState::UpdatingBattleState;
    EBattleState StateId() const override { return EBattleState::Walk; }
    void Enter() override;
    void Exit() override;
    void OnUpdate() override;

private:
    bool TryCalculateWalkPosition();
    void SearchEnemyAgain();

    bool walkFlag = false;
    Vector3 targetPos;
};

}  // namespace game
