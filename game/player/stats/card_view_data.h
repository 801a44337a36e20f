// Cards as screens show them, with all buffs that hold outside of battles. Made when they are needed and not kept up to date:
// after a change a screen makes new ones.
#pragma once
#include "game/player/stats/final_stats.h"
#include "game/tables/enums/qualities.h"
#include "runtime/base/values.h"

namespace game {

struct ArmData;
struct PlayerCardData;

struct HeroData {
    using UnitRow = Shared<const BattleUnitData>;

    explicit HeroData(const PlayerCardData& card);
    // A hero that the player does not have, or not like this. The level only counts for the stats.
    HeroData(UnitRow data, int level) : HeroData(std::move(data), {}, {}, level, 0) {}
    HeroData(UnitRow data, std::vector<std::string> equipments, std::string wingman, int level, int plus);

    void CalculateStatsWithBuff();  // anew, when the player's buffs have changed

    std::string_view Equipment() const;  // the uid of the weapon, or nothing
    // A golden hero with all its stars is shown as a red one once it has bonds, with a star for each.
    EQualityColor Quality() const;
    int Star() const;

    std::string Uid;
    UnitRow Data;
    int Level = 1;
    std::vector<std::string> Equipments;
    std::string Wingman;
    bool IsOwn = false;
    int UpgradeCount = 0;
    FinalStats Stats;
    int CombatPower = 0;
    Maybe<std::array<bool, 5>> Bond;
    int Costume = 0;
    int Plus = 0;

private:
    int BondStars() const;
};

struct TroopData {
    using UnitRow = HeroData::UnitRow;

    explicit TroopData(int armTableId);
    explicit TroopData(const PlayerCardData& card);

    void CalculateStatsWithBuff();

    UnitRow unitData;
    int ArmTableId, BuildingId;  // what trains them; 0 where nothing does
    FinalStats Stats;
    int CombatPower;  // 0 unless made from a card

private:
    TroopData(UnitRow unitData, Shared<const ArmData> arm, int combatPower);
};

}  // namespace game
