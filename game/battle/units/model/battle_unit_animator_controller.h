// Starts a unit model's animations, and relays their events and their end to the skill that is being cast.
#pragma once
#include "game/battle/forward.h"
#include "game/battle/units/battle_unit_enums.h"
#include "runtime/base/action.h"
#include "runtime/motion/animator.h"

namespace game {

class BattleUnitAnimatorController : public Component {
    COMPONENT(BattleUnitAnimatorController, Component)
    FIELDS()
    METHODS(OnSummonCompleted, InvokeSkill, SkillInterrupted, OnSkillCompleted, InvokeSkillFx, InvokeAreaFx, BeginSuperSkillFx,
            EndSuperSkillFx, BeginCutSceneSFX)

public:
    rt::Animator* Animator() const { return animator.get(); }

    // Takes effect in the next animator pass. A missing animation is logged.
    void PlayAnimatorMotion(EAnimatorMotion motion, EStatusCondition conditionType = EStatusCondition::Default);
    static AnimatorId GetMotionHash(EAnimatorMotion motion);
    bool IsParamValid(AnimatorId parameter) const { return animator && animator->Has(parameter); }
    bool CheckAnimatorMotion(EAnimatorMotion motion) const { return IsParamValid(GetMotionHash(motion)); }
    void UpdateMoveMotionSpeed(float motionMultiplier);
    void UpdateAttackMotionSpeed(float motionMultiplier);

    void IntegrateSkillEvent(Action<> onInvoke, Action<> onComplete);
    void IntegrateInterruptEvent(Action<> onInterrupt) { onInterruptSkill = std::move(onInterrupt); }
    void IntegrateSkillAreaEffectEvent(Action<> onEmit) { onAreaEffect = std::move(onEmit); }
    void IntegrateBeginCutSceneSFXEvent(Action<> onBegin) { onBeginCutSceneSFX = std::move(onBegin); }
    void InvokeCompleteSkill() { onCompleteSkill(); }
    // Keeps the running attack or skill animation from reporting its end.
    void SetInterrupt();

    // Animation events.
    void OnSummonCompleted() { OnCompleteSummon(); }
    void InvokeSkill() { onInvokeSkill(); }
    void SkillInterrupted() { onInterruptSkill(); }
    void OnSkillCompleted() {}  // completion is reported by the state behaviors
    void InvokeSkillFx() { OnSkillEffect(); }
    void InvokeAreaFx() { onAreaEffect(); }
    void BeginSuperSkillFx() { BeginSuperSkillEffect(); }
    void EndSuperSkillFx();
    void BeginCutSceneSFX() { onBeginCutSceneSFX(); }

    Event<> OnCompleteSummon, OnSkillEffect, BeginSuperSkillEffect, EndSuperSkillEffect;

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override { skillBehaviours.clear(); }

private:
    Ref<rt::Animator> animator;
    Action<> onInvokeSkill, onCompleteSkill, onInterruptSkill, onAreaEffect, onBeginCutSceneSFX;
    std::vector<Ref<SkillBehaviourBase>> skillBehaviours;
};

}  // namespace game
