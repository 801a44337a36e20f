// The buff commands that act on units or on the battle, as opposed to those that only write values into their buff.
#pragma once
#include "game/battle/buffs/buff_base.h"
#include "runtime/base/number.h"

namespace game {

// One application of a command.
struct CommandContext {
    BuffBase& buff;
    BattleUnitBase& owner;
    BattleUnitBase* other;  // the other unit of the event; may be null
    const Shared<CommandRuntimeInfo>& command;
    const SkillData* triggerSkill;  // may be null

    float Arg(std::size_t i) const { return command->commandArgs[i]; }
    int Int(std::size_t i) const { return ToInt(Arg(i)); }
    // The arguments from first to last as ids or enumerators. Unused ones, below 1, are left out.
    template <class T> std::vector<T> List(std::size_t first, std::size_t last) const {
        std::vector<T> values;
        for (auto i = first; i <= last; ++i)
            if (Int(i) >= 1) values.push_back(T(Int(i)));
        return values;
    }
};

// Mode 0 sets the value and mode 1 adds to it. Any other mode writes nothing.
inline void SetOrAdd(float& value, float amount, float mode) {
    if (mode == 0) value = amount;
    else if (mode == 1) value += amount;
}

// Does nothing if the command is not an action.
void ApplyBuffAction(const CommandContext& context);

// Bit 0 is Small, bit 3 Gigantic. Of a mask of 16 or more only the four leading bits count.
bool BodySizeMaskSelects(int mask, EBodySize size);

// Makes the unit untargetable and has its enemies drop it as their target.
void HideFromEnemies(BattleUnitBase& unit);

}  // namespace game
