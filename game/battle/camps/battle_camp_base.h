// One side of a battle: its squads, units and buildings, and the record of who was summoned and who died.
//
// Searches run on the camp whose units are wanted, so a unit looking for a target asks the hostile camp.
#pragma once
#include "game/battle/camps/generators.h"
#include "game/battle/records/unit_damage_record.h"
#include "game/battle/units/battle_unit_base.h"

namespace game {

class BattleCampBase : public Entity {
public:
    using DamageRecords = OrderedMap<int, Shared<UnitDamageRecord>>;  // by unit id
    using DefeatHandler = Action<BattleCampBase&>;

    virtual void CreateUnitGenerator() {}
    virtual void CreateBuildingGenerator(const std::vector<BuildingGenerationData>&) {}
    virtual void StartBattle() = 0;
    virtual void OnBattleTimerUpdate(AppTimer&) {}
    virtual void OnBattleEnd();
    virtual void SummonBattleSquad(int battleUnitIndex, Vector3 summonPos, const SummonSetting& summonSetting = {},
                                   const SquadLoadout& loadout = {});

    const BattleCampInfo& CampInfo() const { return campInfo; }
    const UnitRef& Castle() const { return castle; }
    // Live lists: copy them before doing anything that can kill or summon.
    const UnitList& Buildings() const { return buildings; }  // a destroyed castle stays in it
    const UnitList& Units() const { return units; }          // living units, without buildings
    UnitList GetAllBattleUnits() const { return battleUnitMap; }
    virtual UnitList GetSurvivalHero() const { return {}; }
    bool HasAllUnitsCleared() const { return remainingUnits.empty(); }

    // The stats of everything ever summoned, in summon order.
    const UnitStatsList& AllUnitStats() const { return allUnitStats; }
    UnitStatsList SummonedBattleUnits() const { return summonedBattleUnits; }
    UnitStatsList BuildingBattleUnits() const { return buildingBattleUnits; }
    UnitStatsList DeadBattleUnits();  // from this call on, living phantom beasts count as dead
    virtual float GetCampHpPercentage() const;

    virtual int HeroMaxDamage() const { return 0; }
    virtual const DamageRecords* UnitDamageRecords() const { return nullptr; }  // null if the camp keeps no records

    // Returns the target with the shortest path from the source, or null.
    UnitRef TrySearchAttackTarget(const BattleUnitBase& source, float range) const;
    UnitRef BuildingSearch(const BattleUnitBase& source) const;
    // Units first, then towers, then the castle. The list is reused by the next sphere search on this camp.
    const UnitList& SearchBattleUnitsWithSphere(Vector3 center, float radius, bool includeCamouflage);
    UnitList SearchBattleUnitsWithBox(Vector3 center, Vector3 halfExtents, Quaternion rotation) const;
    UnitList SearchBattleUnitsWithDistance(Vector3 center, float radius) const;  // on the ground plane

    Vector3 FinalCameraLookatPoint;  // where the castle or the boss was placed

protected:
    BattleCampBase(const BattleCampInfo& campInfo, DefeatHandler campDefeatedHandler);

    virtual void OnBattleUnitDead(BattleSquad& battleSquad, BattleUnitBase& battleUnit);
    virtual void OnOneBattleUnitDead(BattleSquad&) {}
    virtual void OnBattleSquadAnnihilated(BattleSquad& battleSquad) = 0;
    virtual UnitRef NormalSearch(const BattleUnitBase& source, float range) const;
    virtual void SetRemainingUnits(const std::vector<int>& unitIds);

    UnitRef FindCheapestTarget(const BattleUnitBase& source, float range) const;
    void RemoveSquad(const BattleSquad& battleSquad);
    void Defeat();
    // Raises OnQuestConditionFailed for each star condition of that kind for which hasFailed(argument) holds.
    void ReportFailedConditions(EQuestCondition kind, const std::function<bool(int)>& hasFailed) const;
    static void ReportFailedCondition(int conditionIndex);

    const BattleCampInfo campInfo;
    std::vector<Shared<BattleSquad>> battleSquads;
    UnitList battleUnitMap;  // living units and buildings, in spawn order
    UnitList units, buildings;
    UnitRef castle;
    UnitStatsList allUnitStats, summonedBattleUnits, deadBattleUnits, buildingBattleUnits, destroyedBuildingBattleUnits;
    Shared<const QuestConditionData> conditionData;  // or null

private:
    void Register(BattleUnitBase& unit, const SummonSetting& summonSetting, const SquadLoadout& loadout);
    static void InitUltimateCharge(BattleUnitBase& hero, const SummonSetting& summonSetting);
    template <class Overlaps, class Visit> void ForEachOverlap(std::uint32_t layerMask, Overlaps overlaps, Visit visit) const;

    UnitList searchResult;
    OrderedMap<int, int> remainingUnits;  // still to be killed, by unit id
    DefeatHandler campDefeatedHandler;
    bool isCampDefeated = false;

public:
    // Unused interface (docs/architecture.md)
    virtual void SetOperateCancel() {}
    virtual int TotalDamage() const { return 0; }
    virtual int CounterDamage() const { return 0; }
    virtual int TotalHeal() const { return 0; }
    virtual int TotalTaken() const { return 0; }
};

}  // namespace game
