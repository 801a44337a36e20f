/*
 * Casts skills of each tested style in a small duel and checks damage, positions and cleanup.
 * SkillOf builds a skill from a style and an argument string, Cast sends it and counts its
 * completions, and ExpectCleanEnd checks what a finished cast must leave behind. The later tests
 * cover spread, deferred triggers, unusable rows, and casters that die or cast again midway.
 */
#include "game/battle/effects/battle_resource_library.h"
#include "game/battle/skills/test_duel.h"
#include "game/tables/tokens.h"
#include "runtime/navigation/nav_agent.h"

namespace game {
namespace {

class SkillProcessorTest : public DuelTest {
protected:
    static Shared<SkillData> SkillOf(ESkillStyle style, std::string_view arguments, ESkillFlag flag = ESkillFlag::Basic) {
        auto skill = Strike();
        skill->SkillStyle = style;
        skill->SkillFlag = flag;
        skill->SpreadRange = 1;
        skill->InvokeRange = 2.5f;
        // Borrows the effect of an existing skill, so that chains and projectiles have one to
        // show.
        skill->ExtraVfxId = GameTable::SkillData(style == ESkillStyle::Chain ? chainSkill : boltSkill)->ExtraVfxId;
        for (auto token : GetMatchValues(arguments)) skill->SkillArguments.emplace_back(token);
        return skill;
    }
    void Cast(const Shared<SkillData>& skill) {
        completions = 0;
        // The callback counts instead of setting a flag, so a cast that completes twice is
        // noticed.
        command = MakeShared<SkillCommand>(*caster, skill, Action<>(this, [this] { ++completions; }));
        command->SendSkillRequest({});
    }
    // After a cast the clock must run at normal speed again, the agent must move the caster again,
    // and every borrowed effect must be returned.
    void ExpectCleanEnd() {
        EXPECT_EQ(completions, 1);
        EXPECT_EQ(Clock::Scale(), 1);
        EXPECT_TRUE(caster->NavMeshAgent->updatePosition);
        EXPECT_EQ(Game::BattleResourceLibrary->CountEffectsInUse(), 0);
    }

    Shared<SkillCommand> command;
    int completions = 0;
};

// Runs each row as an ordinary cast and as a cut scene. The chain goes from the target to the
// bystander and back, for 100, 75 and 50, so the target loses 150. The ticking beam strikes at
// 0.4, 0.65 and 0.9 s, hence 300.
TEST_F(SkillProcessorTest, EveryStyleStrikesAndCompletesOnce) {
    using enum ESkillStyle;
    Game::BattleUnitManager->EnemyCamp()->Castle()->GetTransform().SetPosition({0, 0, 30});
    struct {
        ESkillStyle style;
        const char* arguments;
        float onTarget, onBystander, casterZ;
        // Defaults to the ordinary damage; only the ticking beam differs, as it strikes once in a
        // cut scene.
        float onTargetInCutScene = onTarget;
    } cases[] = {
        {Basic, "0.2", 100, 0, -3},
        {Shoot, "2, 1", 100, 0, -3},
        {Throw, "1, 1", 100, 0, -3},
        {Fall, "10, 0.5", 100, 0, -3},
        {Linear, "12, 0", 100, 100, -3},
        {Linear, "5.5, 0.25", 300, 0, -3, 100},  // ticks from 0.4 s until the animation ends at 1 s
        {Chain, "2, 1, 25", 100 + 50, 75, -3},
        {Dash, "0, 10, 20", 100, 0, 0},  // stops both radii short of the target's edge
        {Dash, "0, 10, 2", 0, 0, -3},    // too far
        {Dash, "0, 0, 20", 0, 0, -3},    // no speed
        {Teleportation, "1, 0", 100, 0, 6},
        {Teleportation, "1, -1", 0, 0, -3},
    };
    for (auto flag : {ESkillFlag::Basic, ESkillFlag::Super})
        for (auto& c : cases) {
            SCOPED_TRACE(Format("{0} {1} {2}", flag, c.style, c.arguments));
            Reset();
            Cast(SkillOf(c.style, c.arguments, flag));
            // The clock must stop within the cast itself, before any time has run.
            EXPECT_EQ(Clock::Scale(), flag == ESkillFlag::Super ? 0 : 1);
            Run(6);
            EXPECT_EQ(Lost(target), flag == ESkillFlag::Super ? c.onTargetInCutScene : c.onTarget);
            EXPECT_EQ(Lost(bystander), c.onBystander);
            EXPECT_NEAR(caster->Position().z, c.casterZ, 0.05);
            ExpectCleanEnd();
        }
}

// Friends here means the target's side: the bystander is struck, the caster's ally is not.
TEST_F(SkillProcessorTest, SpreadIsRelativeToTheTarget) {
    auto skill = SkillOf(ESkillStyle::Basic, "");
    skill->SkillSpreadMethod = ESkillSpreadMethod::FriendsWithinApplyRange;
    skill->SpreadRange = 2;
    Cast(skill);
    Run(1.5);
    EXPECT_EQ(Lost(bystander), 100);
    EXPECT_EQ(Lost(target), 100);
    EXPECT_EQ(Lost(ally), 0);
}

// The damage lands while the clock stands still, but the target's buff for being attacked takes
// effect only after the cut scene, between 3 and 4 s.
TEST_F(SkillProcessorTest, ACutSceneDefersTriggersButNotDamage) {
    Give(target, {{CommandContentType::MoveSpeed, {1}, CommandTriggerType::BeAttacked}});
    Cast(SkillOf(ESkillStyle::Basic, "", ESkillFlag::Super));
    Run(3);
    EXPECT_EQ(Clock::Scale(), 0);
    EXPECT_EQ(Lost(target), 100);
    EXPECT_EQ(target->FinalStats().Buff.MoveSpeedBuff, 0);
    Run(1);
    EXPECT_EQ(target->FinalStats().Buff.MoveSpeedBuff, 1);
}

TEST_F(SkillProcessorTest, BadRowsCannotFreezeTheBattle) {
    // The third argument is not a number, so the dash is refused. The cut scene must still end and
    // restart the clock.
    log.ExpectError("argument 2 of skill");
    Cast(SkillOf(ESkillStyle::Dash, "0, 10, far", ESkillFlag::Super));
    Run(5);
    ExpectCleanEnd();

    log.ExpectError("缺少技能飛行特效");
    for (auto style : {ESkillStyle::Shoot, ESkillStyle::Throw, ESkillStyle::Fall}) {
        auto skill = SkillOf(style, "1, 1", ESkillFlag::Super);
        skill->ExtraVfxId.clear();
        Cast(skill);
        Run(5);
        ExpectCleanEnd();
    }
    // Covers all the casts above: none of them may have done damage.
    EXPECT_EQ(Lost(target), 0);
}

// The projectile is still falling when its caster dies. On impact it deals no damage but still
// applies its buff, and its effect is returned.
TEST_F(SkillProcessorTest, AProjectileOutlivesItsCaster) {
    auto skill = SkillOf(ESkillStyle::Fall, "10, 5");
    skill->BuffId = AddBuff({{CommandContentType::Silence}});
    skill->Index = ++lastId;
    PutRow(*GameTable::Skill, skill->Index, skill);
    skill->BuffProbability = 1;
    skill->BuffDuration = 9;
    Cast(skill);
    Run(0.5);
    // Drops the test's own hold on the command, so that the projectile has to manage without it.
    command = nullptr;
    target->AttackTarget = bystander->AttackTarget = ally;
    caster->Kill();
    Run(5.5);
    ASSERT_FALSE(caster);
    EXPECT_EQ(Lost(target), 0);
    EXPECT_TRUE(target->BuffControllerSystem->Any(&BuffBase::IsSilenced));
    EXPECT_EQ(Game::BattleResourceLibrary->CountEffectsInUse(), 0);
}

TEST_F(SkillProcessorTest, OverlappingDashesRestoreTheAgent) {
    auto& agent = *caster->NavMeshAgent;
    // Set to true because a dash turns it off. If the second dash saved the first one's value, it
    // would end up false.
    agent.updateRotation = true;
    auto skill = SkillOf(ESkillStyle::Dash, "0, 2, 20");
    Cast(skill);
    Run(2);  // the first dash arrives at 2.5 s, before the second
    // The first dash is still under way. Its arrival must not hand back the agent that the second
    // now holds.
    ASSERT_FALSE(agent.updateRotation);
    Cast(skill);
    Run(6);
    EXPECT_TRUE(agent.updateRotation);
    ExpectCleanEnd();
}

TEST_F(SkillProcessorTest, DeathStopsADash) {
    Cast(SkillOf(ESkillStyle::Dash, "0, 2, 20"));
    // The rush starts when the animation ends at 1 s, so the caster dies 0.3 s into it, already
    // off its starting point.
    Run(1.3);
    target->AttackTarget = bystander->AttackTarget = ally;
    caster->Kill();
    float z = caster->Position().z;
    EXPECT_GT(z, -3);
    Run(1.5);
    // The tween must have stopped with the caster's death, short of the target.
    EXPECT_EQ(caster->Position().z, z);
    EXPECT_EQ(Lost(target), 0);
    Run(3);
    EXPECT_EQ(Game::BattleResourceLibrary->CountEffectsInUse(), 0);
}

}  // namespace
}  // namespace game
