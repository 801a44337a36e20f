/*
 * Checks hit points, deaths, summons, state changes and formation buffs. The HitPoints tests drive
 * a bare HealthPointInfo and need no battle. The Units tests act on the units of a duel, let time
 * pass with Run or Until where the effect needs it, and then read states, lost HP or buffs.
 * Several of them give CombatPower buffs of different sizes, so that the sum tells which triggers
 * fired.
 */
#include "game/battle/skills/test_duel.h"
#include "game/battle/states/battle_state_base.h"
#include "game/battle/units/battle_squad.h"
#include "game/battle/units/joystick.h"
#include "game/battle/units/model/battle_unit_animator_controller.h"

namespace game {
namespace {

using enum CommandContentType;
using Trigger = CommandTriggerType;

class HitPoints : public testing::Test, public Entity {
protected:
    HitPoints() {
        hp.OnHpExhausted += {this, [this] { ++deaths; }};
    }
    HealthPointInfo hp{1000, 1};
    int deaths = 0;
};

TEST_F(HitPoints, NewMaximumClampsButDoesNotScale) {
    // Six changes for a queue of five: -1 drops out, and Hp falls by 21 to 979.
    for (float delta : {-1, -2, -3, -4, -5, -6}) hp.UpdateHP(delta, false);
    // The healing goes to the command queue, so the comparison below still sees only the hits. It
    // also brings Hp back to 1000, which the next step relies on: 1000 / 1250 is 0.8.
    hp.UpdateHP(21, true);
    EXPECT_TRUE(std::ranges::equal(hp.LastHpVariation, std::array{-2, -3, -4, -5, -6}));
    hp.UpdateHPMax(1250);
    EXPECT_EQ(hp.HpPercent, 0.8f);
    EXPECT_TRUE(hp.LastHpVariation.empty());
    hp.UpdateHPMax(800);
    EXPECT_EQ(hp.Hp, 800);
    // A maximum of 0 must give 0 percent and not a division by zero.
    hp.UpdateHPMax(0);
    EXPECT_EQ(hp.HpPercent, 0);
}

TEST_F(HitPoints, LastChanceComesOnceAndMayCancelTheHit) {
    // The handler runs inside the first lethal UpdateHP. It sets Hp to 400 and grants one immune
    // hit, which that same -5000 then uses up.
    hp.BeforeHpExhausted = {this, [this] { hp.FillHpToMaxAndImmune(400, 1); }};
    hp.UpdateHP(-5000, false);
    EXPECT_EQ(hp.Hp, 400);
    // The last chance is spent and so is the immunity, so this hit kills. The extra refresh after
    // it must not count a second death.
    hp.UpdateHP(-5000, false);
    hp.UpdateContent();
    EXPECT_EQ(deaths, 1);
}

using Units = DuelTest;

TEST_F(Units, DeathWaitsUntilTimeRuns) {
    // At scale 0 the hit takes all HP, but the refresh returns before it marks the unit as
    // exhausted. The death therefore stays pending and is raised once time runs again.
    Clock::SetScale(0);
    Hit(target, Strike(1000));
    Run(0.5);
    EXPECT_EQ(target->HpInfo().Hp, 0);
    EXPECT_FALSE(target->ExcludeBattle);
    Clock::SetScale(1);
    Run(0.1);
    EXPECT_TRUE(target->IsInState(EBattleState::Dead));
    EXPECT_FALSE(target->IsTargetable());
    Run(2.1);
    // The reference turns null, so the dead unit has been destroyed by now and not merely hidden.
    EXPECT_FALSE(target);
}

TEST_F(Units, KillIsAnnouncedToBothSides) {
    Give(caster, {{CombatPower, {0, 1, 1}, Trigger::Kill}, {CombatPower, {0, 10, 1}, Trigger::Attack}});
    Give(ally, {{CombatPower, {0, 2, 1}, Trigger::EnemyDead}, {CombatPower, {0, 20, 1}, Trigger::AllieDead}});
    // The bystander is on the target's side, so both of its triggers fire and 3 + 4 gives 7. The
    // ally gets 2 and not 22, because the dead unit is an enemy to it.
    Give(bystander, {{CombatPower, {0, 3, 1}, Trigger::AllieDead}, {CombatPower, {0, 4, 1}, Trigger::AnyUnitDead}});
    Hit(target, Strike(1000));
    EXPECT_EQ(caster->KillCount, 1);
    EXPECT_EQ(caster->FinalStats().Buff.CombatBuff, 1);  // a lethal hit is not an Attack
    EXPECT_EQ(ally->FinalStats().Buff.CombatBuff, 2);
    EXPECT_EQ(bystander->FinalStats().Buff.CombatBuff, 7);
}

TEST_F(Units, SummonedUnitsFeedAndFollowTheirSummoner) {
    auto& camp = *Game::BattleUnitManager->PlayerCamp();
    SummonSetting setting;
    setting.SetAsSummonedUnit(/*setMoveable=*/false, /*setCanResummon=*/false, caster, -1, 0, 0.5f);
    camp.SummonBattleSquad(beastUnit, {}, setting);
    UnitList beasts = camp.Units().back()->BattleSquad()->AllUnitList();
    // The caster must be hurt first, since healing at full HP would be clamped and leave nothing
    // to measure.
    caster->HpAdjust(true, 9000);
    beasts.at(0)->Kill();
    // The 0.5f in the setting is the share of a dying beast's maximum HP that returns to its
    // summoner, rounded up.
    EXPECT_EQ(Lost(caster), 9000 - std::ceil(beasts[0]->HpInfo().HpMax / 2));
    caster->Kill();
    // The first beast was killed by hand; the others must go with their summoner, which leaves
    // only the ally.
    EXPECT_EQ(camp.Units(), UnitList{ally});
}

TEST_F(Units, PromotedCaptainStopsWaiting) {
    auto& camp = *Game::BattleUnitManager->PlayerCamp();
    camp.SummonBattleSquad(beastUnit, {});
    auto squad = camp.Units().back()->BattleSquad();
    UnitRef second = squad->AllUnitList().at(1);
    // Puts the second unit into the waiting state by hand, so that the promotion has something to
    // end.
    second->TransferState(EBattleState::Idle);
    squad->Captain()->Kill();
    EXPECT_EQ(squad->Captain(), second);
    EXPECT_TRUE(second->IsInState(EBattleState::Default));
}

TEST_F(Units, HiddenUnitStopsLeadingItsSquad) {
    auto& camp = *Game::BattleUnitManager->PlayerCamp();
    camp.SummonBattleSquad(beastUnit, {0, 0, -8});
    auto squad = camp.Units().back()->BattleSquad();
    squad->SetAttackTarget(target, EBattleState::Chase, false);
    UnitRef removed = squad->Captain();
    removed->InstantDelete(true);
    // The removed captain drops its own target. The squad must keep its order all the same, which
    // the damage after three seconds shows.
    removed->ClearAttackTarget();
    Run(3);
    EXPECT_TRUE(removed->ExcludeBattle);
    EXPECT_GT(Lost(target), 0);
}

TEST_F(Units, StunnedCaptainDoesNotInterruptItsSquad) {
    auto& camp = *Game::BattleUnitManager->PlayerCamp();
    camp.SummonBattleSquad(beastUnit, {0, 0, -8});
    auto squad = camp.Units().back()->BattleSquad();
    squad->SetAttackTarget(target, EBattleState::Chase, false);
    // The captain is stunned and then sent back to Default while its squad is chasing. Damage on
    // the target proves that the others went on.
    squad->Captain()->SetCondition(EStatusCondition::Stun, false);
    squad->Captain()->TransferState(EBattleState::Default);  // as the end of a taunt does
    Run(3);
    EXPECT_GT(Lost(target), 0);
}

TEST_F(Units, ImmovableUnitIgnoresRetreatBuff) {
    SummonSetting setting;
    setting.SetAsSummonedUnit(/*setMoveable=*/false, /*setCanResummon=*/false, nullptr, -1, 0, 0);
    auto& camp = *Game::BattleUnitManager->PlayerCamp();
    camp.SummonBattleSquad(1101, target->Position() + Vector3(0, 0, -2), setting);
    UnitRef turret = camp.Units().back();
    // The buff is only a carrier for the RetreatAfterSkill flag set on the next line; its effect
    // plays no part in the test.
    Give(turret, {{CombatPower, {0, 1, 1}}});
    turret->BuffControllerSystem->BuffList().back()->RetreatAfterSkill = true;
    Run(4);
    EXPECT_TRUE(turret->IsInState(EBattleState::Skill));
}

TEST_F(Units, PolymorphIsFullyUndone) {
    float radius = caster->ColliderRadius();
    // The first half checks the way back: maximum HP and collider radius must return to the values
    // the caster had before it took the beast's data.
    caster->GeneratePrefabPolymorph(beastUnit, true);
    EXPECT_EQ(caster->UnitData()->Index, beastUnit);
    EXPECT_LT(caster->HpInfo().HpMax, 10000);
    caster->RecoverPolymorph(false);
    EXPECT_EQ(caster->HpInfo().HpMax, 10000);
    EXPECT_EQ(caster->ColliderRadius(), radius);

    target->GeneratePrefabPolymorph(beastUnit, false);
    target->TransferState(EBattleState::Chase);
    // The request to chase is turned into Condition, while Walk is refused with an exception.
    EXPECT_TRUE(target->IsInState(EBattleState::Condition));
    EXPECT_THROW(target->TransferState(EBattleState::Walk), std::logic_error);
    int effects = 0;
    Game::EventManager().AddEventHandler(EBattleUnitEvent::UnitDeadEffectEnd, {this, [&] { ++effects; }},
                                         CacheMethod::CacheUntilSceneExit);
    target->Kill();
    EXPECT_FALSE(target->PolymorphModel);
    Run(3);
    // Dying while polymorphed drops the substitute model, and the end of the death effect must be
    // reported exactly once.
    EXPECT_EQ(effects, 1);
}

TEST_F(Units, TransferDuringExitWinsOverAllButDeath) {
    for (auto outer : {EBattleState::Chase, EBattleState::Dead}) {
        caster->TransferState(EBattleState::Skill);
        // The handler runs while Skill is being left, so its request for Idle is nested in the
        // outer transfer. Idle replaces Chase, but must not bring a dying unit back.
        caster->AnimatorController->IntegrateInterruptEvent({this, [this] { caster->TransferState(EBattleState::Idle); }});
        caster->TransferState(outer);
        EXPECT_EQ(caster->CurrentState->StateId(), outer == EBattleState::Dead ? outer : EBattleState::Idle);
    }
}

TEST_F(Units, RangedUnitFallsBackAfterAHitFromNearby) {
    target->GetTransform().SetPosition({0, 0, -1});
    bystander->GetTransform().SetPosition({0, 0, 2});
    caster->FallbackFlag = true;
    caster->TransferState(EBattleState::Skill);
    Until([&] { return caster->IsInState(EBattleState::Fallback); });
    // The first wait ends on entering Fallback and this one on leaving it. Alone it would end at
    // once, because the caster starts in Skill.
    Until([&] { return !caster->IsInState(EBattleState::Fallback); });
    caster->AttackTarget = target;  // it searches again when it arrives
    EXPECT_NEAR(caster->GetAttackTargetDistance(), caster->SkillController->SkillInvokeRangeMin(), 0.25);
}

TEST_F(Units, FormationCountsWeapons) {
    GameTable::FillTable("Formation", R"([{"id": 1, "type": 2, "count": 1, "buff_id": 11}, {"id": 2, "special": 1, "buff_id": 99},
        {"id": 3, "type": 2, "count": 2, "last": 1, "buff_id": 12}])");
    int normal = 1101, melee = 1201, ranged = 1401, magic = 1301;
    // Three melee units reach both rows of type 2, yet only buff 12 comes out, from the row marked
    // last.
    EXPECT_EQ(BattleUnitBase::GetFormationBuffIds({melee, melee, melee, ranged}), std::vector{12});
    // One melee unit reaches only the row with count 1, which gives 11. The four different weapons
    // also earn the special row's 99.
    EXPECT_EQ(BattleUnitBase::GetFormationBuffIds({normal, melee, ranged, magic}), (std::vector{11, 99}));
}

}  // namespace
}  // namespace game
