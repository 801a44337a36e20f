// Skills that are delivered by a flight effect. Flights have a fixed destination and continue if the caster dies.
#pragma once
#include "game/battle/skills/skill_processor_base.h"

namespace game {

class ProjectileSkill : public SkillProcessorBase {
public:
    void ProcessSkill(const SkillCommandPtr& command) const final;
    void ProcessSkillCutScene(const SkillCommandPtr& command, UnitList& cutSceneSkillTargets) const final;

    struct Cast;

protected:
    virtual void LaunchSkill(const Shared<Cast>& cast) const = 0;  // at each invoke event
    virtual bool WaitsForAllProjectiles() const { return false; }  // otherwise the first landing may end a cut scene
};

// One straight shot per invoke event, cycling through the targets. Arguments: speed class, launch height.
class ShootSkill final : public ProjectileSkill {
public:
    ESkillStyle SkillStyle() const override { return ESkillStyle::Shoot; }

private:
    void LaunchSkill(const Shared<Cast>& cast) const override;
    bool WaitsForAllProjectiles() const override { return true; }
};

// One arcing projectile per target; every landing strikes all targets. Arguments: arc class, launch height.
class ThrowSkill final : public ProjectileSkill {
public:
    ESkillStyle SkillStyle() const override { return ESkillStyle::Throw; }

private:
    void LaunchSkill(const Shared<Cast>& cast) const override;
};

// One projectile dropped on each target; every landing strikes all targets. Arguments: drop height, duration.
class FallSkill final : public ProjectileSkill {
public:
    ESkillStyle SkillStyle() const override { return ESkillStyle::Fall; }

private:
    void LaunchSkill(const Shared<Cast>& cast) const override;
};

}  // namespace game
