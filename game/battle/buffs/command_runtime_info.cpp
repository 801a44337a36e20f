/*
 * Times a command: applying or refreshing it restarts it from now, with a length scaled by the
 * owner's tenacity.
 */
#include "game/battle/buffs/command_runtime_info.h"

#include "game/battle/buffs/battle_buff_manager.h"
#include "game/battle/buffs/buff_base.h"

namespace game {

CommandRuntimeInfo::CommandRuntimeInfo(const CommandDetailInfo& command, double duration, Buffs checkBuffs)
    : CommandDetailInfo(command) {
    RefreshTime(duration, checkBuffs);
}

void CommandRuntimeInfo::RefreshTime(double duration, Buffs checkBuffs) {
    startTime = BattleBuffManager::Now();
    expireTime = startTime + GetCommandDuration(duration, checkBuffs);
}

double CommandRuntimeInfo::GetCommandDuration(double duration, Buffs checkBuffs) const {
    float factor = 1;
    for (auto& buff : checkBuffs) {
        auto& [tenacity, types] = buff->ConditionalTenacityData;
        // Matching tenacities multiply: -0.5 and 0.5 turn 2 seconds into 1.5. Values of -1 or less
        // are skipped, which keeps the factor above zero.
        if (tenacity > -1 && std::ranges::count(types, commandType)) factor *= 1 + tenacity;
    }
    return factor * duration;
}

}  // namespace game
