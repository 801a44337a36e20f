// Strikes a chain of units, hopping at random from the first target. Arguments: hops, start height, percent lost per hop.
#pragma once
#include "game/battle/skills/skill_processor_base.h"

namespace game {

class ChainSkill final : public SkillProcessorBase {
public:
    ESkillStyle SkillStyle() const override { return ESkillStyle::Chain; }
    void ProcessSkill(const SkillCommandPtr& command) const override;
    void ProcessSkillCutScene(const SkillCommandPtr& command, UnitList& cutSceneSkillTargets) const override;

private:
    static UnitList GetSkillTargets(const SkillCommand& command);
    static Routine LaunchSkill(SkillCommandPtr command, UnitList skillTargets, bool isCutScene);
};

}  // namespace game
