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
float AtMost(std::string_view limit, float value) { return std::min(value, Parameter(limit)); }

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

void FinalStats::UpdateBattleFormulaArgs(UnitRow battleUnitData, bool isOverwrite) {
    (isOverwrite ? overwriteUnitData : trueUnitData) = std::move(battleUnitData);
    UpdateAllStats();
}

void FinalStats::UpdateBuffFormulaArgs(const IBuff& buff) {
    Buff = buff;
    UpdateAllStats();
    OnStateUpdated(*this);
}

void FinalStats::UpdateBuffFormulaArgs(const std::vector<BuffUiBase>& buffs) {
    IBuff sum;
    for (auto& buff : buffs) sum += buff;
    UpdateBuffFormulaArgs(sum);
}

void FinalStats::UpdateAllStats() try {
    UpdateCombatAndHp();
    UpdateSpeeds();
    CriticalScale = AtMost("98", Parameter("CRITICAL_ATTACK_MULTIPLIER") + Buff.CriticalScaleBuff);
    CriticalRate = Parameter("DEFAULT_CRITICAL_ATTACK_PERCENTAGE") + Buff.CriticalRateBuff;
} catch (const std::exception& e) { throw std::runtime_error(Format("更新角色狀態例外: {0}\n{1}", UnitData()->Index, e.what())); }

void FinalStats::UpdateCombatAndHp() {
    auto& unit = *UnitData();
    float weaponCombat = 0, weaponHp = 0;
    int talentLevel = 0;
    if (EquipmentData) {
        auto& weapon = *EquipmentData->Data();
        weaponCombat = weapon.CombatMultiplier;
        weaponHp = weapon.HpMultiplier;
        if (auto* talent = EquipmentData->Talent()) talentLevel = talent->groupLv;
    }
    // Talents apply from the minimum level of red weapons; the plus level applies from golden quality.
    float talent = float(std::max(0, talentLevel - GameTable::ParameterDataInt("WEAPONS_TALENT_LVMIN_RED") + 1));
    auto plusFactor = [&](std::string_view key) {
        return unit.Quality < EQualityColor::Golden ? 1 : Parameter(key) * float(Plus) + 1;
    };

    Combat = ((Parameter("WEAPON_BIND_ATK") * talent + weaponCombat) +
              ((unit.CombatMultiplier + Buff.CombatScaleBuff) + Buff.CombatScaleBuffByAnger)) *
             ((plusFactor("PLUS_ATK") * float(BasicStats.Combat) + Buff.CombatBuff) + Buff.CombatBuffByAnger);
    Hp = ((Parameter("WEAPON_BIND_HP") * talent + weaponHp) + (unit.HpMultiplier + Buff.HpScaleBuff)) *
         (plusFactor("PLUS_HP") * float(BasicStats.Hp) + Buff.HpBuff);
}

void FinalStats::UpdateSpeeds() {
    auto& unit = *UnitData();
    MoveMotionMultiplier = AtMost("100", (unit.MoveSpeed + 1) + Buff.MoveSpeedBuff);
    MoveSpeedDuration = 1 / (0.4f / MoveMotionMultiplier);
    SkillMotionMultiplier = AtMost("99", (unit.SkillSpeed + 1) + Buff.AttackDurationBuff);
    SkillMotionDuration = 0.8f * float(unit.SkillDuration) / SkillMotionMultiplier;  // a slow attack takes three times a fast one
}

}  // namespace game
