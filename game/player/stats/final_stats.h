// The battle stats of a hero or soldier. A card's combat power is a different number, computed by PlayerCardData.
#pragma once
#include "game/battle/buffs/buff_values.h"
#include "game/common.h"
#include "runtime/base/action.h"

namespace game {

// Base stats of a level, common to all units.
struct BasicStats {
    explicit BasicStats(const CharacterData& row);

    int Index;  // the level
    std::int64_t LevelUpgradeExp;
    int Combat, Hp;
    int GuildUpgradeExp;
};

class FinalStats {
public:
    using UnitRow = Shared<const BattleUnitData>;

    FinalStats(int level, UnitRow unitData, Shared<PlayerItemData> equipment, int plus);

    // Each recomputes one stat and returns it. They raise OnStateUpdated only with sendEvent.
    float UpdateCombatAbility(bool sendEvent);
    float UpdateHealthPoint(bool sendEvent);
    float UpdateMoveTime(bool sendEvent);
    float UpdateAttackDuration(bool sendEvent);
    float UpdateCriticalScale(bool sendEvent);
    float UpdateCriticalRate(bool sendEvent);

    // Each recomputes all stats.
    void UpdateAllStats();
    void UpdateEquipment(Shared<PlayerItemData> source);  // may be null
    // With isOverwrite, the row overrides the unit's own until it is overwritten with null.
    void UpdateBattleFormulaArgs(UnitRow battleUnitData, bool isOverwrite);
    void UpdateBuffFormulaArgs(const IBuff& buff);  // the only update that raises OnStateUpdated
    void UpdateBuffFormulaArgs(const std::vector<BuffUiBase>& buffs);

    const UnitRow& UnitData() const { return overwriteUnitData ? overwriteUnitData : trueUnitData; }
    const UnitRow& GetTrueUnitData() const { return trueUnitData; }
    bool IsUnitDataOverwritten() const { return overwriteUnitData != nullptr; }

    game::BasicStats BasicStats;
    float Combat = 0;  // base value of damage
    float Hp = 0;
    float MoveMotionMultiplier = 0, MoveSpeedDuration = 0;
    float SkillMotionMultiplier = 0, SkillMotionDuration = 0;  // the duration is seconds per attack
    float CriticalRate = 0, CriticalScale = 0;
    Shared<PlayerItemData> EquipmentData;
    int Plus;
    IBuff Buff = NoBuff;
    Event<const FinalStats&> OnStateUpdated;

private:
    float PlusFactor(std::string_view parameter) const;
    float Updated(float stat, bool sendEvent) const;

    UnitRow trueUnitData, overwriteUnitData;
};

}  // namespace game
