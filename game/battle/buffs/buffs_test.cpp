/*
 * Runs buffs through a staged duel: a test gives commands to units, advances the clock with Run,
 * and checks stats, states, HP or the number of buffs. Give returns a skill id, and GiveAgain
 * applies that same skill again, which refreshes the buff instead of adding another. Tests that
 * loop over cases on the duel's units call Reset first, so that no buff leaks into the next case.
 * The last test needs no units and checks a bit mask alone.
 */
#include "game/battle/buffs/buff_actions.h"
#include "game/battle/effects/battle_resource_library.h"
#include "game/battle/skills/test_duel.h"
#include "runtime/navigation/nav_agent.h"

namespace game {
namespace {

using BuffTest = DuelTest;
using enum CommandContentType;
using Trigger = CommandTriggerType;

// Each row gives the value after one application and after three. With 0.25 per application and a
// cap of 0.5, three applications would make 0.75 but stop at 0.5. The combat row likewise stops at
// 25 instead of 30. The fractions used are exact in binary, so plain equality is enough.
TEST_F(BuffTest, ValuesSetStackAndCap) {
    struct {
        TestCommand command;
        float IBuff::* value;
        float once, thrice;
    } cases[] = {
        {{MoveSpeed, {0.25f, 0}}, &IBuff::MoveSpeedBuff, 0.25f, 0.25f},
        {{MoveSpeed, {0.25f, 1}}, &IBuff::MoveSpeedBuff, 0.25f, 0.75f},
        {{MoveSpeed, {0.25f, 2}}, &IBuff::MoveSpeedBuff, 0, 0},
        {{AttackSpeed, {0.25f, 1, 0.5f}}, &IBuff::AttackDurationBuff, 0.25f, 0.5f},
        {{AttackSpeed, {0.25f, 0, 0, 0.5f}}, &IBuff::AttackDurationBuff, 0, 0},  // only at half HP or less
        {{DamageOutput, {0.25f, 0, 3}}, &IBuff::DamageOutputBuff, 1, 1},         // four units
        {{DamageOutput, {0.25f, 0, 3, 0.5f}}, &IBuff::DamageOutputBuff, 0.5f, 0.5f},
        {{CombatPower, {0, 10, 1, 0, 25}}, &IBuff::CombatBuff, 10, 25},
        {{CombatPower, {0.25f, 0, 0, 1}}, &IBuff::CombatScaleBuff, 0.5f, 0.5f},
        {{CriticalHit, {0, 0.25f, 0, 0, 0, 1}}, &IBuff::CriticalScaleBuff, 0.25f, 0.75f},
        {{MaxHpAdjust, {0, 500}}, &IBuff::HpBuff, 500, 500},
        {{CounterOutput, {0.25f, 1}}, &IBuff::DamageCounterOutputBuff, 0.25f, 0.75f},
    };
    for (auto& c : cases) {
        Reset();
        int skill = Give(target, {c.command});
        EXPECT_EQ(target->FinalStats().Buff.*c.value, c.once) << &c - cases;
        for (int i = 0; i < 2; ++i) GiveAgain(target, skill);
        EXPECT_EQ(target->FinalStats().Buff.*c.value, c.thrice) << &c - cases;
        // One buff must remain, which proves that the tripled values come from a command that
        // stacks and not from three buffs summed.
        EXPECT_EQ(BuffCount(target), 1u);
    }
}

// A buff of 1 second is refreshed at 0.5, so it must end at 1.5. The state is checked at 1.4,
// where it would be gone without the refresh, and again at 1.6.
TEST_F(BuffTest, StatesLastAsLongAsTheirCommand) {
    struct {
        TestCommand command;
        bool (*holds)(BattleUnitBase&);
    } cases[] = {
        {{Stun}, [](auto& unit) { return unit.Condition() == EStatusCondition::Stun; }},
        {{Knockup, {0, 0, 15}}, [](auto& unit) { return unit.Condition() == EStatusCondition::KnockUp; }},
        {{Root, {1}}, [](auto& unit) { return !unit.NavMeshAgent->updatePosition; }},
        {{Camouflage}, [](auto& unit) { return !unit.IsTargetable(); }},
        {{Rebellion}, [](auto& unit) { return unit.IsRebellion(); }},
        {{Taunt, {1}}, [](auto& unit) { return unit.IsTaunted(); }},
        {{Banishing}, [](auto& unit) { return !unit.IsActive(); }},
        {{Polymorph, {beastUnit}}, [](auto& unit) { return unit.IsPolymorphUnActable(); }},
        {{Polymorph, {beastUnit, 1}}, [](auto& unit) { return unit.UnitData()->Index == beastUnit; }},
        {{DamageCutShield, {0.5f, 99}}, [](auto& unit) { return unit.BuffControllerSystem->BuffCache().DamageCutTimes > 0; }},
    };
    for (auto& c : cases) {
        SCOPED_TRACE(Format("{0}", c.command.content));
        Reset();
        int skill = Give(target, {c.command}, Sign::Negative, 1);
        Run(0.5);
        GiveAgain(target, skill);
        Run(0.9);
        EXPECT_TRUE(c.holds(*target));
        Run(0.2);
        EXPECT_FALSE(c.holds(*target));
        // Checked for all rows and not just Root, because any state that stops the agent from
        // moving the unit has to hand control back when it ends.
        EXPECT_TRUE(target->NavMeshAgent->updatePosition);
    }
}

// The root ends halfway through the run. An agent that then took up its old destination, or jumped
// to where it had got to meanwhile, would change the position.
TEST_F(BuffTest, AUnitStaysWhereItIsWhenARootEnds) {
    auto position = target->Position();
    target->NavMeshAgent->SetDestination({});  // left by a chase
    Give(target, {{Root, {1}}}, Sign::Negative, 0.5f);
    Run(1);
    EXPECT_EQ(target->Position(), position);
}

// The target's two stuns end at 1 and 2 seconds, and the first to end must not free it. The
// bystander's tenacities multiply to 0.5 × 1.5 = 0.75, with -1 ignored, so its stun of 2 seconds
// lasts 1.5. At 1.6 seconds only the bystander can act.
TEST_F(BuffTest, OverlappingStunsAndTenacity) {
    Give(target, {{Stun}}, Sign::Negative, 1);
    Give(target, {{Stun}}, Sign::Negative, 2);
    for (float tenacity : {-0.5f, 0.5f, -1.f}) Give(bystander, {{ConditionalTenacity, {0, tenacity, float(Stun)}}});
    // Comes after the tenacity buffs, because a command's duration is worked out when it is
    // applied.
    Give(bystander, {{Stun}}, Sign::Negative, 2);
    Run(1.4);
    EXPECT_FALSE(target->IsActable() || bystander->IsActable());
    Run(0.2);
    EXPECT_FALSE(target->IsActable());
    EXPECT_TRUE(bystander->IsActable());
    Run(0.5);
    EXPECT_TRUE(target->IsActable());
}

// The other state ends at 0.5 seconds while the stun runs until 1. Its cleanup must not take the
// unit out of the Condition state, which is checked at 0.7 and again at 1.4.
TEST_F(BuffTest, StunOutlastsTauntAndCamouflage) {
    for (auto other : {Taunt, Camouflage}) {
        Reset();
        Give(target, {{other, {1}}}, Sign::Negative, 0.5);
        Give(target, {{Stun}}, Sign::Negative, 1);
        Run(0.7);
        EXPECT_TRUE(target->IsInState(EBattleState::Condition)) << int(other);
        Run(0.7);
        EXPECT_FALSE(target->IsInState(EBattleState::Condition)) << int(other);
    }
}

// The instant case loses 1250 + 50, where 1250 is 0.125 of 10,000 HP. The healing multiplier turns
// 100 into 150.
TEST_F(BuffTest, HpChanges) {
    struct {
        const char* what;
        TestCommands commands;
        float change;
    } cases[] = {
        {"instant", {{HpAdjust, {-0.125f, -50}}}, -1300},
        {"at 2 and 4 of 5 seconds", {{HpAdjust, {0, 100, 2}}}, 200},
        {"scaled by healing taken", {{HealMultiplier, {0, 0.5f}}, {HpAdjust, {0, 100}}}, 150},
        {"invincible", {{ConditionalInvincible, {4}}, {HpAdjust, {0, -100}}}, 0},
        {"by the source's combat", {{DOT, {0.5f, 2}}}, -100},
    };
    for (auto& c : cases) {
        Reset();
        // Starting at 5000 leaves room for both healing and damage, so neither end of the HP range
        // hides a change.
        target->HpInfo().FillHpToMax(5000);
        Give(target, c.commands, Sign::Positive, 5);
        // Runs past the 5 seconds of the buff, so a tick that wrongly came at 6 seconds would show
        // up in the total.
        Run(7);
        EXPECT_EQ(target->HpInfo().Hp - 5000, c.change) << c.what;
    }
}

// Covers immunity to a whole negative buff, immunity to one command type, and removal by type or
// by sign. In the second part the Stun is refused while the Silence of the same buff still takes
// hold.
TEST_F(BuffTest, ImmunityAndRemoval) {
    Give(target, {{ImmuneEffect, {1}}});
    Give(target, {{Silence}}, Sign::Negative);
    EXPECT_EQ(BuffCount(target), 1u);

    Reset();
    Give(target, {{ImmuneEffect, {0, 0, float(Stun)}}});
    Give(target, {{Stun}, {Silence}}, Sign::Negative);
    EXPECT_TRUE(target->IsActable());
    EXPECT_TRUE(target->BuffControllerSystem->IsCommandActive(Silence));

    Reset();
    auto& buffs = *target->BuffControllerSystem;
    Give(target, {{Stun}}, Sign::Negative);
    Give(target, {{Silence}, {MoveSpeed, {-0.5f}}}, Sign::Negative);
    buffs.AddBaseBuffBySkill(nullptr, AddSkill(AddBuff({{HitChance}}, Sign::Negative), 9), /*isActiveSkill=*/false,
                             /*forceRemainDuration=*/false);  // passive
    buffs.RemoveBuffByCommand(/*removePositive=*/false, /*removeNegative=*/false, {Stun});
    EXPECT_TRUE(target->IsActable());
    Give(target, {{Stun}, {MoveSpeed, {-0.5f}}}, Sign::Negative, 0.5);
    buffs.RemoveBuffByCommand(/*removePositive=*/false, /*removeNegative=*/false, {Stun});
    EXPECT_TRUE(target->IsActable());
    Run(0.6);
    buffs.RemoveBuffByCommand(/*removePositive=*/false, /*removeNegative=*/false, {Silence});
    // What remains is the passive and the buff that lost its Silence but keeps its slowdown. The
    // first Stun buff had no other command, and the second ran out at 0.5 seconds.
    EXPECT_EQ(BuffCount(target), 2u);
    EXPECT_FALSE(buffs.IsCommandActive(Silence));
    // Removes the remaining negative buff and its slowdown, but the passive stays although it is
    // negative too.
    Give(target, {{RemoveEffect, {1}}});
    EXPECT_EQ(target->FinalStats().Buff.MoveSpeedBuff, 0);
    EXPECT_TRUE(buffs.IsCommandActive(HitChance));
}

TEST_F(BuffTest, TriggersReachTheirUnits) {
    using enum CommandTargetType;
    // The order is caster, ally, target, bystander, and the expected lists below follow it.
    auto speeds = [&] {
        std::vector<float> all;
        for (auto& unit : {caster, ally, target, bystander}) all.push_back(unit->FinalStats().Buff.MoveSpeedBuff);
        return all;
    };
    struct {
        Trigger trigger;
        CommandTargetType rule;
        float probability;
        std::vector<float> speeds;
    } cases[] = {
        {Trigger::Attack, Owner, 1, {1, 0, 0, 0}},
        {Trigger::Attack, Owner, 0, {0, 0, 0, 0}},
        {Trigger::BeAttacked, Owner, 1, {0, 0, 0, 0}},
        {Trigger::Attack, They, 1, {0, 0, 1, 0}},
        {Trigger::Attack, AllFriendsOfOwner, 1, {1, 1, 0, 0}},
        {Trigger::EverySeconds, AllEnemiesOfOwner, 1, {0, 0, 1, 1}},
    };
    for (auto& c : cases) {
        Reset();
        Give(caster, {{MoveSpeed, {1}, c.trigger, c.rule, c.probability}});
        Hit(target);
        // Longer than one second, so that the EverySeconds aura has fired by the time the speeds
        // are read.
        Run(1.1);
        EXPECT_EQ(speeds(), c.speeds) << &c - cases;
    }
    EXPECT_TRUE(target->BuffControllerSystem->BuffList().at(0)->IsPositive) << "an aura keeps its sign";
    // Relies on the loop's last case, whose aura is still on the target because no Reset follows
    // it.
    caster->Kill();
    EXPECT_EQ(BuffCount(target), 0u) << "and ends with its owner";
}

// The four speed buffs come from the caster's Kill, AnyUnitDead and EnemyDead triggers and the
// bystander's AllieDead trigger, hence the sum of 4. The other commands check that neither healing
// nor a state revives the dead unit or keeps its body from being removed.
TEST_F(BuffTest, AKillReachesTheDeadUnit) {
    for (auto trigger : {Trigger::Kill, Trigger::AnyUnitDead, Trigger::EnemyDead})
        Give(caster, {{MoveSpeed, {1}, trigger, CommandTargetType::They}});
    Give(bystander, {{MoveSpeed, {1}, Trigger::AllieDead, CommandTargetType::They}});
    for (auto content : {Stun, Knockup, Root, Camouflage, Rebellion, Taunt, Polymorph, MaxHpAdjust, HpAdjust, DOT, Banishing})
        Give(caster, {{content, {content == Polymorph ? float(beastUnit) : 1.f, 1}, Trigger::Kill, CommandTargetType::They}},
             Sign::Negative);
    Hit(target, Strike(1000));
    EXPECT_EQ(target->FinalStats().Buff.MoveSpeedBuff, 4);
    EXPECT_EQ(target->HpInfo().Hp, 0);
    Run(10);
    EXPECT_FALSE(target) << "the body is removed as usual";
}

// If a heal set off OnDamaged again, the calls would nest without end. The hit takes 100 and each
// of the three refreshes heals 10, a net loss of 70.
TEST_F(BuffTest, HealingWhenDamagedDoesNotRecurse) {
    Give(target, {{HpAdjust, {0, 10}, Trigger::OnDamaged}});
    Hit(target);
    EXPECT_EQ(Lost(target), 100 - 3 * 10) << "a hit refreshes the HP three times";
}

TEST_F(BuffTest, DeathCommands) {
    int silence = AddBuff({{Silence}});
    Give(target, {{Explosion, {0.125f, 6, float(silence), 5}, Trigger::BeKilled}, {Summon, {spiritUnit}, Trigger::BeKilled}});
    Hit(target, Strike(1000));
    EXPECT_TRUE(target->ExcludeBattle);
    EXPECT_EQ(Lost(caster), 1250);
    EXPECT_EQ(Lost(ally), 0) << "out of range";
    EXPECT_EQ(caster->BuffControllerSystem->BuffIdList(), std::vector{silence});
    Run(0.1);
    // A camp appends units as it registers them, so the summoned one is the last.
    EXPECT_EQ(Game::BattleUnitManager->EnemyCamp()->Units().back()->UnitData()->Index, spiritUnit);
}

TEST_F(BuffTest, OneOffActions) {
    Give(target, {{KnockBack, {15, 2}}});
    EXPECT_NEAR(target->Position().z, 5, 0.01);

    int silence = AddBuff({{Silence}});
    // With no mark on the target the trigger does nothing. Once mark 7 is there, the same command
    // applies the silence and uses the mark up.
    Give(target, {{MarkTrigger, {7, float(silence), 0, 0, 0, 5}}});
    EXPECT_FALSE(target->BuffControllerSystem->IsCommandActive(Silence));
    Give(target, {{Mark, {7}}});
    Give(target, {{MarkTrigger, {7, float(silence), 0, 0, 0, 5}}});
    EXPECT_TRUE(target->BuffControllerSystem->IsCommandActive(Silence));
    EXPECT_FALSE(target->BuffControllerSystem->IsCommandActive(Mark));

    Reset();
    Give(caster, {{TriggerSkill, {float(AddSkill(silence, 5))}}});
    EXPECT_EQ(target->BuffControllerSystem->BuffIdList(), std::vector{silence});

    caster->SkillController->UpdateUltCounter(false, 2);
    // The counter stops at zero between the two commands: 2 - 5 gives 0, then + 3 gives 3. Without
    // that floor the result would be 0.
    Give(caster, {{AdjustUltCounter, {-5}}, {AdjustUltCounter, {3}}});
    EXPECT_EQ(caster->SkillController->GetUltCounter(), 3);

    // The target is a hero, so the Undead condition must spare it and the Hero condition must kill
    // it.
    Give(caster, {{ConditionalInstantKill, {0, float(ERace::Undead)}, Trigger::Attack}});
    Hit(target);
    EXPECT_FALSE(target->ExcludeBattle);
    Give(caster, {{ConditionalInstantKill, {0, float(ERace::Hero)}, Trigger::Attack}});
    Hit(target);
    EXPECT_TRUE(target->ExcludeBattle);
}

// Of 6.5 seconds 3 are suspended, which leaves 3.5, and the battle timer reads 3. The buff clock
// runs on, so buffs still expire on time.
TEST_F(BuffTest, SuspendTimeHoldsOnlyTheCountdown) {
    Give(caster, {{SuspendTime, {3}}});
    Run(6.5);
    EXPECT_EQ(Game::BattleUnitManager->BattleTimer()->ExecutionTime().TotalSeconds(), 3);
    EXPECT_NEAR(BattleBuffManager::Now(), 6.5, 0.1);
}

// Only the four leading binary digits count, and the lowest of those stands for size 1. For
// example, 19 is 10011, its leading digits are 1001, and they select sizes 1 and 4.
TEST(BodySizeMask, ReadsTheFourLeadingBits) {
    auto sizes = [](int mask) {
        std::string selected;
        for (int size = 1; size <= 4; ++size) selected += BodySizeMaskSelects(mask, EBodySize(size)) ? 'x' : '-';
        return selected;
    };
    for (auto [mask, expected] : {std::pair(0, "----"), {1, "x---"}, {6, "-xx-"}, {15, "xxxx"}, {16, "---x"}, {19, "x--x"}})
        EXPECT_EQ(sizes(mask), expected) << mask;
}

}  // namespace
}  // namespace game
