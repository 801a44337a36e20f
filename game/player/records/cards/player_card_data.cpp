/*
 * Computes the power of a card and resolves what the card refers to: its unit row, weapon and
 * soldiers. Power combines the card's own fields with the player's skill tree, items and level
 * from Game::PlayerData(), so it must be recomputed when one of these changes. GetCombatPower only
 * returns a value; CalculateCombatPower stores it in the card.
 */
#include "game/player/records/cards/player_card_data.h"

#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/belongings/player_item_inventory.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/player_data.h"
#include "game/player/records/player_stats.h"
#include "game/player/stats/final_stats.h"
#include "game/shell/game.h"
#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/game_table.h"
#include "game/tables/growth/character_table.h"
#include "game/tables/growth/item_table.h"
#include "runtime/base/log.h"
#include "runtime/base/number.h"
#include "runtime/base/type.h"

#include <numeric>
#include <ranges>

namespace game {

REGISTER(PlayerCardLink)
REGISTER(PlayerCardTalent)
REGISTER(PlayerCardData)

namespace {

std::int64_t SkillTreeLevels() {
    auto levels = Game::PlayerData()->skillTreeMap | std::views::values;
    return std::accumulate(levels.begin(), levels.end(), std::int64_t(0));
}

// No weapon adds 0, and a weapon without talents counts as level 0. A rate of 4 at group level 10
// gives 4 * (1 + 0.05) = 4.2.
float WeaponRate(const PlayerItemData* weapon) {
    if (!weapon) return 0;
    auto& item = *weapon->Data();
    int level = weapon->Talent() ? weapon->Talent()->groupLv : 0;
    return GameTable::Character->GetByColor(item.Color, item.Star)->WeaponCombatRate * (1 + 0.005f * level);
}

}  // namespace

const Shared<const BattleUnitData>& PlayerCardData::UnitData() const { return GameTable::BattleUnitData(cardId); }

// The end iterator is moved back by one to leave out the fifth talent.
int PlayerCardTalent::GetInvestedCount() const { return std::accumulate(talentLevels.begin(), talentLevels.end() - 1, 0); }

std::string PlayerCardTalent::ToString() const {
    auto& [first, second, third, fourth, fifth] = talentLevels;
    return Format("talent_1: {0}, talent_2: {1}, talent_3: {2}, talent_4: {3}, talent_5: {4}", first, second, third, fourth,
                  fifth);
}

std::string PlayerCardData::ToString() const { return UnitData()->NameMsg() + "[" + uid + "]"; }

// Runs for every card at login, so a missing table row yields power 0 instead of failing the login.
int PlayerCardData::GetCombatPower(int lv, int plus) const try {
    auto& unit = *UnitData();
    auto& characters = *GameTable::Character;
    // A unit that cannot use bonds gets 0 even if its link has active entries.
    auto bonds = unit.CanUseBond() && link ? std::ranges::count(link->linkData, true) : 0;
    float cardRate = characters.GetByColor(unit.Quality, unit.Star)->CardCombatRate;
    // The level factor multiplies the whole sum, while plus scales only the card rate. With rate
    // 10, plus 5, two bonds, no weapon, no skill levels and factor 10: (0.5 + 1.4 * 10) * 10 =
    // 145.
    float value =
        ((0.03f * SkillTreeLevels()) + ((0.25f * bonds) + (1 + 0.08f * plus) * cardRate) + WeaponRate(GetEquipmentData().get())) *
        characters.Get(lv)->LvMagnification;
    return ToInt(RoundHalfAway(value));
} catch (const MissingRow& missing) {
    LogError(Format("a card has no power: {0}, {1}", uid, missing.what()));
    return 0;
}

void PlayerCardData::CalculateCombatPower() {
    auto& stats = Game::PlayerData()->stats;
    // Without stats there is no player level to look up, so the power is 0.
    CombatPower = stats ? GetCombatPower(stats->level, plus) : 0;
}

// The view points into the card's own string and is valid only while equipments is unchanged.
std::string_view PlayerCardData::GetEquipment() const { return equipments.empty() ? std::string_view() : equipments[0]; }

Shared<PlayerItemData> PlayerCardData::GetEquipmentData() const {
    auto& items = Game::PlayerData()->items;
    return items ? items->Find(GetEquipment()) : nullptr;
}

Shared<PlayerCardData> PlayerCardData::GetEquipmentSoldier() const { return Game::PlayerData()->cards->Find(slaves); }

FinalStats PlayerCardData::GetFinalStats() const {
    // Reads the level without a check, so the player's stats must be present, unlike in
    // CalculateCombatPower.
    return {Game::PlayerData()->stats->level, UnitData(), GetEquipmentData(), plus};
}

}  // namespace game
