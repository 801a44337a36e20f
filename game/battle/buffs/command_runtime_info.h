// One live command of a buff: its own copy of the table command, and its timing on the buff clock.
#pragma once
#include <span>
#include "game/battle/forward.h"
#include "game/tables/battle/buff_table.h"
#include "runtime/frame/routine.h"

namespace game {

struct CommandRuntimeInfo : CommandDetailInfo {
    using Buffs = std::span<const Shared<BuffBase>>;

    // checkBuffs are the owner's buffs, whose tenacity lengthens or shortens the command.
    CommandRuntimeInfo(const CommandDetailInfo& command, double duration, Buffs checkBuffs);
    void RefreshTime(double duration, Buffs checkBuffs);
    double GetCommandDuration(double duration, Buffs checkBuffs) const;

    RoutineHandle loopCoroutine;  // damage or healing over time
    double startTime = 0, expireTime = 0;
    bool IsDenied = false;     // the owner was immune to the last application
    bool hasRebelled = false;  // a Rebellion command has raised the owner's rebellion stack
};

}  // namespace game
