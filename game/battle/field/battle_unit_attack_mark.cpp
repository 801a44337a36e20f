/*
 * Reacts to clicks on units with a cursor and a range ring. A click reaches
 * PlayAttackCommandEffect, which first clears whatever is showing and then starts one of two
 * routines under a shared handle: one follows a player's unit, the other shows a brief mark at an
 * enemy's position.
 */
#include "game/battle/field/battle_unit_attack_mark.h"

#include "game/battle/units/battle_unit_base.h"
#include "runtime/motion/particles.h"

namespace game {

REGISTER(BattleUnitAttackMark)

namespace {

const Vector3 markCursorOffset{0, 3.2f, 0};

void ShowMark(ParticleSystem& mark, Vector3 position) {
    mark.GetTransform().SetPosition(position);
    mark.GetObject().SetActive(true);
    mark.Restart();
}

void HideMark(ParticleSystem& mark) {
    mark.Stop();
    mark.GetObject().SetActive(false);
}

}  // namespace

void BattleUnitAttackMark::OnBattlePointerClick(const RayHit& hit) {
    if (hit.collider) PlayAttackCommandEffect(hit.collider->Get<BattleUnitBase>());
}

void BattleUnitAttackMark::PlayAttackCommandEffect(BattleUnitBase* target) {
    if (!target) return;
    // The old routine must stop before the marks are hidden, or it could still move or hide the
    // marks of the new target.
    effectHandle.Stop();
    HideMark(*battleCommandCursor);
    HideMark(*battleCommandEffect);
    // The selection is cleared in any case, so a second click on the same player unit deselects
    // it. Enemies are not remembered, and clicking one again replays its mark.
    bool wasSelected = std::exchange(lastTarget, nullptr).get() == target;
    if (wasSelected) return;

    Game::PlayOneShotSFX("sou_018");
    if (target->CampInfo().isPlayerCamp) {
        lastTarget = target;
        effectHandle = StartRoutine(this, "Mark", IfRunning::Replace, StopWhen::Destroyed, FollowSelection(target));
        return;
    }
    float range = AttackCommandRange(*target->UnitData());
    // The ring scales with the range: a range of 5 with the default coefficient of 10 gives scale
    // 0.5.
    if (auto* ring = battleCommandEffect->GetObject().Child(0))
        ring->GetTransform().SetLocalScale(Vector3(1, 1, 1) * (range / BaseScaleCoefficient));
    effectHandle = StartRoutine(this, "Mark", IfRunning::Replace, StopWhen::Destroyed, ShowCommand(target->Position()));
}

Routine BattleUnitAttackMark::FollowSelection(UnitRef unit) {
    ShowMark(*battleCommandCursor, unit->Position() + markCursorOffset);
    while (IsInBattle(unit)) {
        battleCommandCursor->GetTransform().SetPosition(unit->Position() + markCursorOffset);
        co_await NextFrame();
    }
    HideMark(*battleCommandCursor);
}

// Takes the position by value, so the marks stay where the enemy stood when clicked.
Routine BattleUnitAttackMark::ShowCommand(Vector3 position) {
    ShowMark(*battleCommandCursor, position + markCursorOffset);
    ShowMark(*battleCommandEffect, position);
    co_await Seconds(1);
    HideMark(*battleCommandCursor);
    HideMark(*battleCommandEffect);
}

}  // namespace game
