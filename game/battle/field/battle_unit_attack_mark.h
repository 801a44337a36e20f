// Marks the unit that the player has selected, and the enemy that the player orders an attack on.
#pragma once
#include "game/battle/field/battle_pointer_handler.h"
#include "game/battle/forward.h"
#include "game/ui/screen.h"

namespace game {

class BattleUnitAttackMark : public Component, public IBattlePointerHandler {
    COMPONENT(BattleUnitAttackMark, Component)
    FIELDS(battleCommandCursor, battleCommandEffect, BaseScaleCoefficient)

public:
    void PlayAttackCommandEffect(BattleUnitBase* target);

    void OnBattlePointerDown(const RayHit&) override {}
    void OnBattlePointer(const RayHit&) override {}
    void OnBattlePointerUp(const RayHit&) override {}
    void OnBattlePointerClick(const RayHit& hit) override;

    Ref<ParticleSystem> battleCommandCursor, battleCommandEffect;

private:
    Routine FollowSelection(UnitRef unit);
    Routine ShowCommand(Vector3 position);

    float BaseScaleCoefficient = 10;  // the range that the effect's ring shows at scale 1
    RoutineHandle effectHandle;
    UnitRef lastTarget;
};

}  // namespace game
