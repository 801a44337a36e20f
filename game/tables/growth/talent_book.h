// Talent books: a group of the skill tree at one level, as the talent screens show it.
#pragma once
#include "game/tables/enums/talents.h"
#include "game/tables/item_count.h"
#include "runtime/draw/sprite.h"

namespace game {

enum class CommandContentType;

// Values are shares: 0.05 is five percent.
class TalentBookData {
public:
    TalentBookData(int group, int count);  // and the books of all higher levels
    static ESkillTreeBuffType ConvertBuffType(CommandContentType type);

    int Id = 0;  // the group
    ESkillTreeType Type{};
    std::string Name;  // a message id
    int Level = 0;
    std::string BuffIcon;
    int UnlockQuestId = 0;
    ItemCount UpgradeRequire1, UpgradeRequire2;
    float BuffValue = 0;  // of all normal nodes reached
    ESkillTreeBuffType BuffType{};

    // The core is the last centre node reached; until there is one, its texts are those of the next.
    std::string BuffCoreName, BuffCoreContent, BuffCoreIcon;
    float BuffCoreValue = 0, NextBuffCoreValue = 0;

    Shared<const TalentBookData> Next;  // none at the last level
};

// How the talent screens present one kind of book.
struct TalentTypeData {
    ESkillTreeType type{};
    ESkillTreeBuffType buffType{};
    std::string nameUpgradeMsgId;
    SpritePtr bg, icon;
    FIELDS(type, buffType, nameUpgradeMsgId, bg, icon)

    std::string NameUpgrade() const;
};

}  // namespace game
