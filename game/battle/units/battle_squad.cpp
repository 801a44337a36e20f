#include "game/battle/units/battle_squad.h"

#include "game/battle/flow/battle_ui_manager.h"
#include "game/battle/units/hero_battle_unit.h"
#include "game/battle/units/stationary_battle_units.h"
#include "game/battle/units/warrior_battle_unit.h"

namespace game {

namespace {

constexpr std::size_t maxSquadSize = 3;

const Type& UnitClassOf(EBattleUnitType type) {
    switch (type) {
        case EBattleUnitType::Castle: return CastleBattleUnit::rtType;
        case EBattleUnitType::Tower: return TowerBattleUnit::rtType;
        case EBattleUnitType::Hero: return HeroBattleUnit::rtType;
        case EBattleUnitType::Warrior:
        case EBattleUnitType::MovableWorldBoss: return WarriorBattleUnit::rtType;
        case EBattleUnitType::UnMovableUnit:
        case EBattleUnitType::UnMovableWorldBoss: return UnMovableBattleUnit::rtType;
        // "Unknown unit type"
        default: throw std::runtime_error(Format("::{0}:: 尚未定義的戰鬥單位型態: {1}", "BattleSquad", type));
    }
}

}  // namespace

BattleSquad::BattleSquad(Shared<const BattleUnitData> unitData, Action<BattleSquad&> squadAnnihilatedHandler,
                         Action<BattleSquad&, BattleUnitBase&> battleUnitDeathHandler)
    : unitData(std::move(unitData)),
      squadAnnihilatedHandler(std::move(squadAnnihilatedHandler)),
      battleUnitDeathHandler(std::move(battleUnitDeathHandler)) {}

// Walks a copy, because a visit may kill members.
template <class F> void BattleSquad::ForEachMember(F visit) {
    std::array<UnitRef, maxSquadSize> members;
    std::ranges::copy(battleUnits, members.begin());
    for (auto& member : members)
        if (member) visit(*member);
}

UnitList BattleSquad::GenerateBattleUnits(const BattleCampInfo& camp, Vector3 summonPos, const SummonSetting& summonSetting,
                                          const Shared<PlayerItemData>& playerItemData, int skinIndex, int plus) {
    campInfo = camp;
    for (Vector3 position : GetSummonPositions(summonPos, unitData->SummonAmount)) {
        auto stats = MakeShared<BattleUnitStats>(campInfo, unitData, playerItemData, plus);
        auto& unit = GenerateBattleUnit(std::move(stats), position, summonSetting, skinIndex);
        battleUnits.emplace_back(&unit);
        Game::BattleUI->AppendStatusBoard(unit);
    }
    InitBattleUnits();
    return battleUnits;
}

std::vector<Vector3> BattleSquad::GetSummonPositions(Vector3 summonPos, int summonAmount) {
    auto at = [&](float x, float z) { return summonPos + Vector3(x, 0, z); };
    switch (summonAmount) {
        case 2: return {at(-1, 0), at(1, 0)};
        case 3: return {at(0, 1), at(-0.8660254f, -0.5f), at(0.8660254f, -0.5f)};
        default: return {summonPos};
    }
}

BattleUnitBase& BattleSquad::GenerateBattleUnit(Shared<BattleUnitStats> stats, Vector3 summonPos,
                                                const SummonSetting& summonSetting, int skinIndex) {
    auto& row = *stats->UnitData();
    auto& unitClass = UnitClassOf(row.UnitType);
    auto& object = Object::Create(Format("[{0}] {1}-{2}", campInfo.campType, row.UnitType, row.Index));
    object.GetTransform().SetPosition(summonPos);
    auto& unit = static_cast<BattleUnitBase&>(object.AddComponent(unitClass));
    unit.GeneratePrefab(shared_from_this(), std::move(stats), summonSetting, skinIndex);
    unit.DeadHandler += {this, &BattleSquad::BattleUnitDeadHandler};
    return unit;
}

void BattleSquad::InitBattleUnits() {
    captain = battleUnits.front();
    captain->SetCaptain();
    ForEachMember([](auto& member) { member.TransferState(EBattleState::Default); });
}

void BattleSquad::SetAttackTarget(UnitRef enemy, EBattleState nextState, bool isForcedByTaunt) {
    if (enemy != attackTarget) {
        Action<BattleUnitBase&> onTargetDead(this, &BattleSquad::TransferDefaultStateWithCondition);
        if (attackTarget) attackTarget->DeadHandler -= onTargetDead;
        if (enemy) enemy->DeadHandler += onTargetDead;
        attackTarget = enemy;
    }
    ForEachMember([&](auto& member) {
        member.SetAttackTarget(enemy, isForcedByTaunt);
        if (member.IsActable()) member.TransferState(nextState);
    });
}

void BattleSquad::TransferDefaultState() {
    ForEachMember([](auto& member) {
        if (member.IsActable()) member.TransferState(EBattleState::Default);
    });
}

void BattleSquad::TransferDefaultStateWithCondition() {
    ForEachMember([](auto& member) {
        bool isBusy = member.IsInState(EBattleState::Skill) || member.IsInState(EBattleState::Condition);
        if (member.IsActable() && !isBusy) member.TransferState(EBattleState::Default);
    });
}

void BattleSquad::BattleUnitDeadHandler(BattleUnitBase& deadBattleUnit) {
    std::erase(battleUnits, UnitRef(&deadBattleUnit));
    bool wasLast = battleUnits.empty();  // read first: the handler may kill the others, and each death reports for itself
    battleUnitDeathHandler(*this, deadBattleUnit);
    if (wasLast) squadAnnihilatedHandler(*this);
    else ValidateCaption(deadBattleUnit);
}

void BattleSquad::ValidateCaption(BattleUnitBase& deadBattleUnit) {
    if (captain.get() != &deadBattleUnit || battleUnits.empty()) return;
    captain = battleUnits.front();
    captain->SetCaptain();
    // An idle member waits for its captain, so an idle captain would wait forever.
    if (captain->IsInState(EBattleState::Idle)) captain->TransferState(EBattleState::Default);
}

void BattleSquad::ForceDead() {
    isReSummon = true;
    ForEachMember([](auto& member) { member.Kill(); });
}

void BattleSquad::OnBattleEnd(bool isVictory) {
    ForEachMember([&](auto& member) { member.OnBattleEnd(isVictory); });
}

}  // namespace game
