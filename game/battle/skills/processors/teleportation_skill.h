// Moves the caster next to one of its targets and strikes it. Arguments: choice mode, preferred race, and an optional arrival
// effect, which selects the dissolving form.
#pragma once
#include "game/battle/skills/skill_processor_base.h"

namespace game {

class TeleportationSkill final : public SkillProcessorBase {
public:
    ESkillStyle SkillStyle() const override { return ESkillStyle::Teleportation; }
    void ProcessSkill(const SkillCommandPtr& command) const override;
    void ProcessSkillCutScene(const SkillCommandPtr& command, UnitList& cutSceneSkillTargets) const override;

    static BattleUnitBase* FilterTarget(const SkillCommand& command);  // may be null
    static void Teleport(const SkillCommandPtr& command, BattleUnitBase& filteredUnit);

private:
    static UnitList Begin(const SkillCommandPtr& command, bool isCutScene);  // returns the units to be struck
};

}  // namespace game
