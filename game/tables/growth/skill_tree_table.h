// The nodes of the player's skill tree. A node's id is group * 1000 + 100 + count.
#pragma once
#include "game/tables/enums/talents.h"
#include "game/tables/item_count.h"
#include "game/tables/table.h"

namespace game {

struct SkillTreeData {
    int Id = 0, Main = 0;
    ESkillTreeType SkillTreeType{};
    int Group = 0;
    std::string NameKey;
    int Count = 0;        // the group level at which the node unlocks
    int UnlockQuest = 0;  // must be cleared before the next upgrade
    ESkillTreeNodeType SkillTreeNodeType{};
    int BuffId = 0;
    std::string Icon;

    ItemCount RequireItem1() const { return {requiredItems[0], requiredAmounts[0]}; }
    ItemCount RequireItem2() const { return {requiredItems[1], requiredAmounts[1]}; }

    FIELDS((Id, "id"), (Main, "main"), (SkillTreeType, "tal_type"), (Group, "tal_group"), (NameKey, "name"), (Count, "count"),
           (UnlockQuest, "cond"), (requiredItems, "item_req_#"), (requiredAmounts, "item_req_num_#"),
           (SkillTreeNodeType, "node_type"), (BuffId, "buff_id"), (Icon, "talents_tex"))

private:
    std::array<int, 2> requiredItems{}, requiredAmounts{};
};

using Entity_SkillTree = RowList<&SkillTreeData::Id, "SkillTree">;

class SkillTreeTable : public Table<Entity_SkillTree> {
public:
    explicit SkillTreeTable(Entity_SkillTree rows)
        : Table("SkillTreeTable", std::move(rows), IfMissing::ThrowWithId), groups(GroupBy(&SkillTreeData::Group)) {}

    const std::vector<RowPtr>& GetGroup(int group) const { return InGroup(groups, group); }
    // The nodes unlocked at a group level: all normal nodes, followed by the highest center node.
    std::vector<RowPtr> GetAvalable(int groupId, int count) const;  // i.e. available

private:
    Groups<int> groups;
};

}  // namespace game
