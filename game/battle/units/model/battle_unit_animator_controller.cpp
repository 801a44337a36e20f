/*
 * Drives a model's animator and hands its signals back to the running skill. Motions are started
 * by setting a trigger parameter, found through a table. The end of a skill comes from the
 * animator's state behaviours, which are collected on enabling and call InvokeCompleteSkill.
 * Without an animator, the methods that play or tune motions do nothing.
 */
#include "game/battle/units/model/battle_unit_animator_controller.h"

#include "game/battle/flow/battle_ui_manager.h"
#include "game/battle/units/model/battle_unit_anchor_map.h"
#include "game/battle/units/model/skill_behaviours.h"

namespace game {

REGISTER(BattleUnitAnchorMap)
REGISTER(BattleUnitAnimatorController)

namespace {

const AnimatorId conditionIdHash = "conditionId", moveSpeedHash = "moveSpeed", attackSpeedHash = "attackSpeed";

// Indexed by EAnimatorMotion.
const AnimatorId motionHashes[] = {"summon",    "battle", "move01", "attack",       "shoot01",  "shoot02",
                                   "shoot02_2", "win",    "death",  "castleBroken", "condition"};

}  // namespace

void BattleUnitAnimatorController::Awake() { animator = Get<rt::Animator>(); }

void BattleUnitAnimatorController::OnEnable() {
    if (!animator) return;
    for (auto* behaviour : animator->Behaviours<SkillBehaviourBase>()) {
        behaviour->SetCallback({this, &BattleUnitAnimatorController::InvokeCompleteSkill});
        // The list is emptied in OnDisable, so enabling the model again does not add the same
        // behaviours twice.
        skillBehaviours.emplace_back(behaviour);
    }
}

AnimatorId BattleUnitAnimatorController::GetMotionHash(EAnimatorMotion motion) {
    // "Unknown motion"
    if (std::size_t(motion) >= std::size(motionHashes)) throw std::runtime_error(Format("未定義的動作: {0}", motion));
    return motionHashes[std::size_t(motion)];
}

void BattleUnitAnimatorController::PlayAnimatorMotion(EAnimatorMotion motion, EStatusCondition conditionType) {
    if (!animator) return;
    auto trigger = GetMotionHash(motion);
    // Set before the trigger, so that the condition is already in place when the animator acts on
    // it.
    if (IsParamValid(conditionIdHash)) animator->SetInt(conditionIdHash, int(conditionType));
    if (IsParamValid(trigger)) animator->SetTrigger(trigger);
    else LogError(Format("單位動作檔={0}，不可執行{1}之動作檔", Name(), motion));  // the animator cannot play this motion
}

void BattleUnitAnimatorController::UpdateMoveMotionSpeed(float motionMultiplier) {
    if (animator) animator->SetFloat(moveSpeedHash, motionMultiplier);
}

void BattleUnitAnimatorController::UpdateAttackMotionSpeed(float motionMultiplier) {
    if (animator) animator->SetFloat(attackSpeedHash, motionMultiplier);
}

void BattleUnitAnimatorController::IntegrateSkillEvent(Action<> onInvoke, Action<> onComplete) {
    // Both callbacks are replaced together, so a new skill never keeps half of the previous one's.
    onInvokeSkill = std::move(onInvoke);
    onCompleteSkill = std::move(onComplete);
}

void BattleUnitAnimatorController::SetInterrupt() {
    for (auto& behaviour : skillBehaviours)
        if (behaviour) behaviour->SetInterrput();
}

void BattleUnitAnimatorController::EndSuperSkillFx() {
    EndSuperSkillEffect();
    // The listeners hear of the end first; the skip button is closed only if the battle UI still
    // exists.
    if (Game::BattleUI) Game::BattleUI->CloseSkipSkill();
}

}  // namespace game
