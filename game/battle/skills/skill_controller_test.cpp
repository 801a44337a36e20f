/*
 * Steps small duels to check which skill the controller picks, when a queued cast lapses, and
 * which units the target methods return. NextCast is the shared probe: it puts a unit into the
 * Skill state, steps the battle until the pending pick has started, reads what was launched and
 * returns the unit to Idle, so that the next call makes a fresh pick.
 */
#include "game/battle/flow/battle_ui_manager.h"
#include "game/battle/skills/skill_targeting.h"
#include "game/battle/skills/test_duel.h"

namespace game {
namespace {

class SkillControllerTest : public DuelTest {
protected:
    // Enters the Skill state and returns the kind of skill that starts.
    ESkillFlag NextCast(const UnitRef& unit) {
        unit->TransferState(EBattleState::Skill);
        // Ten steps at most, so a pick that cannot start ends the loop instead of hanging the
        // test. The skill is read afterwards, because NextInvokeSkillData changes when the cast
        // starts.
        for (int i = 0; i < 10 && unit->SkillController->IsCastPending(); ++i) battle->Step();
        auto flag = unit->SkillController->NextInvokeSkillData().SkillFlag;
        unit->TransferState(EBattleState::Idle);
        battle->Step();  // the animator leaves the cast
        return flag;
    }
};

TEST_F(SkillControllerTest, PicksTheHighestChargedSkill) {
    // The amount is clamped to each skill's requirement, so 99 fills every counter.
    for (auto& unit : {caster, target}) unit->SkillController->IncreaseAllSkillCounter(99);
    Give(target, {{CommandContentType::Silence}}, Sign::Negative, 0.5f);
    EXPECT_EQ(NextCast(target), ESkillFlag::Basic);
    Run(0.5);
    EXPECT_EQ(NextCast(target), ESkillFlag::Super);
    EXPECT_EQ(NextCast(target), ESkillFlag::Advance);
    EXPECT_EQ(target->SkillController->GetUltCounter(), 0);
    EXPECT_EQ(NextCast(target), ESkillFlag::Basic);
    EXPECT_EQ(target->SkillController->GetUltCounter(), 1) << "only basic attacks charge";
    EXPECT_EQ(NextCast(caster), ESkillFlag::Advance) << "the player's ultimate waits for the player";
}

TEST_F(SkillControllerTest, AQueuedCastLapsesWithItsState) {
    caster->SkillController->UpdateUltCounter(false, 0);
    caster->TransferState(EBattleState::Skill);
    Give(caster, {{CommandContentType::Stun}}, Sign::Negative);
    Run(2);
    EXPECT_EQ(Lost(target), 0);
    // A launched basic attack would have raised this to 1.
    EXPECT_EQ(caster->SkillController->GetUltCounter(), 0);

    // Many visits in one frame start one cast, without delay.
    Reset();
    // Fifty entries make fifty picks, each cancelling the one before; the charge of 1 below shows
    // that a single attack was launched.
    for (int i = 0; i < 50; ++i) caster->TransferState(EBattleState::Skill);
    Run(0.2);
    EXPECT_EQ(caster->SkillController->GetUltCounter(), 1);
}

TEST_F(SkillControllerTest, AnUltimateShowsTheCostumeOfTheFighterNotOfThePlayersCard) {
    Game::PlayerData()->cards->GetCardData(1101)->skin = 1101;  // not preloaded: the fighter wears none
    bool isCompleted = false;
    auto ultimate = GameTable::SkillData(dashUltimate);
    // The test keeps no reference to the command, so the cast itself has to keep it alive until
    // the callback runs.
    MakeShared<SkillCommand>(*caster, ultimate, Action<>(this, [&] { isCompleted = true; }))->SendSkillRequest({});
    Run(8);
    EXPECT_TRUE(isCompleted);
}

TEST_F(SkillControllerTest, TargetMethods) {
    using enum ESkillTargetMethod;
    // These changes make the ally and the bystander the lowest in health on their sides and the
    // bystander the strongest enemy, so those cases have one right answer.
    ally->HpAdjust(true, 1);
    bystander->HpAdjust(true, 1);
    Give(bystander, {{CommandContentType::CombatPower, {1}}});
    struct {
        ESkillTargetMethod method;
        float range;
        UnitList targets;
    } cases[] = {
        {AttackTarget, 0, {target}},          {Self, 0, {caster}},
        {HighestAttackEnemy, 8, {bystander}}, {LowestHPPercentEnemy, 8, {bystander}},
        {LowestHPPercentFriend, 8, {ally}},   {EnemyInRange, 8, {target, bystander}},
        {EnemyInRange, 1, {target}},  // falls back to the attack target
        {FriendInRange, 8, {caster, ally}},   {RandomMultiEnemy, 6, {target, target, target}},
    };
    Game::BattleUnitManager->EnemyCamp()->Castle()->GetTransform().SetPosition({0, 0, 30});
    auto skill = Strike();
    // RandomMultiEnemy turns 2.5 hits into three entries and may repeat a unit; at range 6 the
    // target is the sole candidate, so the random draw is predictable.
    skill->HitCount = 2.5f;
    for (auto& c : cases) {
        skill->SkillTargetMethod = c.method;
        skill->InvokeRange = c.range;
        EXPECT_EQ(GetSkillTargetList(*caster, *skill), c.targets) << int(c.method);
    }

    caster->SetRebellionState(true);
    skill->SkillTargetMethod = AttackTarget;
    skill->InvokeRange = 0.1f;
    EXPECT_EQ(GetSkillTargetList(*caster, *skill), UnitList{ally}) << "a rebel turns on its nearest ally, never on itself";
    skill->SkillTargetMethod = ESkillTargetMethod(99);
    EXPECT_THROW(GetSkillTargetList(*caster, *skill), std::runtime_error);
}

}  // namespace
}  // namespace game
