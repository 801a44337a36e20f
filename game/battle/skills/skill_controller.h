// A unit's skill scheduler: it charges the skill counters, picks the next skill and starts the casts.
#pragma once
#include "framework/core/update_manager.h"
#include "game/battle/forward.h"
#include "game/battle/skills/skill_action_queue.h"
#include "game/battle/skills/skill_invoke_counter.h"
#include "game/tables/enums/skills.h"
#include "runtime/frame/routine.h"

namespace game {

class SkillController : public Component, public IUpdateHandler {
    COMPONENT(SkillController, Component)
    FIELDS()

public:
    void Init(BattleUnitBase& skillInvoker, Action<> onSkillCompleted);

    // Picks a skill and queues its cast. The cast lapses if the unit leaves or re-enters the Skill state before it starts.
    void InvokeNextSkill();
    // Makes the next InvokeNextSkill launch the ultimate at once, whatever its charge.
    void ForceInvokeSuperSkill(Action<> onCutSceneStart, Action<> onCutSceneEnd);

    void IncreaseAllSkillCounter(int amount);
    void IncreaseSkillCounter(int skillGroup, int amount);
    // These three do nothing, or return 0, for a unit without an ultimate.
    void UpdateUltCounter(bool isSetUltBase, int count);
    void SetTutorailCounter();  // i.e. tutorial
    int GetUltCounter() const;

    const SkillData* GetSkillData(ESkillFlag flag) const;  // may be null
    const SkillData& NextInvokeSkillData() const;          // despite its name, the skill that was cast last
    float SkillInvokeRangeMin();
    bool IsCastPending() const { return isCastPending; }  // picked, but not started yet

    void OnPlayerPlayingCard() { isPlayerPlayingCard = true; }
    void OnPlayerPlayingCardEnd() { isPlayerPlayingCard = false; }
    void OnUpdate() override { queue.OnUpdate(); }
    void FixedUpdate() override { queue.OnFixedStep(); }

    Event<float> OnSuperSkillUpdated;  // the ultimate's charge; 1 is full
    Ref<OneShotVisualEffect> UltCutSceneEffectCache;

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;

private:
    int GetPersonalRegisterUid() { return queue.Register(); }
    void PushPersonalAction(int registerUid, Action<> action) { queue.Push(registerUid, std::move(action)); }
    bool IsInSkillState() const;
    bool IsSkillInvokable(int index) const;
    bool IsCurrent(int pick) const { return pick == pickCount && IsInSkillState(); }
    void Cast(int index, int pick);
    Routine CastWhenTimeRuns(int index, int pick);
    void QueueAutoUltimate(int pick);
    void Launch(int index, Action<> onCutSceneEnd);
    void ReportUltProgress() const;

    std::vector<SkillInvokeCounter> skillCounters;  // attack, skill, ultimate; absent ones are left out
    int counterIndex = 0;
    float skillInvokeRangeMin = 0;
    int ultSkillIndex = -1;
    bool isEnemy = false, isForce = false, isPlayerPlayingCard = false, isCastPending = false;
    Action<> onCutSceneStartCallback, onCutSceneEndCallback;
    UnitRef battleUnit;
    SkillActionQueue queue;
    int pickCount = 0;  // only the latest pick may start
};

}  // namespace game
