// The states under the Default key: what each kind of unit does while it has no target.
#pragma once
#include "game/battle/forward.h"
#include "game/battle/states/battle_state_base.h"

namespace game {

class DefaultBattleState : public UpdatingBattleState {
public:
    using UpdatingBattleState::UpdatingBattleState;
    EBattleState StateId() const final { return EBattleState::Default; }
};

// The player's attackers hold their position until an enemy is in range.
class SearchEnemyState final : public DefaultBattleState {
public:
    using DefaultBattleState::DefaultBattleState;
    void Enter() override;
    void OnUpdate() override;
};

// Enemy attackers march on the player's castle.
class CastleSearchState final : public DefaultBattleState {
public:
    using DefaultBattleState::DefaultBattleState;
    void Enter() override;
    void Exit() override;
    void OnUpdate() override;
    void OnStatusUpdate(EBattleStatus newStatus);
};

// Enemy defenders stay where they are.
class GuardState final : public DefaultBattleState {
public:
    using DefaultBattleState::DefaultBattleState;
    void Enter() override;
    void OnUpdate() override;
};

// The player's defenders return to their post.
class ActiveGuardState final : public DefaultBattleState {
public:
    using DefaultBattleState::DefaultBattleState;
    void Enter() override;
    void OnUpdate() override;

private:
    void ReturnToPost();
};

// Both sides of arena battles and watched battles.
class PVPSearchState final : public DefaultBattleState {
public:
    using DefaultBattleState::DefaultBattleState;
    void Enter() override;
    void OnUpdate() override;
};

class UnMovableGuardState final : public DefaultBattleState {
public:
    using DefaultBattleState::DefaultBattleState;
    void Enter() override;
    void OnUpdate() override;
};

// Shows the castle as damaged from half HP on.
class CastleGuardState final : public DefaultBattleState {
public:
    using DefaultBattleState::DefaultBattleState;
    void Enter() override { StartUpdates(); }
    void Exit() override;
    void OnUpdate() override;

private:
    Ref<LoopedVisualEffect> brokenEffect;
};

// Towers act only through their passive skill.
class TowerGuardState final : public BattleStateBase {
public:
    using BattleStateBase::BattleStateBase;
    EBattleState StateId() const override { return EBattleState::Default; }
    void Enter() override {}
    void Exit() override {}
};

}  // namespace game
