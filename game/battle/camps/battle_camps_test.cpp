/*
 * Plays short battles from scenario to result and checks what the camps find, record and report. A
 * test sets up its scenario, and any game tables it changes, before Start. It then drives the
 * battle by killing units, changing HP, sending commands or running time, and reads the outcome
 * through Own(), Enemy() and battle. Event handlers are added before Start, so that reports from
 * the first frame on are seen.
 */
#include "game/battle/camps/battle_unit_manager.h"
#include "game/battle/field/battle_field_manager.h"
#include "game/battle/flow/battle_info.h"
#include "game/battle/simulation/test_battle.h"
#include "game/battle/skills/skill_controller.h"
#include "game/battle/units/joystick.h"

namespace game {
namespace {

class Camps : public BattleTest {
protected:
    // The handler keeps a reference to values, so the vector must outlive the battle events that
    // fill it. The event's first argument has to be a T.
    template <class T> void Collect(EventKey event, std::vector<T>& values) {
        auto collect = [&values](const EventArguments& arguments) { values.push_back(*arguments.Get<T>(0)); };
        Game::EventManager().AddEventHandler(event, {this, collect}, CacheMethod::Permanent);
    }
    // Stuns the camp's living units to keep them from interfering. Buildings are not in Units(),
    // and units summoned later are not covered.
    static void Freeze(const BattleCampBase& camp) {
        for (auto& unit : camp.Units()) unit->SetCondition(EStatusCondition::Stun, false);
    }
};

TEST_F(Camps, AttackedCastleIsTheLastTargetAndDecidesTheBattle) {
    Start(Scenario({knight}, {archer}));
    auto& attacker = *Own().Units().at(0);
    UnitRef guard = Enemy().Units().at(0), fort = Enemy().Buildings().at(1);
    EXPECT_EQ(Enemy().SearchBattleUnitsWithSphere({}, 99, false), (UnitList{guard, fort, Enemy().Castle()}));
    guard->Kill();
    EXPECT_EQ(Enemy().TrySearchAttackTarget(attacker, 99), fort);
    // Now range 3 reaches the castle but not the tower. A standing tower still shields the castle,
    // so the search finds nothing until the tower falls.
    fort->GetTransform().SetPosition({-15, 0, 0});
    attacker.GetTransform().SetPosition(Enemy().Castle()->Position());
    EXPECT_FALSE(Enemy().TrySearchAttackTarget(attacker, 3));
    fort->Kill();
    EXPECT_EQ(Enemy().TrySearchAttackTarget(attacker, 3), Enemy().Castle());
    EXPECT_FALSE(battle->Result());
    Enemy().Castle()->Kill();
    EXPECT_TRUE(battle->Result()->PlayerWin);
}

TEST_F(Camps, SiegeUnitsPreferTowersThenTheCastleThenUnits) {
    auto siegeUnit = MakeShared<BattleUnitData>(*GameTable::BattleUnitData(archer));
    siegeUnit->SearchMethod = ESearchMethod::Building;
    const_cast<BattleUnitTable&>(*GameTable::BattleUnit).DataMap[archer] = siegeUnit;
    Start(Scenario({archer}, {archer}));
    auto &attacker = *Own().Units().at(0), &defender = *Enemy().Units().at(0);
    EXPECT_EQ(Enemy().TrySearchAttackTarget(attacker, 99), Enemy().Buildings().at(1));
    Enemy().Buildings().at(1)->Kill();
    EXPECT_EQ(Enemy().TrySearchAttackTarget(attacker, 99), Enemy().Castle());
    // The defender is the same kind of siege unit, but the attacking camp has no buildings, so its
    // search falls back to units.
    EXPECT_TRUE(Own().TrySearchAttackTarget(defender, 99));
}

// When the clock runs out, the attacker loses and the defender wins, even with no heroes left.
// Thus the first Defense case still ends in Won after its two seconds, while the same loss in
// Offense is a defeat.
TEST_F(Camps, EachModeHasItsOwnEnd) {
    using enum EBattleMode;
    struct {
        EBattleMode mode;
        void (*act)();
        int status;
    } cases[] = {
        {Offense, [] { KillAll(Own().Units()); }, BattleResultData::Lost},
        {Offense, [] {}, BattleResultData::Lost},
        {Defense, [] { KillAll(Own().Units()); }, BattleResultData::Won},
        {Defense, [] { KillAll(Enemy().Units()); }, BattleResultData::Won},
        {Defense, [] { Own().Castle()->Kill(); }, BattleResultData::Lost},
        {Defense, [] { Game::BattleUnitManager->Surrender(); }, BattleResultData::Surrendered},
    };
    for (auto& c : cases) {
        auto scenario = Scenario({knight}, {footmen});
        scenario.mode = c.mode;
        scenario.timeLimit = 2;
        Start(scenario);
        c.act();
        EXPECT_EQ(battle->RunToEnd().Status, c.status) << &c - cases;
    }
}

TEST_F(Camps, DelayedEnemiesCountFromTheStart) {
    auto scenario = Scenario({knight}, {});
    scenario.mode = EBattleMode::Defense;
    scenario.enemies = {};
    auto& scene = *GameTable::SceneData(GameTable::QuestData(scenario.quest)->SceneDataIndex);
    // The first enemy comes at once and the second after 2 seconds. Doubled braces are literal
    // ones for Format, and {0} is the index of the quest's scene, whose row is replaced.
    GameTable::FillTable("Scene", Format(R"([{{"id": {0}, "position_id_01": 11, "monster_id_01": 1401,
        "position_id_02": 12, "monster_id_02": 1501, "monster_time_02": 2}}])",
                                         scene.Index));
    Start(scenario);
    KillAll(Enemy().Units());
    battle->Run(1.9);
    EXPECT_TRUE(Enemy().Units().empty());
    battle->Run(0.2);
    // At 2.1 seconds the second enemy is there. The empty field at 1.9 did not count as cleared,
    // because delayed enemies are among those still to be killed from the start.
    EXPECT_FALSE(battle->Result());
    KillAll(Enemy().Units());
    EXPECT_TRUE(battle->Result()->ClearAllEnemies);
}

TEST_F(Camps, DeckIsPlacedInOrderWithAllThatThePlayerHasEarned) {
    Start(Scenario({knight, archer}, {footmen}));
    auto& tiles = *Game::BattleFieldManager->TileController();
    for (int slot : {0, 1})
        EXPECT_EQ(Own().Units().at(slot)->SummonedPosition(), tiles.GeneratePlayerTilePositions({{slot}}).at(0)) << slot;

    auto& player = *Game::PlayerData();
    PlayerItemData weapon{.uid = "weapon", .itemId = 22051, .amount = 1, .talentList = {{.groupId = 1, .groupLv = 4}}};
    player.items->itemList.push_back(MakeShared<PlayerItemData>(weapon));
    player.items->OnParsed();
    player.cards->cardList.at(0)->equipments = {weapon.uid};
    player.records->collectMap.rewardList = {101};
    // The new items and rewards must be in place before the calculation, and the calculation
    // before the second placement. Units 0 and 1 then keep the old bonuses, while 2 and 3 get the
    // new ones.
    PlayerBuffCaculator::Instance().StartCalculate();
    Own().CreateUnitGenerator();  // places the deck once more

    float expected = 0;
    for (int buff : {weapon.Data()->BuffId, weapon.Talent()->param()->buff_id, GameTable::Collection->Get(101)->RewardBuffId})
        expected += GameTable::BuffData(buff)->commands[0].commandArgs[0];
    // Unit 2 is the knight again, so subtracting unit 0 leaves just the weapon, talent and
    // collection buffs.
    auto combatBonus = [](int unit) { return Own().Units().at(unit)->FinalStats().Buff.CombatScaleBuff; };
    EXPECT_FLOAT_EQ(combatBonus(2) - combatBonus(0), expected);
}

TEST_F(Camps, StarConditionsAreReportedAsTheyFail) {
    auto scenario = Scenario({knight, swordsman}, {footmen});
    GameTable::FillTable("ThreeStars", Format(R"([{{"id": {0}, "stars_cond_1": 1, "stars_argu_1": 1, "stars_cond_2": 6,
        "stars_cond_3": 12, "stars_argu_3": -1}}])",
                                              GameTable::QuestData(scenario.quest)->ThreeStarId));
    // Indexes count from 0, so 2 stands for stars_cond_3. It fails before the hero is killed; that
    // death then adds 0 and 1, and none is reported twice.
    std::vector<int> failed;
    Collect(EBattleInfoEvent::OnQuestConditionFailed, failed);
    Start(scenario).Run(1.5);
    EXPECT_EQ(failed, std::vector{2});  // two melee heroes instead of exactly one
    battle->Run(2);
    Own().Units().at(0)->Kill();
    EXPECT_EQ(failed, (std::vector{2, 0, 1}));
}

TEST_F(Camps, StatisticsCreditSummonsToTheirSummoner) {
    Start(Scenario({knight}, {footmen}));
    UnitRef hero = Own().Units().at(0), enemy = Enemy().Units().at(0);
    SummonSetting setting;
    setting.SetAsSummonedUnit(/*setMoveable=*/true, /*setCanResummon=*/false, hero, -1, 0, 0);
    Own().SummonBattleSquad(footmen, {}, setting);
    UnitRef summoned = Own().Units().back();
    enemy->ApplyHpChange(true, -7, summoned);
    enemy->ApplyHpChange(true, -5, hero);
    summoned->ApplyHpChange(true, -3, enemy);
    hero->ApplyHpChange(false, 2, hero);
    auto& record = *Own().UnitDamageRecords()->At(knight);
    // Total is 7 from the summoned unit plus 5 from the hero, and the 3 taken by the summoned unit
    // count as the hero's. HeroMaxDamage is 5, as it leaves out the summoned unit's hit of 7.
    EXPECT_EQ((std::array{record.Total, record.DamageTaken, record.Heal, Own().HeroMaxDamage()}), (std::array{12, 3, 2, 5}));
}

TEST_F(Camps, ActionModeHeroWalksAndKeepsItsCharge) {
    auto scenario = Scenario({knight}, {footmen});
    scenario.type = EQuestType::ARPG;
    scenario.mode = EBattleMode::Defense;
    Start(scenario);
    Freeze(Enemy());
    ASSERT_TRUE(Own().Units().empty());
    auto summon = [](int plus) {
        Game::BattleUnitManager->SummonPlayerBattleSquadARPG(knight, {}, nullptr, nullptr, {}, /*skinIndex=*/0, plus);
        return UnitRef(Own().Units().at(0));
    };
    UnitRef hero = summon(0);

    auto& joystick = Object::Create("joystick").AddComponent<VJHandler>();
    hero->GetObject().AddComponent<MovePlayers>().InitUnit(hero, &joystick);
    joystick.InputDirection = {0, 0.5f};
    battle->Run(0.3);
    EXPECT_GT(hero->Position().z, 1);
    joystick.InputDirection = {};
    battle->Run(0.3);
    EXPECT_FALSE(hero->IsInState(EBattleState::Walk));

    // The charge of 4 passes to the next summon of the same card, while plus comes from the new
    // call. The hero's death does not end this battle.
    hero->SkillController->UpdateUltCounter(false, 4);
    hero->Kill();
    hero = summon(3);
    EXPECT_EQ(hero->SkillController->GetUltCounter(), 4);
    EXPECT_EQ(hero->FinalStats().Plus, 3);
    EXPECT_FALSE(battle->Result());
}

TEST_F(Camps, AttackCommandSendsTheSelectedUnit) {
    Start(Scenario({knight, archer}, {footmen}));
    auto& service = dynamic_cast<BattleUnitManager&>(*Game::BattleUnitManager);
    UnitRef selected = Own().Units().at(1);
    service.SetPlayerSelectUnit(*selected);
    service.CastAttackCommand(*Enemy().Castle());
    battle->Run(0.2);
    EXPECT_EQ(selected->AttackTarget, Enemy().Castle());
    EXPECT_NE(Own().Units().at(0)->AttackTarget, Enemy().Castle());
}

TEST_F(Camps, BossMilestonesComeOnePerFrame) {
    auto scenario = Scenario({knight}, {giant, footmen});
    scenario.type = EQuestType::WorldBossA;
    // The counts are out of order in the table. A damage of 250 passes 100 and 200 but not 900,
    // and the two are reported in rising order, one in each frame.
    GameTable::FillTable("WMReward", Format(R"([{{"id": 1, "type": 2, "quest_id": {0}, "count": 200}},
        {{"id": 2, "type": 2, "quest_id": {0}, "count": 100}}, {{"id": 3, "type": 2, "quest_id": {0}, "count": 900}}])",
                                            scenario.quest));
    std::vector<std::int64_t> reached;
    Collect(EUIEvent::WorldBossMilestone, reached);
    Start(scenario);
    Freeze(Own());
    Freeze(Enemy());
    battle->Step();
    Enemy().Units().at(0)->HpAdjust(true, 250);
    battle->Step();
    EXPECT_EQ(reached, std::vector<std::int64_t>{100});
    battle->Run(0.2);
    EXPECT_EQ(reached, (std::vector<std::int64_t>{100, 200}));
    // The boss alone decides: its death wins the battle without the footmen being killed.
    Enemy().Units().at(0)->Kill();
    EXPECT_TRUE(battle->Result()->PlayerWin);
}

TEST_F(Camps, WatchedBattleSettlesTheBet) {
    struct {
        float blueDamage, redDamage;
        EBetType bet, outcome;
    } cases[] = {{0, 1e9, EBetType::Camp1, EBetType::Camp1},
                 {1e9, 0, EBetType::Draw, EBetType::Camp2},
                 {20, 10, EBetType::Camp1, EBetType::Camp2},
                 {10, 10, EBetType::Camp2, EBetType::Camp2}};
    for (auto& c : cases) {
        auto scenario = Scenario({archer}, {archer});
        scenario.type = EQuestType::EvEArena;
        scenario.timeLimit = 1;
        scenario.bet = c.bet;
        Start(scenario);
        Freeze(Own());
        Freeze(Enemy());
        // HpAdjust takes damage as a positive amount, unlike ApplyHpChange. Damage of 1e9 kills
        // and ends the battle at once; 20 against 10 leaves it to the clock, and red wins with
        // more HP left.
        Own().Units().at(0)->HpAdjust(true, c.blueDamage);
        Enemy().Units().at(0)->HpAdjust(true, c.redDamage);
        EXPECT_EQ(battle->RunToEnd().BetResult, c.outcome) << &c - cases;
        // True compares equal to 1 and false to 0, the values for a bet won and lost.
        EXPECT_EQ(battle->Result()->Status, c.bet == c.outcome) << &c - cases;
    }
}

}  // namespace
}  // namespace game
