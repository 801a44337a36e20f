/*
 * Adds modifier sets field by field, and fills the card modifiers from a table row by clearing the
 * old values and applying the commands that qualify.
 */
#include "game/battle/buffs/buff_values.h"

#include "game/battle/buffs/buff_actions.h"
#include "game/tables/battle/buff_table.h"
#include "game/tables/game_table.h"

#include <bit>

namespace game {

IBuff& IBuff::operator+=(const IBuff& other) {
    using Values = std::array<float, sizeof(IBuff) / sizeof(float)>;
    // Treats the struct as an array of floats, so a new float modifier is summed without a change
    // here. Each member must stay a float, since any other type would be added as if its bits were
    // one.
    auto sum = std::bit_cast<Values>(*this), added = std::bit_cast<Values>(other);
    for (std::size_t i = 0; i < sum.size(); ++i) sum[i] += added[i];
    return *this = std::bit_cast<IBuff>(sum);
}

void BuffUiBase::SetBySkill(int buffTableIndex) { SetByCustomBuffData(*GameTable::BuffData(buffTableIndex)); }

void BuffUiBase::SetByCustomBuffData(const BuffData& sourceBuff) {
    *this = {};
    for (auto* command : sourceBuff.CommandList())
        if (command->isPermanent && command->requireUnitGroupList.empty()) ApplyCommandContent(*command);
}

void BuffUiBase::ApplyCommandContent(const CommandDetailInfo& command) {
    auto& args = command.commandArgs;
    switch (command.commandType) {
        case CommandContentType::MoveSpeed: SetOrAdd(MoveSpeedBuff, args[0], args[1]); break;
        case CommandContentType::AttackSpeed: SetOrAdd(AttackDurationBuff, args[0], args[1]); break;
        case CommandContentType::CombatPower:
            SetOrAdd(CombatScaleBuff, args[0], args[2]);
            SetOrAdd(CombatBuff, args[1], args[2]);
            break;
        // Assigned rather than passed through SetOrAdd, so a second such command in the row
        // replaces the first.
        case CommandContentType::MaxHpAdjust:
            HpScaleBuff = args[0];
            HpBuff = args[1];
            break;
        default: break;
    }
}

}  // namespace game
