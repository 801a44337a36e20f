// Strikes at the animation's invoke event. Arguments: delay in seconds; in a cut scene, the mark that targets must carry.
#pragma once
#include "game/battle/skills/skill_processor_base.h"

namespace game {

class BasicSkill final : public SkillProcessorBase {
public:
    ESkillStyle SkillStyle() const override { return ESkillStyle::Basic; }
    void ProcessSkill(const SkillCommandPtr& command) const override;
    void ProcessSkillCutScene(const SkillCommandPtr& command, UnitList& cutSceneSkillTargets) const override;

private:
    static void LaunchSkill(const SkillCommandPtr& command, const UnitList& targets, bool isCutScene);
    static Routine StrikeAfter(float delay, SkillCommandPtr command, UnitList targets, bool isCutScene);
    static void Strike(SkillCommand& command, const UnitList& targets, bool isCutScene);
};

}  // namespace game
