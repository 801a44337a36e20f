/*
 * Strikes the units in a box ahead of the caster. An ordinary cast searches the box at the invoke
 * event, once or again for each tick until the animation ends. A cut scene searches once at the
 * start and caches one hit for those targets, whatever the tick interval.
 */
#include "game/battle/skills/processors/linear_skill.h"

#include "game/battle/units/battle_unit_base.h"

namespace game {

UnitList LinearSkill::SearchSkillTargets(const SkillCommand& command) {
    // The box takes half extents: a length of 12 gives 6 here, while SpreadRange is already half
    // the width.
    Vector3 halfExtents(command.SkillData().SpreadRange, 1, FloatArgument(command, 0) * 0.5f);
    return SearchBattleUnitsWithBox(GetFriendCamp(command.FirstSkillTarget()), *command.SkillInvoker(), halfExtents);
}

void LinearSkill::ProcessSkill(const SkillCommandPtr& command) const {
    // Shared by the two callbacks and the tick routine: the end of the animation sets it, and the
    // routine then stops.
    auto isSkillEnd = MakeShared<bool>(false);
    auto complete = [=] {
        *isSkillEnd = true;
        command->CompleteSkill();
    };
    BindAnimationEvents(command, Step(command, [=] { LaunchEffect(command, isSkillEnd); }), Step(command, complete));
    PlayrAreaEffect(*command);
}

void LinearSkill::ProcessSkillCutScene(const SkillCommandPtr& command, UnitList& cutSceneSkillTargets) const {
    auto targets = cutSceneSkillTargets = SearchSkillTargets(*command);
    BindAnimationEvents(command, Step(command, [=] { command->CacheSkillTargets(targets, 1); }), Completion(command, true));
    PlayrAreaEffect(*command);
}

void LinearSkill::LaunchEffect(const SkillCommandPtr& command, Shared<bool> isSkillEnd) {
    if (float interval = FloatArgument(*command, 1); interval > 0)
        StartCastRoutine("beam", LaserTick(command, interval, std::move(isSkillEnd)));
    else command->ApplySkillTargets(SearchSkillTargets(*command), 1);
}

Routine LinearSkill::LaserTick(SkillCommandPtr command, float intervalTime, Shared<bool> isSkillEnd) {
    constexpr float shortestTick = 0.001f;  // a debuff can make the attack speed negative
    auto& caster = command->SkillInvoker();
    // Read once, so the tick rate is fixed for the whole beam. A multiplier of 1.5 with SkillSpeed
    // 0.25 gives 1.2, and an interval of 0.3 s becomes 0.25 s.
    float speedBonus = command->MotionMultiplier() / (caster->UnitData()->SkillSpeed + 1);
    while (!*isSkillEnd && IsInBattle(caster)) {
        command->ApplySkillTargets(SearchSkillTargets(*command), 1);
        co_await Seconds(std::max(shortestTick, intervalTime / speedBonus));
    }
}

}  // namespace game
