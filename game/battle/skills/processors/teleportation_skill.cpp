/*
 * Moves the caster to one chosen target and strikes when the animation's invoke event arrives.
 * Both entry points go through Begin: FilterTarget picks the unit by race and choice mode, the
 * spread around it is fixed, and only then does Teleport move the caster. The move is either an
 * immediate jump behind the target or, if an arrival effect is given, a dissolve that changes the
 * position while the caster is faded out. Without a suitable unit the caster stays where it is and
 * the animation events are still bound, with no one to strike.
 */
#include "game/battle/skills/processors/teleportation_skill.h"

#include "framework/core/utils/string_extension.h"
#include "game/battle/buffs/buff_actions.h"
#include "game/battle/units/battle_unit_base.h"
#include "game/ui/screen.h"
#include "runtime/navigation/nav_field.h"
#include "runtime/physics/collider.h"

namespace game {
namespace {

// The values are those of the skill's first argument, so their order must not change.
enum class TeleportChoice { LowestHp = 1, HighestHp, HighestCombat, LowestCombat };

// Keeps the preferred race or, failing that, heroes, then soldiers, then towers, then castles.
void KeepPreferredRace(UnitList& units, ERace preferred) {
    // Tried from top to bottom; the pairs are inclusive ranges in the order of ERace. If towers
    // are preferred but only a hero and a soldier are present, the second range matches and the
    // hero is kept.
    const std::pair<ERace, ERace> ranges[] = {{preferred, preferred},
                                              {ERace::Hero, ERace::Hero},
                                              {ERace::Human, ERace::Devil},
                                              {ERace::Tower, ERace::Tower},
                                              {ERace::Castle, ERace::Castle}};
    for (auto [first, last] : ranges) {
        auto isOutside = [=](auto& unit) { return unit->UnitData()->Race < first || unit->UnitData()->Race > last; };
        if (std::ranges::all_of(units, isOutside)) continue;
        std::erase_if(units, isOutside);
        return;
    }
    units.clear();
}

// The floor applies to 1 + the modifier, so an extreme reduction makes the result negative.
float EffectiveHp(const UnitRef& unit) {
    // The damage a unit can take before it falls: 1000 HP with a modifier of 0.25 count as 800, as
    // long as the floor is lower than 1.25.
    return unit->HpInfo().Hp / std::max(1 + unit->FinalStats().Buff.DamageTakenBuff, DamageTakenFloor());
}

float CombatOf(const UnitRef& unit) { return unit->FinalStats().Combat; }

void DissolveTo(const SkillCommandPtr& command, Vector3 point, BattleUnitBase& target) {
    auto& caster = *command->SkillInvoker();
    HideFromEnemies(caster);
    // The target may be gone before the fade ends; its position at the start of the dissolve then
    // stands in.
    auto targetPosition = [unit = UnitRef(&target), last = target.Position()] { return unit ? unit->Position() : last; };
    auto onFaded = [=, &caster] {
        caster.GetTransform().SetPosition(point);
        caster.LookAt(targetPosition());
        // Three units beyond the arrival point, on the side away from the target: with the target
        // at 0 and the arrival point at 2 on one axis, the effect appears at 5.
        auto effectPosition = point + 3 * (point - targetPosition()).Normalized();
        command->EmitOneShotVisualEffect(command->SkillArguments()[2], effectPosition, caster.Rotation());
    };
    auto onDissolveEnd = [=, &caster] {
        // Turned once more, because the target may have moved since the caster arrived.
        caster.LookAt(targetPosition());
        caster.ColliderSensor->isTrigger = true;
        caster.SetDissolveAppearance(false, {}, {});
    };
    caster.SetDissolveAppearance(true, {&caster, onFaded}, {&caster, onDissolveEnd});
}

}  // namespace

BattleUnitBase* TeleportationSkill::FilterTarget(const SkillCommand& command) {
    // A copy, so that filtering leaves the command's own target list intact.
    auto units = command.SkillTargetList();
    if (units.empty()) return nullptr;
    std::erase(units, nullptr);
    // A positive value is the preferred race, 0 accepts every race and a negative value rules out
    // all units.
    int race = StrictIntArgument(command, 1);
    if (race > 0) KeepPreferredRace(units, ERace(race));
    if (race < 0) units.clear();

    // An empty list yields null. Among equal units the first in the list wins, for the lowest as
    // for the highest value.
    auto unitAt = [&](auto found) { return found == units.end() ? nullptr : found->get(); };
    switch (TeleportChoice(StrictIntArgument(command, 0))) {
        case TeleportChoice::LowestHp: return unitAt(std::ranges::min_element(units, {}, EffectiveHp));
        case TeleportChoice::HighestHp: return unitAt(std::ranges::max_element(units, {}, EffectiveHp));
        case TeleportChoice::HighestCombat: return unitAt(std::ranges::max_element(units, {}, CombatOf));
        case TeleportChoice::LowestCombat: return unitAt(std::ranges::min_element(units, {}, CombatOf));
    }
    // "Unknown skill target"
    throw std::runtime_error("未定義的技能對象: " + StringExtension::ConcatToString(command.SkillArguments(), ", "));
}

void TeleportationSkill::Teleport(const SkillCommandPtr& command, BattleUnitBase& filteredUnit) {
    auto& caster = *command->SkillInvoker();
    auto behind = filteredUnit.GetTransform().ToWorld({0, 0, -3});
    // Measured before the move: the search for a navigable point reaches as far as the caster is
    // from the spot behind the target.
    float searchDistance = Distance(caster.Position(), behind);
    PlayrAreaEffect(*command, &filteredUnit);

    if (auto& arguments = command->SkillArguments(); arguments.size() > 2 && !arguments[2].empty()) {
        float contact = BattleUnitBase::GetRadius(*filteredUnit.UnitData()) + BattleUnitBase::GetRadius(*caster.UnitData());
        // Stops where the two bodies touch, on the caster's side. With the caster at 0, the target
        // at 10 and radii of 1 and 1.5, this is 7.5.
        auto inFront = filteredUnit.Position() - contact * (filteredUnit.Position() - caster.Position()).Normalized();
        // If no navigable point is found, the caster does not move, but the strike still takes
        // place.
        if (auto point = NavField::Sample(inFront, searchDistance)) DissolveTo(command, *point, filteredUnit);
    } else if (auto point = NavField::Sample(behind, searchDistance)) {
        caster.GetTransform().SetPosition(*point);
        caster.LookAt(filteredUnit.Position());
    }
}

UnitList TeleportationSkill::Begin(const SkillCommandPtr& command, bool isCutScene) {
    UnitList targets;
    if (auto* unit = FilterTarget(*command)) {
        UnitList chosen{unit};
        // Worked out before the teleport, and the event handler keeps its own copy, so the units
        // struck are those chosen at the start.
        targets = GetSkillSpreadTargets(*command, &chosen);
        Teleport(command, *unit);
    }
    BindAnimationEvents(command, Step(command, [=] { ReportHits(*command, targets, 1, isCutScene); }),
                        Completion(command, isCutScene));
    return targets;
}

void TeleportationSkill::ProcessSkill(const SkillCommandPtr& command) const { Begin(command, false); }

void TeleportationSkill::ProcessSkillCutScene(const SkillCommandPtr& command, UnitList& cutSceneSkillTargets) const {
    cutSceneSkillTargets = Begin(command, true);
}

}  // namespace game
