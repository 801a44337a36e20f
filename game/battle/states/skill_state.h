// The unit casts one skill after another for as long as its target stays in range.
#pragma once
#include "game/battle/states/battle_state_base.h"

namespace game {

class SkillState final : public BattleStateBase {
public:
    explicit SkillState(BattleUnitBase& battleUnit);  // adds the unit's SkillController
    EBattleState StateId() const override { return EBattleState::Skill; }
    void Enter() override;
    void Exit() override;

    // Ends the current cast and re-enters the state with the ultimate.
    void ForceInvokeSuperSkill(Action<> onCutSceneStart, Action<> onCutSceneEnd);

private:
    void OnSkillInvokeCompleted();
    void CheckAttackTargetDistance();
    void CompleteCastEarly();
    void SetAvoidance(int quality, int priority);

    bool hasExit = false, isSkillCompleted = false;
};

}  // namespace game
