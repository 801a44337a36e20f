/*
 * Strikes the targets of a cast when the animation's invoke event fires, or a set delay after it.
 * Both entry points lead through LaunchSkill to Strike, and differ in when the targets are chosen:
 * an ordinary cast chooses them at the event, a cut scene beforehand, because its caller needs the
 * list.
 */
#include "game/battle/skills/processors/basic_skill.h"

#include "game/battle/buffs/buff_controller.h"
#include "game/battle/units/battle_unit_base.h"

namespace game {
namespace {

// A unit is listed once for each of its valid buffs with the mark.
UnitList MarkedUnits(const UnitList& units, int markId) {
    UnitList marked;
    for (auto& unit : units)
        for (auto& buff : unit->BuffControllerSystem->BuffList())
            if (buff->MarkId == markId && buff->IsValid) marked.push_back(unit);
    return marked;
}

}  // namespace

void BasicSkill::ProcessSkill(const SkillCommandPtr& command) const {
    auto invoke = [command] { LaunchSkill(command, GetSkillSpreadTargets(*command), false); };
    BindAnimationEvents(command, Step(command, invoke), Completion(command, false));
}

void BasicSkill::ProcessSkillCutScene(const SkillCommandPtr& command, UnitList& cutSceneSkillTargets) const {
    auto targets = GetSkillSpreadTargets(*command);
    // A mark of 0 or less leaves the targets unfiltered.
    if (int markId = IntArgument(*command, 1); markId > 0) targets = MarkedUnits(targets, markId);
    cutSceneSkillTargets = targets;
    BindAnimationEvents(command, Step(command, [=] { LaunchSkill(command, targets, true); }), Completion(command, true));
}

void BasicSkill::LaunchSkill(const SkillCommandPtr& command, const UnitList& targets, bool isCutScene) {
    if (float delay = FloatArgument(*command, 0); delay != 0)
        StartCastRoutine("delayed strike", StrikeAfter(delay, command, targets, isCutScene));
    else Strike(*command, targets, isCutScene);
}

// The command and targets are taken by value because the routine outlives the call that started
// it. A cut scene waits in real time, since scaled time stands still during it.
Routine BasicSkill::StrikeAfter(float delay, SkillCommandPtr command, UnitList targets, bool isCutScene) {
    if (isCutScene) co_await RealSeconds(delay);
    else co_await Seconds(delay);
    Strike(*command, targets, isCutScene);
}

void BasicSkill::Strike(SkillCommand& command, const UnitList& targets, bool isCutScene) {
    ReportHits(command, targets, 1, isCutScene);
    PlayrAreaEffect(command);
}

}  // namespace game
