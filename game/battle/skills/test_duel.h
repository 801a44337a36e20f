// Fixture for skill and buff tests: a running battle in which two heroes on each side stand idle. Every unit has 1,000 combat
// and 10,000 HP, so a hit with multiplier 1 deals 100. There are no random critical hits.
#pragma once
#include "game/battle/buffs/battle_buff_manager.h"
#include "game/battle/buffs/buff_controller.h"
#include "game/battle/camps/battle_unit_service.h"
#include "game/battle/simulation/battle_runner.h"
#include "game/battle/skills/skill_command.h"
#include "game/battle/skills/skill_controller.h"
#include "game/test_game.h"
#include "runtime/navigation/nav_agent.h"

namespace game {

struct TestCommand {
    CommandContentType content;
    std::array<float, 7> args{};
    CommandTriggerType trigger = CommandTriggerType::Permanent;
    CommandTargetType target = CommandTargetType::Owner;
    float probability = 1;
};
using TestCommands = std::vector<TestCommand>;

class DuelTest : public GameTest {
protected:
    enum class Sign { Positive, Negative };
    // The sample skills of the test units, chosen for the effects that they preload.
    static constexpr int boltSkill = 11101, chainSkill = 16201, dashUltimate = 12301;
    static constexpr int beastUnit = 3201, spiritUnit = 3501;

    DuelTest() {
        for (auto [id, value] : {std::pair("DEFAULT_CRITICAL_ATTACK_PERCENTAGE", 0.f), {"96", 0.6f}, {"103", 0.f}})
            PutRow(*GameTable::Parameter, id, MakeShared<ParameterData>(id, value));
        auto level = MakeShared<CharacterData>(*GameTable::CharacterData(1));
        level->Cp = 1000;
        level->Hp = 10000;
        PutRow(*GameTable::Character, 1, level);
        auto hero = MakeShared<BattleUnitData>(*GameTable::BattleUnitData(1101));
        hero->CombatMultiplier = hero->HpMultiplier = 1;
        hero->SkillSpeed = 0;
        hero->Weapon = EWeapon::Normal;
        hero->SkillIndex = chainSkill;
        hero->SpecialSkillIndex = dashUltimate;
        hero->PassiveSkillIndex = AddSkill(AddBuff({{CommandContentType::Polymorph, {beastUnit}, CommandTriggerType::Test4},
                                                    {CommandContentType::Summon, {spiritUnit}, CommandTriggerType::Test4}}),
                                           1);  // never fires; preloads the two models
        PutRow(*GameTable::BattleUnit, 1101, hero);

        BattleScenario scenario{.quest = GameTable::Quest->GetByType(EQuestType::Tower).at(0)->Index, .deck = {1101, 1101}};
        scenario.type = EQuestType::AreaMapStage;
        scenario.mode = EBattleMode::Offense;
        scenario.timeLimit = 900;
        scenario.enemyLevel = 1;
        scenario.sceneBuff = 0;
        scenario.field = std::string("battle_field_01");
        scenario.enemies = std::vector{1101, 1101};
        scenario.buildings = std::vector{5101};
        scenario.autoUltimate = false;
        battle.emplace(scenario);
        auto &own = Game::BattleUnitManager->PlayerCamp()->Units(), &other = Game::BattleUnitManager->EnemyCamp()->Units();
        caster = own.at(0);
        ally = own.at(1);
        target = other.at(0);
        bystander = other.at(1);
        Reset();
    }

    // Between the cases of a table: no buffs, full HP, idle in a row along z.
    void Reset() {
        for (auto& [unit, z] : {std::pair(ally, -5.f), {caster, -3.f}, {target, 3.f}, {bystander, 5.f}}) {
            auto& buffs = *unit->BuffControllerSystem;
            while (!buffs.BuffList().empty()) buffs.RemoveBuff(buffs.BuffList().back()->BuffUid);
            unit->HpInfo().FillHpToMaxAndImmune(-1, 0);
            unit->TransferState(EBattleState::Idle);
            unit->AttackTarget = z < 0 ? target : caster;  // a unit without a target would chase its attacker
            unit->NavMeshAgent->clearance = 0;             // it stays where a test puts it
            unit->GetTransform().SetPosition({0, 0, z});
            unit->LookAt({});
        }
    }

    // Adds or replaces one row. Every test reloads the tables.
    template <class Table> static void PutRow(const Table& table, typename Table::LookupKey key, typename Table::RowPtr row) {
        const_cast<Table&>(table).DataMap[key] = std::move(row);
    }

    int AddBuff(const TestCommands& commands, Sign sign = Sign::Positive) {
        auto row = MakeShared<BuffData>();
        row->Index = ++lastId;
        row->type = int(sign);
        for (std::size_t i = 0; i < commands.size(); ++i) {
            auto& command = row->commands.at(i);
            command.commandType = commands[i].content;
            command.commandArgs = commands[i].args;
            command.affectConditionType = commands[i].trigger;
            command.affectTarget = commands[i].target;
            command.affectProbability = commands[i].probability;
        }
        PutRow(*GameTable::Buff, row->Index, row);
        return row->Index;
    }

    int AddSkill(int buffId, float seconds) {
        auto row = MakeShared<SkillData>();
        row->Index = ++lastId;
        row->BuffId = buffId;
        row->BuffProbability = 1;
        row->BuffDuration = seconds;
        PutRow(*GameTable::Skill, row->Index, row);
        return row->Index;
    }

    // Gives the buff through a new active skill of the unit's opponent. Returns the skill's id.
    int Give(const UnitRef& unit, const TestCommands& commands, Sign sign = Sign::Positive, float seconds = 50) {
        if (commands.empty()) return 0;
        int skill = AddSkill(AddBuff(commands, sign), seconds);
        GiveAgain(unit, skill);
        return skill;
    }
    void GiveAgain(const UnitRef& unit, int skill) {
        unit->BuffControllerSystem->AddBaseBuffBySkill((unit->campInfo.isPlayerCamp ? target : caster).get(), skill,
                                                       /*isActiveSkill=*/true, /*forceRemainDuration=*/false);
    }

    static Shared<SkillData> Strike(float multiplier = 1) {
        auto skill = MakeShared<SkillData>();
        skill->DamageMultiplier = multiplier;
        skill->InvokeRange = 20;
        return skill;
    }
    // A whole hit of the caster, with its triggers.
    void Hit(const UnitRef& unit, const Shared<SkillData>& skill = Strike()) {
        MakeShared<SkillCommand>(*caster, skill, nullptr)->ApplySkillTargets({unit}, 1);
    }

    static void SetWeapon(const UnitRef& unit, EWeapon weapon) {
        auto row = MakeShared<BattleUnitData>(*unit->UnitData());
        row->Weapon = weapon;
        unit->FinalStats().UpdateBattleFormulaArgs(row, false);
    }
    static float Lost(const UnitRef& unit) { return unit->HpInfo().HpMax - unit->HpInfo().Hp; }
    static std::size_t BuffCount(const UnitRef& unit) { return unit->BuffControllerSystem->BuffList().size(); }
    void Run(double seconds) { battle->Run(seconds); }

    int lastId = 9'000'000;
    std::optional<BattleRunner> battle;
    UnitRef caster, ally, target, bystander;
};

}  // namespace game
