/*
 * Collects the dialogues of a story chapter that the player can replay, by matching the chapter's
 * quests with the player's records.
 */
#include "game/tables/story/story_table.h"

#include <set>
#include "game/player/records/player_data.h"
#include "game/player/records/progress/player_records.h"
#include "game/shell/game.h"
#include "game/tables/battle/quest_table.h"
#include "game/tables/table_file.h"

namespace game {

REGISTER(StoryData)
TABLE_FILE(GameTable::Story)

const Shared<const StoryData>& GameTable::StoryData(int id) { return Story->Get(id); }

std::vector<int> StoryData::DialogIdList() const {
    auto& player = Game::PlayerData();
    // Without a loaded player nothing counts as seen.
    if (!player || !player->records) return {};
    // The set both sorts the ids and drops a dialogue that two quests share.
    std::set<int> dialogues;
    auto type = StoryType == EStoryType::Memoir         ? EQuestType::Memoir
                : StoryType == EStoryType::SpecialEvent ? EQuestType::Collab
                                                        : EQuestType::AreaMapStage;
    // Throws MissingRow if no quest at all has the type.
    for (auto& quest : GameTable::Quest->GetByType(type)) {
        // A record of the quest is enough for both its opening and its win dialogue.
        if (quest->QuestGroup != QuestGroup || !player->records->questMap.Contains(quest->Index)) continue;
        for (int dialogue : {quest->DialogueIndex, quest->WinDialogueIndex})
            if (dialogue > 0) dialogues.insert(dialogue);
    }
    return {dialogues.begin(), dialogues.end()};
}

}  // namespace game
