// The nodes of the player's skill tree. Those of a group have the ids group * 1000 + 100 + count.
#pragma once
#include "game/tables/table.h"

namespace game {

struct SkillTreeData {
    int Id = 0, Main = 0, Type = 0, Group = 0;
    std::string NameKey;
    int Count = 0, UnlockQuest = 0;
    std::array<int, 2> requiredItems{}, requiredAmounts{};
    int NodeType = 0, BuffId = 0;
    std::string Icon;
    FIELDS((Id, "id"), (Main, "main"), (Type, "tal_type"), (Group, "tal_group"), (NameKey, "name"), (Count, "count"),
           (UnlockQuest, "cond"), (requiredItems, "item_req_#"), (requiredAmounts, "item_req_num_#"), (NodeType, "node_type"),
           (BuffId, "buff_id"), (Icon, "talents_tex"))
};

class SkillTreeTable : public Table<&SkillTreeData::Id> {
public:
    explicit SkillTreeTable(Rows rows) : Table("SkillTreeTable", std::move(rows), IfMissing::ThrowWithId) {}
};

}  // namespace game
