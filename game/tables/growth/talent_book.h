// Talent books: a group of the skill tree at one level, as the talent screens show it.
#pragma once
#include "game/common.h"
#include "game/tables/enums/talents.h"
#include "game/tables/item_count.h"
#include "runtime/draw/sprite.h"

namespace game {

// Values are fractions: 0.05 is five percent.
class TalentBookData {
public:
    TalentBookData(int group, int count);  // also builds the books of all higher levels
    static ESkillTreeBuffType ConvertBuffType(CommandContentType type);

    int Id = 0;  // the group
    ESkillTreeType Type{};
    std::string Name;  // a message id
    int Level = 0;
    std::string BuffIcon;
    int UnlockQuestId = 0;
    ItemCount UpgradeRequire1, UpgradeRequire2;
    float BuffValue = 0;  // sum over all unlocked normal nodes
    ESkillTreeBuffType BuffType{};

    // The core is the highest unlocked center node. Before the first unlocks, the texts describe that first node.
    std::string BuffCoreName, BuffCoreContent, BuffCoreIcon;
    float BuffCoreValue = 0, NextBuffCoreValue = 0;

    Shared<const TalentBookData> Next;  // null at the last level
};

// Display settings for one type of talent book.
struct TalentTypeData {
    ESkillTreeType type{};
    ESkillTreeBuffType buffType{};
    std::string nameUpgradeMsgId;
    SpritePtr bg, icon;
    FIELDS(type, buffType, nameUpgradeMsgId, bg, icon)

    std::string NameUpgrade() const;
};

}  // namespace game
