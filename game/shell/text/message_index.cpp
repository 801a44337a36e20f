#include "game/shell/text/message_index.h"

#include "game/tables/battle/quest_table.h"
#include "game/tables/game_table.h"
#include "runtime/base/log.h"

namespace game {

std::string MessageIndex::GetStoryUnlockMsg(int questId) {
    constexpr auto requiresWin = "3718";
    if (auto quest = GameTable::Quest->Find(questId))
        return Game::GetMessage(requiresWin, MessageExtension::GetMessage(quest->QuestDiffuculty()), quest->Chapter(),
                                quest->NameMsg());
    LogError(Format("MessageIndex.GetStoryUnlockMsg questId:{0},Exception:no such quest", questId));
    return Game::GetMessage(requiresWin, MessageExtension::GetMessage(EMainStoryType::Normal), 1, questId);
}

}  // namespace game
