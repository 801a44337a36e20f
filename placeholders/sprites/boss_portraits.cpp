// "bg_worldboss_03" shows the world boss or clan boss whose quest group ends in 03.
#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/battle/quest_table.h"
#include "game/tables/battle/scene_table.h"
#include "game/tables/enum_convert.h"
#include "game/tables/game_table.h"
#include "placeholders/figures/portraits.h"
#include "placeholders/sprites/painted.h"
#include "runtime/content/content.h"

namespace rt::sprites {
namespace {

using game::GameTable;

// Looks up the quest by its group, then the quest's scene, and draws the first enemy there.
// Returns null if the quest table is absent or no boss quest matches.
Shared<Content> MakeBossPortrait(const std::string& address, const Type*) {
    auto isBossQuest = [group = NumberIn(address)](const game::QuestData& quest) {
        bool isBoss = quest.QuestType == game::EQuestType::ClanBoss || game::EQuestTypeExtension::IsWorldBoss(quest.QuestType);
        // Only the last two digits count: group 1203 matches "03". Several quests may match; First
        // picks one of them.
        return isBoss && quest.QuestGroup % 100 == group;
    };
    auto quest = GameTable::Quest ? GameTable::Quest->First(isBossQuest) : nullptr;
    if (!quest) return nullptr;
    // at throws if the scene has no enemies, instead of reading past the end.
    int boss = GameTable::SceneData(quest->SceneDataIndex)->GetEnemyBattleUnitIndices().at(0);
    return models::MakePortrait(models::UnitAppearance(*GameTable::BattleUnitData(boss)), models::PortraitKind::Illustration);
}

[[maybe_unused]] const bool bossPortraitsAdded = AddPlaceholders(Sprite::rtContent, "bg_worldboss_*", MakeBossPortrait);

}  // namespace
}  // namespace rt::sprites
