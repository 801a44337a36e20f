/*
 * Turns the rows of the battle unit table into usable units and answers questions about them, such
 * as whether a unit can be upgraded and which sounds it has. AfterRead converts the raw columns
 * first, so the other methods see final values. The table's constructor then makes one pass over
 * the rows for the upgrade items and one over the groups for their default skills, which later
 * lookups only read.
 */
#include "game/tables/battle/battle_unit_table.h"

#include "game/battle/effects/battle_resource_library.h"
#include "game/player/records/belongings/player_item_inventory.h"
#include "game/player/records/player_data.h"
#include "game/shell/game.h"
#include "game/tables/data_extensions.h"
#include "game/tables/enums/items.h"
#include "game/tables/table_file.h"
#include "runtime/base/log.h"
#include "runtime/object/object.h"

namespace game {

REGISTER(BattleUnitData)
TABLE_FILE(GameTable::BattleUnit)

const Shared<const BattleUnitData>& GameTable::BattleUnitData(int id) { return BattleUnit->Get(id); }

// The default hero of a group has an index ending in 01: 1201 qualifies, 1202 does not. Group 0 is
// left out.
static bool IsDefaultHeroGroupData(const BattleUnitData& unit) {
    return unit.GroupIndex != 0 && unit.Index % 100 == 1 && unit.IsHero();
}

GameTable::List<BattleUnitData> GameTable::GetDefaultHeroBattleUnitData() {
    auto heroes = BattleUnit->Where(IsDefaultHeroGroupData);
    SortBy(heroes, &game::BattleUnitData::GroupIndex);
    return heroes;
}

void BattleUnitData::AfterRead() {
    // Replaces the raw value in place, so AfterRead must run just once per row.
    SkillDuration = GetSkillDuration(int(SkillDuration));
    // A column value of 3 becomes 1 << 3 = 8. The remainder keeps the shift below 32, the width of
    // the number.
    UnitType = EBattleUnitType(1u << (unsigned(UnitType) % 32));  // the column holds a bit index
    // Must follow the conversion above, since it compares the final type. Units other than
    // warriors are summoned singly, whatever the column says.
    if (UnitType != EBattleUnitType::Warrior) SummonAmount = 1;
}

bool BattleUnitData::CanUseBond() const {
    // Golden heroes need at least 5 stars; above Golden, the stars do not matter.
    return IsHero() && (Quality > EQualityColor::Golden || (Quality == EQualityColor::Golden && Star > 4));
}

bool BattleUnitData::CanUpgrade() const {
    auto& player = Game::PlayerData();
    if (IsHero() || UpgradeTarget < 1 || !player || !player->items) return false;
    // A cost of zero or less is free, and having exactly the cost is enough.
    return UpgradeMoneyCost <= 0 || player->items->Money() >= UpgradeMoneyCost;
}

std::vector<int> BattleUnitData::GetAvailableSkillIndices() const {
    std::vector<int> skills{AttackSkillIndex, SkillIndex, SpecialSkillIndex};
    // Zero means no skill. The remaining skills keep their order, but their positions shift, so an
    // index no longer tells the kind of skill.
    std::erase(skills, 0);
    return skills;
}

std::string BattleUnitData::RaceMsg() const { return GameTexts::GetEnumMessage(Race); }
std::string BattleUnitData::BodySizeMsg() const { return GameTexts::GetEnumMessage(BodySize); }
std::string BattleUnitData::RarityMsg() const { return GameTexts::GetEnumMessage(Rarity()); }

std::string BattleUnitData::CutSceneId(std::string_view skinPostfix, std::string_view end) const {
    auto id = ModelFamily();
    // The postfix gets an underscore but the end does not: "a", "b" and "_c" give "a_b_c".
    if (!skinPostfix.empty()) id.append("_").append(skinPostfix);
    return id.append(end);
}

std::string BattleUnitData::GetSummonSoundEffectId() const {
    // Units that are not heroes have a summon sound only if they belong to a particular city; the
    // others get an empty id.
    return IsHero() || City != ECity::All ? "sou_" + UnitResPrefix + "_summon" : "";
}

std::string BattleUnitData::VoiceId(std::string_view end) const { return IsHero() ? ("vo_" + UnitResPrefix).append(end) : ""; }

SpritePtr BattleUnitData::WorldWarBossIcon() const { return Game::GetWorldWarBoss(DataExtensions::GetWorldWarBossID(*this)); }

Ref<Object> BattleUnitData::InstantiateBattleUnitPrefab(Transform& parent) const {
    // Without the library the result is an empty reference, which callers must expect.
    if (Game::BattleResourceLibrary) return Game::BattleResourceLibrary->InstantiateBattleUnitPrefab(*this, parent, nullptr);
    LogError(Format("BattleUnitData.InstantiateBattleUnitPrefab: there is no BattleResourceLibrary. Index:{0}", Index));
    return {};
}

EBattleUnitType BattleUnitData::GetAttackTargetType(int typeId) {
    switch (typeId) {
        case 1: return EBattleUnitType::Hero;
        case 2: return EBattleUnitType::Warrior;
        case 3: return EBattleUnitType::Castle;
        case 4: return EBattleUnitType::Tower;
        default: return EBattleUnitType::All;
    }
}

BattleUnitTable::BattleUnitTable(Entity_BattleUnit rows)
    : Table("BattleUnitTable", std::move(rows), IfMissing::ThrowWithId), groups(GroupBy(&BattleUnitData::GroupIndex)) {
    // Money counts as an upgrade item even if no row names it.
    HeroUpgradeItemIds.insert(Currency::Money);
    for (auto& [id, row] : DataMap)
        for (int item : {row->UpgradeItem1Index, row->UpgradeItem2Index})
            if (item > 0) HeroUpgradeItemIds.insert(item);
    for (auto& [group, units] : groups) {
        auto& skills = defaultSkills[group];
        for (auto& row : units) {
            auto own = row->SkillIndices();
            // The first nonzero skill in each position wins: rows {5, 0} and {6, 7} give {5, 7}.
            // The order of the units in a group therefore matters, and a unit may have at most
            // four skills.
            for (std::size_t i = 0; i < own.size(); ++i)
                if (!skills[i]) skills[i] = own[i];
        }
    }
}

const std::array<int, 4>& BattleUnitTable::GetDefaultSkills(int group) const {
    // A group without units is an error, not an empty result. Missing must not return, as there is
    // nothing to hand back after it.
    if (auto* skills = defaultSkills.Find(group)) return *skills;
    Missing("group=", group);
}

}  // namespace game
