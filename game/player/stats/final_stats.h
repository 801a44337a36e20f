// The numbers with which a hero or a soldier fights. The combat power of a card is another number: PlayerCardData counts it.
#pragma once
#include "game/battle/buffs/buff_values.h"
#include "runtime/base/action.h"

namespace game {

struct BattleUnitData;
struct CharacterData;
struct PlayerItemData;

// What a level gives to every unit.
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

    // Each works out all stats anew.
    void UpdateEquipment(Shared<PlayerItemData> source);  // or none
    // Overwriting puts another row in the place of the unit's own one, as long as it is not overwritten with none.
    void UpdateBattleFormulaArgs(UnitRow battleUnitData, bool isOverwrite);
    void UpdateBuffFormulaArgs(const IBuff& buff);  // the only one that tells
    void UpdateBuffFormulaArgs(const std::vector<BuffUiBase>& buffs);

    const UnitRow& UnitData() const { return overwriteUnitData ? overwriteUnitData : trueUnitData; }
    const UnitRow& GetTrueUnitData() const { return trueUnitData; }
    bool IsUnitDataOverwritten() const { return overwriteUnitData != nullptr; }

    game::BasicStats BasicStats;
    float Combat = 0;  // what damage is scaled from
    float Hp = 0;
    float MoveMotionMultiplier = 0, MoveSpeedDuration = 0;
    float SkillMotionMultiplier = 0, SkillMotionDuration = 0;  // the latter in seconds, for one attack
    float CriticalRate = 0, CriticalScale = 0;
    Shared<PlayerItemData> EquipmentData;
    int Plus;
    IBuff Buff = NoBuff;
    Event<const FinalStats&> OnStateUpdated;

private:
    void UpdateAllStats();
    void UpdateCombatAndHp();
    void UpdateSpeeds();

    UnitRow trueUnitData, overwriteUnitData;
};

}  // namespace game
