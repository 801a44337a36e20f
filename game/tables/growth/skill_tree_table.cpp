/*
 * Registers the skill tree rows and picks the nodes that a group level has unlocked.
 */
#include "game/tables/growth/skill_tree_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(SkillTreeData)
TABLE_FILE(GameTable::SkillTree)

std::vector<SkillTreeTable::RowPtr> SkillTreeTable::GetAvalable(int groupId, int count) const {
    std::vector<RowPtr> nodes;
    RowPtr center;
    for (auto& node : GetGroup(groupId)) {
        // A node whose Count equals the level is already unlocked.
        if (node->Count > count) continue;
        if (node->SkillTreeNodeType == ESkillTreeNodeType::Normal) nodes.push_back(node);
        else if (node->SkillTreeNodeType == ESkillTreeNodeType::Center && (!center || node->Count > center->Count)) center = node;
    }
    // Added last, and left out if no center node is unlocked yet.
    if (center) nodes.push_back(center);
    return nodes;
}

}  // namespace game
