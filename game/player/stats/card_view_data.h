// Snapshots of cards for display, including all buffs that apply outside battle. They are not kept up to date:
// screens create new ones after a change.
#pragma once
#include "game/common.h"
#include "game/player/stats/final_stats.h"
#include "game/tables/enums/qualities.h"
#include "runtime/base/values.h"

namespace game {

struct HeroData {
    using UnitRow = Shared<const BattleUnitData>;

    explicit HeroData(const PlayerCardData& card);
    // A preview of a hero that the player does not own in this form. The level affects only the stats.
    HeroData(UnitRow data, int level) : HeroData(std::move(data), {}, {}, level, 0) {}
    HeroData(UnitRow data, std::vector<std::string> equipments, std::string wingman, int level, int plus);

    void CalculateStatsWithBuff();  // call again when the player's buffs change

    std::string_view Equipment() const;  // weapon uid, or empty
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
    int ArmTableId, BuildingId;  // the training row and building; 0 if absent
    FinalStats Stats;
    int CombatPower;  // 0 unless made from a card

private:
    TroopData(UnitRow unitData, Shared<const ArmData> arm, int combatPower);
};

}  // namespace game
