/*
 * Finishes buff rows after their columns are read and gives access to them by id. A command counts
 * as present when it has a trigger, and parsing, listing and printing all follow that rule.
 */
#include "game/tables/battle/buff_table.h"

#include "game/tables/table_file.h"
#include "game/tables/tokens.h"
#include "runtime/base/number.h"

namespace game {

REGISTER(CommandDetailInfo)
REGISTER(BuffData)
TABLE_FILE(GameTable::Buff)

const Shared<BuffData>& GameTable::BuffData(int id) { return Buff->Get(id); }

BuffData::BuffData() {
    for (auto& command : commands) command.affectProbability = 0;  // the default for an absent column
}

void BuffData::AfterRead() {
    for (std::size_t i = 0; i < commands.size(); ++i) {
        // Skipped commands keep their unit text unparsed, so malformed text there does no harm,
        // whereas in a present command it throws DataError.
        if (!Command(i)) continue;
        auto& command = commands[i];
        command.isPermanent = command.affectConditionType == CommandTriggerType::Permanent;
        command.requireUnitGroupList = ParseIntegers(units[i]);
        command.commandType = CommandContentType(ToInt(contents[i]));
    }
}

std::vector<const CommandDetailInfo*> BuffData::CommandList() const {
    // The pointers lead into this buff's own array, so they must not outlive it.
    std::vector<const CommandDetailInfo*> list{Command(0), Command(1), Command(2), Command(3)};
    std::erase(list, nullptr);
    return list;
}

std::string BuffData::ToString() const {
    auto text = Format("【{0}】{1}: ", Index, Name);
    for (auto* command : CommandList()) {
        auto& a = command->commandArgs;
        text +=
            Format("({0},[{1}, {2}, {3}, {4}, {5}, {6}, {7}])", command->commandType, a[0], a[1], a[2], a[3], a[4], a[5], a[6]);
    }
    return text;
}

}  // namespace game
