#include "game/battle/skills/test_duel.h"

namespace game {
namespace {

using SkillOutputTest = DuelTest;
using enum CommandContentType;

TEST_F(SkillOutputTest, DamageFormula) {
    constexpr float stun = float(Stun), silence = float(Silence), hero = float(ERace::Hero);
    struct {
        const char* what;
        TestCommands onCaster, onTarget;
        int output;
        bool critical = false, hit = true;
    } cases[] = {
        {"plain", {}, {}, 100},
        {"output and taken multiply", {{DamageOutput, {0.5f}}}, {{DamageTaken, {0.25f}}}, 188},
        {"taken is floored", {}, {{DamageTaken, {-0.9f}}}, 40},
        {"output is not floored", {{DamageOutput, {-1.5f}}}, {}, -50},
        {"by race", {{DamageOutputByType, {1, 0.5f, hero}}}, {{DamageOutputByType, {2, 1, hero}}}, 300},
        {"by another race", {{DamageOutputByType, {1, 0.5f, 3}}}, {}, 100},
        {"by a negative command", {{ConditionalBonusRate, {1, 0.5f, 0, silence}}}, {{Silence}}, 150},
        {"by a positive command", {{ConditionalBonusRate, {1, 0.5f, 1, silence}}}, {{Silence}}, 100},
        {"critical", {{CriticalHit, {1, 0.5f}}}, {{DamageTaken, {0, 0, 1}}}, 300, true},
        {"a critical scale below 1", {{CriticalHit, {1, -0.7f}}}, {}, 100, true},
        {"critical at high HP", {{CriticalHit, {0, 0, 0, 0.9f}}}, {}, 150, true},
        {"critical only at low HP", {{CriticalHit, {0, 0, 0.5f}}}, {}, 100},
        {"critical by condition", {{ConditionalTrigger, {silence, 1}}}, {{Silence}}, 150, true},
        {"condition not met", {{ConditionalTrigger, {stun, 1}}}, {{Silence}}, 100},
        {"immune to criticals", {{CriticalHit, {1}}}, {{ImmuneEffect, {0, 2}}}, 100},
        {"dodged", {}, {{DodgeRate, {1}}}, 0, false, false},
        {"hit chance offsets dodging", {{HitChance, {1}}}, {{DodgeRate, {1}}}, 100},
        {"forced hit", {{ConditionalTrigger, {0, 0, 1}}}, {{DodgeRate, {1}}}, 100},
        {"must-dodge beats a forced hit", {{ConditionalTrigger, {0, 0, 1}}}, {{DodgeRate, {0, 1}}}, 0, false, false},
        {"weakness", {{Silence}}, {{ConditionalWeakness, {0, 1}}}, 150, true},
        {"immune", {}, {{ImmuneEffect, {0, 1}}}, 0},
        {"invincible", {}, {{ConditionalInvincible, {float(EWeapon::Magic)}}}, 0},
        {"invincible to other weapons", {}, {{ConditionalInvincible, {float(EWeapon::Normal)}}}, 100},
        {"shield", {}, {{DamageCutShield, {0.25f, 1}}}, 75},
    };
    for (auto& c : cases) {
        Reset();
        Give(caster, c.onCaster);
        Give(target, c.onTarget, Sign::Negative);
        auto result = SkillOutputResult::ResolveHit(caster.get(), target.get(), *Strike(), 1);
        EXPECT_EQ(result.Output, c.output) << c.what;
        EXPECT_EQ(result.CriticalHit, c.critical) << c.what;
        EXPECT_EQ(result.IsHitted, c.hit) << c.what;
    }
}

TEST_F(SkillOutputTest, WeaponAdvantage) {
    using enum EWeapon;
    struct {
        EWeapon attacker, defender;
        float counterTaken;
        int output;
    } cases[] = {{Melee, Ranged, 0, 130}, {Ranged, Magic, 0, 130}, {Magic, Melee, 0, 130},
                 {Ranged, Melee, 0, 100}, {Normal, Magic, 0, 100}, {Melee, Ranged, -0.5f, 100}};
    for (auto& c : cases) {
        Reset();
        SetWeapon(caster, c.attacker);
        SetWeapon(target, c.defender);
        Give(target, {{CounterTaken, {c.counterTaken}}});
        auto result = SkillOutputResult::ResolveHit(caster.get(), target.get(), *Strike(), 1);
        EXPECT_EQ(result.Output, c.output) << int(c.attacker) << " against " << int(c.defender);
        EXPECT_EQ(result.IsCounter, c.output > 100);
    }
}

TEST_F(SkillOutputTest, HealsAlwaysLandAndRoundUp) {
    auto heal = Strike(0);
    heal->HealMultiplier = 1;
    Give(caster, {{CriticalHit, {1}}, {HealMultiplier, {0.5f, 0}}});
    Give(ally, {{DodgeRate, {0, 1}}, {ImmuneEffect, {0, 1}}, {HealMultiplier, {0, 0.5f}}});
    auto result = SkillOutputResult::ResolveHit(caster.get(), ally.get(), *heal, 0.5f);
    EXPECT_FALSE(result.DamageType || result.CriticalHit);
    EXPECT_EQ(result.Output, 113);
    EXPECT_FALSE(SkillOutputResult(nullptr, ally.get(), *heal, 1).IsHitted);
}

TEST_F(SkillOutputTest, SideEffectsOnTheCaster) {
    constexpr float bolt = boltSkill;
    struct {
        const char* what;
        TestCommands onCaster, onTarget;
        float change;
    } cases[] = {
        {"life steal", {{LifeSteal, {0.125f}}}, {}, 13},
        {"life steal of another skill group", {{LifeSteal, {0.125f, 7}}}, {}, 0},
        {"life steal without healing", {{LifeSteal, {0.125f}}, {HealMultiplier, {0, -1.5f}}}, {}, 0},
        {"life steal by command", {{LifeSteal, {0.5f, 0, float(Silence), 1}}}, {{Silence}}, 50},
        {"life steal by a negative command", {{LifeSteal, {0.5f, 0, float(Silence), 2}}}, {{Silence}}, 0},
        {"healing on a critical hit", {{CriticalHit, {1}}, {GetHpWhileCrit, {0.03125f}}}, {}, 313},
        {"reflection ignores damage taken", {}, {{CounterStrike, {0.5f}}, {DamageTaken, {1}}}, -50},
        {"a divisor of 0 counts as 1", {}, {{CounterStrike, {0.5f}}, {DamageTaken, {-1}}}, -20},
        {"negative reflection heals", {}, {{CounterStrike, {-0.5f}}, {Knockup, {0, 1}}}, 50},
        {"locked", {}, {{CounterStrike, {0.5f, bolt}}, {Knockup, {0, 1}}}, 0},
        {"a miss is struck back", {}, {{CounterStrike, {0, bolt}}, {DodgeRate, {0, 1}}}, -100},
        {"not while stunned", {}, {{CounterStrike, {0, bolt}}, {Stun}}, 0},
    };
    for (auto& c : cases) {
        Reset();
        caster->HpInfo().FillHpToMax(5000);
        Give(caster, c.onCaster);
        Give(target, c.onTarget);
        Hit(target);
        EXPECT_EQ(caster->HpInfo().Hp - 5000, c.change) << c.what;
    }
}

TEST_F(SkillOutputTest, TransfersShareTheUnreducedHit) {
    for (float reduction : {0.f, 0.5f}) {
        int skill = AddSkill(AddBuff({{DamageTransfer, {0.25f, reduction}}}), 9);
        target->BuffControllerSystem->AddBaseBuffBySkill(bystander.get(), skill, /*isActiveSkill=*/true,
                                                         /*forceRemainDuration=*/false);
    }
    Hit(target);
    EXPECT_EQ(Lost(target), 50);
    EXPECT_EQ(Lost(bystander), 25 + 12);
}

TEST_F(SkillOutputTest, HitsUseUpShieldsAndBuildAnger) {
    Give(target, {{DamageCutShield, {0.5f, 2}}, {PowerUpWhileHurted, {1, 150, 0.5f}, CommandTriggerType::BeAttacked}});
    for (int i = 0; i < 2; ++i) Hit(target);  // the first hit only arms the anger
    EXPECT_EQ(Lost(target), 100);
    EXPECT_EQ(target->FinalStats().Combat, 1000);
    Hit(target);
    EXPECT_EQ(Lost(target), 200);
    EXPECT_EQ(target->FinalStats().Combat, 1500);
}

}  // namespace
}  // namespace game
