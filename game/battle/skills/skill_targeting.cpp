#include "game/battle/skills/skill_targeting.h"

#include "game/battle/buffs/buff_controller.h"
#include "game/battle/camps/battle_unit_service.h"
#include "game/ui/screen.h"
#include "runtime/base/random.h"

namespace game {
namespace {

enum class Side { Friends, Enemies };

// The first unit with the lowest key, as a list of at most one.
template <class Key> UnitList LowestBy(const UnitList& units, Key key) {
    if (units.empty()) return {};
    return {*std::ranges::min_element(units, {}, [&](auto& unit) { return key(*unit); })};
}

UnitList PickRandom(const UnitList& units) {
    auto index = std::size_t(Random::battle.Range(0, int(units.size())));  // drawn even for an empty list
    return units.empty() ? UnitList() : UnitList{units[index]};
}

UnitList PickRandom(const UnitList& units, float count) {
    UnitList picked;
    for (int i = 0; !units.empty() && float(i) < count; ++i) picked.push_back(PickRandom(units).front());
    return picked;
}

// A rebel with no other target in range attacks the nearest unit of its own camp, or else of the other one.
UnitList NearestForRebel(BattleUnitBase& caster, bool excludeCaster) {
    auto& service = *Game::BattleUnitManager;
    for (auto* camp : {service.GetFriendCamp(caster.campInfo, false).get(), service.GetEnemyCamp(caster.campInfo, false).get()}) {
        auto units = camp->Units();
        if (excludeCaster) std::erase(units, UnitRef(&caster));
        if (!units.empty()) return LowestBy(units, [&](auto& unit) { return Distance(unit.Position(), caster.Position()); });
    }
    return {};
}

UnitList SearchInRange(BattleUnitBase& caster, const SkillData& skill, Side side) {
    bool friendly = side == Side::Friends;
    auto& service = *Game::BattleUnitManager;
    auto& camp = friendly ? service.GetFriendCamp(caster.campInfo, caster.IsRebellion())
                          : service.GetEnemyCamp(caster.campInfo, caster.IsRebellion());
    float radius = skill.InvokeRange;
    if (caster.BuffControllerSystem) radius += caster.BuffControllerSystem->ExtraSkillRange(skill.SkillGroup);

    UnitList units = camp->SearchBattleUnitsWithSphere(caster.Position(), radius, friendly);
    std::erase_if(units, [](auto& unit) { return !IsInBattle(unit) || !unit->IsActive(); });
    if (units.empty()) {
        if (friendly) return {&caster};
        return caster.AttackTarget ? UnitList{caster.AttackTarget} : UnitList();
    }
    if (!caster.IsRebellion()) return units;

    bool isDamaging = skill.DamageMultiplier > 0;
    if (isDamaging) std::erase(units, UnitRef(&caster));
    return units.empty() ? NearestForRebel(caster, isDamaging) : units;
}

UnitList SelectByMethod(BattleUnitBase& caster, const SkillData& skill) {
    auto friends = [&] { return SearchInRange(caster, skill, Side::Friends); };
    auto enemies = [&] { return SearchInRange(caster, skill, Side::Enemies); };
    auto hpPercent = [](const BattleUnitBase& unit) { return unit.HpInfo().HpPercent; };
    using enum ESkillTargetMethod;
    switch (skill.SkillTargetMethod) {
        case AttackTarget: return caster.IsRebellion() ? PickRandom(enemies()) : UnitList{caster.AttackTarget};
        case Self: return {&caster};
        case RandomEnemy: return PickRandom(enemies());
        case HighestAttackEnemy: return LowestBy(enemies(), [](auto& unit) { return -unit.FinalStats().Combat; });
        case LowestHPPercentFriend: return LowestBy(friends(), hpPercent);
        case RandomFriend: return PickRandom(friends());
        case LowestHPPercentEnemy: return LowestBy(enemies(), hpPercent);
        case EnemyInRange: return enemies();
        case FriendInRange: return friends();
        case RandomMultiEnemy: return PickRandom(enemies(), skill.HitCount);
        case RandomMultiFriend: return PickRandom(friends(), skill.HitCount);
    }
    throw std::runtime_error(Format("未定義的技能對象: {0}", skill.SkillTargetMethod));  // unknown skill target
}

}  // namespace

UnitList GetSkillTargetList(BattleUnitBase& caster, const SkillData& skill) {
    auto targets = SelectByMethod(caster, skill);
    std::erase_if(targets, [](auto& unit) { return !unit || !unit->IsActive(); });
    return targets;
}

}  // namespace game
