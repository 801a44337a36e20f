/*
 * Works out a clan's level and experience thresholds from its total experience, and reads the buff
 * values of a level for display.
 */
#include "game/tables/social/clan_table.h"

#include "game/tables/battle/buff_table.h"
#include "game/tables/table_file.h"

namespace game {

REGISTER(ClanData)
TABLE_FILE(GameTable::Clan)

std::array<float, 5> ClanData::GetBuffEffectValueArray() const {
    using enum CommandContentType;
    // The command a buff slot must hold to be shown, and which of its arguments is the value.
    struct Shown {
        CommandContentType type;
        std::size_t argument;
    };
    // The order matches BuffArray, so a change of one needs the same change in the other.
    constexpr std::array<Shown, 5> shown{
        {{CombatPower, 0}, {MaxHpAdjust, 0}, {DamageOutputByType, 1}, {DamageOutputByType, 1}, {DamageOutputByType, 1}}};
    std::array<float, 5> values{};
    for (std::size_t i = 0; i < values.size(); ++i) {
        if (BuffArray[i] < 1) continue;
        auto* command = GameTable::BuffData(BuffArray[i])->CommandData_1();
        // A missing command or one of another type leaves the value at 0, just like an empty slot.
        if (command && command->commandType == shown[i].type) values[i] = command->commandArgs[shown[i].argument];
    }
    return values;
}

// Experience below the first threshold still counts as level 1.
int tables::ClanTable::GetClanLv(std::int64_t exp) const {
    auto level = GetReached(&ClanData::EXP, exp).first;
    return level ? level->Id : 1;
}

std::int64_t tables::ClanTable::GetCurrentLVExp(std::int64_t exp) const {
    auto level = GetReached(&ClanData::EXP, exp).first;
    return level ? level->EXP : -1;
}

std::int64_t tables::ClanTable::GetNextLVExp(std::int64_t exp) const {
    auto level = GetReached(&ClanData::EXP, exp).second;
    return level ? level->EXP : -1;
}

}  // namespace game
