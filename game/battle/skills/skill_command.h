// One skill of one unit, reused for every cast. It selects the targets, starts the animation and the ultimate's cut scene, and
// resolves the hits that the skill's processor reports.
//
// Always owned by a Shared: projectiles keep the command alive after its caster is gone.
#pragma once
#include "game/battle/forward.h"
#include "game/battle/skills/skill_output_result.h"
#include "game/tables/battle/skill_table.h"
#include "runtime/base/action.h"
#include "runtime/base/math.h"
#include "runtime/frame/routine.h"

namespace game {

class SkillCommand : public Entity, public std::enable_shared_from_this<SkillCommand> {
public:
    SkillCommand(BattleUnitBase& skillInvoker, Shared<game::SkillData> skillData, Action<> onSkillCompleted);

    const UnitRef& SkillInvoker() const { return skillInvoker; }
    const UnitList& SkillTargetList() const { return skillTargetList; }
    BattleUnitBase* FirstSkillTarget() const;  // may be null
    const game::SkillData& SkillData() const { return *skillData; }
    float MotionMultiplier() const;  // the caster's attack speed, also after its death
    ESkillStyle SkillStyle() const { return skillData->SkillStyle; }
    const std::vector<std::string>& SkillArguments() const { return skillData->SkillArguments; }
    static bool IsSkipCutScene();

    void SendSkillRequest(Action<> onCutSceneEnd);
    // Target selection without a cast, for the TriggerSkill buff command.
    UnitList GetSkillTargetListCommand1040() const;

    // Called by the processors.
    void ApplySkillTargets(const UnitList& applyTargets, float hpOutputScale);
    void CacheSkillTargets(const UnitList& applyTargets, float hpOutputScale);  // defers the after-effects
    void CompleteSkill();
    void CompleteCutSceneSkill();  // ignored unless a cut scene is running
    void EmitSkillAreaEffect(Vector3 position, Quaternion rotation) const;
    void EmitOneShotVisualEffect(const std::string& effectId, Vector3 position, Quaternion rotation) const;

    // Identifies the running cut scene, so that delayed work can tell whether it is still current. 0 outside a cut scene.
    int CutSceneId() const { return cutSceneId; }
    // Runs one step of a cast. While time is stopped for the cut scene, an error is logged and ends the cut scene.
    template <class F> void RunGuarded(F step) {
        try {
            step();
        } catch (const std::exception& error) {
            if (!cutSceneId) throw;
            AbortCutScene(error);
        }
    }

    const bool HasCutScene;  // the ultimate of one of the player's heroes

private:
    void PlayMotion();
    void CastWithoutCutScene();
    void CastWithCutScene();
    static Routine RunCutScene(Shared<SkillCommand> command, UnitList framedTargets, bool isSkipped);
    void LaunchCutSceneCamera(const UnitList& framedTargets);
    void EndCutIn();
    void AbortCutScene(const std::exception& error);
    void StartCutSceneTutorial() const;
    void Strike(UnitList targets, float hpOutputScale, bool deferAfterEffects);
    void EmitSkillInvokeEffect() const;
    void EmitAreaEffectAtCaster();
    void EmitSkillApplyEffect(BattleUnitBase& unit) const;

    Shared<game::SkillData> skillData;
    int invokerSkinIndex = 0;
    UnitRef skillInvoker;
    Shared<BattleUnitStats> invokerStats;  // outlives the caster
    UnitList skillTargetList;
    Action<> onSkillCompleted, onCutSceneEnd;
    bool enableSkillBubble, enableUltBubble;
    std::vector<std::pair<UnitRef, SkillOutputResult>> applyTargetsCache;
    int cutSceneId = 0, cutSceneCount = 0;
    bool isCutInShown = false;
};

}  // namespace game
