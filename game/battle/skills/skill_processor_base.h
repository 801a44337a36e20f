// A skill processor delivers a cast to its targets over time: it binds the caster's animation events, moves projectiles or the
// caster, and reports the hits to the command. Processors are stateless; one instance per style serves all units.
#pragma once
#include "game/battle/skills/skill_command.h"

namespace game {

using SkillCommandPtr = Shared<SkillCommand>;

class SkillProcessorBase {
public:
    virtual ~SkillProcessorBase() = default;
    virtual ESkillStyle SkillStyle() const = 0;
    // Reports hits with ApplySkillTargets and calls CompleteSkill once.
    virtual void ProcessSkill(const SkillCommandPtr& command) const = 0;
    // Runs while time is stopped. Reports hits with CacheSkillTargets and calls CompleteCutSceneSkill once.
    // cutSceneSkillTargets receives the units that the camera frames.
    virtual void ProcessSkillCutScene(const SkillCommandPtr& command, UnitList& cutSceneSkillTargets) const = 0;

    // The command's targets, or replaceList, widened by the skill's spread rule.
    static UnitList GetSkillSpreadTargets(const SkillCommand& command, const UnitList* replaceList = nullptr);
    static void PlayrAreaEffect(const SkillCommand& command);  // at each of the command's targets; i.e. player
    static void PlayrAreaEffect(const SkillCommand& command, BattleUnitBase* mainTargetUnit);
    // An inactive flight effect that the caller must recycle. Logs an error and returns null if the skill has no such effect.
    static Ref<LoopedVisualEffect> GetExtraSkillEffect(const SkillCommand& command);
    // Ignore rebellion. Null for a null unit.
    static BattleCampBase* GetFriendCamp(const BattleUnitBase* battleUnit);
    static BattleCampBase* GetEnemyCamp(const BattleUnitBase* battleUnit);
    // The units in a box that extends forward from the caster. The camp may be null.
    static UnitList SearchBattleUnitsWithBox(const BattleCampBase* camp, const BattleUnitBase& caster, Vector3 halfExtents);
    static void BindAnimationEvents(const SkillCommandPtr& command, Action<> onInvokeKeyFrame, Action<> onCompletionKeyFrame);
    static void SetInterruptionCallback(const SkillCommand& command, Action<> onSkillInterrupted);

    // Wraps a step of a cast as a callback that keeps the command alive and cannot leave time stopped.
    template <class F> static Action<> Step(const SkillCommandPtr& command, F step) {
        return {command.get(), [command, step] { command->RunGuarded(step); }};
    }
    // Runs the delayed part of a cast. It continues after the caster's death, but not after the battle scene is left.
    static void StartCastRoutine(std::string name, Routine routine);
    static Action<> Completion(const SkillCommandPtr& command, bool isCutScene);
    static void ReportHits(SkillCommand& command, const UnitList& targets, float hpOutputScale, bool isCutScene);

    // Skill arguments. These return 0 for an argument that is missing or not a number; the strict forms throw instead.
    static float FloatArgument(const SkillCommand& command, std::size_t index);
    static int IntArgument(const SkillCommand& command, std::size_t index);
    static float StrictFloatArgument(const SkillCommand& command, std::size_t index);
    static int StrictIntArgument(const SkillCommand& command, std::size_t index);
};

// The registry of processors. Throws, naming the caster and the skill, if the style has no processor.
const SkillProcessorBase& FindSkillProcessor(const SkillCommand& command);

}  // namespace game
