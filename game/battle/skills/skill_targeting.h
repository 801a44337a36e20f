// Target selection by a skill's target method.
#pragma once
#include "game/battle/skills/skill_command.h"

namespace game {

// Returns only units that exist and are active. Throws for an undefined target method.
UnitList GetSkillTargetList(BattleUnitBase& caster, const SkillData& skill);

}  // namespace game
