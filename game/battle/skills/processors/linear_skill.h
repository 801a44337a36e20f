// A beam straight ahead of the caster that strikes once or in ticks. Arguments: length, tick interval in seconds.
#pragma once
#include "game/battle/skills/skill_processor_base.h"

namespace game {

class LinearSkill final : public SkillProcessorBase {
public:
    ESkillStyle SkillStyle() const override { return ESkillStyle::Linear; }
    void ProcessSkill(const SkillCommandPtr& command) const override;
    void ProcessSkillCutScene(const SkillCommandPtr& command, UnitList& cutSceneSkillTargets) const override;

private:
    static UnitList SearchSkillTargets(const SkillCommand& command);  // in the camp of the first target
    static void LaunchEffect(const SkillCommandPtr& command, Shared<bool> isSkillEnd);
    static Routine LaserTick(SkillCommandPtr command, float intervalTime, Shared<bool> isSkillEnd);
};

}  // namespace game
