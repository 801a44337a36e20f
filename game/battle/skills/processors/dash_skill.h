// The caster rushes to its first target along a path, striking the units that it passes.
// Arguments: unused, speed, longest allowed path.
#pragma once
#include "game/battle/skills/skill_processor_base.h"
#include "runtime/navigation/nav_field.h"

namespace game {

class DashSkill final : public SkillProcessorBase {
public:
    ESkillStyle SkillStyle() const override { return ESkillStyle::Dash; }
    void ProcessSkill(const SkillCommandPtr& command) const override;
    void ProcessSkillCutScene(const SkillCommandPtr& command, UnitList& cutSceneSkillTargets) const override;

private:
    static std::vector<Vector3> GetPath(const SkillCommand& command);  // the corners; empty if the caster cannot dash
    static bool IsPathValid(const SkillCommand& command, const NavPath& path);
};

}  // namespace game
