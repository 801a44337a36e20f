/*
 * Computes the battle stats of one unit from its level row, unit row, weapon, plus level and
 * summed buffs. Every update method stores one changed input and then recomputes all stats, so no
 * stat is left behind with an old input. The formulas read the unit through UnitData(), which
 * prefers the overriding row while there is one. Limits and factors come from the parameter table
 * at each computation.
 */
#include "game/player/stats/final_stats.h"

#include "game/player/records/belongings/player_item_data.h"
#include "game/shell/game.h"
#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/game_table.h"
#include "game/tables/growth/character_table.h"
#include "game/tables/growth/item_table.h"

namespace game {
namespace {

float Parameter(std::string_view key) { return Game::GetParameterTableValue(key); }
// The limit is the key of a parameter row, not the number itself: if row "100" holds 3, a value of
// 6 becomes 3.
float AtMost(std::string_view limit, float value) { return std::min(value, Parameter(limit)); }

// Weapon talents apply from the minimum level of red weapons.
float TalentSteps(const PlayerItemData* weapon) {
    // No weapon and a weapon without a talent both count as level 0.
    int level = weapon && weapon->Talent() ? weapon->Talent()->groupLv : 0;
    // The minimum level itself is the first step: with a minimum of 14, level 13 gives 0, level 14
    // gives 1 and level 15 gives 2.
    return float(std::max(0, level - GameTable::ParameterDataInt("WEAPONS_TALENT_LVMIN_RED") + 1));
}

}  // namespace

BasicStats::BasicStats(const CharacterData& row)
    : Index(row.Id), LevelUpgradeExp(row.Exp), Combat(row.Cp), Hp(row.Hp), GuildUpgradeExp(row.GuildExp) {}

FinalStats::FinalStats(int level, UnitRow unitData, Shared<PlayerItemData> equipment, int plus)
    : BasicStats(*GameTable::CharacterData(level)),
      EquipmentData(std::move(equipment)),
      Plus(plus),
      trueUnitData(std::move(unitData)) {
    UpdateAllStats();
}

void FinalStats::UpdateEquipment(Shared<PlayerItemData> source) {
    EquipmentData = std::move(source);
    UpdateAllStats();
}

// While an override is set, a new row of the unit's own is stored but changes no stat until the
// override is lifted.
void FinalStats::UpdateBattleFormulaArgs(UnitRow battleUnitData, bool isOverwrite) {
    (isOverwrite ? overwriteUnitData : trueUnitData) = std::move(battleUnitData);
    UpdateAllStats();
}

void FinalStats::UpdateBuffFormulaArgs(const IBuff& buff) {
    // This replaces the earlier buffs instead of adding to them, so callers must pass the sum of
    // all that are in effect.
    Buff = buff;
    UpdateAllStats();
    // Raised last, so that listeners see all stats already recomputed.
    OnStateUpdated(*this);
}

void FinalStats::UpdateBuffFormulaArgs(const std::vector<BuffUiBase>& buffs) {
    IBuff sum;
    for (auto& buff : buffs) sum += buff;
    UpdateBuffFormulaArgs(sum);
}

// No stat is computed from another, so their order does not matter. If one fails, those before it
// keep their new values and the error is passed on with the unit's index.
void FinalStats::UpdateAllStats() try {
    UpdateCombatAbility(false);
    UpdateHealthPoint(false);
    UpdateMoveTime(false);
    UpdateAttackDuration(false);
    UpdateCriticalScale(false);
    UpdateCriticalRate(false);
} catch (const std::exception& e) {
    // "The stats could not be updated"
    throw std::runtime_error(Format("更新角色狀態例外: {0}\n{1}", UnitData()->Index, e.what()));
}

float FinalStats::UpdateCombatAbility(bool sendEvent) {
    auto& unit = *UnitData();
    float weapon = EquipmentData ? EquipmentData->Data()->CombatMultiplier : 0;
    Combat = ((Parameter("WEAPON_BIND_ATK") * TalentSteps(EquipmentData.get()) + weapon) +
              ((unit.CombatMultiplier + Buff.CombatScaleBuff) + Buff.CombatScaleBuffByAnger)) *
             ((PlusFactor("PLUS_ATK") * float(BasicStats.Combat) + Buff.CombatBuff) + Buff.CombatBuffByAnger);
    return Updated(Combat, sendEvent);
}

// Built like combat, but no anger buffs enter here.
float FinalStats::UpdateHealthPoint(bool sendEvent) {
    float weapon = EquipmentData ? EquipmentData->Data()->HpMultiplier : 0;
    Hp = ((Parameter("WEAPON_BIND_HP") * TalentSteps(EquipmentData.get()) + weapon) +
          (UnitData()->HpMultiplier + Buff.HpScaleBuff)) *
         (PlusFactor("PLUS_HP") * float(BasicStats.Hp) + Buff.HpBuff);
    return Updated(Hp, sendEvent);
}

// The plus level counts from golden quality.
float FinalStats::PlusFactor(std::string_view parameter) const {
    // Relies on the order of the quality enum. For a golden unit with plus 5 and a parameter of
    // 0.5 the factor is 3.5; only the base stat is multiplied by it, not the flat buffs.
    return UnitData()->Quality < EQualityColor::Golden ? 1 : Parameter(parameter) * float(Plus) + 1;
}

float FinalStats::UpdateMoveTime(bool sendEvent) {
    MoveMotionMultiplier = AtMost("100", (UnitData()->MoveSpeed + 1) + Buff.MoveSpeedBuff);
    // Equals the multiplier divided by 0.4, so it grows with speed: 1 gives about 2.5 and 3 about
    // 7.5.
    MoveSpeedDuration = 1 / (0.4f / MoveMotionMultiplier);
    return Updated(MoveSpeedDuration, sendEvent);
}

float FinalStats::UpdateAttackDuration(bool sendEvent) {
    auto& unit = *UnitData();
    // The buff raises the speed by which the duration is divided, so a larger buff means a shorter
    // attack.
    SkillMotionMultiplier = AtMost("99", (unit.SkillSpeed + 1) + Buff.AttackDurationBuff);
    SkillMotionDuration = 0.8f * float(unit.SkillDuration) / SkillMotionMultiplier;  // a slow attack takes three times a fast one
    return Updated(SkillMotionDuration, sendEvent);
}

float FinalStats::UpdateCriticalScale(bool sendEvent) {
    CriticalScale = AtMost("98", Parameter("CRITICAL_ATTACK_MULTIPLIER") + Buff.CriticalScaleBuff);
    return Updated(CriticalScale, sendEvent);
}

float FinalStats::UpdateCriticalRate(bool sendEvent) {
    // Unlike the critical scale, the rate has no upper limit here.
    CriticalRate = Parameter("DEFAULT_CRITICAL_ATTACK_PERCENTAGE") + Buff.CriticalRateBuff;
    return Updated(CriticalRate, sendEvent);
}

float FinalStats::Updated(float stat, bool sendEvent) const {
    if (sendEvent) OnStateUpdated(*this);
    return stat;
}

}  // namespace game
