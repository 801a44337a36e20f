#include "placeholders/effects/effect_plans.h"

#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/battle/buff_table.h"
#include "game/tables/battle/skill_table.h"
#include "game/tables/game_table.h"
#include "placeholders/figures/appearance.h"

namespace rt::models {
namespace {

using namespace game;

constexpr Color goldLight = Color::Hex(0xFFC83C), healLight = Color::Hex(0x4CF0A0), fireLight = Color::Hex(0xFF7A1E);
constexpr Color iceLight = Color::Hex(0x4CC4FF), curseLight = Color::Hex(0xB45CFF), enemyLight = Color::Hex(0xFF5848);

// The color of a unit's magic: its cloth, at full brightness.
Color AccentOf(const Appearance& appearance) {
    if (appearance.body == FigureBody::Spark || appearance.body == FigureBody::Dragon || appearance.body == FigureBody::Golem)
        return fireLight;
    if (appearance.body == FigureBody::Imp) return curseLight;
    if (appearance.body != FigureBody::Hero) return goldLight;
    Rgb cloth = ToRgb(appearance.cloth);
    return ToColor(cloth / std::max({cloth.x, cloth.y, cloth.z, .01f}));
}

std::optional<Appearance> CasterOf(const SkillData& skill) {
    if (!GameTable::BattleUnit) return {};
    for (auto& [id, unit] : GameTable::BattleUnit->DataMap)
        if (std::ranges::count(unit->SkillIndices(), skill.Index)) return UnitAppearance(*unit);
    return {};
}

std::optional<EffectPlan> PlanSkillEffect(const std::string& address, const SkillData& skill) {
    if (address != skill.InvokeVfxId && address != skill.AreaVfxId && address != skill.ApplyVfxId && address != skill.ExtraVfxId)
        return {};
    auto caster = CasterOf(skill);
    bool heals = skill.HealMultiplier > 0, basic = skill.SkillFlag == ESkillFlag::Basic;
    Color color = heals ? healLight : caster ? AccentOf(*caster) : goldLight;
    float scale = skill.SkillFlag == ESkillFlag::Super         ? 1.4f
                  : !basic                                     ? 1.1f
                  : caster && caster->body != FigureBody::Hero ? .65f
                                                               : .8f;
    EffectStyle style;
    if (address == skill.ExtraVfxId) {
        bool arrow = skill.Attribute == ESkillAttribute::Ranged && !(caster && caster->body == FigureBody::Golem);
        style = skill.SkillStyle == ESkillStyle::Dash ? EffectStyle::Trail : arrow ? EffectStyle::Arrow : EffectStyle::Missile;
    } else if (address == skill.InvokeVfxId) {
        style = skill.SkillStyle == ESkillStyle::Linear ? EffectStyle::Beam : basic ? EffectStyle::Muzzle : EffectStyle::Cast;
    } else if (address == skill.AreaVfxId) {
        style = heals ? EffectStyle::Summon : EffectStyle::Explosion;
        scale *= .75f;
    } else {
        bool soldier = caster && caster->body != FigureBody::Hero && caster->scale < 1;
        style = heals                                       ? EffectStyle::Heal
                : soldier && basic                          ? EffectStyle::Scratch
                : skill.Attribute == ESkillAttribute::Melee ? EffectStyle::Slash
                                                            : EffectStyle::Hit;
    }
    // Blue and red circles on the ground mark the sides.
    if (style == EffectStyle::Cast && !heals) color = goldLight;
    return EffectPlan{style, color, scale};
}

EffectPlan PlanBuffEffect(const BuffData& buff) {
    using enum CommandContentType;
    switch (buff.commands[0].commandType) {
        case Stun:
        case Knockup: return {EffectStyle::Stun};
        case DOT: return {EffectStyle::Fire, fireLight};
        case DamageCutShield:
        case ImmuneEffect:
        case ConditionalInvincible: return {EffectStyle::Shield, iceLight};
        case Taunt:
        case Rebellion:
        case Mark: return {EffectStyle::Curse, enemyLight};
        case HpAdjust:
        case HealMultiplier:
        case LifeSteal: return {EffectStyle::Boost, healLight};
        default:
            return buff.IsPositive() ? EffectPlan{EffectStyle::Boost, goldLight} : EffectPlan{EffectStyle::Curse, curseLight};
    }
}

std::optional<EffectPlan> PlanFromTables(const std::string& address) {
    if (!GameTable::Skill || !GameTable::Buff || !GameTable::BattleUnit) return {};
    for (auto& [id, skill] : GameTable::Skill->DataMap)
        if (auto plan = PlanSkillEffect(address, *skill)) return plan;
    for (auto& [id, buff] : GameTable::Buff->DataMap) {
        if (address == buff->EffectName) return PlanBuffEffect(*buff);
        for (auto& command : buff->commands)
            if (address == command.triggerEffect)
                return command.commandType == CommandContentType::Explosion ? EffectPlan{EffectStyle::Explosion, fireLight, .7f}
                       : buff->IsPositive()                                 ? EffectPlan{EffectStyle::Heal, healLight}
                                                                            : EffectPlan{EffectStyle::Hit, curseLight};
    }
    for (auto& [id, unit] : GameTable::BattleUnit->DataMap) {
        if (address == unit->HalfEffect) return EffectPlan{EffectStyle::Fire, fireLight, 2.6f};
        if (address == unit->DeathEffect) return EffectPlan{EffectStyle::Explosion, fireLight, 1.5f};
    }
    return {};
}

// "e_death_" is followed by the camp (1 player, 2 enemy, 3 revival) and the body size.
EffectPlan PlanDeathEffect(std::string_view code) {
    constexpr float scales[] = {.8f, 1.1f, 1.5f, 2.6f};
    Color color = code.starts_with('1') ? iceLight : code.starts_with('2') ? enemyLight : curseLight;
    return {EffectStyle::Death, color, scales[code.size() > 1 ? std::clamp(code[1] - '1', 0, 3) : 0]};
}

// "h011_summon" and "h011_s1_cutscene" take the hero's color.
EffectPlan PlanUnitEffect(std::string_view address, EffectStyle style) {
    auto appearance = AppearanceOfModel(address.substr(0, address.rfind('_')));
    return {style, appearance ? AccentOf(*appearance) : goldLight, appearance && appearance->body != FigureBody::Hero ? .7f : 1};
}

}  // namespace

EffectUse UseOfEffect(std::string_view address) {
    if (address.ends_with("_c")) return EffectUse::Chain;
    bool lettered = address.size() > 2 && address[address.size() - 2] == '_' && address.back() >= 'a';
    bool buff = address.starts_with("e7") && address.size() > 3 && address[2] <= '4';
    return lettered || buff || address.find("_quality_") != address.npos ? EffectUse::Looped : EffectUse::OneShot;
}

std::optional<EffectPlan> PlanEffect(const std::string& address) {
    if (address.starts_with("e_death_")) return PlanDeathEffect(std::string_view(address).substr(8));
    if (address.starts_with("e_summon")) return EffectPlan{EffectStyle::Summon, enemyLight};
    if (address.ends_with("_summon")) return PlanUnitEffect(address, EffectStyle::Summon);
    if (address.ends_with("_cutscene")) return PlanUnitEffect(address, EffectStyle::Ultimate);
    if (address.find("_quality_") != address.npos)
        return EffectPlan{EffectStyle::Sparkle, address.ends_with("_g") ? goldLight : curseLight};
    if (address.size() < 2 || address[0] != 'e' || address[1] < '0' || address[1] > '9') return {};
    bool loops = UseOfEffect(address) != EffectUse::OneShot;
    if (auto plan = PlanFromTables(address); plan && plan->Loops() == loops) return plan;
    if (address == "e70030") return EffectPlan{EffectStyle::Stun};  // a unit that is knocked into the air
    return EffectPlan{loops ? EffectStyle::Boost : EffectStyle::Cast, goldLight};
}

}  // namespace rt::models
