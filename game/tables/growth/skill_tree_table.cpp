#include "game/tables/growth/skill_tree_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(SkillTreeData)
TABLE_FILE("SkillTree", GameTable::SkillTree)

}  // namespace game
