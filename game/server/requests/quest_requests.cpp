/*
 * Finds a quest's type by the id in the request's stored record, so that record and the Quest
 * table must be filled first.
 */
#include "game/server/requests/quest_requests.h"
#include "game/tables/battle/quest_table.h"
#include "game/tables/game_table.h"

namespace game {

EQuestType UQuestStart::GetQuestType() const { return GameTable::QuestData(QuestStart().QuestId)->QuestType; }

// Derives the fields before storing, because SetParams comes last and whatever is computed later
// would not be sent.
void UQuestResult::QuestResult(BattleResultData result) {
    result.ComputeDerivedFields();
    SetParams("0", result);
}
EQuestType UQuestResult::GetQuestType() const { return GameTable::QuestData(QuestResult().QuestId)->QuestType; }

}  // namespace game
