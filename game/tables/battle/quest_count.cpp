/*
 * Picks the parameter that limits runs or purchases for a quest type. The values are read from the
 * parameter table on each call, and a supported type whose parameter is absent throws MissingRow.
 */
#include "game/tables/enum_convert.h"
#include "game/tables/enums/quests.h"
#include "game/tables/game_table.h"
#include "runtime/base/format.h"
#include "runtime/base/log.h"

namespace game {

int GameTable::QuestCount::GetMaxCount(EQuestType questType) {
    if (questType == EQuestType::AreaMapStage) return ParameterDataInt("MAINQUEST_COUNT");
    if (questType == EQuestType::Collab) return ParameterDataInt("COLLAB_COUNT");
    LogError(Format("GameTable.GetMaxQuestCount questType:{0},not avaliable", questType));
    // An unsupported type is logged and gets 0, so callers see no runs left, not an exception.
    return 0;
}

int GameTable::QuestCount::GetBuyLimit(EQuestType questType) {
    if (questType == EQuestType::AreaMapStage) return ParameterDataInt("MAINSTORY_PURCHASE_LIMIT");
    if (questType == EQuestType::Collab) return ParameterDataInt("COLLAB_PURCHASE_LIMIT");
    if (EQuestTypeExtension::IsResourceDungeon(questType)) return ParameterDataInt("CHALLENGE_PURCHASE_COUNT");
    LogError(Format("GameTable.GetQuestBuyLimit questType:{0},not avaliable", questType));
    return 0;
}

int GameTable::QuestCount::GetBuyUnit(EQuestType questType) {
    if (questType == EQuestType::AreaMapStage) return ParameterDataInt("MAINSTORY_PURCHASE_COUNT");
    if (questType == EQuestType::Collab) return ParameterDataInt("COLLAB_PURCHASE_COUNT");
    // Other types are bought one at a time; unlike the limits above, this fallback logs nothing.
    return 1;
}

}  // namespace game
