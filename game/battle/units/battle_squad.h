// The one to three units that one card puts on the field. They share a target, which their captain chooses.
#pragma once
#include "game/battle/units/battle_unit_base.h"

namespace game {

// Shared by its camp and its members.
class BattleSquad : public Entity, public std::enable_shared_from_this<BattleSquad> {
public:
    BattleSquad(Shared<const BattleUnitData> unitData, Action<BattleSquad&> squadAnnihilatedHandler,
                Action<BattleSquad&, BattleUnitBase&> battleUnitDeathHandler);

    UnitList GenerateBattleUnits(const BattleCampInfo& camp, Vector3 summonPos, const SummonSetting& summonSetting,
                                 const Shared<PlayerItemData>& playerItemData, int skinIndex, int plus);

    // Gives every member the target, and moves those that can act to nextState.
    void SetAttackTarget(UnitRef enemy, EBattleState nextState, bool isForcedByTaunt);
    void TransferDefaultState();
    void TransferDefaultStateWithCondition();  // skips members that are casting or held by a condition
    void OnBattleEnd(bool isVictory);

    const BattleCampInfo& CampInfo() const { return campInfo; }
    int UnitIndex() const { return unitData->Index; }
    EBattleUnitType UnitType() const { return unitData->UnitType; }
    const UnitRef& Captain() const { return captain; }  // still the dead captain while the camp handles its death
    const UnitList& AllUnitList() const { return battleUnits; }

private:
    static std::vector<Vector3> GetSummonPositions(Vector3 summonPos, int summonAmount);
    BattleUnitBase& GenerateBattleUnit(Shared<BattleUnitStats> stats, Vector3 summonPos, const SummonSetting& summonSetting,
                                       int skinIndex);
    void InitBattleUnits();
    void BattleUnitDeadHandler(BattleUnitBase& deadBattleUnit);
    void ValidateCaption(BattleUnitBase& deadBattleUnit);
    template <class F> void ForEachMember(F visit);

    BattleCampInfo campInfo;
    UnitRef captain, attackTarget;
    UnitList battleUnits;  // the living members
    Shared<const BattleUnitData> unitData;
    bool isReSummon = false;
    Action<BattleSquad&> squadAnnihilatedHandler;
    Action<BattleSquad&, BattleUnitBase&> battleUnitDeathHandler;

public:
    // Unused interface (docs/architecture.md)
    void ForceDead();
    bool IsReSummon() const { return isReSummon; }
};

}  // namespace game
